namespace Workshop;

/// <summary>The three outdoor maps.</summary>
public sealed class MapsBook : IRecipeBook
{
    private static readonly Recipe[] _recipes = [.. Of<PottersRest>(), .. Of<Slipmere>(), .. Of<Shardlands>()];

    public IEnumerable<Recipe> Recipes => _recipes;

    private static Recipe[] Of<T>() where T : FieldMap, new()
    {
        var name = typeof(T).Name;
        var map = new Lazy<T>(() =>
        {
            var built = new T();
            built.Build();
            return built;
        });
        return
        [
            new ModelRecipe($"Assets/Res/L_Map/Models/{name}/Solids.model", () => map.Value.Solids()),
            new ModelRecipe($"Assets/Res/L_Map/Models/{name}/View.model", () => map.Value.View()),
        ];
    }
}
