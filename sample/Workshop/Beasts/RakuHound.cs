/*
 * Builds a four-legged beast from three sets of data that meet through bone names: a skeleton,
 * poses set on timelines, and clay bound to bones. Bones and Legs fix the joints in model space,
 * with Y up and Z towards the nose. Small pose helpers return sums of moves and turns, which Die
 * and Others place at key times, while Idle and Run add waves on top. Clay and Embers use the same
 * coordinates, so moving a joint means moving the clay that hangs on it.
 */
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Raku Hound: smoke-black under a crackled coat, with a jug's handle for a tail and a coal on its collar.</summary>
internal sealed class RakuHound : Beast
{
    private const string Tail = "Tail";

    private static readonly Color32 _smoke = new(62, 58, 76);
    private static readonly Color32 _copper = new(70, 176, 168);

    protected override (float Height, float Radius) Size => (1.25f, 0.48f);

    /// <summary>
    /// A parent stands before its children in the list. Pair makes the two ears that the poses
    /// address as "Ear L" and "Ear R".
    /// </summary>
    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 0.58f, 0)), new(Head, Body, new(0, 0.8f, 0.4f)), new(Eyes, Head, new(0, 1.01f, 0.62f)),
        new(Mouth, Head, new(0, 0.83f, 0.56f)), .. Pair("Ear", Head, 0.17f, 1.09f, 0.46f), new(Tail, Body, new(0, 0.68f, -0.4f)),
    ];

    /// <summary>
    /// The order matters: Clay takes Legs[0] for the fore pair and Legs[2] for the hind pair.
    /// </summary>
    protected override Leg[] Legs =>
    [
        .. Leg.Pair("Fore", Body, new(0.17f, 0.54f, 0.25f), new(0.18f, 0.29f, 0.19f), new(0.17f, 0.07f, 0.26f)),
        .. Leg.Pair("Hind", Body, new(0.14f, 0.58f, -0.28f), new(0.17f, 0.3f, -0.4f), new(0.16f, 0.07f, -0.34f)),
    ];

    protected override (string, float)[] Lags => [("Ear", 0.07f)];

    protected override Stance Wary => Move(Body, 0, -0.08f, -0.03f) + Turn(Body, 10) + Turn(Head, -4) + Turn(Mouth, 12)
        + TurnBoth("Ear", 25, 0, 15);

    /// <summary>
    /// The waves run a whole number of times per loop (9 for the tail, 10 for breath and panting),
    /// so they end where they began and the loop has no jerk.
    /// </summary>
    protected override Act Idle => Act.Looping("idle", 4, (0, Rest), (0.9f, Rest), (1.2f, Turn(Head, -4, 10, -20) + Turn("Ear L", 0, 0, -40)),
        (2, Turn(Head, -4, 12, -22) + Turn("Ear L", 0, 0, -35)), (2.4f, Turn(Head, -6, -14, 6)), (3.2f, Turn(Head, 0, -18, 4)))
        .With(part => Turn(Tail, 0, 0, 24 * Act.Wave(9 * part)) + Turn(Mouth, 9 - 6 * Act.Wave(10 * part + 0.25f))
        + Stretch(Body, 0.012f * Act.Wave(10 * part))) with
    { Blinks = [0.6f, 2.9f] };

    /// <summary>A gallop: the hind legs push off, the forelegs catch it.</summary>
    protected override Act Run => new Gait(4.2f, 0.4667f, 0.28f, 0.2f).Run(("Hind R", 0), ("Hind L", 0.07f), ("Fore L", 0.46f), ("Fore R", 0.54f))
        .With(part =>
        Move(Body, 0, -0.01f + 0.06f * Act.Wave(part - 0.15f), 0) + Turn(Body, -11 * Act.Wave(part + 0.05f))
            + Grow(Body, 0, 0, 0.08f * Act.Wave(part - 0.15f))
        + Turn(Head, 6 + 9 * Act.Wave(part)) + Turn(Mouth, 18) + TurnBoth("Ear", 50, 0, 40 + 32 * Act.Wave(part - 0.3f))
        + Turn(Tail, -35 + 16 * Act.Wave(part - 0.2f)));

    /// <summary>
    /// The body drops onto its side at 0.9, bounces by 0.05 at 1.02 and settles. The tail gives one
    /// last beat at 1.4, and the final key repeats Lying so that the clip ends at rest.
    /// </summary>
    protected override Act Die => Act.Once("die", (0, Rest), (0.25f, Howl), (0.55f, Howl + Turn(Head, -6, 0, 10)),
        (0.9f, Lying + Turn("Ear L", 0, 0, -60)), (1.02f, Lying + Move(Body, 0, 0.05f, 0)), (1.15f, Lying), (1.4f, Lying + Turn(Tail, 0, 0, -40)),
        (1.7f, Lying));

    /// <summary>
    /// The sitting loop starts and ends on Sitting, and the attack on Wary, so neither has to jump
    /// at its ends. The bite is the mouth opening to 55 while rising, then snapping shut at 0.23,
    /// followed by a shake of the head to both sides.
    /// </summary>
    protected override Act[] Others =>
    [
        Act.Looping("sit", 4, (0, Sitting), (0.9f, Sitting), (1.3f, Sitting + Turn(Head, -4, 10, -20) + Turn("Ear L", 0, 0, -40)),
            (2.2f, Sitting + Turn(Head, -4, 12, -20)), (2.7f, Sitting + Turn(Head, -6, -14, 6)), (3.4f, Sitting))
            .With(part => Turn(Tail, 0, 0, 18 * Act.Wave(6 * part)) + Stretch(Body, 0.012f * Act.Wave(10 * part))) with
            { Blinks = [0.6f, 2.9f] },
        Act.Once("attack_1", (0, Wary), (0.09f, Wary + Move(Body, 0, -0.04f, -0.12f)), (0.17f, Pounce(0.16f) + Turn(Head, -22) + Turn(Mouth, 55)),
            (0.23f, Pounce(0) + Turn(Head, 14) + EyesShut), (0.31f, Pounce(0) + Turn(Head, 10, 22, 14)),
            (0.39f, Pounce(0) + Turn(Head, 10, -20, -12)),
            (0.5f, Pounce(0.3f) * 0.4f), (0.6f, Wary)),
    ];

    /// <summary>
    /// The head hangs on the body, so its 34 degrees nearly cancel the body's -36 and the hound
    /// still looks ahead while its back slopes.
    /// </summary>
    private static Stance Sitting => Turn(Body, -36) + Move(Body, 0, -0.13f, -0.04f) + Turn(Head, 34) + MoveBoth("Hind", 0.05f, 0, 0.2f)
        + MoveBoth("Fore", 0, 0, -0.06f) + Turn(Tail, 40);

    /// <summary>
    /// Negative pitch lifts the nose. Body and head add up to -64 degrees.
    /// </summary>
    private static Stance Howl => Turn(Body, -16) + Move(Body, 0, -0.06f, 0) + Turn(Head, -48) + Turn(Mouth, 28) + EyesShut + TurnBoth("Ear", 40);

    private static Stance Lying => FeetCarried + Move(Body, -0.15f, -0.32f, 0) + Turn(Body, 0, 0, 84) + Turn(Head, 18) + Turn(Mouth, 14) + EyesShut;

    /// <summary>
    /// Height and pitch both follow from one number. With 0.16 the body is 0.04 up and pitched by
    /// -11.2 degrees; with 0 it is level and 0.04 below its resting height. The forward reach of
    /// 0.42 doesn't depend on it.
    /// </summary>
    private static Stance Pounce(float up) => Move(Body, 0, up * 0.5f - 0.04f, 0.42f) + Turn(Body, -up * 70)
        + MoveBoth("Fore", 0.03f, up * 1.5f, 0.55f)
        + MoveBoth("Hind", 0, up * 0.4f, 0.2f) + TurnBoth("Ear", 40, 0, 50);

    protected override Shape Clay()
    {
        // The bend must come before the move, because it measures from the trunk's own middle. At
        // Z 0.4 the width grows to 1.2 times and the height to 1.24, at Z -0.4 they shrink to 0.8
        // and 0.76: a deep chest and narrow loins.
        var trunk = Ball(0.25f, 0.25f, 0.47f, 14).Thumbed(7, 0.18f, 0.02f)
            .Bend(place => new(place.X * (1 + place.Z * 0.5f), place.Y * (1 + place.Z * 0.6f) - place.Z * 0.04f, place.Z)).Move(0, 0.59f, 0)
            .Paint(_smoke).Glaze(Palette.Cream, 0.92f, 0.42f, 11);
        // The second stroke starts at the first one's middle point (72, 0.75), and the third at
        // (122, 0.72) on the second, so the cracks join up as one branching net.
        var cracks = trunk.Stroke(0.007f, (60, 0.8f), (72, 0.75f), (66, 0.7f), (84, 0.66f))
            + trunk.Stroke(0.007f, (72, 0.75f), (105, 0.77f), (122, 0.72f), (118, 0.66f))
            + trunk.Stroke(0.007f, (122, 0.72f), (146, 0.74f), (158, 0.68f));
        (float Around, float Height, float Along)[] mossy =
            [(70, 0.79f, 0.12f), (62, 0.81f, -0.02f), (-80, 0.8f, 0.03f), (-72, 0.78f, -0.13f), (75, 0.79f, -0.2f)];
        // Even spots are 0.1 wide and lime, odd ones 0.07 and dark. They sit on places asked of
        // the trunk, so they follow when it is reshaped, and they stay outside Mirrored, which
        // keeps the two flanks different.
        var moss = Shape.Join(mossy.Select((spot, i) => Ball(0.1f - i % 2 * 0.03f, 0.07f, 0.05f, 8).Move(0, 0, 0.015f)
            .At(trunk.Spot(spot.Around, spot.Height, spot.Along)).Glaze(i % 2 == 0 ? Tints.Lime : Tints.DeepGrass)));
        var skull = Ball(0.21f, 0.19f, 0.2f, 12).Move(0, 0.96f, 0.5f).Glaze(_smoke);
        var muzzle = Coil([new(0, 0.91f, 0.6f, 0.115f), new(0, 0.905f, 0.8f, 0.088f)], 9, 1).Scale(1.15f, 1, 1).Glaze(Palette.Cream);
        // The tongue is part of the jaw shape, so it drops with the Mouth bone when the jaw opens.
        var jaw = Coil([new(0, 0.82f, 0.56f, 0.07f), new(0, 0.81f, 0.77f, 0.045f)], 7, 1).Scale(1.4f, 1, 1).Glaze(_smoke)
            + Ball(0.048f, 0.016f, 0.11f, 7).Turn(12, 0, 0).Move(0, 0.845f, 0.78f).Glaze(Tints.Blossom);
        var ear = Coil([new(-0.03f, 0, 0, 0.02f), new(0.05f, -0.03f, 0, 0.028f), new(0.1f, -0.2f, 0, 0.044f)], 8, 2).Scale(1, 1, 2.5f)
            .Move(0.15f, 1.11f, 0.46f);
        // The coil runs back to Z -0.58 and returns to -0.37 higher up, which closes it into a
        // handle against the rump.
        var tail = Coil([new(0, 0.66f, -0.38f, 0.06f), new(0, 0.78f, -0.58f, 0.052f), new(0, 0.98f, -0.57f, 0.048f), new(0, 1.02f, -0.42f, 0.04f),
            new(0, 0.92f, -0.37f, 0.028f)], 7, 2);
        // The neck is shared between two bones: its weight is 0 at Uv.Y 0.35 and 1 at 0.85, so the
        // base stays with the body and the top goes with the head. Inside Mirrored just one side
        // is modelled, on positive X, hence "Ear R" and the first leg of each pair.
        return Shape.Join(
            On(Body, trunk + moss + Forms.Ring(0.19f, 0.08f, 12).Turn(42, 0, 0).Move(0, 0.79f, 0.39f).Glaze(Palette.Ember)),
            Bending(Coil([new(0, 0.64f, 0.26f, 0.19f), new(0, 0.92f, 0.47f, 0.15f)], 9, 2).Glaze(_smoke), corner => corner.Uv.Y * 2 - 0.7f, Body,
                Head),
            On(Head, skull + muzzle + Ball(0.06f, 0.045f, 0.04f, 8).Move(0, 0.955f, 0.87f).Glaze(Palette.Ink)), On(Mouth, jaw),
            On(Tail, tail.Glaze(_copper)),
            Mirrored(Shape.Join(
                On(Body, cracks.Paint(Palette.Ink)), On("Ear R", ear.Glaze(_copper)),
                On(Eyes, Eye(0.058f, (_smoke, 34, 16)).Move(0, 0, -0.012f).At(skull.Spot(29, 1.03f, 0.5f), 0.3f)),
                On(Head, Coil([new(0.075f, 0.85f, 0.79f, 0.018f), new(0.078f, 0.8f, 0.795f, 0.006f)], 5, 1).Glaze(Palette.Cream)),
                Limb(Legs[0], 0.105f, 0.06f, 0.05f).Glaze(_smoke), Limb(Legs[2], 0.13f, 0.058f, 0.046f).Glaze(_smoke), Paw(Legs[0]),
                Paw(Legs[2]))));
    }

    protected override Shape Embers() => On(Body, Ball(0.055f, 0.065f, 0.05f, 7).Move(0, 0.6f, 0.54f).Paint(Tints.Lighter(Palette.Ember, 0.3f)));

    /// <summary>
    /// Placed from the leg's own foot point, so a change in Legs carries the paw along. With the
    /// foot at 0.07, the paw's centre comes to 0.055 and its sole about level with the ground.
    /// </summary>
    private Shape Paw(Leg leg) => On(leg.Name, Ball(0.082f, 0.06f, 0.11f, 8).Move(leg.Foot).Move(0, -0.015f, 0.035f).Glaze(Palette.Cream));
}
