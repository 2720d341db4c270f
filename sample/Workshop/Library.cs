namespace Workshop;

/// <summary>Holds the recipes of all books. Each model is made once, however often it is used.</summary>
public static class Library
{
    private static readonly Lazy<Recipe[]> _recipes = new(() =>
    [
        .. typeof(Library).Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IRecipeBook)))
            .SelectMany(type => ((IRecipeBook)Activator.CreateInstance(type)!).Recipes)
            .Select(recipe => recipe is ModelRecipe model ? MadeOnce(model) : recipe),
    ]);

    private static readonly Lazy<Dictionary<string, ModelRecipe>> _models =
        new(() => Recipes.OfType<ModelRecipe>().ToDictionary(recipe => recipe.AssetPath));

    public static IReadOnlyList<Recipe> Recipes => _recipes.Value;

    /// <param name="path">Path below "L_Map/Models".</param>
    internal static Model Find(string path) => _models.Value[$"Assets/Res/L_Map/Models/{path}.model"].Make();

    /// <param name="path">Path below "L_Avatar".</param>
    internal static Model Figure(string path) => _models.Value[$"Assets/Res/L_Avatar/{path}.model"].Make();

    private static ModelRecipe MadeOnce(ModelRecipe recipe)
    {
        var model = new Lazy<Model>(recipe.Make);
        return recipe with { Make = () => model.Value };
    }
}
