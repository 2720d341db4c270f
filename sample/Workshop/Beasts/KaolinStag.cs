/*
 * Supplies the bones, legs, acts and mesh of a four-legged clay deer to its base class. The acts
 * string together shared poses such as Butting, Rearing and Lying, with small additions at single
 * keys. Body, neck and head form a chain, so a turn of one carries the next, whereas the feet are
 * posed separately. Clay shapes limbs and hooves from the Legs list, so a joint moved there moves
 * the clay too.
 */
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Kaolin Stag: white clay on thin legs, vain of its antlers, which end in teacups.</summary>
internal sealed class KaolinStag : Beast
{
    private const string Neck = "Neck";
    private const string Tail = "Tail";

    private static readonly Color32 _white = new(250, 244, 234);

    protected override (float Height, float Radius) Size => (2.3f, 0.5f);

    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 0.95f, 0)), new(Neck, Body, new(0, 1.05f, 0.36f)), new(Head, Neck, new(0, 1.55f, 0.52f)),
        new(Eyes, Head, new(0, 1.64f, 0.66f)), .. Pair("Ear", Head, 0.12f, 1.68f, 0.5f), new(Tail, Body, new(0, 1.08f, -0.5f)),
    ];

    /// <summary>
    /// Clay picks the right legs by index, 0 for Fore and 2 for Hind, so this order has to stay.
    /// The fore knee lies ahead of hip and foot and the hind knee behind them.
    /// </summary>
    protected override Leg[] Legs =>
    [
        .. Leg.Pair("Fore", Body, new(0.16f, 0.88f, 0.3f), new(0.16f, 0.46f, 0.37f), new(0.15f, 0.08f, 0.31f)),
        .. Leg.Pair("Hind", Body, new(0.16f, 0.92f, -0.3f), new(0.18f, 0.5f, -0.46f), new(0.16f, 0.08f, -0.37f)),
    ];

    protected override (string, float)[] Lags => [("Ear", 0.07f), (Tail, 0.08f)];

    protected override float Lightness => 0.6f;

    /// <summary>
    /// Both puffs belong to Charge: one as the first bound starts, one between the last bound at
    /// 0.45 s and the Butting key at 0.55 s.
    /// </summary>
    protected override Cue[] Cues => [new("skill_1", 0.05f, Dust) { InWorld = true }, new("skill_1", 0.5f, Dust) { InWorld = true }];

    protected override Stance Wary => Move(Body, 0, -0.04f, 0) + Turn(Neck, 22) + Turn(Head, -4) + TurnBoth("Ear", 0, 35) + Turn(Tail, 30);

    protected override Act Idle => Act.Looping("idle", 6, (0, Rest), (0.8f, Turn(Neck, -4, 10) + Turn(Head, -10, 22, -5)),
        (1.6f, Turn(Neck, -4, 10) + Turn(Head, -12, 25, -5)), (1.75f, Turn(Head, -10, 22) + Turn("Ear R", 0, 0, 35) + Turn(Tail, 0, 40)),
        (2.3f, Rest),
        (3.2f, Grazing), (3.5f, Grazing + Turn(Head, -8)), (3.8f, Grazing + Turn(Tail, 0, -40)), (4.1f, Grazing + Turn(Head, -8)), (4.4f, Grazing),
        (5.2f, Turn(Head, -10) + TurnBoth("Ear", 0, 0, 20))) with
    { Blinks = [1.1f, 5.5f] };

    /// <summary>A trot with high knees.</summary>
    protected override Act Run => new Gait(3.2f, 0.6f, 0.4f, 0.3f).Run(("Fore R", 0), ("Hind L", 0), ("Fore L", 0.5f), ("Hind R", 0.5f))
        .With(part =>
        Move(Body, 0, -0.05f - 0.04f * Act.Wave(2 * part - 0.15f), 0) + Turn(Body, 0, 0, 2 * Act.Wave(part))
            + Turn(Neck, 5 + 4 * Act.Wave(2 * part - 0.25f))
        + Turn(Head, -10) + TurnBoth("Ear", 0, 25, 14 * Act.Wave(2 * part)) + Turn(Tail, 25 + 18 * Act.Wave(2 * part)));

    /// <summary>
    /// Lying already shuts the eyes, so Asleep only lays down neck, head and ears. The body lifts
    /// 0.04 at 1.1 s as a small bounce, and two equal last keys hold the pose for 0.3 s.
    /// </summary>
    protected override Act Die => Act.Once("die", (0, Rest), (0.2f, Rearing * 0.6f + EyesShut),
        (0.6f, Move(Body, 0, -0.33f, 0) + Turn(Body, 26) + Turn(Neck, -25) + EyesShut * 0.5f), (0.95f, Lying + Turn(Neck, -10)),
        (1.1f, Lying + Move(Body, 0, 0.04f, 0)), (1.6f, Lying + Asleep), (1.9f, Lying + Asleep));

    /// <summary>
    /// In attack_1 the forefeet get the same 0.3 forward as the body, because they do not follow it
    /// by themselves. At 0.6 s they are raised 0.12 to step back.
    /// </summary>
    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.17f, Rearing), (0.3f, Butting + Move(Body, 0, 0, 0.3f) + MoveBoth("Fore", 0, 0, 0.3f)),
            (0.44f, Move(Body, 0, 0, 0.24f) + MoveBoth("Fore", 0, 0, 0.3f) + Turn(Neck, 5, 0, 14) + Turn(Head, -30, 0, 12)),
            (0.6f, Wary + MoveBoth("Fore", 0, 0.12f, 0.12f)), (0.8f, Wary)),
        Charge(),
    ];

    private static Stance Grazing => Turn(Body, 10) + Move(Body, 0, -0.07f, 0) + Turn(Neck, 100) + Turn(Head, -48);

    private static Stance Rearing => Turn(Body, -26) + Move(Body, 0, 0.1f, -0.15f) + MoveBoth("Fore", 0, 0.52f, 0.1f) + TurnBoth("Fore", 50)
        + Turn(Head, 14);

    private static Stance Butting => Turn(Body, 8) + Move(Body, 0, -0.1f, 0) + Turn(Neck, 48) + Turn(Head, 22) + TurnBoth("Ear", 0, 50);

    /// <summary>
    /// The trunk is centred at 0.95 and reaches 0.28 down, so sinking by 0.68 leaves its centre at
    /// 0.27 and the belly on the ground.
    /// </summary>
    private static Stance Lying => Move(Body, 0, -0.68f, 0) + Turn(Body, 0, 0, 8) + EyesShut + MoveBoth("Fore", 0.06f, 0, 0.66f)
        + MoveBoth("Hind", 0.16f, 0, -0.62f)
        + TurnBoth("Fore", -70) + TurnBoth("Hind", 70);

    private static Stance Asleep => Turn(Neck, 72, 24) + Turn(Head, -60, 0, 20) + TurnBoth("Ear", 0, 0, -45);

    /// <summary>Two bounds with lowered antlers, then it tosses its head and skids.</summary>
    private Act Charge()
    {
        // At 1 the forefeet reach 0.5 ahead and the hind feet 0.5 back; -0.5 flips the signs and
        // gathers them by 0.25 under the belly.
        Stance Bound(float wide) => Butting + Move(Body, 0, 0.1f, 0) + MoveBoth("Fore", 0, 0.25f, 0.5f * wide)
            + MoveBoth("Hind", 0, 0.22f, -0.5f * wide);
        return Act.Once("skill_1", (0, Wary), (0.1f, Bound(1)), (0.22f, Bound(-0.5f)), (0.34f, Bound(1)), (0.45f, Bound(-0.5f)), (0.55f, Butting),
            (0.72f, Rearing + Turn(Head, -40)), (0.95f, Wary + Move(Body, 0, -0.08f, 0)), (1.2f, Wary));
    }

    protected override Shape Clay()
    {
        // The bend runs before the Move, while Y and Z are still measured from the trunk's centre.
        // At the chest, Z 0.56, heights grow by 14 percent, and at the rump they shrink by as
        // much; both ends rise by about 0.04.
        var trunk = Ball(0.28f, 0.28f, 0.56f, 14).Thumbed(9, 0.2f, 0.02f)
            .Bend(place => place with { Y = place.Y * (1 + place.Z * 0.25f) + place.Z * place.Z * 0.12f }).Move(0, 0.95f, 0)
            .Paint(_white).Glaze(Palette.Cobalt, 1.3f, 0.86f, 9);
        var dapples = new[] { -0.3f, -0.1f, 0.1f }.Select((along, i) => Dot(0.036f, _white).At(trunk.Spot(90, 1.16f + i % 2 * 0.03f, along)));
        var neck = Coil([new(0, 1, 0.3f, 0.21f), new(0, 1.25f, 0.46f, 0.135f), new(0, 1.56f, 0.52f, 0.105f)], 10).Glaze(_white);
        var ruff = Forms.Ring(0.15f, 0.07f, 10).Turn(18, 0, 0).Move(0, 1.27f, 0.465f).Glaze(Palette.Cobalt);
        var head = Coil([new(0, 1.62f, 0.54f, 0.15f), new(0, 1.59f, 0.68f, 0.12f), new(0, 1.54f, 0.82f, 0.072f)], 10, 2).Glaze(_white);
        var ear = Ball(0.13f, 0.06f, 0.025f, 8).Glaze(_white) + Ball(0.085f, 0.034f, 0.02f, 6).Move(0.01f, 0, 0.014f).Glaze(Tints.Blossom);
        // Along the neck the weight runs from -0.15 to 1.15 as Uv.Y goes from 0 to 1, which keeps
        // both ends clear of the blend. Neck is named twice to give that bone a middle stretch of
        // its own.
        return Shape.Join(
            On(Body, trunk), Bending(neck, corner => corner.Uv.Y * 1.3f - 0.15f, Body, Neck, Neck, Head), On(Neck, ruff),
            On(Head, head + Ball(0.045f, 0.034f, 0.03f, 7).Move(0, 1.57f, 0.88f).Glaze(Palette.Ink)),
            On(Tail, Coil([new(0, 1.06f, -0.5f, 0.04f), new(0, 1.15f, -0.6f, 0.065f), new(0, 1.26f, -0.63f, 0.015f)], 7, 2).Glaze(_white)),
            Mirrored(Shape.Join(
                On(Body, Shape.Join(dapples)), On(Eyes, Bead(0.04f).At(head.Spot(58, 1.64f, 0.6f), 0.85f)), On(Head, Antler()),
                On("Ear R", ear.Move(0.11f, 0, 0).Turn(0, 10, 16).Move(0.12f, 1.68f, 0.5f)),
                Limb(Legs[0], 0.11f, 0.048f, 0.036f).Glaze(_white), Limb(Legs[2], 0.15f, 0.055f, 0.036f).Glaze(_white), Hoof(Legs[0]),
                Hoof(Legs[2]))));
    }

    private static Shape Antler()
    {
        // The profile climbs to the rim at 0.11 and turns back in to 0.04 at the centre, which
        // makes the cup hollow.
        var cup = Wheel.Turn(Line.Curve(1, (0, 0), (0.035f, 0), (0.07f, 0.05f), (0.08f, 0.11f), (0.064f, 0.105f), (0, 0.04f)), 8)
            .Paint(_white).Glaze(Palette.Cobalt, 0.12f, 0.03f, 5);
        // The three tips are the places where the cups are set below, so a changed tip needs its
        // cup moved as well.
        var beams = Coil([new(0.06f, 1.72f, 0.54f, 0.035f), new(0.17f, 1.87f, 0.5f, 0.03f), new(0.4f, 1.95f, 0.46f, 0.026f),
            new(0.5f, 2.08f, 0.46f, 0.02f)], 6, 2)
            + Coil([new(0.24f, 1.9f, 0.49f, 0.026f), new(0.26f, 2.05f, 0.45f, 0.022f), new(0.22f, 2.2f, 0.42f, 0.02f)], 6, 2)
            + Coil([new(0.13f, 1.83f, 0.52f, 0.026f), new(0.17f, 1.88f, 0.68f, 0.022f), new(0.18f, 1.97f, 0.74f, 0.018f)], 6, 2);
        return beams.Glaze(Tints.Amber) + cup.Move(0.5f, 2.08f, 0.46f) + cup.Move(0.22f, 2.2f, 0.42f) + cup.Scale(0.75f).Move(0.18f, 1.97f, 0.74f);
    }

    /// <summary>
    /// The sole lies 0.08 under the foot joint, and the joints stand at height 0.08, so the hoof
    /// rests on the ground.
    /// </summary>
    private Shape Hoof(Leg leg) =>
        On(leg.Name, Wheel.Turn(Line.Curve(1, (0, -0.08f), (0.068f, -0.08f), (0.058f, 0), (0.036f, 0.06f)), 8).Move(leg.Foot)
            .Glaze(Palette.Cobalt));
}
