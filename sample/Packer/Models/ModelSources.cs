using System.Collections.Concurrent;
using Workshop;

namespace Packer.Models;

/// <summary>Finds all models by asset path, in glTF files and the workshop's recipes. Each is made once.</summary>
internal sealed class ModelSources
{
    public const string Ending = ".model";

    private const string Materials = "Assets/Res/Materials/";

    private readonly Dictionary<string, string> _files;
    private readonly Dictionary<string, ModelRecipe> _recipes;
    private readonly ConcurrentDictionary<string, Lazy<ModelWriter>> _made = new();

    public ModelSources(ContentFolder content)
    {
        _files = content.FindAssets(".glb").ToDictionary(file => Path.ChangeExtension(file, Ending), content.FullPath);
        _recipes = Recipes(content).OfType<ModelRecipe>().ToDictionary(recipe => recipe.AssetPath);
    }

    public IEnumerable<string> Paths => _files.Keys.Union(_recipes.Keys);

    /// <summary>All recipes of the workshop, or none for content without the materials that its models wear.</summary>
    public static IEnumerable<Recipe> Recipes(ContentFolder content) =>
        content.Files.Any(file => file.StartsWith(Materials, StringComparison.Ordinal)) ? Library.Recipes : [];

    /// <summary>The file behind a model, or the workshop.</summary>
    public string SourceOf(string assetPath) => _files.GetValueOrDefault(assetPath, PackUnit.Workshop);

    public bool Has(string assetPath) => _files.ContainsKey(assetPath) || _recipes.ContainsKey(assetPath);

    /// <summary>Finds a mesh by "asset path#member"; null if it does not exist.</summary>
    public Hearth.Mesh? FindMesh(string reference) =>
        reference.Split('#') is [var path, var member] && Has(path) ? Get(path).FindMesh(member) : null;

    public ModelWriter Get(string assetPath) => _made.GetOrAdd(assetPath, path => new Lazy<ModelWriter>(() =>
        new ModelWriter(path, _files.TryGetValue(path, out var file) ? GltfReader.Read(file) : _recipes[path].Make()))).Value;
}
