/*
 * Finds the recipe books in this assembly by reflection, and makes each model on first request.
 * Callers share the result, so they must copy nodes before changing them.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Workshop;

/// <summary>Finished models by their path below "L_Map/Models", for places that are built of them.</summary>
internal static class Library
{
    /// <summary>
    /// Two recipes with the same asset path make this throw.
    /// </summary>
    private static readonly Lazy<Dictionary<string, ModelRecipe>> _recipes = new(() => Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IRecipeBook)))
        .SelectMany(type => ((IRecipeBook)Activator.CreateInstance(type)!).Recipes).OfType<ModelRecipe>()
        .ToDictionary(recipe => recipe.AssetPath));

    private static readonly ConcurrentDictionary<string, Lazy<Model>> _made = new();

    /// <summary>
    /// Threads may race to add a Lazy, but only the stored one makes the model.
    /// </summary>
    public static Model Find(string path) =>
        _made.GetOrAdd(path, _ => new Lazy<Model>(() => _recipes.Value[$"Assets/Res/L_Map/Models/{path}.model"].Make())).Value;
}
