namespace Workshop;

/// <summary>Landscapes, with all that always stands in them.</summary>
public sealed class PlacesBook : IRecipeBook
{
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Shore/GreatKiln", GreatKiln.Body, GreatKiln.Ember, null, 6),
    ];
}
