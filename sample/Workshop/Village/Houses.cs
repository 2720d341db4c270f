using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Houses are pots with lids for roofs.</summary>
public sealed class Houses : IRecipeBook
{
    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Village/House", () => Make(2.5f, 3.1f, Palette.Cobalt, 1), () => Windows(2.5f), Prop.Block(2.5f)),
        Prop.Recipe("Village/TallHouse", () => Make(1.9f, 4.6f, Palette.Celadon, 2), () => Windows(1.9f) + Windows(1.9f).Turn(0, 40, 0).Move(0, 2, 0), Prop.Block(1.95f)),
        Prop.Recipe("Village/WideHouse", () => Make(3.4f, 2.7f, Palette.Plum, 3), () => Windows(3.4f), Prop.Block(3.45f)),
    ];

    /// <summary>The door looks along z.</summary>
    private static Shape Make(float radius, float height, Color32 roof, int kind)
    {
        var wall = Wheel.Turn(Line.Curve(2, (radius * 0.86f, -0.3f), (radius * 0.95f, 0.1f), (radius * 1.04f, height * 0.45f), (radius * 0.98f, height * 0.8f), (radius * 0.82f, height)), 16)
            .Paint(corner => Color.Lerp(Palette.Terracotta, Palette.Cream, kind == 2 ? 0.8f : 0));
        var foot = Wheel.Turn(Line.Edges(0.05f, (radius * 1.08f, -0.3f), (radius * 1.1f, 0.22f), (radius * 0.9f, 0.3f)), 16).Paint(Palette.Ash);
        return Shape.Join(wall, foot, Roof(radius, roof).Move(0, height - 0.2f, 0), Door(radius), Chimney(radius * 0.5f, height), WindowFrames(radius));
    }

    private static Shape Roof(float radius, Color32 glaze)
    {
        var lid = Wheel.Turn(Line.Curve(2, (radius * 0.8f, 0.08f), (radius * 1.24f, -0.06f), (radius * 1.28f, 0.06f), (radius * 0.98f, 0.5f), (radius * 0.5f, 1.1f), (radius * 0.16f, 1.38f), (0, 1.42f)), 16)
            .Paint(Palette.Terracotta).Glaze(glaze, 0.35f, -0.35f, 16);
        var knob = Wheel.Turn(Line.Curve(2, (0.16f, 1.3f), (0.13f, 1.5f), (0.27f, 1.68f), (0.17f, 1.86f), (0, 1.9f)), 10).Glaze(glaze);
        return lid + knob;
    }

    private static Shape Door(float radius)
    {
        var leaf = Wheel.Turn(Line.Ball(0.62f, 0.16f, 4), 14, 0).Turn(90, 0, 0).Scale(1, 1.45f, 1).Paint(Palette.Ink);
        var frame = Forms.Ring(0.66f, 0.2f, 16).Turn(90, 0, 0).Scale(1, 1.42f, 1.2f).Paint(Palette.Ash);
        var handle = Wheel.Turn(Line.Ball(0.06f, 0.1f, 4), 8).Move(0.36f, -0.05f, 0.1f).Glaze(Palette.Ember);
        var step = Wheel.Turn(Line.Edges(0.03f, (0, -0.3f), (0.95f, -0.3f), (0.95f, 0.12f), (0, 0.12f)), 14).Scale(1, 1, 0.7f).Paint(Palette.Ash);
        return (leaf + frame + handle).Move(0, 0.95f, radius * 1.02f) + step.Move(0, 0, radius * 1.05f);
    }

    private static Shape Chimney(float aside, float height) => Wheel.Turn(Line.Curve(1, (0.2f, 0), (0.17f, 1.3f), (0.27f, 1.45f), (0.25f, 1.55f), (0.15f, 1.5f), (0.12f, 1.2f)), 10)
        .Paint(Palette.Terracotta).Move(-aside, height + 0.15f, -aside * 0.6f);

    private static Shape WindowFrames(float radius) => AtWindows(radius, Forms.Ring(0.34f, 0.12f, 12).Turn(90, 0, 0).Paint(Palette.Ash)
        + Forms.Plank(0.05f, 0.05f, 0.6f).Turn(90, 0, 0).Move(0, 0, 0.03f).Paint(Palette.Ash));

    private static Shape Windows(float radius) => AtWindows(radius, Wheel.Turn(Line.Ball(0.33f, 0.08f, 4), 12, 0).Turn(90, 0, 0).Paint(Palette.Ember));

    private static Shape AtWindows(float radius, Shape window) =>
        Shape.Join(new[] { -58f, 55, 125, 215 }.Select(turn => window.Move(0, 1.5f, radius * 1.03f).Turn(0, turn, 0)));
}
