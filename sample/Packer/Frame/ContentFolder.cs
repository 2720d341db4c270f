using Packer.Navigation;
using Packer.Pictures;
using Packer.Templates;

namespace Packer;

/// <summary>The sources of the sample world. Below "Assets" a file's place is its asset path.</summary>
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

    /// <summary>Short names that templates use; all kinds share them.</summary>
    internal ContentNames Names => field ??= new ContentNames(this);

    /// <summary>The ground of its scenes, which meshes, levels and tables share.</summary>
    internal SceneGrounds Grounds => field ??= new SceneGrounds(this);

    /// <summary>All files, relative and with "/", in order.</summary>
    public IReadOnlyList<string> Files { get; }

    /// <summary>Files of assets and built-in resources with such an ending; what lies in an atlas belongs to that.</summary>
    public IEnumerable<string> FindAssets(params string[] endings) => Files.Where(file =>
        (file.StartsWith(Assets + "/", StringComparison.Ordinal) || file.StartsWith(Resources + "/", StringComparison.Ordinal))
        && endings.Any(ending => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase))
        && !AtlasFolder.Holds(file));

    public string FullPath(string file) => System.IO.Path.Join(Path, file);
}
