/*
 * Builds a frog out of a turned bowl and lid, with the lid on the Head bone so that turning the
 * head opens the mouth. Throat and Tongue are extra bones on the body, which Puff and the attack
 * drive. Run joins two timelines, a gait for the feet and a separate hop for the body, while the
 * other clips add and scale shared poses such as Lunge and Sprawled. Clay sends both halves of the
 * mouth through Smiling, so their rims keep meeting.
 */
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Slip Frog: a soup tureen that hops. Its lid is its upper jaw, and it would rather sing than fight.</summary>
internal sealed class SlipFrog : Beast
{
    private const string Throat = "Throat";
    private const string Tongue = "Tongue";
    private const float Speed = 2.2f;

    private static readonly Color32 _skin = new(44, 132, 150);
    private static readonly Color32 _pink = new(226, 110, 112);

    protected override (float Height, float Radius) Size => (0.85f, 0.45f);

    /// <summary>
    /// The head pivots at the back of the rim, at Z -0.3 and height 0.43, so the lid swings up like
    /// a hinged one. The tongue hangs on the body and stays in the lower half when the mouth opens.
    /// </summary>
    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 0.2f, -0.05f)), new(Head, Body, new(0, 0.43f, -0.3f)), new(Eyes, Head, new(0, 0.68f, 0.17f)),
        new(Throat, Body, new(0, 0.28f, 0.22f)), new(Tongue, Body, new(0, 0.43f, 0.15f)),
    ];

    protected override Leg[] Legs =>
    [
        .. Leg.Pair("Hand", Body, new(0.23f, 0.27f, 0.16f), new(0.31f, 0.16f, 0.16f), new(0.26f, 0.04f, 0.27f)),
        .. Leg.Pair("Foot", Body, new(0.24f, 0.2f, -0.22f), new(0.47f, 0.3f, -0.04f), new(0.42f, 0.045f, -0.2f)),
    ];

    protected override Stance Wary => Move(Body, 0, -0.04f, 0) + Turn(Body, 4) + Puff(0.25f);

    /// <summary>
    /// Scaling EyesShut by 0.8 leaves the eyes a slit open while it croaks. Puff is not limited to
    /// 1; the second croak uses 1.1.
    /// </summary>
    protected override Act Idle => Act.Looping("idle", 3.2f, (0, Rest), (0.5f, Puff(0.15f) + Stretch(Body, 0.03f)), (1, Turn(Body, 0, 7, 2)),
        (1.5f, Puff(1) + Turn(Body, -11) + EyesShut * 0.8f), (1.7f, Puff(0.3f) + Turn(Head, -15) + Turn(Body, -9)),
        (1.95f, Puff(1.1f) + Turn(Body, -13) + EyesShut * 0.8f), (2.2f, Turn(Head, -22) + Turn(Body, -8)), (2.5f, Stretch(Body, -0.05f))) with
    { Blinks = [0.7f] };

    /// <summary>A hop: the frog sits on its feet for a moment, then flies.</summary>
    protected override Act Run
    {
        get
        {
            var gait = new Gait(Speed, 0.6f, 0.36f, 0.42f);
            // The hop is 1 long, so its time is the same as the part of the gait cycle from 0 to 1
            // and hop.At can be handed straight to With. It lands pitched forward, squashes at
            // 0.16 and is highest at 0.62.
            var hop = Act.Looping("hop", 1, (0, Move(Body, 0, 0, 0.2f) + Turn(Body, 14)),
                (0.16f, Move(Body, 0, -0.05f, 0.02f) + Stretch(Body, -0.14f)),
                (0.38f, Move(Body, 0, 0.12f, -0.06f) + Turn(Body, -24) + Stretch(Body, 0.06f)),
                (0.62f, Move(Body, 0, 0.5f, 0.18f) + Turn(Body, -10) + Turn(Head, -12)), (0.85f, Move(Body, 0, 0.27f, 0.28f) + Turn(Body, 16)));
            // Both hands share one phase and both feet another, so they work in pairs. The hands'
            // 0.96 lies just before the feet's 0.06 across the end of the cycle.
            return gait.Run(("Hand R", 0.96f), ("Hand L", 0.96f), ("Foot R", 0.06f), ("Foot L", 0.06f)).With(hop.At);
        }
    }

    /// <summary>
    /// The body passes -100 degrees in the air on its way to the -172 of BellyUp, so it goes over
    /// backwards in one direction. A small bounce and one kick of a foot follow.
    /// </summary>
    protected override Act Die => Act.Once("die", (0, Rest), (0.12f, Sprawled + Puff(1)),
        (0.36f, Sprawled + FeetCarried + Move(Body, 0, 0.65f, -0.1f) + Turn(Body, -100)), (0.58f, BellyUp),
        (0.7f, BellyUp + Move(Body, 0, 0.08f, 0)),
        (0.82f, BellyUp), (1.1f, BellyUp + Move("Foot R", 0, -0.15f, 0)), (1.25f, BellyUp), (1.6f, BellyUp));

    /// <summary>
    /// The tongue's reach of 2.5 is added to Lunge from outside, so the later Lunge * 0.6 closes
    /// the mouth by degrees with the tongue already home.
    /// </summary>
    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.18f, Puff(1) + Turn(Body, -12) + Move(Body, 0, -0.04f, -0.08f)),
            (0.3f, Lunge + Move(Tongue, 0, 0.45f, 2.5f)), (0.36f, Lunge + Move(Tongue, 0, 0.55f, 2.2f)), (0.5f, Lunge * 0.6f),
            (0.57f, EyesShut + Stretch(Body, -0.12f) + Move(Body, 0, 0, -0.05f)), (0.7f, Wary)),
        .. Flight(Sprawled, BellyUp),
    ];

    private static Stance Lunge => Turn(Head, -42) + Move(Body, 0, 0.05f, 0.14f);

    private static Stance Sprawled => Turn(Head, -30) + MoveBoth("Hand", 0.12f, 0, 0.06f) + MoveBoth("Foot", 0.08f, -0.08f, -0.2f);

    private static Stance BellyUp => FeetCarried + Turn(Body, -172) + Move(Body, 0, 0.27f, -0.2f) + EyesShut + Move(Tongue, 0.16f, 0.08f, 0.32f)
        + MoveBoth("Hand", 0, -0.08f, 0) + MoveBoth("Foot", -0.05f, -0.12f, 0);

    /// <summary>
    /// One number drives size and place together, since a throat that swells must also come
    /// forward. For 0.25 it grows by 0.125 across and 0.225 in depth and moves by 0.015.
    /// </summary>
    private static Stance Puff(float by) => Grow(Throat, 0.5f * by, 0.5f * by, 0.9f * by) + Move(Throat, 0, 0, 0.06f * by);

    protected override Shape Clay()
    {
        var bowl = Wheel.Turn(Line.Curve(2, (0, 0.08f), (0.2f, 0.09f), (0.34f, 0.24f), (0.385f, 0.39f), (0.4f, 0.425f), (0.36f, 0.43f)), 16, 0.03f)
            .Paint(Palette.Cream).Glaze(_skin, 0.52f, 0.14f, 10);
        var lid = Wheel.Turn(Line.Curve(2, (0.36f, 0.44f), (0.41f, 0.445f), (0.39f, 0.49f), (0.27f, 0.6f), (0, 0.66f)), 16, 0.03f).Glaze(_skin);
        // A shallow dish that closes the bowl below the rim. The lid uses it again upside down: Y
        // becomes 0.874 - Y, so the rim at 0.432 goes to 0.442 and the middle rises to 0.514.
        var inside = Wheel.Turn([new(0.37f, 0.432f), new(0, 0.36f)], 16, 0).Glaze(Palette.Plum);
        var spots = new (float Around, float Height, float Size)[]
        {
            (180, 0.6f, 0.06f),
            (135, 0.54f, 0.05f),
            (225, 0.56f, 0.055f),
            (95, 0.53f, 0.04f),
            (268, 0.52f, 0.04f),
        }
            .Select(spot => Dot(spot.Size, Palette.Ember).At(lid.Spot(spot.Around, spot.Height)));
        // One nostril, 9 degrees off the middle; Mirrored gives the other.
        var nose = Dot(0.014f, Palette.Ink).At(lid.Spot(9, 0.53f));
        // The weight goes from 0 at Uv.Y 0.4 to 1 at 0.6, so the root stays in the mouth and the
        // middle stretches when the Tongue bone shoots out.
        var tongue = Bending(Coil([new(0, 0.42f, -0.1f, 0.04f), new(0, 0.425f, 0.15f, 0.032f)], 6, 1), corner => corner.Uv.Y * 5 - 2, Body, Tongue)
            + On(Tongue, Ball(0.1f, 0.055f, 0.12f, 8).Move(0, 0.43f, 0.17f));
        // Smiling bends by place, so bowl and lid have to be in their final position when they
        // reach it. At the rim's height of 0.44 it lowers the middle by 0.02 and raises X 0.4 by
        // 0.036; from 0.15 above or below it does nothing.
        return Shape.Join(
            On(Body, Smiling(bowl + inside)), On(Head, Smiling(lid + Forms.Ring(0.39f, 0.034f, 16).Move(0, 0.432f, 0.006f).Paint(Palette.Ink)
                + inside.Scale(1, -1, 1).Move(0, 0.874f, 0) + Shape.Join(spots))),
            On(Throat, Ball(0.19f, 0.13f, 0.13f).Move(0, 0.26f, 0.22f).Glaze(Tints.Lighter(Palette.Ember, 0.55f))), tongue.Glaze(_pink),
            Mirrored(Shape.Join(
                On(Head, nose + Ball(0.118f, 0.12f, 0.11f).Move(0.19f, 0.66f, 0.11f).Glaze(_skin)),
                On(Eyes, Eye(0.098f, (_skin, 42, -8)).Turn(0, 14, 0).Move(0.195f, 0.68f, 0.16f)),
                Limb(Legs[0], 0.06f, 0.042f, 0.036f).Glaze(_skin), Limb(Legs[2], 0.13f, 0.085f, 0.04f).Glaze(_skin), Toes(Legs[0], 0.1f),
                Toes(Legs[2], 0.17f))));
    }

    /// <summary>Raises the rim towards the corners of the mouth.</summary>
    private static Shape Smiling(Shape shape) =>
        shape.Bend(place =>
            place with { Y = place.Y + (place.X * place.X * 0.35f - 0.02f) * Math.Clamp(1 - Math.Abs(place.Y - 0.44f) / 0.15f, 0, 1) });

    private Shape Toes(Leg leg, float length)
    {
        var toe = Coil([new(0, 0, 0, 0.026f), new(0, -0.012f, length, 0.018f)], 5, 1).Glaze(_skin)
            + Ball(0.034f, 0.028f, 0.034f, 6).Move(0, -0.012f, length).Glaze(Palette.Ember);
        // The fan is centred on 18 degrees, not straight ahead, so Mirrored splays the two feet in
        // opposite directions. The toes turn around the origin before they are moved to the foot.
        return On(leg.Name, (toe.Turn(0, -20, 0) + toe.Turn(0, 18, 0) + toe.Turn(0, 56, 0)).Move(leg.Foot));
    }
}
