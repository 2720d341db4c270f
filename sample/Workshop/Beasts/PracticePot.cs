/*
 * Builds a target dummy that rocks on a pole, giving its base class the bones, acts and mesh. Sway
 * is the core of the motion: idling, trembling, running and flinching are the same lean with other
 * angles, so a change there alters them together. Dying starts with it too, then goes over to the
 * Fallen and LidOff poses.
 */
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Practice Pot: a jar on a springy pole with a target on its belly. It knows what is coming.</summary>
internal sealed class PracticePot : Beast
{
    private const string Lid = "Lid";

    protected override string Material => Prop.Figure;

    protected override (float Height, float Radius) Size => (1.65f, 0.42f);

    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 0.12f, 0)), new(Head, Body, new(0, 0.6f, 0)), new(Eyes, Head, new(0, 1.27f, 0.22f)),
        new(Lid, Head, new(0, 1.45f, 0)), .. Pair("Arm", Head, 0.3f, 1.02f, 0),
    ];

    protected override (string, float)[] Lags => [(Lid, 0.05f), ("Arm", 0.06f)];

    protected override Stance Wary => Rest;

    /// <summary>
    /// One whole wave fits into the 4 s, so the end meets the start without a jump.
    /// </summary>
    protected override Act Idle => Act.Cycle("idle", 4, part => Sway(0, 1.5f * Act.Wave(part))) with { Blinks = [1.5f, 1.75f] };

    /// <summary>The pot trembles.</summary>
    protected override Act Ready => Act.Cycle("fightidle", 0.8f, part =>
        Sway(-2, 0.8f * Act.Wave(4 * part)) + Turn(Lid, 0, 0, 4 * Act.Wave(4 * part)) + TurnBoth("Arm", 0, -25, 25));

    protected override Act Run => Act.Cycle("run", 0.5f, part => Sway(6, 8 * Act.Wave(part)));

    /// <summary>
    /// The lean swings -17, 11, -6, 3 and back to rest, shrinking like a spring, while the lid hops
    /// 0.2 and then 0.06.
    /// </summary>
    protected override Act Flinch => Act.Once("behit", (0, Rest), (0.07f, Sway(-17, 4) + EyesShut + Move(Lid, 0, 0.2f, 0) + Turn(Lid, 25)),
        (0.22f, Sway(11, -3) + EyesShut + Move(Lid, 0, 0.06f, 0)), (0.36f, Sway(-6, 2)), (0.5f, Sway(3, 0)), (0.65f, Rest));

    /// <summary>
    /// LidOff joins only at 0.82 s, because the lid first flies up at the bounce, where the body
    /// lifts from -72 to -63 degrees. Two equal last keys hold the wreck.
    /// </summary>
    protected override Act Die => Act.Once("die", (0, Rest), (0.15f, Sway(12, 0) + Move(Lid, 0, 0.15f, 0)), (0.55f, Fallen),
        (0.68f, Fallen + Turn(Body, 9) + Move(Lid, 0, 0.3f, 0.1f)), (0.82f, Fallen + LidOff), (1.4f, Fallen + LidOff));

    protected override Act[] Others => [];

    private static Stance Fallen => Turn(Body, -72) + Turn(Head, -12) + EyesShut + TurnBoth("Arm", 0, 20, 30);

    private static Stance LidOff => Move(Lid, 0.15f, 0.42f, -0.36f) + Turn(Lid, 84);

    /// <summary>
    /// The head's turn comes on top of the body's, so the pole seems to bend: Sway(6, 8) tips the
    /// body 6 forward and 8 aside, and the jar 10.2 and 16 in sum.
    /// </summary>
    private static Stance Sway(float ahead, float aside) =>
        Turn(Body, ahead, 0, aside) + Turn(Head, ahead * 0.7f, 0, aside) + TurnBoth("Arm", 0, ahead * 2, -ahead);

    protected override Shape Clay()
    {
        var jar = Wheel.Turn(Line.Curve(2, (0, 0.52f), (0.2f, 0.53f), (0.36f, 0.72f), (0.37f, 0.95f), (0.265f, 1.14f), (0.235f, 1.32f),
            (0.27f, 1.44f),
            (0, 1.42f)), 16).Paint(Palette.Terracotta).Glaze(Palette.Cream, 1.25f, 0.95f, 9);
        // Fifteen points with i / 14f from 0 to 1 make the last meet the first and close the ring.
        // The factor 165 turns a width into degrees around the jar: 0.2 gives 33, which at a jar
        // radius near 0.36 is about 0.2 along the surface.
        Shape Circle(float radius) => jar.Stroke(0.03f, [.. Enumerable.Range(0, 15)
            .Select(i => (radius * 165 * Act.Wave(i / 14f), 0.8f + radius * Act.Wave(i / 14f + 0.25f)))]);
        var target = Circle(0.2f).Glaze(Palette.Cream) + Circle(0.125f).Glaze(Palette.Cobalt) + Dot(0.065f, Palette.Ember).At(jar.Spot(0, 0.8f));
        var face = jar.Stroke(0.009f, (-13, 1.165f), (-6, 1.18f), (0, 1.165f), (6, 1.18f), (13, 1.165f))
            + jar.Stroke(0.01f, (12, 1.37f), (32, 1.34f)) + jar.Stroke(0.01f, (-12, 1.37f), (-32, 1.34f));
        var plaster = Ball(0.08f, 0.025f, 0.012f, 8);
        var lid = Wheel.Turn(Line.Curve(1, (0, 1.44f), (0.3f, 1.445f), (0.27f, 1.49f), (0.06f, 1.56f), (0.04f, 1.59f), (0.07f, 1.63f), (0, 1.67f)));
        var arm = Coil([new(0.3f, 1.02f, 0, 0.028f), new(0.62f, 1, 0.04f, 0.024f)], 6, 1).Paint(Tints.Bark)
            + Ball(0.085f, 0.075f, 0.06f, 8).Move(0.66f, 1, 0.045f).Glaze(Palette.Cobalt);
        // The base is bound to the ground and stays put while Body tilts the pole and Head carries
        // the jar. The eyes are placed on both sides by hand, so they stay outside Mirrored.
        return Shape.Join(
            On(Skeleton.Ground, Wheel.Turn(Line.Edges(0.03f, (0.42f, 0), (0.4f, 0.1f), (0.16f, 0.13f), (0.12f, 0.2f), (0, 0.2f))).Paint(Palette.Ash)),
            On(Body, Forms.Rod(0.055f, 0.52f).Move(0, 0.1f, 0).Paint(Tints.Bark)),
            On(Head, jar + target + face.Paint(Palette.Ink)
                + (plaster.Turn(0, 0, 40) + plaster.Turn(0, 0, -40)).Paint(Tints.Sand).At(jar.Spot(58, 0.9f))),
            On(Eyes, Bead(0.036f).At(jar.Spot(21, 1.27f)) + Bead(0.036f).At(jar.Spot(-21, 1.27f))),
            On(Lid, lid.Glaze(Palette.Cobalt)), Mirrored(On("Arm R", arm)));
    }
}
