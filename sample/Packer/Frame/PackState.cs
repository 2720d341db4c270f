using System.Text.Json;
using Kiln;

namespace Packer;

/// <summary>Remembers what earlier runs have built. Its file lies beside the packs and makes the next run short.</summary>
public sealed class PackState
{
    private const string FileName = "packed.json";

    /// <summary>Result of one unit, stored by "kind/name".</summary>
    public sealed record Built(string Stamp, string[] Files, PackedBundle[] Bundles, string[] Warnings);

    public Dictionary<string, Built> Units { get; set; } = [];

    /// <summary>Version of the published lists, which clients compare; each change raises it.</summary>
    public int Version { get; set; }

    /// <summary>The last run's patch plan, as text; null if that run did not finish.</summary>
    public string? Plan { get; set; }

    /// <summary>Loads the last run's state. A damaged or missing file gives an empty one, so everything is built.</summary>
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
