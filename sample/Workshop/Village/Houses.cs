/*
 * Builds village houses as turned pots from a radius, a height and two colours. House wraps them
 * in a recipe that makes its shapes only when it runs: Make joins the house itself, and the
 * shining panes come from a second call to AtWindows on an equal wall. Wall is thus the shared
 * base, from whose Spot the door, frames and panes take their places.
 */
using Hearth;

namespace Workshop;

/// <summary>Makes houses: pots with lids for roofs.</summary>
public sealed class Houses : IRecipeBook
{
    private const int Facets = 16;

    /// <summary>
    /// Shapes passed as the last argument do not follow radius or height, so they must change with
    /// their row. The wheel on WheelHouse starts at 5.4 - 0.05 * 3.4 = 5.23, below the roof's
    /// surface there, and so stands sunk in the lid.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        House("House", 2.5f, 3.1f, Palette.Terracotta, Palette.Cobalt),
        House("TallHouse", 1.9f, 4.6f, Color.Lerp(Palette.Terracotta, Palette.Cream, 0.8f), Palette.Celadon),
        House("WideHouse", 3.4f, 2.7f, Palette.Terracotta, Palette.Plum),
        House("CreamHouse", 2.7f, 3.2f, Tints.Plaster, Palette.Cobalt),
        House("SandHouse", 2.3f, 3.4f, Tints.Sand, Tints.Pine),
        House("RedRoofHouse", 2.1f, 4.8f, Tints.Plaster, Tints.Brick),
        House("Teahouse", 3.3f, 3.7f, Tints.Plaster, Palette.Celadon, SpoutAndHandle),
        House("WheelHouse", 5, 4.8f, Palette.Terracotta, Palette.Cobalt, () => Things.PottersWheel().Scale(3.4f).Move(0, 5.4f, 0)),
        House("Mill", 2.2f, 8, Tints.Plaster, Palette.Plum),
    ];

    /// <summary>
    /// The panes must get a wall of the same radius and height as Make uses, or they would miss
    /// their frames.
    /// </summary>
    private static ModelRecipe House(string name, float radius, float height, Color32 wall, Color32 roof, Func<Shape>? more = null) => Prop.Recipe(
        $"Village/{name}", () => Make(radius, height, wall, roof) + (more?.Invoke() ?? Shape.Nothing),
        () => AtWindows(Wall(radius, height), height, Pane()),
        Prop.Stump(radius * 1.14f, 10));

    private static Shape SpoutAndHandle()
    {
        // The bend comes before the move, so that Y counts from the spout's own foot, which stays
        // in place at Y 0. The top at Y 3.3 goes out by 3.3 * 0.55 = 1.8 and ends near x 4.7.
        var spout = Wheel.Turn(Line.Curve(2, (0.85f, 0), (0.6f, 1.2f), (0.36f, 2.6f), (0.42f, 3.3f), (0.3f, 3.25f), (0, 2.9f)), 10)
            .Paint(Tints.Plaster).Glaze(Palette.Celadon, 3, 1.2f, 6)
            .Bend(place => place with { X = place.X + place.Y * 0.55f + 0.25f * MathF.Sin(place.Y * 1.9f) }).Move(2.9f, 1.3f, 0);
        var handle = Forms.Ring(1.05f, 0.5f, 14).Turn(90, 0, 0).Scale(1.1f, 1, 1).Move(-3.7f, 2.3f, 0).Glaze(Palette.Celadon);
        return spout + handle;
    }

    /// <summary>A house whose door faces z.</summary>
    private static Shape Make(float radius, float height, Color32 clay, Color32 roof)
    {
        var wall = Wall(radius, height);
        var foot = Wheel.Turn(Line.Edges(0.05f, (radius * 1.08f, -0.5f), (radius * 1.1f, 0.22f), (radius * 0.9f, 0.3f)), Facets)
            .Paint(Palette.Ash);
        var step = Wheel.Turn(Line.Edges(0.03f, (0.95f, -0.5f), (0.95f, 0.12f), (0, 0.12f)), 14).Scale(1, 1, 0.7f).Paint(Palette.Ash);
        return Shape.Join(
            wall.Paint(clay).Glaze(Color.Lerp(clay, roof, 0.55f), height * 0.92f, height * 0.45f, (int)(radius * 7)), foot,
            Roof(radius, roof).Move(0, height - 0.2f, 0), Chimney(radius * 0.5f, height),
            Door().At(wall.Spot(0, 0.95f)), step.Move(0, 0, radius * 1.05f), AtWindows(wall, height, Frame()));
    }

    /// <summary>The bare wall. One of its flat sides faces z, for the door to lie on.</summary>
    private static Shape Wall(float radius, float height) => Wheel.Turn(Line.Curve(2, (radius * 0.86f, -0.3f), (radius * 0.95f, 0.1f),
        (radius * 1.04f, height * 0.45f), (radius * 0.98f, height * 0.8f), (radius * 0.82f, height)), Facets).Turn(0, 180f / Facets, 0);

    private static Shape Roof(float radius, Color32 glaze)
    {
        var lid = Wheel.Turn(Line.Curve(2, (radius * 0.8f, 0.08f), (radius * 1.24f, -0.06f), (radius * 1.28f, 0.06f),
            (radius * 0.98f, 0.5f), (radius * 0.5f, 1.1f), (radius * 0.16f, 1.38f), (0, 1.42f)), 16)
            .Paint(Palette.Terracotta).Glaze(glaze, 0.35f, -0.35f, 16);
        var knob = Wheel.Turn(Line.Curve(2, (0.16f, 1.3f), (0.13f, 1.5f), (0.27f, 1.68f), (0.17f, 1.86f), (0, 1.9f)), 10).Glaze(glaze);
        return lid + knob;
    }

    private static Shape Door()
    {
        var leaf = Disc(0.68f).Scale(1, 1.42f, 1).Paint(Palette.Ink);
        var frame = Forms.Ring(0.66f, 0.2f, 16).Turn(90, 0, 0).Scale(1, 1.42f, 1.2f).Paint(Palette.Ash);
        var handle = Wheel.Turn(Line.Ball(0.06f, 0.1f, 4), 8).Move(0.36f, -0.05f, 0.1f).Glaze(Palette.Ember);
        return leaf + frame + handle;
    }

    /// <summary>
    /// The foot starts at height + 0.15, under the slope of the roof, so no gap shows around it;
    /// the top comes out at height + 1.7.
    /// </summary>
    private static Shape Chimney(float aside, float height) =>
        Wheel.Turn(Line.Curve(1, (0.2f, 0), (0.17f, 1.3f), (0.27f, 1.45f), (0.25f, 1.55f), (0.15f, 1.5f), (0.12f, 1.2f)), 10)
        .Paint(Palette.Terracotta).Move(-aside, height + 0.15f, -aside * 0.6f);

    private static Shape Frame()
    {
        // The rod is centred on the origin first, so that its turned copy crosses it in the
        // middle. At z 0.04 both lie just before the pane at 0.03.
        var bar = Forms.Rod(0.025f, 0.6f, 5).Move(0, -0.3f, 0.04f);
        return Shape.Join(Forms.Ring(0.34f, 0.12f, 12).Turn(90, 0, 0), bar, bar.Turn(0, 0, 90)).Paint(Palette.Ash);
    }

    private static Shape Pane() => Disc(0.34f).Paint(Palette.Ember);

    /// <summary>A flat piece that lies just before the wall, so that no coarser form of the wall comes through it.</summary>
    private static Shape Disc(float radius) => Wheel.Turn([new(radius, 0.03f), new(0, 0.03f)], 14, 0).Turn(90, 0, 0);

    /// <summary>Puts windows all round the house except at the door, and on the second floor if there is one.</summary>
    private static Shape AtWindows(Shape wall, float height, Shape window)
    {
        // Turns are degrees from the door at 0. Frames and panes both pass through here, so a
        // changed number moves them together. The upper row needs the height: at 4.6 the eaves
        // hang near 4.3, clear of a pane that ends at 3.4 + 0.34 = 3.74.
        var lower = new[] { -58f, 55, 125, 215 }.Select(turn => window.At(wall.Spot(turn, 1.5f)));
        var upper = new[] { -18f, 95, 200 }.Select(turn => window.At(wall.Spot(turn, 3.4f)));
        return Shape.Join(height > 4 ? lower.Concat(upper) : lower);
    }
}
