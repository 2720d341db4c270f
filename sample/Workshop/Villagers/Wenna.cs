/*
 * Supplies the poses and shapes from which Villager builds this figure's model and its idle and
 * relax movements. Rest underlies them all: the idle sways around it, the habit's poses vary it,
 * and Held turns the brush against the hand's turn in it. Body, face, hair and tools are separate
 * shapes fitted to the same Rig.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The glazer: a double gourd that has been dipped in everything, with a knotted scarf and a brush as tall as she is.</summary>
internal sealed class Wenna() : Villager(0.225f, 15)
{
    private static readonly Color32 _clay = Mix(Palette.Cream, Palette.Terracotta, 0.25f);
    private static readonly Color32 _green = Mix(Palette.Celadon, new Color32(20, 140, 120), 0.65f);
    /// <summary>
    /// Must stay below _green: static fields are initialized in textual order, so higher up it
    /// would copy a colour that is not yet set.
    /// </summary>
    private static readonly Color32[] _splashes = [Palette.Ember, Palette.Cobalt, Palette.Plum, _green];

    protected override Pose Rest => new()
    {
        Hips = new(-0.025f, 0, 0),
        Pelvis = new(0, 0, 4),
        Chest = new(-3, 0, -5),
        Head = new(0, 0, 7),
        ArmL = new(-16, 40, 74),
        ElbowL = new(104, 0, 0),
        ArmR = new(16, 22, -20),
        ElbowR = new(76, 0, 0),
        StepL = new(0, 10, 0),
        StepR = new(0, 24, 0),
    };

    /// <summary>Gives the air two dabs, and leans back to see how that looks.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.4f, Rest with { ArmR = new(50, 14, 0), ElbowR = new(70, 0, 0), Head = new(-8, 10, 0) }),
        (0.65f, Dabbing),
        (0.9f, Rest with { ArmR = new(50, 20, 0), ElbowR = new(50, 0, 0) }),
        (1.15f, Dabbing with { Chest = new(6, 12, 0) }),
        (1.7f, Rest with { Waist = new(-8, 0, 0), Head = new(4, 0, -16), Face = new(0.5f, 0.8f, 0) }),
        (2.4f, Rest with { Waist = new(-7, 0, 0), Head = new(0, 0, 16), Face = new(0, -0.8f, 0.5f) }),
    ];

    /// <summary>
    /// The limbs are added outside OnSkirt because they are fitted to the Rig themselves; only the
    /// pot, its rings and the splashes are hung on the skirt.
    /// </summary>
    protected override Shape Body => OnSkirt(
        Pot((0, 0.26f), (0.25f, 0.27f), (0.385f, 0.44f), (0.35f, 0.66f), (0.17f, 0.86f), (0.215f, 1.04f), (0.18f, 1.19f), (0.09f, 1.28f), (0, 1.33f))
            .Paint(Palette.Cream).Glaze(_green, 0.9f, 0.3f, 10),
        Forms.Ring(0.1f, 0.08f).Move(0, 1.29f, 0).Paint(Palette.Cream),
        Forms.Ring(0.185f, 0.07f).Move(0, 0.86f, 0).Glaze(Palette.Ember),
        Shape.Join(Enumerable.Range(0, 11).Select(Splash)))
        + new Limbs(Rig, _clay, _green, 0.82f).All();

    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Ink, lashes: true)
        + Rig.Hang(Skeleton.Head, Ball(0.026f, 0.014f).Turn(90, 42, 0).Move(0.135f, 0.115f, 0.15f).Glaze(_green));

    /// <summary>
    /// Once hung on the head, the highest corner here sets the figure's Height if it exceeds 1.8.
    /// For sides 1 and -1 the last shapes tilt by 32 and -52 degrees, so they are deliberately
    /// uneven.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Heads.Cap(Palette.Terracotta, 0.04f),
        Ball(0.13f, 0.22f).Move(0, 0.3f, -0.24f).Glaze(Palette.Terracotta),
        Forms.Ring(0.2f, 0.075f).Turn(-26, 0, 0).Move(0, 0.31f, -0.01f).Glaze(Palette.Ember),
        Both(side => Ball(0.06f, 0.24f).Scale(1, 1, 0.5f).Move(0, 0.11f, 0).Turn(0, 0, side * 42 - 10)
            .Move(0.04f, 0.41f, 0.14f).Glaze(Palette.Ember)));

    /// <summary>
    /// Modelled around the grip at the origin. Held cancels the hand's turn in Rest, so the brush
    /// is upright there and tilts when the habit moves the hand.
    /// </summary>
    protected override Shape Tools => Held("R", Shape.Join(
        Forms.Rod(0.024f, 1.45f).Move(0, -1, 0).Paint(Palette.Plum),
        Forms.Rod(0.052f, 0.12f).Move(0, 0.42f, 0).Glaze(Palette.Ember),
        Pot((0.04f, 0.52f), (0.105f, 0.62f), (0.1f, 0.74f), (0.045f, 0.88f), (0, 1)).Paint(Palette.Cream).Glaze(_green, 0.82f, 0.58f)));

    /// <summary>
    /// Vectors given here replace those of Rest instead of adding to them: the right elbow goes
    /// from 76 to 14.
    /// </summary>
    private Pose Dabbing => Rest with { Waist = new(8, 0, 0), ArmR = new(66, 8, 0), ElbowR = new(14, 0, 0), HandR = new(-44, 0, 0) };

    /// <summary>
    /// The last Turn comes after the Move, so it carries the splash round the body. Number 4 gets
    /// radius 0.039, height 0.475 and 132 + 16 % 7 = 134 degrees; the remainder makes the spacing
    /// irregular.
    /// </summary>
    private static Shape Splash(int number) => Ball(0.028f + number % 3 * 0.011f, 0.02f).Turn(90, 0, 0)
        .Move(0, 0.43f + number % 3 * 0.045f, 0.385f).Turn(0, number * 33 + number * number % 7, 0).Glaze(_splashes[number % _splashes.Length]);
}
