using Packer.Models;

namespace Packer.Pictures;

/// <summary>A folder "Name.atlas" of interface art. Each file is the sprite "Name@Piece", or in a sub-folder "Name@Folder@Piece".</summary>
internal sealed class AtlasFolder
{
    public const string Ending = ".atlas";

    private AtlasFolder(string path, IEnumerable<string> files)
    {
        Path = path;
        Name = System.IO.Path.GetFileNameWithoutExtension(path);
        var pieces = new Dictionary<string, string>();
        foreach (var file in files.Where(file => System.IO.Path.GetExtension(file) is ".svg" or ".png"))
        {
            var name = $"{Name}@{System.IO.Path.ChangeExtension(file, null)[(path.Length + 1)..].Replace('/', '@')}";
            if (!pieces.TryAdd(name, file))
                throw new PackMistake($"{file}: {pieces[name]} is the sprite {name} already");
        }
        Pieces = pieces;
    }

    public string Name { get; }

    /// <summary>The folder's path, which is also the asset's.</summary>
    public string Path { get; }

    /// <summary>Files, and paths of what the workshop draws, by sprite name.</summary>
    public IReadOnlyDictionary<string, string> Pieces { get; }

    public static bool Holds(string file) => file.Contains(Ending + "/", StringComparison.Ordinal);

    public static IEnumerable<AtlasFolder> FindAll(ContentFolder content) => content.Files
        .Concat(ModelSources.Recipes(content).Select(recipe => recipe.AssetPath))
        .Where(Holds)
        .GroupBy(file => file[..(file.IndexOf(Ending + "/", StringComparison.Ordinal) + Ending.Length)])
        .Select(group => new AtlasFolder(group.Key, group));
}
