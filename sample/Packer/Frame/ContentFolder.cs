using Kiln.Protocol;
using Packer.Navigation;
using Packer.Pictures;
using Packer.Templates;

namespace Packer;

/// <summary>Finds the sources of the sample world. Below "Assets" a file's path is its asset path.</summary>
public sealed class ContentFolder
{
    public const string Assets = "Assets";
    public const string Resources = "Resources";

    public ContentFolder(string path)
    {
        Path = System.IO.Path.GetFullPath(path);
        Files = Directory.EnumerateFiles(Path, "*", SearchOption.AllDirectories)
            .Select(file => System.IO.Path.GetRelativePath(Path, file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)
            .ToArray();
    }

    public string Path { get; }

    /// <summary>The path of the settings, which lie in a folder above the content.</summary>
    public string Settings => field ??= FindSettings();

    /// <summary>Short names that templates use, shared by all kinds.</summary>
    internal ContentNames Names => field ??= new ContentNames(this);

    /// <summary>The ground of each scene, shared by meshes, levels and tables.</summary>
    internal SceneGrounds Grounds => field ??= new SceneGrounds(this);

    /// <summary>Relative paths of all files, with "/" and in order.</summary>
    public IReadOnlyList<string> Files { get; }

    /// <summary>Files of assets and built-in resources with one of these endings, except those that an atlas packs.</summary>
    public IEnumerable<string> FindAssets(params string[] endings) => Files.Where(file =>
        (file.StartsWith(Assets + "/", StringComparison.Ordinal) || file.StartsWith(Resources + "/", StringComparison.Ordinal))
        && endings.Any(ending => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase))
        && !AtlasFolder.Holds(file));

    public string FullPath(string file) => System.IO.Path.Join(Path, file);

    /// <summary>Full paths of all files below a folder.</summary>
    public IEnumerable<string> FilesIn(string folder) =>
        Files.Where(file => file.StartsWith(folder + "/", StringComparison.Ordinal)).Select(FullPath);

    /// <summary>A file as mistakes name it: by its path from the folder of the settings, with "/".</summary>
    public string PlaceOf(string path) =>
        System.IO.Path.GetRelativePath(System.IO.Path.GetDirectoryName(Settings)!, path).Replace('\\', '/');

    private string FindSettings()
    {
        for (var at = Path; at != null; at = System.IO.Path.GetDirectoryName(at))
        {
            if (System.IO.Path.Join(at, KilnSettings.FileName) is var file && File.Exists(file))
                return file;
        }
        throw new PackMistake($"there is no {KilnSettings.FileName} above {Path}");
    }
}
