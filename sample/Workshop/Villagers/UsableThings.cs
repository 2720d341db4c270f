using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>What tasks ask the player to use, and what can be gathered.</summary>
/// <remarks>Most are small, since the scenery already shows the well, the kiln and the bridge.</remarks>
internal static class UsableThings
{
    private static readonly Color32 _wood = Mix(Palette.Terracotta, Palette.Cream, 0.45f);
    private static readonly Color32 _leaf = Mix(Palette.Celadon, new Color32(30, 120, 70), 0.55f);

    /// <summary>A pump with a bucket under its spout.</summary>
    public static Shape Well() => Shape.Join(
        Pot((0, 0), (0.24f, 0), (0.2f, 0.1f), (0.12f, 0.2f), (0.11f, 0.8f), (0.16f, 0.95f), (0.15f, 1.1f), (0.05f, 1.2f), (0, 1.22f))
            .Paint(Palette.Cream).Glaze(Palette.Cobalt, 0.95f, 0.3f).Move(0, 0, -0.25f),
        Ball(0.06f, 0.12f).Move(0, 1.26f, -0.25f).Glaze(Palette.Ember),
        Forms.Along(part => new(0, 0.9f + 0.1f * MathF.Sin(part * 4.4f), -0.15f + 0.36f * MathF.Sin(part * 1.5f)), 0.045f).Glaze(Palette.Cobalt),
        Forms.Along(part => new(0.1f + 0.45f * part, 1.05f - 0.4f * part * part, -0.25f), 0.025f).Paint(Palette.Ink),
        Ball(0.05f, 0.1f).Move(0.55f, 0.64f, -0.25f).Glaze(Palette.Ember),
        (Wheel.Turn(Line.Edges(0.015f, (0, 0), (0.18f, 0), (0.24f, 0.38f), (0.21f, 0.38f), (0.2f, 0.3f))).Paint(Palette.Terracotta)
            + Wheel.Turn([new(0.205f, 0.31f), new(0, 0.31f)]).Glaze(Mix(Palette.Cobalt, Palette.Cream, 0.4f))
            + Forms.Ring(0.205f, 0.03f).Move(0, 0.12f, 0).Paint(Palette.Ink)).Move(0, 0, 0.22f));

    /// <summary>Five pipes, one for each note of the frogs' song.</summary>
    public static Shape Reeds() => Pot((0, 0), (0.55f, 0), (0.42f, 0.14f), (0, 0.2f)).Paint(_leaf) + Around(5, i =>
    {
        var height = 1.1f + i * 0.2f;
        return (Forms.Rod(0.035f, height).Paint(_leaf) + Forms.Rod(0.075f, 0.34f).Move(0, height - 0.1f, 0).Glaze(Palette.Ember))
            .Turn(8, 0, 0).Move(0, 0, 0.2f);
    }) + Around(9, i => Leaf(0.7f + i % 3 * 0.15f).Turn(24, 0, 0).Move(0, 0.05f, 0.3f));

    /// <summary>A plank that leans on a stone, so that it is seen from afar.</summary>
    public static Shape BridgePlank() => Ball(0.34f, 0.6f).Move(0, 0.16f, 0.35f).Paint(Palette.Ash)
        + (Forms.Plank(0.5f, 0.12f, 1.7f).Paint(Tints.Lighter(Tints.Amber, 0.3f))
            + Both(end => Forms.Plank(0.53f, 0.15f, 0.14f).Move(0, 0.01f, end * 0.62f).Glaze(Palette.Cobalt))).Turn(-24, 0, 0).Move(0, 0.44f, 0);

    /// <summary>A bowl of cold coals on three feet, which waits for the last ember.</summary>
    public static Shape KilnMouth() => Shape.Join(
        Pot((0, 0.45f), (0.3f, 0.48f), (0.55f, 0.7f), (0.62f, 0.95f), (0.54f, 0.95f), (0.45f, 0.8f), (0, 0.78f))
            .Paint(Palette.Terracotta).Glaze(Palette.Plum, 0.9f, 0.5f, 12),
        Forms.Ring(0.59f, 0.08f).Move(0, 0.95f, 0).Glaze(Palette.Ember),
        Around(3, _ => Forms.Along(part => new(0, part * 0.6f, 0.48f - 0.2f * MathF.Sin(part * 2.2f)), 0.07f).Paint(Palette.Ink)),
        Around(7, i => Ball(0.13f, 0.2f).Move(0, 0.86f + i % 2 * 0.04f, i == 0 ? 0 : 0.28f).Paint(i % 3 == 0 ? Palette.Ash : Palette.Ink)));

    public static Shape TeaBush() => Around(8, i => Leaf(0.55f + i % 2 * 0.15f).Turn(48 - i % 2 * 22, 0, 0))
        + Around(3, i => (Forms.Rod(0.014f, 0.62f + i * 0.1f).Paint(_leaf) + Ball(0.09f, 0.1f).Move(0, 0.64f + i * 0.1f, 0).Glaze(Palette.Cream)
            + Ball(0.04f, 0.06f).Move(0, 0.69f + i * 0.1f, 0).Glaze(Palette.Ember)).Turn(14, 0, 0));

    /// <summary>A heap of fine clay with the spade still in it.</summary>
    public static Shape ClayHeap() => Wheel.Turn(Line.Curve(2, (0.62f, 0), (0.52f, 0.2f), (0.28f, 0.42f), (0, 0.5f)), 12, 0.1f)
        .Paint(Palette.Ash).Glaze(Palette.Cream, 0.4f, 0.05f)
        + (Forms.Rod(0.025f, 0.85f).Paint(_wood) + Forms.Ring(0.08f, 0.035f, 8).Turn(90, 0, 0).Move(0, 0.92f, 0).Glaze(Palette.Terracotta))
            .Turn(0, 0, -18).Move(0.1f, 0.3f, 0);

    /// <summary>Pieces of something that was once very blue, in a little heap of earth.</summary>
    public static Shape BrightShards() => Pot((0.5f, -0.15f), (0.38f, 0.06f), (0.2f, 0.14f), (0, 0.16f)).Paint(Tints.Wood) + Around(5, i =>
        Wheel.Turn([new(0.16f, 0), new(0.13f, 0.2f), new(0, 0.4f + i * 0.07f)], 4, 0.1f).Scale(1, 1, 0.35f)
            .Turn(26 - i * 4, 0, 0).Move(0, -0.03f, 0.16f).Glaze(i % 2 == 0 ? Palette.Cobalt : Palette.Cream));

    private static Shape Leaf(float length) => Ball(0.11f, length).Scale(1, 1, 0.2f).Move(0, length / 2, 0).Glaze(_leaf);
}
