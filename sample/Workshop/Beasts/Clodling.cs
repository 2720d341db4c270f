/*
 * Describes a small clay creature as data for its base class: bones, named acts made of timed
 * poses, and a mesh bound to the bones. The three meet through bone names, so a name has to agree
 * in all of them. Stances add and scale like vectors, which lets acts mix shared poses with small
 * extras. The player's version adds two bones and replaces the gait, which Run reads through a
 * virtual property.
 */
using Hearth;
using static Workshop.Lumps;
using static Workshop.Stance;

namespace Workshop;

/// <summary>The Clodling: a lopsided lump of wet clay on two feet, cross about everything, with a seedling that has taken root on it.</summary>
internal class Clodling : Beast
{
    private const string Sprout = "Sprout";

    private static readonly Color32 _clay = new(150, 92, 112);
    private static readonly Color32 _slip = new(214, 160, 150);

    protected override (float Height, float Radius) Size => (0.95f, 0.38f);

    /// <summary>
    /// Places are measured from the model's origin, not from the parent: Sprout stands exactly
    /// where Clay moves the seedling. The feet have no parent, so a pose that shifts the Body must
    /// shift them itself.
    /// </summary>
    protected override Bone[] Bones =>
    [
        new(Body, null, new(0, 0.08f, 0)), new(Head, Body, new(0, 0.42f, 0)), new(Eyes, Head, new(0, 0.49f, 0.24f)),
        new(Mouth, Body, new(0, 0.33f, 0.31f)), new(Sprout, Head, new(0.06f, 0.72f, -0.02f)),
        .. Pair("Arm", Body, 0.29f, 0.34f, 0.04f), new("Foot R", null, new(0.16f, 0, 0.03f)), new("Foot L", null, new(-0.16f, 0, 0.03f)),
    ];

    protected override (string, float)[] Lags => [(Sprout, 0.09f), ("Arm", 0.04f)];

    /// <summary>
    /// The dust comes at 0.42 s, just ahead of the landing key at 0.43 s in attack_1, so retime
    /// both together.
    /// </summary>
    protected override Cue[] Cues => [new("attack_1", 0.42f, Dust) { Scale = 0.6f }];

    protected override Stance Wary => Turn(Body, 7) + Stretch(Body, -0.07f) + TurnBoth("Arm", -50, 0, 20);

    protected override Act Idle => Act.Looping("idle", 3.6f, (0, Rest),
        (0.8f, Stretch(Body, 0.05f) + Turn(Head, -3, 12, 3) + Turn(Sprout, 0, 0, 12)), (1.6f, Stretch(Body, -0.04f) + Turn(Head, 4, -14, -3)),
        (2.2f, Stretch(Body, 0.08f) + Turn(Head, -12) + Gape * 0.8f + EyesShut * 0.7f + TurnBoth("Arm", 0, 0, 70) + Turn(Sprout, -20)),
        (2.9f, Stretch(Body, -0.07f) + Turn(Sprout, 16, 0, -8))) with
    { Blinks = [1.2f] };

    /// <summary>
    /// Wave(2 * part) bobs the body twice a cycle, once for each foot, while sway and roll follow
    /// Wave(part) once. The arms get opposite signs and so swing against each other.
    /// </summary>
    protected override Act Run => Waddle.Run(("Foot R", 0), ("Foot L", 0.5f)).With(part =>
        Move(Body, 0.02f * Act.Wave(part), 0.035f - 0.03f * Act.Wave(2 * part), 0) + Stretch(Body, -0.07f * Act.Wave(2 * part))
        + Turn(Body, 9, 9 * Act.Wave(part - 0.25f), -7 * Act.Wave(part)) + TurnBoth("Arm", 0, 0, 25) + Turn(Sprout, -20, 0, 22 * Act.Wave(part))
        + Turn("Arm R", 45 * Act.Wave(part + 0.25f)) + Turn("Arm L", -45 * Act.Wave(part + 0.25f)));

    protected override Act Die => Act.Once("die", (0, Rest), (0.14f, Sprawled), (0.5f, Puddle * 0.5f), (0.8f, Puddle),
        (0.95f, Puddle * 0.9f), (1.1f, Puddle), (1.5f, Puddle));

    protected override Act[] Others =>
    [
        Act.Once("attack_1", (0, Wary), (0.2f, Turn(Body, -20) + Stretch(Body, -0.24f) + Move(Body, 0, 0, -0.08f) + TurnBoth("Arm", 50, 0, 40)),
            (0.34f, Leap(0.22f, 0.55f) + Turn(Body, 40) + Stretch(Body, 0.24f) + Gape + TurnBoth("Arm", -120, 0, 20) + Turn(Sprout, -40)),
            (0.43f, Leap(0, 0.6f) + Turn(Body, 14) + Stretch(Body, -0.3f) + EyesShut + Turn(Sprout, 50)),
            (0.58f, Leap(0.13f, 0.28f) + Stretch(Body, 0.1f) + Turn(Body, -8)), (0.7f, Stretch(Body, -0.15f)), (0.8f, Wary)),
        Act.Once("create", (0, Puddle), (0.3f, Sprawled), (0.45f, Stretch(Body, -0.15f)), (0.6f, Rest)),
        .. Flight(Sprawled + MoveBoth("Foot", 0.05f, 0.24f, 0.1f) + TurnBoth("Foot", -60), Puddle),
    ];

