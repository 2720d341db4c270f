/*
 * Ties four output paths, three models and the picture of the small map, to the KilnInside methods
 * that make them, passed as method groups and not called here.
 */
namespace Workshop;

/// <summary>Makes the inside of the Great Kiln.</summary>
public sealed class KilnBook : IRecipeBook
{
    public IEnumerable<Recipe> Recipes =>
    [
        new ModelRecipe("Assets/Res/L_Map/Models/Kiln/Solids.model", KilnInside.Solids),
        new ModelRecipe("Assets/Res/L_Map/Models/Kiln/View.model", KilnInside.View),
        new ModelRecipe("Assets/Res/L_Map/Models/Kiln/Lit.model", KilnInside.LitFiringRoom),
        new PictureRecipe("Assets/Res/L_UI/Textures/Maps/GreatKiln.png", KilnInside.SmallMap),
    ];
}
