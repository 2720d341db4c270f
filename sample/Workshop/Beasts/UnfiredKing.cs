/*
 * Builds a legless giant on a turning potter's wheel, with the wheel and the body as separate
 * roots so that one can spin without the other. Spin is added over the idle, ready, run and create
 * clips, while the remaining helpers are partial poses that the clips add, scale and blend. Clay
 * turns the heap as one piece and bends it between body and chest, then hangs head, crown, arms
 * and wheel on their bones. Cues start effects at set times within the clips and must move along
 * with their keys.
 */
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Unfired King: a great sulking heap that never left its wheel, under a crown that he has yet to grow into.</summary>
internal sealed class UnfiredKing : Beast
{
    /// <summary>
    /// The bone is named "Wheel", but a constant of that name would hide the type Wheel that the
    /// clay methods call.
    /// </summary>
    private const string Throne = "Wheel";
    private const string Chest = "Chest";
    private const string Crown = "Crown";

    private static readonly Color32 _clay = new(132, 72, 110);
    private static readonly Color32 _slip = new(188, 150, 186);
    private static readonly Color32 _gold = new(250, 184, 70);

    protected override (float Height, float Radius) Size => (4, 1.2f);

    /// <summary>
    /// The crown is a child of the head and can slip by itself. The hands hang on the arms, so an
    /// arm's turn carries the hand and the hand's own turn comes on top.
    /// </summary>
    protected override Bone[] Bones =>
    [
        new(Throne, null, new(0, 0, 0)), new(Body, null, new(0, 0.36f, 0)), new(Chest, Body, new(0, 1.5f, 0)),
        new(Head, Chest, new(0, 2.3f, 0.05f)),
        new(Eyes, Head, new(0, 2.86f, 0.55f)), new(Mouth, Head, new(0, 2.48f, 0.62f)), new(Crown, Head, new(0, 3.15f, 0)),
        .. Pair("Arm", Chest, 0.72f, 2, 0.05f), .. Pair("Hand", "Arm R", 1.25f, 1.5f, 0.2f),
    ];

    protected override (string, float)[] Lags => [(Crown, 0.08f), ("Hand", 0.05f)];

    protected override string[] Hard => [Crown];

    protected override float Lightness => 0.45f;

    /// <summary>
    /// The flood at 1.1 falls on the key where skill_1 slams down, and in "die" just before the
    /// puddle at 1.15. In "create" it starts at 0.2, while he is still a puddle.
    /// </summary>
    protected override Cue[] Cues =>
    [
        new("skill_1", 1.1f, "Beast/Flood") { Life = 1.8f, InWorld = true }, new("create", 0.2f, "Beast/Flood") { Scale = 0.45f, Life = 1.8f },
        new("die", 1.1f, "Beast/Flood") { Scale = 0.4f, Life = 1.8f },
    ];

    protected override Stance Wary => Turn(Chest, 8) + TurnBoth("Arm", -25, 0, 12) + TurnBoth("Hand", -45);

    /// <summary>He shivers and hugs himself; his crown slips, and he puts it right.</summary>
    protected override Act Idle => Act.Looping("idle", 6, (0, Rest), (1, Stretch(Body, 0.03f) + Turn(Head, -5, 12)), (1.7f, Hugging(0)),
        (1.85f, Hugging(1)), (2, Hugging(-1)),
        (2.15f, Hugging(1)), (2.3f, Hugging(-1)), (2.8f, Hugging(0) + Slipped), (3.4f, Slipped + Turn(Head, -8)), (4.1f, Slipped + Reaching),
        (4.5f, Reaching + Turn("Hand R", -18) + Move(Crown, 0, 0.12f, 0)), (5.3f, Stretch(Body, -0.03f))).With(Spin) with
    { Blinks = [0.6f, 5] };

