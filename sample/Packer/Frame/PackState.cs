using System.Text.Json;
using Kiln;

namespace Packer;

/// <summary>What an earlier run has built; it lies beside the packs and makes the next run short.</summary>
public sealed class PackState
{
    private const string FileName = "packed.json";

    /// <summary>Of one unit, by "kind/name".</summary>
    public sealed record Built(string Stamp, string[] Files, PackedBundle[] Bundles, string[] Warnings);

    public Dictionary<string, Built> Units { get; set; } = [];

    /// <summary>Counts the changes of the published lists, which clients compare.</summary>
    public int Version { get; set; }

    /// <summary>How the world was delivered.</summary>
    public string Plan { get; set; } = "";

    /// <summary>A damaged or missing file is an empty state: everything is built.</summary>
    public static PackState Load(string outputFolder)
    {
        try
        {
            return JsonSerializer.Deserialize<PackState>(File.ReadAllText(Path.Join(outputFolder, FileName))) ?? new PackState();
        }
        catch (Exception failure) when (failure is IOException or JsonException)
        {
            return new PackState();
        }
    }

    public void Save(string outputFolder) => SafeFile.WriteAllBytes(Path.Join(outputFolder, FileName), JsonSerializer.SerializeToUtf8Bytes(this));
}
