/*
 * Defines a giant urn-shaped beast: skeleton, timed acts, a clay mesh and a second mesh for the
 * glowing parts. Clay and Embers both call Cracks, which draws on one shared static urn, so dark
 * lines and glow follow the same surface. The acts take poses like Pounding and Seated and add
 * arms, lid or head on top. Cues are tied to acts by name and to their keys by time, so a retimed
 * act needs its cue retimed too.
 */
using System.Numerics;
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>Old Craquelure: an urn as high as a house, cracked all over and mended with fire. A pine has grown on his lid.</summary>
internal sealed class OldCraquelure : Beast
{
    private const string Lid = "Lid";
    private const string Brows = "Brows";

    private static readonly Color32 _jade = new(112, 178, 160);
    private static readonly Color32 _stoneware = new(120, 112, 118);

    /// <summary>
    /// Static initialisers run in the order they are written, so the two colours have to stay above
    /// this field, or the urn would be painted with default colours.
    /// </summary>
    private static readonly Shape _urn = Wheel.Turn(Line.Curve(2, (0, 0.85f), (0.55f, 0.88f), (0.9f, 1.3f), (1.22f, 2), (1.2f, 2.55f),
        (0.85f, 2.92f), (0.5f, 3.02f)), 18)
        .Paint(_stoneware).Glaze(_jade, 1.9f, 0.8f, 11);

