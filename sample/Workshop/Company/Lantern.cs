/*
 * Shapes and moves a flying lantern of three bones. Clay gives the solid parts, and Embers gives
 * the paper skin, which becomes a separate glowing part. Both work from the one _paper profile, so
 * the inked mouth, the eyes and the skin stay on the same surface when its curve changes.
 */
using System.Numerics;
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>A paper lantern that has left the shore to keep somebody company.</summary>
internal sealed class Lantern : Flier
{
    private const string Tassel = "Tassel";

    private static readonly Shape _paper = Wheel.Turn(Line.Curve(2, (0.09f, -0.17f), (0.17f, -0.1f), (0.195f, 0), (0.17f, 0.1f), (0.09f, 0.17f)),
        12, 0.01f);

    protected override Bone[] Bones => [new(Body, null, Vector3.Zero), new(Eyes, Body, new(0, 0.02f, 0.18f)), new(Tassel, Body, new(0, -0.2f, 0))];

    protected override Stance Flying(float part) =>
        Turn(Body, 0, 14 * Act.Wave(part + 0.1f), 7 * Act.Wave(part + 0.25f))
            + Turn(Tassel, 10 * Act.Wave(2 * part), 0, -24 * Act.Wave(part + 0.05f));

    protected override Shape Clay()
    {
        var cap = Wheel.Turn(Line.Edges(0.008f, (0, 0.16f), (0.11f, 0.16f), (0.1f, 0.2f), (0, 0.21f)), 10);
        var tassel = Coil([new(0, -0.2f, 0, 0.008f), new(0, -0.28f, 0, 0.012f), new(0, -0.37f, 0, 0.032f)], 6, 2);
        return Shape.Join(
            On(Body, (cap + cap.Scale(1, -1, 1) + Forms.Ring(0.045f, 0.016f, 8).Turn(90, 0, 0).Move(0, 0.24f, 0)).Glaze(Palette.Terracotta)
                + _paper.Stroke(0.007f, (-11, -0.035f), (0, -0.055f), (11, -0.035f)).Paint(Palette.Ink)),
            On(Tassel, tassel.Glaze(Palette.Cobalt)), On(Eyes, Bead(0.024f).At(_paper.Spot(22, 0.02f)) + Bead(0.024f).At(_paper.Spot(-22, 0.02f))));
    }

    /// <summary>
    /// The colour goes from pale yellow at the middle to Ember near both rims: the share reaches 1
    /// at a height of 1/6, about 0.167, and the profile ends at 0.17.
    /// </summary>
    protected override Shape Embers() =>
        On(Body, _paper.Paint(corner => Color.Lerp(new Color32(255, 236, 176), Palette.Ember, Math.Abs(corner.Place.Y) * 6)));
}
