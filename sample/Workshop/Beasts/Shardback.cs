/*
 * Builds a burrowing beast whose shell of shards is a bone of its own, so poses can shake, lift
 * and swell the shell apart from the trunk. Clay models the trunk, head and paws and takes the
 * shell's spikes from Shards, which scatters them by a fixed rule around the origin. The helpers
 * Rearing, Flat, Bristle, Shake and Curled are partial poses that the clips add together, scale
 * and place at key times. Those clips, the cues and the clay agree through bone and clip names, so
 * a name or a key time has to be changed in step.
 */
using System.Numerics;
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Shardback: a digger that wears everything that was ever dropped, points outwards, and rolls up in it.</summary>
internal sealed class Shardback : Beast
{
    private const string Coat = "Coat";

    /// <summary>Speed at the model's own size: the table's 2.4, divided by the 1.2 at which the model is shown.</summary>
    private const float Speed = 2;

    private static readonly Color32 _hide = new(222, 190, 150);
    /// <summary>
    /// Shards picks by index modulo the length, seven here. Cobalt and cream stand in the list
    /// twice and so turn up twice as often as the others.
    /// </summary>
    private static readonly Color32[] _glazes = [Palette.Cobalt, Palette.Cream, Palette.Celadon, Palette.Cobalt, Palette.Cream, Tints.Lake,
        Palette.Ember];

    protected override (float Height, float Radius) Size => (1.35f, 0.65f);