    protected override (float Height, float Radius) Size => (4.5f, 1.3f);

    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 1.1f, 0)), new(Head, Body, new(0, 2.9f, 0.1f)), new(Eyes, Head, new(0, 3.36f, 0.68f)),
        new(Brows, Head, new(0, 3.5f, 0.7f)),
        new(Mouth, Head, new(0, 3.1f, 0.7f)), new(Lid, Head, new(0, 3.68f, -0.45f)),
        .. Pair("Arm", Body, 1.25f, 2.5f, 0), .. Pair("Fist", "Arm R", 1.75f, 1.8f, 0),
    ];

    protected override Leg[] Legs => Leg.Pair("Foot", Body, new(0.5f, 1.15f, 0), new(0.62f, 0.68f, 0.2f), new(0.62f, 0.25f, 0));

    protected override (string, float)[] Lags => [(Lid, 0.07f), (Mouth, 0.08f)];

    protected override float Lightness => 0.25f;

    /// <summary>
    /// The times follow the acts: the fist comes down at 0.45 s, the leap lands at 1.2 s, the first
    /// Boiling key comes at 0.5 s, and the body first sits at 0.95 s.
    /// </summary>
    protected override Cue[] Cues =>
    [
        new("attack_1", 0.45f, Dust) { Bone = "Fist R", Scale = 1.8f, InWorld = true },
        new("skill_1", 1.2f, "Skill/GroundRing") { Scale = 1.7f, Life = 1.6f, InWorld = true },
        new("skill_2", 0.45f, "Skill/SplinterStorm") { Bone = Head, Life = 1.4f }, new("die", 0.95f, Dust) { Scale = 3 },
    ];

    protected override Stance Wary => Move(Body, 0, -0.1f, 0) + Turn(Body, 7) + TurnBoth("Arm", -12, 0, 6) + TurnBoth("Fist", -55)
        + Move(Brows, 0, -0.05f, 0);

    /// <summary>He nods off, and wakes with a start.</summary>
    protected override Act Idle => Act.Looping("idle", 6, (0, Rest),
        (1.3f, Stretch(Body, 0.015f) + Turn(Head, -3, 12) + TurnBoth("Arm", 0, 0, 3)), (2.4f, Turn(Head, 3, -6)),
        (4.2f, Turn(Head, 14, 0, 5) + Turn(Body, 5) + Move(Body, 0, -0.07f, 0) + EyesShut + Move(Brows, 0, -0.06f, 0)),
        (4.45f, Turn(Head, -7) + Turn(Lid, -14) + Move(Brows, 0, 0.07f, 0) + TurnBoth("Fist", -20)), (4.8f, Turn(Head, -2, 14)),
        (5.3f, Turn(Head, 0, -10)));

    /// <summary>
    /// The body's height swings between 0.03 and 0.17 below rest, so the walk stays heavy and low.
    /// The lid's posed angle runs from 0 to -6 and so tips one way only.
    /// </summary>
    protected override Act Run => new Gait(2.6f, 1, 0.54f, 0.38f).Run(("Foot R", 0), ("Foot L", 0.5f)).With(part =>
        Move(Body, 0.13f * Act.Wave(part), -0.1f - 0.07f * Act.Wave(2 * part + 0.1f), 0)
            + Turn(Body, 7, -8 * Act.Wave(part + 0.25f), -4 * Act.Wave(part))
        + Turn(Head, -4, 6 * Act.Wave(part + 0.25f)) + Turn(Lid, -3 - 3 * Act.Wave(2 * part + 0.3f)) + Turn(Mouth, 4 * Act.Wave(2 * part))
        + TurnBoth("Fist", -25)
        + Turn("Arm R", 24 * Act.Wave(part + 0.2f)) + Turn("Arm L", -24 * Act.Wave(part + 0.2f)));

    /// <summary>He sits down for good and stays as his own monument.</summary>
    protected override Act Die => Act.Once("die", (0, Rest),
        (0.3f, Turn(Body, -10) + Turn(Head, -14) + Turn(Lid, -30) + TurnBoth("Arm", -20, 0, 40)),
        (0.6f, Turn(Body, 6, 0, 6) + TurnBoth("Arm", 0, 0, 20) + EyesShut * 0.5f), (0.95f, Seated + Stretch(Body, -0.06f)),
        (1.15f, Seated + Turn(Lid, -25) + Move(Body, 0, 0.06f, 0)), (1.4f, Seated), (2, Seated + Turn(Head, 16, 0, 7)));

    /// <summary>
    /// In skill_1 the feet are lifted 1.15 along with the body's 1.1, since they do not follow it
    /// by themselves. The three acts begin and end in Wary, so they join up with the waiting pose.
    /// </summary>
    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.28f, Turn(Body, -10, 26) + Turn("Arm R", -150, 0, 10) + Turn("Fist R", -60) + Turn(Head, 0, -18)),
            (0.45f, Pounding + Turn(Body, 0, -24) + Turn("Arm R", -66, -14) + Turn("Arm L", 20)),
            (0.7f, Pounding * 0.9f + Turn(Body, 0, -22) + Turn("Arm R", -60, -14)), (1.1f, Wary)),
        Act.Once("skill_1", (0, Wary), (0.3f, ArmsUp + Move(Body, 0, -0.1f, 0)), (0.75f, ArmsUp + Move(Body, 0, -0.4f, 0)),
            (1, ArmsUp + Move(Body, 0, 1.1f, 0) + MoveBoth("Foot", 0.1f, 1.15f, 0)),
            (1.2f, Pounding + Move(Body, 0, -0.12f, 0) + TurnBoth("Arm", -58, -12) + EyesShut),
            (1.35f, Pounding + TurnBoth("Arm", -58, -12) + Turn(Lid, -35)),
            (1.6f, Pounding * 0.9f + TurnBoth("Arm", -54, -12)), (2.1f, Wary)),
        Act.Once("skill_2", (0, Wary), (0.32f, Stretch(Body, -0.1f) + Move(Body, 0, -0.2f, 0) + Turn(Head, 14) + EyesShut
            + TurnBoth("Arm", -35, -30) + TurnBoth("Fist", -80)),
            (0.5f, Boiling(0)), (0.7f, Boiling(1)), (0.9f, Boiling(-1)), (1.1f, Boiling(1)), (1.3f, Boiling(-1)), (1.6f, Stretch(Body, -0.04f)),
            (2, Wary)),
    ];

    /// <summary>He warns everybody before he leaps.</summary>
    private static Stance ArmsUp => Turn(Body, -12) + TurnBoth("Arm", -165) + TurnBoth("Fist", -30);

    /// <summary>
    /// The arms are left out because attack_1 strikes with the right one and skill_1 with both, and
    /// they add their own turns.
    /// </summary>
    private static Stance Pounding => Move(Body, 0, -0.32f, 0.25f) + Turn(Body, 30) + Turn(Head, -20) + Move(Brows, 0, -0.06f, 0);

    /// <summary>
    /// The urn's base is at 0.85, so a drop of 0.9 brings it down to the ground while the feet
    /// slide 0.95 forward.
    /// </summary>
    private static Stance Seated => Move(Body, 0, -0.9f, -0.2f) + Turn(Body, -4) + MoveBoth("Foot", 0.2f, 0.15f, 0.95f)
        + TurnBoth("Foot", -65, 15) + EyesShut
        + TurnBoth("Arm", -10, 0, 4) + TurnBoth("Fist", -40);

    /// <summary>
    /// Going from 1 to -1 turns the body 9 degrees either way and tips the lid to -60 or -80; 0
    /// gives the pose in the middle.
    /// </summary>
    private static Stance Boiling(float side) => Stretch(Body, 0.06f) + Turn(Body, -8, 9 * side) + Turn(Head, -10) + Turn(Lid, -70 + 10 * side)
        + Move(Brows, 0, 0.07f, 0)
        + TurnBoth("Arm", 0, 0, 65) + TurnBoth("Fist", 0, 0, 70);

    protected override Shape Clay()
    {
        // The profile neither starts nor ends at radius 0, so the head is an open tube. Its shift
        // of 0.1 forward is repeated for the pine and for the ember disc inside the rim, so change
        // them together.
        var head = Wheel.Turn(Line.Curve(2, (0.5f, 2.85f), (0.62f, 3.05f), (0.62f, 3.35f), (0.56f, 3.58f), (0.64f, 3.68f), (0.5f, 3.68f)))
            .Move(0, 0, 0.1f).Glaze(_jade);
        // The strands run from i -2 to 2: the middle one has Length 1 and its tip at 2.1, the
        // outermost 0.56 and 2.43, which gives the beard a pointed hem.
        var beard = Enumerable.Range(-2, 5).Select(i => (Aside: i * 0.17f, Length: 1 - 0.22f * Math.Abs(i))).Select(strand => Coil(
            [new(strand.Aside, 3.05f, 0.62f, 0.13f), new(strand.Aside * 1.25f, 2.85f, 0.98f, 0.17f),
                new(strand.Aside * 1.15f, 2.85f - 0.75f * strand.Length, 1.27f, 0.05f)], 6, 2));
        var arm = Ball(0.42f, 0.4f, 0.42f).Move(1.3f, 2.52f, 0).Glaze(_jade)
            + Coil([new(1.35f, 2.45f, 0, 0.27f), new(1.75f, 1.8f, 0, 0.24f)], 8, 1).Paint(_stoneware);
        var fist = Wheel.Turn(Line.Curve(2, (0, -1.22f), (0.36f, -1.15f), (0.5f, -0.8f), (0.36f, -0.35f), (0.27f, -0.08f), (0, 0.1f)), 12)
            .Paint(_stoneware).Glaze(_jade, -0.3f, -1.1f, 7)
            + Shape.Join(Enumerable.Range(-1, 3).Select(i => Ball(0.2f, 0.2f, 0.15f, 7).Move(-0.14f, -1.13f, i * 0.25f).Paint(_stoneware)));
        // Scaling before moving lengthens the foot about its own centre; the lift of 0.25 then
        // sets the sole at height 0.
        var foot = Wheel.Turn(Line.Curve(1, (0, -0.25f), (0.42f, -0.25f), (0.45f, -0.1f), (0.3f, 0.14f), (0, 0.2f)), 12).Scale(1, 1, 1.3f)
            .Move(0.62f, 0.25f, 0.12f);
        return Shape.Join(
            On(Body, _urn + Cracks(19, 0.014f, 1).Paint(Tints.Lighter(_jade, -0.6f))), On(Lid, Pine().Move(0, 3.68f, 0.1f)),
            On(Head, head + Ball(0.15f, 0.19f, 0.17f, 8).Move(0, 3.22f, 0.75f).Glaze(Tints.Lighter(_jade, -0.15f))),
            On(Mouth, Shape.Join(beard).Glaze(Palette.Cream)),
            Mirrored(Shape.Join(
                On(Head, Ball(0.15f, 0.11f, 0.06f, 8).At(head.Spot(25, 3.36f, 0.1f)).Paint(Palette.Ink)),
                On(Brows, Coil([new(0.1f, 3.46f, 0.74f, 0.07f), new(0.34f, 3.54f, 0.68f, 0.105f), new(0.66f, 3.5f, 0.52f, 0.03f)], 6, 2)
                    .Glaze(Palette.Cream)),
                On("Arm R", arm), On("Fist R", fist.Move(1.78f, 1.8f, 0)), Limb(Legs[0], 0.36f, 0.28f, 0.26f).Paint(_stoneware),
                On("Foot R", foot.Paint(_stoneware).Glaze(_jade, 0.45f, 0, 7)))));
    }

    /// <summary>
    /// Clay puts only dark balls on the Head where the eyes belong; the glowing ones hang on the
    /// Eyes bone, so poses of that bone act on the glow alone.
    /// </summary>
    protected override Shape Embers() => Shape.Join(
        On(Body, Cracks(7, 0.036f, 4)), On(Head, Wheel.Turn([new(0.52f, 3.66f), new(0, 3.62f)], 12, 0).Move(0, 0, 0.1f)),
        Mirrored(On(Eyes, Ball(0.07f, 0.06f, 0.04f, 7).Move(0.255f, 3.35f, 0.71f)))).Paint(Tints.Lighter(Palette.Ember, 0.2f));

    /// <summary>Lines that zigzag down the urn, evenly spread around it.</summary>
    private static Shape Cracks(int count, float radius, int seed)
    {
        // The seed fixes the pattern, so repeated builds give the same cracks.
        var chance = new Random(seed);
        return Shape.Join(Enumerable.Range(0, count).Select(crack =>
        {
            // The angles are spread evenly, about 25.7 and 77.1 degrees for the first two of 7.
            // Multiplying two random numbers favours small drops, so the starts gather near the
            // top of the range from 3.05 down to 2.3.
            var at = new Vector2((crack + 0.5f) * 360 / count, 3.05f - 0.75f * chance.NextSingle() * chance.NextSingle());
            // The sign goes -1, 1, -1, so the line zigzags by 3 to 12 degrees and falls 0.08 to
            // 0.22 a step. The query is lazy and changes the captured spot as it runs, so
            // enumerate it only once: a second pass would carry on from the last spot with new
            // random numbers.
            var steps = Enumerable.Range(0, 8).Select(step => at += new Vector2((step % 2 * 2 - 1) * (3 + 9 * chance.NextSingle()),
                -0.08f - 0.14f * chance.NextSingle()));
            return _urn.Stroke(radius, [.. steps.Select(spot => (spot.X, spot.Y))]);
        }));
    }

    /// <summary>A pine with the lid that it stands on.</summary>
    private static Shape Pine() => Shape.Join(
        Wheel.Turn(Line.Curve(1, (0, 0), (0.72f, 0), (0.7f, 0.08f), (0.4f, 0.22f), (0, 0.28f))).Paint(_stoneware).Glaze(Tints.Grass, 0.26f, 0, 7),
        Coil([new(0, 0.2f, 0, 0.1f), new(0.16f, 0.45f, 0, 0.07f), new(-0.08f, 0.66f, 0, 0.055f), new(0, 0.8f, 0, 0.04f)], 6, 2).Paint(Tints.Bark),
        (Ball(0.36f, 0.12f, 0.32f).Move(-0.05f, 0.85f, 0) + Ball(0.25f, 0.09f, 0.22f, 8).Move(0.38f, 0.56f, 0.04f)).Glaze(Tints.Pine));
}