    protected virtual Gait Waddle => new(1.8f, 0.4f, 0.5f, 0.13f);

    private static Stance Gape => Grow(Mouth, -0.2f, 2.2f, 0);

    private static Stance Sprawled => Stretch(Body, 0.16f) + Gape + TurnBoth("Arm", 0, 0, 90);

    private static Stance Puddle => Stretch(Body, -0.74f) + Move(Body, 0, -0.07f, 0) + EyesShut + Grow(Sprout, -0.3f, 2.4f, -0.3f)
        + MoveBoth("Foot", 0.12f, 0, 0.36f) + TurnBoth("Arm", 0, 0, 50);

    /// <summary>
    /// The feet trail by half the height: Leap(0.22f, 0.55f) puts the body 0.55 ahead and the feet
    /// 0.44, while at up 0 both are equally far.
    /// </summary>
    private static Stance Leap(float up, float ahead) => Move(Body, 0, up, ahead) + MoveBoth("Foot", 0, up, ahead - up * 0.5f);

    protected override Shape Clay()
    {
        // The bend leans the lump sideways by 0.1 times the height squared, about 0.056 at the
        // top, close to the sprout's X of 0.06. It comes before the Spot calls so that eyes and
        // mouth land on the bent surface.
        var lump = Wheel.Turn(Line.Curve(2, (0, 0.07f), (0.24f, 0.08f), (0.34f, 0.2f), (0.335f, 0.37f), (0.28f, 0.54f), (0.17f, 0.69f),
            (0, 0.745f)), 18, 0.04f)
            .Thumbed(13, 0.15f, 0.025f).Bend(place => place with { X = place.X + place.Y * place.Y * 0.1f }).Paint(_clay)
            .Glaze(_slip, 0.82f, 0.3f, 8);
        var eyes = Eye(0.088f, (_slip, 38, 20)).At(lump.Spot(27, 0.495f), 0.2f)
            + Eye(0.068f, (_slip, 34, 20)).Scale(-1, 1, 1).At(lump.Spot(-17, 0.48f), 0.2f);
        // Lowering Y by 3.5 times X squared drops the corners by about 0.025 at X 0.085, which
        // turns the mouth down.
        var mouth = Ball(0.085f, 0.02f, 0.03f).Bend(place => place with { Y = place.Y - place.X * place.X * 3.5f }).Paint(Palette.Ink)
            + Ball(0.02f, 0.022f, 0.012f, 6).Move(0.035f, 0.008f, 0.026f).Glaze(Palette.Cream);
        var arm = Coil([new(0.27f, 0.35f, 0.04f, 0.055f), new(0.37f, 0.29f, 0.06f, 0.055f), new(0.41f, 0.2f, 0.09f, 0.072f)], 8, 2).Glaze(_clay);
        // The weight is 0 at height 0.3 and 1 at 0.5, so the skin passes from Body to Head across
        // that band. Arm and foot are built for the right side only, and Mirrored supplies the
        // left.
        return Shape.Join(
            Bending(lump, corner => (corner.Place.Y - 0.3f) / 0.2f, Body, Head), On(Eyes, eyes.Move(0, 0, -0.03f)),
            On(Mouth, mouth.At(lump.Spot(3, 0.33f))), On(Sprout, Seedling().Move(0.06f, 0.72f, -0.02f)),
            Mirrored(On("Arm R", arm) + On("Foot R", Ball(0.105f, 0.07f, 0.14f).Turn(0, 14, 0).Move(0.16f, 0.06f, 0.07f).Glaze(_clay))));
    }

    private static Shape Seedling()
    {
        // Shifting the leaf by 0.07, nearly its half length, puts its inner end at the origin, so
        // the later turns swing it about its stalk.
        var leaf = Ball(0.075f, 0.014f, 0.045f, 8).Move(0.07f, 0, 0);
        return (Coil([new(0, 0, 0, 0.016f), new(0.012f, 0.08f, 0, 0.012f), new(0, 0.14f, 0, 0.012f)], 5, 2)
            + (leaf.Turn(25, 0, 28) + leaf.Scale(0.8f).Turn(-25, 180, 36)).Move(0, 0.14f, 0)).Glaze(Tints.Lime);
    }
}

/// <summary>A player who has been turned into a Clodling, with a player's pace and places for companions.</summary>
internal sealed class PlayerClodling : Clodling
{
    /// <summary>Size in the model table.</summary>
    private const float Scale = 1.2f;

    protected override Bone[] Bones => [.. base.Bones, new("spirit_link", null, new(0.7f, 1, -0.3f)),
        new("spirit_link01", null, new(-0.7f, 1, -0.3f))];

    /// <summary>
    /// The model is enlarged by Scale, so its steps cover more ground, and dividing keeps the feet
    /// in time with the real speed. A run speed of 6 would give 5 here, and 5 times 1.2 is 6 again.
    /// </summary>
    protected override Gait Waddle => new(PeopleMovements.RunSpeed / Scale, 0.3333f, 0.3f, 0.17f);
}
