using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The inside of the Great Kiln, and the doors of all levels.</summary>
public sealed class KilnBook : IRecipeBook
{
    private const float LeafWidth = KilnInside.StairsWidth / 2;

    public IEnumerable<Recipe> Recipes =>
    [
        new ModelRecipe("Assets/Res/L_Map/Models/Kiln/Solids.model", KilnInside.Solids),
        new ModelRecipe("Assets/Res/L_Map/Models/Kiln/View.model", KilnInside.View),
        new ModelRecipe("Assets/Res/L_Map/Models/Kiln/Lit.model", KilnInside.LitFiringRoom),
        new PictureRecipe("Assets/Res/L_UI/Textures/Maps/GreatKiln.png", KilnInside.SmallMap),
        Prop.Recipe("Doors/KilnDoor", () => Leaves(0), Seal),
        Prop.Recipe("Doors/OpenKilnDoor", () => Leaves(84)),
        Prop.Recipe("Doors/Barrier", Barrier),
    ];

    /// <param name="opening">Degrees by which they have swung along z.</param>
    private static Shape Leaves(float opening)
    {
        const int Staves = 4;
        var staves = Enumerable.Range(0, Staves).Select(i =>
        {
            var height = 2.7f + 0.8f * MathF.Sqrt(i / (Staves - 1f));
            return Forms.Plank(LeafWidth / Staves - 0.03f, 0.28f, height).Turn(90, 0, 0).Move((i + 0.5f) * LeafWidth / Staves, height / 2, 0.14f)
                .Paint(Tints.Lighter(Tints.Sand, i % 2 * -0.15f - 0.15f)).Glaze(Palette.Plum, height - 0.6f, height - 2, 3);
        });
        var bands = new[] { 0.7f, 2.3f }.Select(height => Forms.Slab(LeafWidth - 0.1f, 0.22f, 0.4f).Move(LeafWidth / 2, height, 0).Paint(Tints.Soot));
        var left = Shape.Join([.. staves, .. bands]).Turn(0, -opening, 0).Move(-LeafWidth, 0, 0);
        return left + left.Scale(-1, 1, 1);
    }

    private static Shape Seal() =>
        (Forms.Ring(0.55f, 0.12f, 18).Turn(90, 0, 0).Paint(Palette.Ember) + Things.Flame().Scale(2, 2, 0.6f).Move(0, -0.15f, 0)).Move(0, 1.45f, -0.22f);

    /// <summary>Crossed boards and a line of flags, as wide as the bridge in the Shardlands.</summary>
    private static Shape Barrier()
    {
        const float Aside = 1.65f;
        var post = Forms.Rod(0.13f, 2.1f).Paint(Tints.Bark).Glaze(Palette.Plum, 1.9f, 1.3f, 4);
        var board = Forms.Plank(0.1f, 0.3f, 3.6f).Turn(0, 90, 0).Paint(Tints.Plaster);
        return Shape.Join(
            post.Move(-Aside, -0.1f, 0), post.Move(Aside, -0.1f, 0), board.Turn(0, 0, 15).Move(0, 0.95f, -0.14f), board.Turn(0, 0, -15).Move(0, 0.95f, -0.25f),
            Works.Flags(new Vector3(-Aside, 1.95f, 0), new Vector3(Aside, 1.95f, 0)));
    }
}