    /// <summary>
    /// Adds the wheel's turn to the inherited stance, so the wheel doesn't stop when he goes from
    /// idling to standing ready.
    /// </summary>
    protected override Act Ready => base.Ready.With(Spin);

    /// <summary>The wheel carries him like a spinning top.</summary>
    protected override Act Run => Act.Cycle("run", 0.9f,
        part => Spin(part) + Turn(Body, 4, 0, 3 * Act.Wave(part)) + Stretch(Body, 0.035f * Act.Wave(2 * part))
        + Turn(Chest, 10, 7 * Act.Wave(part), -5 * Act.Wave(part - 0.15f)) + Turn(Head, -12) + Turn(Crown, -8, 0, 6 * Act.Wave(part))
        + TurnBoth("Arm", 32, 0, 14 + 6 * Act.Wave(2 * part)) + TurnBoth("Hand", 22 + 10 * Act.Wave(2 * part)));

    /// <summary>
    /// Spin isn't added here, so the wheel stands still under him. The crown is thrown up by 1 at
    /// 1.3, after the body has melted, and drops back by 1.5.
    /// </summary>
    protected override Act Die => Act.Once("die", (0, Rest), (0.3f, Towering + Gape), (0.6f, Towering * 0.6f + Turn(Chest, 0, 20, 10) + Gape),
        (1.15f, Puddle),
        (1.3f, Puddle * 0.92f + Move(Crown, 0, 1, 0)), (1.5f, Puddle), (2, Puddle));