    /// <summary>
    /// The coat pivots on the same point as the body, so it rolls and swells about the middle of
    /// the trunk.
    /// </summary>
    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 0.58f, 0)), new(Coat, Body, new(0, 0.58f, 0)), new(Head, Body, new(0, 0.5f, 0.42f)),
        new(Eyes, Head, new(0, 0.58f, 0.72f)),
        new(Mouth, Head, new(0, 0.46f, 0.85f)),
    ];

    protected override Leg[] Legs =>
    [
        .. Leg.Pair("Fore", Body, new(0.33f, 0.42f, 0.28f), new(0.44f, 0.25f, 0.22f), new(0.4f, 0.08f, 0.34f)),
        .. Leg.Pair("Hind", Body, new(0.3f, 0.4f, -0.28f), new(0.36f, 0.22f, -0.2f), new(0.33f, 0.08f, -0.3f)),
    ];

    protected override float Lightness => 0.55f;

    /// <summary>
    /// These times belong to the roll in Others: the start of the curl at 0.1, the end of its first
    /// full turn near 0.45, and the hop before landing near 0.9. Retiming skill_1 means retiming
    /// them too.
    /// </summary>
    protected override Cue[] Cues => [new("skill_1", 0.1f,
        Dust) { InWorld = true }, new("skill_1", 0.45f, Dust) { InWorld = true }, new("skill_1", 0.9f, Dust)];

    protected override Stance Wary => Bristle(0.1f) + Turn(Body, 6) + Move(Body, 0, -0.03f, 0) + Turn(Head, -4);

    /// <summary>
    /// It sniffs low to both sides, looks up, then shakes. The shakes change side every 0.12, and
    /// the last is weaker at -0.6 so that the movement dies away into Rest.
    /// </summary>
    protected override Act Idle => Act.Looping("idle", 4.4f, (0, Rest), (0.7f, Turn(Head, 22, 18) + Turn(Body, 4)),
        (1.5f, Turn(Head, 24, -16) + Turn(Body, 4)),
        (2.1f, Turn(Head, -18, -6) + Turn(Body, -3)), (2.8f, Turn(Head, -14, 6)), (3.1f, Shake(1)), (3.22f, Shake(-1)), (3.34f, Shake(1)),
        (3.46f, Shake(-0.6f)), (3.7f, Rest))
        .With(part => Turn(Mouth, 7 * Act.Wave(13 * part))) with
    { Blinks = [2.4f] };

    /// <summary>
    /// Diagonal feet step nearly together: Fore R at 0 with Hind L at 0.04, then the other two half
    /// a cycle later. The body therefore bobs twice per cycle, and the coat rolls 0.2 of a cycle
    /// behind it like a loose load.
    /// </summary>
    protected override Act Run => new Gait(Speed, 0.4667f, 0.5f, 0.13f).Run(("Fore R", 0), ("Hind L", 0.04f), ("Fore L", 0.5f), ("Hind R", 0.54f))
        .With(part =>
        Move(Body, 0, -0.02f * Act.Wave(2 * part), 0) + Turn(Body, 2, -5 * Act.Wave(part + 0.25f), 4 * Act.Wave(part))
            + Turn(Head, 0, 7 * Act.Wave(part + 0.2f))
        + Turn(Coat, 0, 0, 3 * Act.Wave(part - 0.2f)));

    protected override Act Die => Act.Once("die", (0, Rest), (0.25f, Rearing + Bristle(0.2f)), (0.45f, Rearing + Turn(Head, -20, 20) + EyesShut),
        (0.7f, Flat + Stretch(Body, -0.15f)), (0.85f, Flat + Move(Coat, 0, 0.14f, 0)), (1, Flat), (1.5f, Flat));

    /// <summary>
    /// In skill_1 the body's pitch climbs from 30 to 720 degrees, two whole turns. The keys after
    /// landing keep 720, which looks the same as 0; without it the blend would spin the beast
    /// backwards through both turns.
    /// </summary>
    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.22f, Rearing + Turn(Body, 0, 24) + Move("Fore R", 0.3f, 0.45f, -0.25f) + Bristle(0.12f)),
            (0.35f, Rearing * 0.5f + Turn(Body, 0, -22) + Move(Body, 0, 0, 0.25f) + Move("Fore R", -0.35f, 0.15f, 0.75f) + Turn("Fore R", 0, -50)),
            (0.48f, Turn(Body, 8, -26) + Move(Body, 0, -0.04f, 0.2f) + Move("Fore R", -0.5f, 0.06f, 0.55f) + Turn("Fore R", 0, -60)),
            (0.7f, Wary + Move("Fore R", -0.15f, 0.14f, 0.2f)), (0.9f, Wary)),
        Act.Once("skill_1", (0, Wary), (0.1f, Curled(30)), (0.4f, Curled(360)), (0.72f, Curled(690)),
            (0.88f, Curled(720) + Move(Body, 0, 0.25f, 0)),
            (1.02f, Turn(Body, 720) + Flat * 0.6f), (1.18f, Turn(Body, 720) + Shake(1)), (1.3f, Turn(Body, 720) + Shake(-1)),
            (1.5f, Turn(Body, 720) + Wary)),
    ];

    private static Stance Rearing => Turn(Body, -30) + Move(Body, 0, 0.14f, -0.08f) + MoveBoth("Fore", 0, 0.42f, 0.08f) + TurnBoth("Fore", -40)
        + Turn(Head, 16);

    private static Stance Flat => Move(Body, 0, -0.24f, 0) + Stretch(Coat, -0.2f) + EyesShut + MoveBoth("Fore", 0.25f, 0, 0.22f)
        + MoveBoth("Hind", 0.3f, 0, -0.25f)
        + TurnBoth("Fore", 0, 40) + TurnBoth("Hind", 0, 110) + Turn(Head, 6, 0, 14);

    /// <summary>
    /// The shards hang on the coat, so growing that one bone pushes their points outwards and
    /// thickens them together.
    /// </summary>
    private static Stance Bristle(float by) => Grow(Coat, by, by, by);

    /// <summary>
    /// Coat and head roll against each other. A side of -0.6 gives -7.2 degrees for the coat and
    /// 7.2 for the head, while the bristling stays the same whichever the side.
    /// </summary>
    private static Stance Shake(float side) => Turn(Coat, 0, 0, 12 * side) + Turn(Head, 0, 0, -12 * side) + Bristle(0.07f);

    private static Stance Curled(float degrees) => FeetCarried + Turn(Body, degrees) + Move(Body, 0, 0.1f, 0) + Move(Head, 0, -0.05f, -0.25f)
        + Turn(Head, 105) + EyesShut
        + MoveBoth("Fore", -0.12f, 0.22f, -0.1f) + MoveBoth("Hind", -0.1f, 0.2f, 0.1f) + Bristle(0.08f);

    /// <summary>
    /// The coat's ball and shards are both formed around the origin and moved as one, so they can't
    /// drift apart. The eyes ask the head shape for their place and follow its form. Forepaws get
    /// long digging claws, 0.17 against 0.07 behind.
    /// </summary>
    protected override Shape Clay()
    {
        var head = Coil([new(0, 0.52f, 0.48f, 0.26f), new(0, 0.49f, 0.68f, 0.19f), new(0, 0.46f, 0.87f, 0.095f)], 11, 2).Glaze(_hide);
        var snout = Coil([new(0, 0.46f, 0.85f, 0.09f), new(0, 0.48f, 0.98f, 0.062f)], 8, 1).Glaze(_hide)
            + Ball(0.07f, 0.055f, 0.05f, 8).Move(0, 0.5f, 1.04f).Glaze(Palette.Plum);
        var ear = Ball(0.07f, 0.08f, 0.03f, 7).Glaze(_hide) + Dot(0.042f, Tints.Blossom).Move(0, 0, 0.024f);
        return Shape.Join(
            On(Body, Ball(0.43f, 0.36f, 0.52f, 12).Move(0, 0.52f, 0).Glaze(_hide)), On(Head, head), On(Mouth, snout),
            On(Coat, (Ball(0.5f, 0.42f, 0.55f, 12).Glaze(Tints.Soot) + Shape.Join(Shards())).Move(0, 0.64f, -0.07f)),
            Mirrored(Shape.Join(
                On(Eyes, Eye(0.07f, (_hide, 40, 22)).Move(0, 0, -0.015f).At(head.Spot(42, 0.59f, 0.6f), 0.4f)),
                On(Head, ear.Turn(0, 25, -25).Move(0.21f, 0.73f, 0.55f)),
                Limb(Legs[0], 0.13f, 0.1f, 0.085f).Glaze(_hide), Limb(Legs[2], 0.14f, 0.095f, 0.075f).Glaze(_hide), Paw(Legs[0], 0.17f),
                Paw(Legs[2], 0.07f))));
    }

    /// <summary>Shards spread evenly over the back like the seeds of a sunflower, all leaning towards the tail.</summary>
    private static IEnumerable<Shape> Shards()
    {
        const int Count = 76;
        // The fixed seed repeats the same sequence, so the coat comes out alike each time the
        // shape is built.
        var chance = new Random(3);
        for (var i = 0; i < Count; i++)
        {
            // Equal steps in height cover equal areas of a sphere. They run from 0.991 for the
            // first shard to -0.291 for the last, so the belly stays bare and the square root
            // below never meets a negative number.
            var height = 1 - 1.3f * (i + 0.5f) / Count;
            // The step is the golden angle in radians, about 137.5 degrees, which keeps neighbours
            // from lining up in rows.
            var (sin, cos) = MathF.SinCos(i * 2.399963f);
            var outwards = new Vector3(sin, 0, cos) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
            // Leaves the front open for the head. The skip comes before any random number is
            // drawn, so changing this condition also changes the shape of the shards that follow.
            if (outwards is { Z: > 0.72f, Y: < 0.3f })
                continue;
            var (length, skew) = (0.26f + 0.2f * chance.NextSingle(), chance.NextSingle() - 0.5f);
            // Tilts the point towards the tail: straight up (0, 1, 0) becomes about (0, 0.90,
            // -0.43). The added vector is shorter than 1, so the sum can't be zero and normalizing
            // it works.
            var points = Vector3.Normalize(outwards + new Vector3(0, 0.15f, -0.55f));
            // The shard is made standing on Y, where the bend slants it: a tip at 0.46 with skew
            // 0.5 shifts sideways by 0.138. After that it is laid along Z and aimed. Its root goes
            // slightly below the surface of the coat's ball, so no gap shows.
            yield return Wheel.Turn([new(0.1f, 0), new(0.135f, length * 0.4f), new(0, length)],
                [new(0, 0.3f), new(1, 0), new(0, -0.3f), new(-1, 0), new(0, 0.3f)], 0)
                .Bend(place => place with { X = place.X + place.Y * skew * 0.6f }).Glaze(_glazes[i % _glazes.Length])
                .Turn(90, 0, 0).Turn(Rotations.Look(points, outwards + Vector3.UnitZ * 0.3f)).Move(outwards * new Vector3(0.46f, 0.38f, 0.5f));
        }
    }

    /// <summary>
    /// The claws argument sets the reach: 0.17 puts the tips at Z 0.26. The side claws are turned
    /// by 28 degrees around the origin, so the move to the foot has to come last.
    /// </summary>
    private Shape Paw(Leg leg, float claws)
    {
        var claw = Coil([new(0, 0, 0.07f, 0.034f), new(0, -0.005f, 0.08f + claws * 0.6f, 0.026f), new(0, -0.055f, 0.09f + claws, 0.008f)], 5, 1)
            .Glaze(Palette.Cream);
        return On(leg.Name, (Ball(0.115f, 0.075f, 0.125f, 8).Glaze(_hide) + claw + claw.Turn(0, 28, 0) + claw.Turn(0, -28, 0)).Move(leg.Foot));
    }
}
