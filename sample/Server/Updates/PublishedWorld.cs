using System.Text.Json;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Reads what the packer published last; it may publish more while the server runs.</summary>
[Service]
public sealed class PublishedWorld(ServerSettings settings)
{
    public const string Bundles = "bundles";
    public const string Packs = "packs";

    /// <param name="Version">Increases with every change.</param>
    /// <param name="Files">MD5 of the lists, by path.</param>
    public sealed record Versions(int Version, Dictionary<string, string> Files);

    private static readonly JsonSerializerOptions _options = new(JsonSerializerDefaults.Web);

    /// <summary>Null before anything was packed.</summary>
    public Versions? ReadVersions()
    {
        var path = Path.Join(settings.WorldFolder, "versions.json");
        return File.Exists(path) ? JsonSerializer.Deserialize<Versions>(File.ReadAllText(path), _options) : null;
    }

    /// <summary>The path of a published file; null if it does not exist.</summary>
    public string? Find(string folder, string name)
    {
        if (folder is not (Bundles or Packs) || Path.GetFileName(name) != name)
            return null;
        var path = Path.GetFullPath(Path.Join(settings.WorldFolder, folder, name));
        return File.Exists(path) ? path : null;
    }
}
