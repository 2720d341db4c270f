/*
 * Describes the smith through overrides of Villager: a resting pose, a timed habit, and shapes for
 * body, face, hair and tools. Testing derives from Rest, and the habit's frames derive from one or
 * the other, so a change to Rest reaches each frame that does not replace that joint. Hair is
 * drawn about the head and the hammer about the hand that holds it. The properties work out their
 * value at each read and keep no state.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The smith: an iron-dark crucible, all shoulders, with hair like the forge and a hammer over her shoulder.</summary>
internal sealed class Corra() : Villager(0.37f, 12)
{
    private static readonly Color32 _clay = Mix(Palette.Terracotta, Palette.Cream, 0.22f);
    private static readonly Color32 _iron = Mix(Palette.Ink, Palette.Ash, 0.2f);

    protected override Pose Rest => new()
    {
        Hips = new(0, -0.03f, 0),
        Chest = new(-5, 0, 0),
        Head = new(4, 0, 0),
        ArmL = new(-14, 40, 74),
        ElbowL = new(104, 0, 0),
        ArmR = new(20, 14, -10),
        ElbowR = new(112, 0, 0),
        FootL = new(-0.09f, 0, 0),
        FootR = new(0.09f, 0, 0),
        StepL = new(0, 20, 8),
        StepR = new(0, 20, 8),
    };

    /// <summary>Knocks on her own hammer, listens to it ring, and nods.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.5f, Testing),
        (0.7f, Testing with { ArmL = new(58, -22, 50), ElbowL = new(60, 0, 0) }),
        (0.9f, Testing),
        (1.4f, Rest with { Chest = new(0, 0, -6), Head = new(0, -18, -16), Face = new(1, -0.6f, 0) }),
        (2.1f, Rest with { Chest = new(0, 0, -7), Head = new(0, -20, -18), Face = new(1, -0.6f, 0) }),
        (2.4f, Rest with { Head = new(18, 0, 0) }),
    ];

    /// <summary>
    /// The apron has to stay outside the body at each height. At 1.02 its depth is 0.362 * 0.88 =
    /// 0.319 against 0.34 * 0.86 = 0.292 for the body, so a wider pot needs a wider apron.
    /// </summary>
    protected override Shape Body => OnTrunk(
        Pot((0, 0.5f), (0.18f, 0.51f), (0.24f, 0.62f), (0.26f, 0.8f), (0.34f, 1.02f), (0.35f, 1.16f), (0.24f, 1.27f), (0.13f, 1.32f), (0, 1.33f))
            .Paint(_clay).Glaze(_iron, 0.8f, 0.3f, 9).Scale(1.05f, 1, 0.86f),
        Apron(50, (0.29f, 0.36f), (0.275f, 0.6f), (0.28f, 0.8f), (0.362f, 1.02f), (0.365f, 1.14f)).Scale(1.05f, 1, 0.88f).Paint(Palette.Ember),
        Forms.Ring(0.275f, 0.06f).Scale(1.05f, 1, 0.9f).Move(0, 0.76f, 0).Paint(Palette.Ink),
        Both(side => Ball(0.025f, 0.03f).Turn(90, 0, 0).Move(side * 0.18f, 1.1f, 0.285f).Glaze(Palette.Cream)))
        + new Limbs(Rig, _clay, _iron, 1.42f, 0.02f).All();

    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Ink, lashes: true);

    /// <summary>
    /// Here i runs -1, 0, 1. The outer flames shrink to 0.7 and lean 38 degrees the same way as
    /// they are shifted, so the three fan out from one root.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Heads.Cap(Palette.Ember, 0.08f),
        Shape.Join(Enumerable.Range(-1, 3).Select(i =>
            Things.Flame().Scale(1 - Math.Abs(i) * 0.3f).Move(0, 0.1f, 0).Turn(-24, 0, i * 38).Move(i * -0.06f, 0.33f, -0.06f).Glaze(Palette.Ember))),
        Forms.Ring(0.225f, 0.04f).Turn(-14, 0, 0).Move(0, 0.3f, 0).Paint(Palette.Ink),
        Both(side => (Forms.Ring(0.056f, 0.045f, 10).Paint(Palette.Ink) + Ball(0.052f, 0.04f).Glaze(Palette.Celadon))
            .Turn(58, side * 16, 0).Move(side * 0.072f, 0.36f, 0.215f)));

    /// <summary>
    /// The origin is the grip, so the handle goes 0.14 below the hand. The tilt comes last and
    /// turns handle and head together.
    /// </summary>
    protected override Shape Tools => Held("R", (Forms.Rod(0.028f, 0.8f).Move(0, -0.14f, 0).Paint(Palette.Cream)
        + Forms.Plank(0.22f, 0.22f, 0.44f).Turn(0, 90, 0).Move(0, 0.78f, 0).Glaze(Mix(Palette.Ash, Palette.Cobalt, 0.3f))).Turn(-42, 0, -10));

    /// <summary>
    /// The habit holds this pose at 0.5 and 0.9 seconds and swings just the left arm and elbow away
    /// at 0.7, so the hammer stays still while it is struck.
    /// </summary>
    private Pose Testing => Rest with
    {
        ArmR = new(22, 0, 20),
        ElbowR = new(50, 0, 0),
        ArmL = new(50, 10, 20),
        ElbowL = new(70, 0, 0),
        Head = new(10, 8, 0),
    };
}
