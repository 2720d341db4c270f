using System.Collections.Concurrent;
using System.Reflection;

namespace Workshop;

/// <summary>Finished models by their path below "L_Map/Models", for places that are built of them.</summary>
internal static class Library
{
    private static readonly Lazy<Dictionary<string, ModelRecipe>> s_recipes = new(() => Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IRecipeBook)))
        .SelectMany(type => ((IRecipeBook)Activator.CreateInstance(type)!).Recipes).OfType<ModelRecipe>()
        .ToDictionary(recipe => recipe.AssetPath));

    private static readonly ConcurrentDictionary<string, Lazy<Model>> s_made = new();

    public static Model Find(string path) =>
        s_made.GetOrAdd(path, _ => new Lazy<Model>(() => s_recipes.Value[$"Assets/Res/L_Map/Models/{path}.model"].Make())).Value;
}
