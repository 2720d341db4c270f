/*
 * Models village furniture from turned profiles, slabs and rods, which are painted or glazed and
 * joined into one shape for each prop. Recipes hands the building methods on as delegates; Pot and
 * Foot supply parts that several pieces share. Parts are shaped around the origin, then scaled and
 * turned, and mostly moved last, so that order decides where they end up. The sails differ from
 * the rest: they are built as a model with a node of their own and a looping clip that turns it.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes what the people of Potter's Rest work and sit at.</summary>
public sealed class Furniture : IRecipeBook
{
    /// <summary>
    /// Pot picks by number modulo this length, so reordering or adding a glaze recolours the ware
    /// on the shelves, the tea table and the cart. Pots 0 and 5 share a glaze but differ in width,
    /// which depends on odd and even.
    /// </summary>
    private static readonly Color32[] _glazes = [Palette.Celadon, Palette.Cobalt, Palette.Ember, Palette.Cream, Palette.Plum];

    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Village/Bench", Bench, null, Prop.Bar(2, 0.6f), 0.8f),
        Prop.Recipe("Village/Shelves", Shelves, null, Prop.Bar(2.6f, 0.7f), 0.8f),
        Prop.Recipe("Village/TeaTable", TeaTable, null, Prop.Stump(1.1f)),
        Prop.Recipe("Village/Anvil", Anvil, null, Prop.Stump(0.55f), 0.8f),
        Prop.Recipe("Village/Vat", Vat, null, Prop.Stump(0.75f), 0.8f),
        Prop.Recipe("Village/Cart", Cart, null, Prop.Bar(1.7f, 2.4f), 0.8f),
        Prop.Recipe("Village/Urn", Urn, null, Prop.Stump(0.6f), 0.8f),
        new ModelRecipe("Assets/Res/L_Map/Models/Village/Sails.model", Sails),
    ];

    /// <summary>Small ware in one of the glazes, with few corners.</summary>
    private static Shape Pot(int number) => Wheel.Turn(
            [new(0.1f, 0), new(0.19f, 0.13f), new(0.17f, 0.26f), new(0.09f, 0.34f), new(0.12f, 0.42f), new(0, 0.36f)], 8)
        .Paint(Tints.Sand).Glaze(_glazes[number % _glazes.Length], 0.3f, 0, 5)
        .Scale(1 + number % 2 * 0.2f, 0.75f + number * 7 % 4 * 0.14f, 1 + number % 2 * 0.2f);

    /// <summary>
    /// The profile begins 0.2 below y = 0, so the foot is sunk into the ground, narrows to 0.55 of
    /// its radius halfway up and widens again to carry what lies on it.
    /// </summary>
    private static Shape Foot(float radius, float height) =>
        Wheel.Turn([new(radius, -0.2f), new(radius, 0.05f), new(radius * 0.55f, height * 0.5f), new(radius * 0.9f, height)], 9)
            .Paint(Palette.Terracotta);

    private static Shape Bench() =>
        Shape.Join(Forms.Plank(0.55f, 0.1f, 2).Turn(0, 90, 0).Move(0, 0.5f, 0).Paint(Tints.Wood),
            Foot(0.22f, 0.42f).Move(-0.7f, 0, 0), Foot(0.22f, 0.42f).Move(0.7f, 0, 0));

    private static Shape Shelves()
    {
        var posts = new[] { -1.2f, 1.2f }.Select(x => Forms.Slab(0.1f, 2.2f, 0.5f).Move(x, 2, 0).Paint(Tints.Bark));
        var boards = Enumerable.Range(0, 3).Select(i => Forms.Slab(2.6f, 0.07f, 0.6f).Move(0, 0.35f + i * 0.65f, 0).Paint(Tints.Wood));
        // Whole-number division picks the board and the remainder the column, with x at -0.84,
        // -0.28, 0.28 and 0.84. The height repeats the formula of the boards, so both must change
        // together. Leaving out 6 makes a gap on the middle board, at x = 0.28.
        var pots = Enumerable.Range(0, 12).Where(i => i != 6).Select(i => Pot(i).Move(i % 4 * 0.56f - 0.84f, 0.35f + i / 4 * 0.65f, 0));
        return Shape.Join([.. posts, .. boards, .. pots]);
    }

    /// <summary>A table under a sunshade, with three stools.</summary>
    private static Shape TeaTable()
    {
        var top = Wheel.Turn(Line.Edges(0.03f, (0, 0.7f), (0.7f, 0.7f), (0.72f, 0.8f), (0, 0.8f))).Paint(Tints.Plaster);
        var shade = Wheel.Turn(Line.Curve(2, (0, 2.7f), (1.45f, 2.35f), (1.42f, 2.44f), (0.7f, 2.78f), (0, 2.95f)))
            .Paint(Tints.Plaster).Glaze(Tints.Blossom, 2.75f, 2.2f, 12);
        // Stool, seat and cup are placed along +z first and then turned together about the table's
        // axis, to 0, 120 and 240 degrees. Turning before moving would stack all three groups in
        // one place.
        var seats = Enumerable.Range(0, 3).Select(i =>
            (Foot(0.24f, 0.42f).Move(0, 0, 1.05f) + Wheel.Turn(Line.Ball(0.27f, 0.14f, 4), 9).Glaze(Palette.Celadon).Move(0, 0.45f, 1.05f)
                + Pot(i).Scale(0.45f).Move(0, 0.8f, 0.45f)).Turn(0, i * 120, 0));
        return Shape.Join([Foot(0.35f, 0.72f), top, Forms.Rod(0.035f, 2.8f, 5).Paint(Tints.Bark), shade, .. seats]);
    }

    /// <summary>An anvil on a stump, its horn towards -x.</summary>
    private static Shape Anvil()
    {
        var stump = Wheel.Turn(Line.Edges(0.04f, (0.5f, -0.2f), (0.43f, 0.45f), (0, 0.45f)), 10).Paint(Tints.Bark);
        var waist = Wheel.Turn([new(0.3f, 0.44f), new(0.28f, 0.52f), new(0.16f, 0.62f), new(0.2f, 0.76f)], 8).Scale(1.1f, 1, 0.8f);
        var block = Forms.Plank(0.36f, 0.2f, 0.8f).Turn(0, 90, 0).Move(0.12f, 0.92f, 0);
        // The horn is turned upright; 90 degrees about z lays its tip towards -x, from -0.26 to
        // -0.76.
        var horn = Wheel.Turn([new(0.14f, 0), new(0.11f, 0.25f), new(0, 0.5f)], 8).Turn(0, 0, 90).Move(-0.26f, 0.8f, 0);
        // The glaze covers just the joined iron parts; the stump is added afterwards and keeps its
        // bark colour.
        return stump + Shape.Join(waist, block, horn).Glaze(Tints.Lighter(Palette.Ink, 0.15f));
    }

    /// <summary>A vat full of glaze, which has run over.</summary>
    private static Shape Vat() =>
        Wheel.Turn(Line.Edges(0.03f, (0.5f, -0.1f), (0.72f, 0.6f), (0.78f, 0.72f), (0.66f, 0.72f), (0.64f, 0.58f), (0, 0.58f)))
        .Paint(Tints.Sand).Glaze(Palette.Cobalt, 0.58f, 0);

    private static Shape Cart()
    {
        // The hub bulges to 0.12 on one face only, so it matters which way the wheel is turned
        // when it is mounted.
        var wheel = Wheel.Turn(Line.Edges(0.03f, (0, -0.06f), (0.55f, -0.06f), (0.55f, 0.06f), (0, 0.12f)), 12).Paint(Palette.Terracotta);
        // The sign of side mirrors the turn as well as the place, so the hub points outwards on
        // both sides. The axle height of 0.52 is just under the radius of 0.55, which lets the
        // wheels sink 0.03 into the ground.
        var sides = new[] { -1f, 1 }.Select(side => wheel.Turn(0, 0, -90 * side).Move(0.8f * side, 0.52f, -0.2f)
            + Forms.Slab(0.07f, 0.3f, 1.9f).Move(0.66f * side, 0.95f, 0).Paint(Tints.Wood)
            + Forms.Slab(0.07f, 0.07f, 1.6f).Turn(22, 0, 0).Move(0.5f * side, 0.35f, 1.6f).Paint(Tints.Bark));
        // Two columns at x = -0.3 and 0.3, in three rows at z = -0.6, 0 and 0.6. Scaling comes
        // before moving, so it enlarges the pots without spreading them.
        var load = Enumerable.Range(0, 6).Select(i => Pot(i).Scale(1.5f).Move(i % 2 * 0.6f - 0.3f, 0.68f, i / 2 * 0.6f - 0.6f));
        return Shape.Join([Forms.Slab(1.35f, 0.1f, 1.9f).Move(0, 0.68f, 0).Paint(Tints.Wood), .. sides, .. load]);
    }

    /// <summary>An urn on a pedestal, for the sides of a gate.</summary>
    private static Shape Urn() =>
        Wheel.Turn(Line.Edges(0.05f, (0.62f, -0.4f), (0.6f, 0.25f), (0.42f, 0.3f), (0.4f, 0.85f), (0.54f, 0.9f), (0.54f, 1.05f), (0, 1.05f)), 10)
        .Paint(Tints.Stone) + Things.Jar(Tints.Plaster, Palette.Cobalt).Move(0, 1.05f, 0);

    /// <summary>Four long dishes that turn about z.</summary>
    private static Model Sails()
    {
        const int Steps = 8;
        // The spar is thicker than the dish, and so is seen along all of it, from both sides.
        var sail = Forms.Rod(0.14f, 5.3f, 6).Paint(Tints.Bark)
            + Wheel.Turn(Line.Curve(2, (0, 1), (0.45f, 1.4f), (0.8f, 3.8f), (0.6f, 4.8f), (0, 5.1f)), 8)
            .Paint(Tints.Plaster).Glaze(Palette.Terracotta, 4.8f, 2.8f, 5).Scale(1, 1, 0.12f).Turn(0, 15, 0);
        var sails = Shape.Join(Enumerable.Range(0, 4).Select(i => sail.Turn(0, 0, i * 90)))
            + Forms.Rod(0.3f, 1.4f).Turn(-90, 0, 0).Move(0, 0, 0.3f).Paint(Tints.Bark);
        var root = new ModelNode("Sails");
        root.Add(Prop.Node("Cross", sails, Prop.Fading));
        // Nine keys stand 45 degrees apart, the last at 360 matching the first so that the loop
        // closes without a jump. Keys at 0 and 360 alone would be the same pose, and nothing would
        // show the turn between them.
        var turns = Enumerable.Range(0, Steps + 1).Select(i => Rotations.About(Vector3.UnitZ, i * 360f / Steps));
        // The track finds its node by the path "Cross", so that name must stay equal to the one
        // given to the child above. The root has no track and stays still.
        return new Model
        {
            Root = root,
            Clips = [new AnimationClip
            {
                Name = "turn",
                Length = 16,
                Loop = true,
                Bones = [new BoneTrack { Path = "Cross", Rotations = [.. turns] }],
            }],
        };
    }
}