    /// <summary>
    /// Turns that have been made are kept in the keys that follow: 360 degrees in skill_1 and 720
    /// in create. Dropping them would make the blend unwind him. Create also turns the wheel by 3 *
    /// part, three whole turns over the clip, so it ends as it began.
    /// </summary>
    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.3f, Turn(Chest, -8, 42) + Turn("Arm R", 0, 40, 62) + Turn("Hand R", 0, 0, 30) + Turn(Head, 0, -28)),
            (0.45f, Slapping(-28) + Turn("Arm R", 0, -68, 36)), (0.6f, Slapping(-50) + Turn("Arm R", 0, -88, 30) + Turn(Crown, 0, 0, 18)),
            (1.1f, Wary)),
        Act.Once("skill_1", (0, Wary), (0.15f, Stretch(Body, -0.12f)), (0.45f, Towering + Turn(Body, 0, 335)),
            (0.9f, Towering + Turn(Body, 0, 360)),
            (1.1f, Turn(Body, 0, 360) + Stretch(Body, -0.5f) + TurnBoth("Arm", 0, 0, 45) + Gape + EyesShut + Move(Crown, 0, 1, 0)),
            (1.35f, Turn(Body, 0, 360) + Stretch(Body, -0.35f)), (1.65f, Turn(Body, 0, 360) + Stretch(Body, 0.08f)),
            (2, Turn(Body, 0, 360) + Wary)),
        Act.Once("skill_2", (0, Wary), (0.12f, Turn(Chest, 14, -10) + Turn("Arm R", -10, -50) + Turn("Hand R", -60)),
            (0.28f, Turn(Chest, -16, 30) + Turn("Arm R", -175, 0, -15) + Turn("Hand R", -50) + Turn("Arm L", -60)),
            (0.42f, Turn(Chest, 24, -26) + Turn("Arm R", -90) + Grow("Arm R", 0.15f, 0.15f, 0.15f) + Gape),
            (0.75f, Turn(Chest, 18, -20) + Turn("Arm R", -35) + Slipped), (1.4f, Wary)),
        Act.Once("create", (0, Puddle), (0.3f, Puddle * 0.85f + Turn(Body, 0, 40)), (1.2f, Towering + Turn(Body, 0, 720) + EyesShut),
            (1.5f, Turn(Body, 0, 720) + Stretch(Body, -0.15f) + Gape), (1.75f, Turn(Body, 0, 720) + Stretch(Body, 0.05f)),
            (2, Turn(Body, 0, 720))).With(part => Spin(3 * part)),
    ];

    /// <summary>
    /// The amounts are changes, with 0 leaving an axis alone: the mouth opens in height and narrows
    /// a little.
    /// </summary>
    private static Stance Gape => Grow(Mouth, -0.15f, 2.4f, 0);

    /// <summary>
    /// Idle adds this to several keys in a row and leaves it out at 4.5, where the hand lifts the
    /// crown; the blend between those keys is what puts it straight.
    /// </summary>
    private static Stance Slipped => Turn(Crown, 20, 0, -8) + Move(Crown, 0, -0.06f, 0.1f);

    private static Stance Reaching => Turn("Arm R", -110, 0, 25) + Turn("Hand R", -50, 0, -50) + Turn(Head, 6, 0, -8);

    private static Stance Towering => Stretch(Body, 0.28f) + TurnBoth("Arm", 0, 0, 105) + Turn(Head, -12);

    /// <summary>The King melted down.</summary>
    private static Stance Puddle => Grow(Body, 0.3f, -0.85f, 0.3f) + EyesShut + TurnBoth("Arm", 0, 0, -15);

    /// <summary>
    /// A whole turn for part 0 to 1, so a looping clip meets its own start. Its shape, a part in
    /// and a stance out, lets it be passed to With by name.
    /// </summary>
    private static Stance Spin(float part) => Turn(Throne, 0, 360 * part);

    /// <summary>
    /// The side turns the chest by 4 degrees either way. Idle switches between 1 and -1 every 0.15
    /// to make him shiver, and uses 0 to hold still.
    /// </summary>
    private static Stance Hugging(float side) => TurnBoth("Arm", -30, -35) + TurnBoth("Hand", -60, -55) + Stretch(Body, -0.05f)
        + Turn(Chest, 6, 4 * side) + EyesShut * 0.6f;

    /// <summary>
    /// The chest carries the swing, and the arm's own turn is added by the caller. The arm is
    /// enlarged by 0.35 to give the blow weight.
    /// </summary>
    private static Stance Slapping(float turn) => Turn(Chest, 20, turn) + Turn(Body, 6) + Grow("Arm R", 0.35f, 0.35f, 0.35f) + Gape * 0.6f;

    protected override Shape Clay()
    {
        // The outline is given as radius and height from the bottom up. It starts at 0.36, just
        // inside the wheel's top at 0.37, so no gap shows between them.
        var heap = Wheel.Turn(Line.Curve(2, (0, 0.36f), (1.08f, 0.37f), (1.16f, 0.58f), (0.98f, 0.82f), (1.04f, 1.08f), (0.84f, 1.36f),
            (0.86f, 1.65f), (0.7f, 2.05f), (0.42f, 2.35f)), 18, 0.05f)
            .Thumbed(14, 0.4f, 0.06f).Paint(_clay).Glaze(_slip, 2.3f, 0.7f, 9);
        // Bent while still centred on the origin: at Y 0.5 the width shrinks to 0.85 and at -0.5
        // it grows to 1.15, which gives heavy jowls under a narrow brow.
        var head = Ball(0.62f, 0.56f, 0.58f, 14).Bend(place => place with { X = place.X * (1 - place.Y * 0.3f) }).Move(0, 2.7f, 0.08f).Glaze(_slip);
        // The ball is moved out first and turned afterwards, so the turn swings it around the neck
        // in steps of about 32.7 degrees.
        var collar = Enumerable.Range(0, 11).Select(i =>
            Ball(0.24f, 0.17f, 0.24f, 8).Paint(Palette.Cream).Move(0, 2.12f, 0.56f).Turn(0, i * 360f / 11, 0));
        var arm = Coil([new(0.66f, 2, 0.05f, 0.25f), new(1.22f, 1.55f, 0.18f, 0.17f), new(1.4f, 1.02f, 0.36f, 0.2f)], 9).Glaze(_clay);
        // Range takes a start and a count, so i is -1, 0 and 1: three fingers. The square lifts
        // both outer tips to 0.55 and leaves the middle one at 0.5.
        var hand = Ball(0.2f, 0.28f, 0.3f).Move(1.42f, 0.88f, 0.4f) + Shape.Join(Enumerable.Range(-1, 3).Select(i =>
            Coil([new(1.42f, 0.8f, 0.4f + i * 0.17f, 0.09f), new(1.4f, 0.5f + 0.05f * i * i, 0.42f + i * 0.24f, 0.1f)], 6, 1)));
        // The square of X draws the corners down and back: at X 0.2 by 0.08 and 0.04. That makes a
        // sulking mouth that follows the round of the face.
        var mouth = Ball(0.2f, 0.04f, 0.06f).Bend(place => place with { Y = place.Y - place.X * place.X * 2, Z = place.Z - place.X * place.X })
            .Paint(Palette.Ink);
        // The heap's weight is its height less 0.9, so it belongs to the body up to 0.9 and to the
        // chest from 1.9. The arm passes from "Arm R" to "Hand R" between Uv.Y 0.3 and 0.7, which
        // makes a soft elbow.
        return Shape.Join(
            On(Throne, PottersWheel()), Bending(heap, corner => corner.Place.Y - 0.9f, Body, Chest), On(Chest, Shape.Join(collar)),
            On(Head, head + Ball(0.14f, 0.12f, 0.13f, 8).At(head.Spot(0, 2.68f)).Glaze(Tints.Blossom)), On(Mouth, mouth.At(head.Spot(0, 2.48f))),
            On(Crown, Circlet().Turn(-6, 0, 10).Move(-0.06f, 3.08f, 0.04f)),
            Mirrored(Shape.Join(
                On(Eyes, Eye(0.15f, (_clay, 52, -16)).Move(0, 0, -0.04f).At(head.Spot(23, 2.86f), 0.3f)),
                Bending(arm, corner => corner.Uv.Y * 2.5f - 0.75f, "Arm R", "Hand R"), On("Hand R", hand.Glaze(_slip)))));
    }

    /// <summary>
    /// The seven gold knobs on the rim break up the round outline, so the turning can be seen.
    /// </summary>
    private static Shape PottersWheel() =>
        Wheel.Turn(Line.Edges(0.04f, (0, 0), (0.3f, 0.02f), (0.5f, 0.16f), (1.42f, 0.18f), (1.42f, 0.37f), (0, 0.37f)), 18).Paint(Tints.Wood)
        + Shape.Join(Enumerable.Range(0, 7).Select(i => Ball(0.13f, 0.08f, 0.06f, 6).Move(0, 0.275f, 1.41f).Turn(0, i * 360f / 7, 0))).Glaze(_gold);

    private static Shape Circlet()
    {
        // Four sides make a pyramid, flattened to 0.35 in depth so that it stands like a plate in
        // the crown's wall.
        var point = Wheel.Turn([new(0.19f, 0.2f), new(0.03f, 0.62f)], 4, 0).Scale(1, 1, 0.35f).Glaze(_gold)
            + Ball(0.07f, 0.07f, 0.07f, 6).Move(0, 0.66f, 0).Glaze(Palette.Cream)
            + Dot(0.07f, Palette.Cobalt).Move(0, 0.14f, 0.05f);
        // The order counts: a point leans outwards by 9 degrees at the origin, moves out into the
        // wall at 0.475, and then turns to its place among seven.
        return Wheel.Turn([new(0.44f, 0), new(0.52f, 0), new(0.55f, 0.26f), new(0.48f, 0.26f), new(0.44f, 0)], 14).Glaze(_gold)
            + Shape.Join(Enumerable.Range(0, 7).Select(i => point.Turn(9, 0, 0).Move(0, 0, 0.475f).Turn(0, i * 360f / 7, 0)));
    }
}
