/*
 * Describes the host of the teahouse through Villager's pose and shape overrides. The habit goes
 * from Sipping to variations of Rest, and Sipping itself builds on Rest, so the arms and feet set
 * there carry through. Cup, Flower and Dot are small makers that return shapes about their own
 * origin; Body and Tools then move them into place.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The host of the teahouse: a round white teapot with blue flowers, a handle behind, a lid for a hat, and always a cup to offer.</summary>
internal sealed class Luma() : Villager(0.25f, 26)
{
    private static readonly Color32 _china = Mix(Palette.Cream, new Color32(255, 255, 255), 0.6f);
    private static readonly Color32 _clay = Mix(Palette.Cream, Palette.Terracotta, 0.14f);

    protected override Pose Rest => new()
    {
        Head = new(0, 0, -6),
        ArmL = new(22, 6, -24),
        ElbowL = new(84, 0, 0),
        ArmR = new(30, -4, 10),
        ElbowR = new(76, 0, 0),
        FootL = new(0.02f, 0, 0),
        FootR = new(-0.02f, 0, 0),
        StepL = new(0, 18, 0),
        StepR = new(0, 18, 0),
    };

    /// <summary>Takes a sip, and rises on her toes with the good of it.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.6f, Sipping),
        (1.3f, Sipping with { Head = new(-12, 0, 0), HandR = new(26, 0, 0), Face = new(1, -0.5f, 0) }),
        (1.9f, Rest with { Hips = new(0, 0.02f, 0), Chest = new(-8, 0, 5), Head = new(-8, 0, 12), Face = new(1, -1, 0.5f) }),
        (2.5f, Rest with { Hips = new(0, -0.04f, 0), Chest = new(2, 0, -4), Head = new(4, 0, -10), Face = new(1, -0.5f, 0) }),
    ];

    /// <summary>
    /// The handle is a ring stood on edge and centred at 0.48 behind the axis, beyond the belly, so
    /// its inner part sinks into the pot and the rest shows as a loop. Each flower is moved out to
    /// the wall before Around turns it, which leaves all seven facing outward.
    /// </summary>
    protected override Shape Body => OnTrunk(
        Pot((0, 0.27f), (0.24f, 0.27f), (0.26f, 0.33f), (0.41f, 0.48f), (0.45f, 0.7f), (0.37f, 0.94f), (0.23f, 1.12f), (0.13f, 1.27f), (0, 1.33f))
            .Paint(_china).Glaze(Palette.Cobalt, 1.12f, 0.8f, 12),
        Forms.Ring(0.27f, 0.06f).Move(0, 0.3f, 0).Glaze(Palette.Cobalt),
        Forms.Ring(0.14f, 0.06f).Move(0, 1.28f, 0).Glaze(_china),
        Forms.Ring(0.22f, 0.085f).Turn(0, 0, 90).Move(0, 0.8f, -0.48f).Glaze(Palette.Cobalt),
        Around(7, _ => Flower().Move(0, 0.66f, 0.447f)))
        + new Limbs(Rig, _clay, Palette.Cobalt, 0.85f).All();

    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Cobalt, lashes: true);

    /// <summary>
    /// The lid's curve stops at radius 0.03 and leaves a hole at the top. The knob covers it, being
    /// about 0.04 wide in radius at that height. The lid is tilted before it is raised, so it leans
    /// in place rather than swinging aside.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Heads.Cap(Palette.Ink, 0.02f),
        Both(side => Ball(0.085f, 0.16f).Move(side * 0.215f, 0.12f, -0.04f).Glaze(Palette.Ink)),
        (Pot((0.17f, 0), (0.25f, 0.005f), (0.245f, 0.03f), (0.18f, 0.09f), (0.05f, 0.14f), (0.03f, 0.17f)).Glaze(_china)
            + Forms.Ring(0.245f, 0.035f).Move(0, 0.012f, 0).Glaze(Palette.Cobalt) + Ball(0.06f, 0.11f).Move(0, 0.21f, 0).Glaze(Palette.Ember))
            .Turn(-12, 0, -10).Move(0.015f, 0.35f, -0.02f));

    /// <summary>
    /// The saucer's upper face lies at 0.09 and the left cup is raised by the same amount to stand
    /// on it.
    /// </summary>
    protected override Shape Tools =>
        Held("L", Pot((0, 0.07f), (0.15f, 0.07f), (0.21f, 0.11f), (0.15f, 0.09f), (0, 0.09f)).Glaze(Palette.Terracotta) + Cup().Move(0, 0.09f, 0))
        + Held("R", Cup().Move(-0.02f, 0.02f, 0.08f));

    /// <summary>
    /// The wrist starts at -40 here, and the habit's next frame takes it to 26 as the head goes
    /// back from 8 to -12; those two changes tip the cup.
    /// </summary>
    private Pose Sipping => Rest with { ArmR = new(58, -20, 36), ElbowR = new(96, 0, 0), HandR = new(-40, 0, 0), Head = new(8, 0, 0) };

    /// <summary>
    /// The tea is a disc of radius 0.072 at height 0.092. The inner wall there is about 0.068 and
    /// the outer 0.082, so its edge is hidden in the china and leaves no gap.
    /// </summary>
    private static Shape Cup() =>
        Wheel.Turn(Line.Curve(1, (0, 0), (0.04f, 0), (0.075f, 0.05f), (0.085f, 0.11f), (0.072f, 0.11f), (0.068f, 0.09f)), 10).Glaze(Palette.Celadon)
        + Wheel.Turn([new(0.072f, 0.092f), new(0, 0.092f)], 10).Glaze(Palette.Ember);

    /// <summary>
    /// Petals are lifted 0.048 from the centre and then turned by steps of 72 degrees. They lie
    /// 0.004 back and the middle 0.004 forward, so the middle stays on top.
    /// </summary>
    private static Shape Flower() => Shape.Join(Enumerable.Range(0, 5).Select(i => Dot(0.03f).Move(0, 0.048f, -0.004f).Turn(0, 0, i * 72)))
        .Glaze(Palette.Cobalt) + Dot(0.024f).Move(0, 0, 0.004f).Glaze(Palette.Ember);

    private static Shape Dot(float radius) => Wheel.Turn(Line.Ball(radius, 0.02f, 2), 6, 0).Turn(90, 0, 0);
}
