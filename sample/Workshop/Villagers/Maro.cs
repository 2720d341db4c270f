/*
 * Describes the old potter through Villager's overrides for poses and shapes. Most of the habit is
 * Looking with a new head angle, so the raised left arm and its pot stay up until the last frame
 * falls back to Rest. The clothes are layers over one turned pot, each with radii of its own, and
 * the brows hang from a separate bone so that they can move apart from the hair.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The old potter: a pot-bellied crock with a bald head, a beard of white slip, and a pot that is never quite finished.</summary>
internal sealed class Maro() : Villager(0.27f, 20)
{
    private static readonly Color32 _clay = Mix(Palette.Terracotta, Palette.Cream, 0.4f);
    private static readonly Color32 _white = Mix(Palette.Cream, new Color32(255, 255, 255), 0.5f);

    /// <summary>
    /// Waist and chest bend 5 + 8 = 13 degrees and the head turns back 14, which keeps his face
    /// about level. A head of zero, as in the habit's last frame, therefore follows the stoop and
    /// looks down.
    /// </summary>
    protected override Pose Rest => new()
    {
        Hips = new(0, -0.05f, -0.03f),
        Waist = new(5, 0, 0),
        Chest = new(8, 0, 0),
        Head = new(-14, 0, 0),
        ArmL = new(18, 0, 0),
        ElbowL = new(84, 0, 0),
        ArmR = new(26, 4, 0),
        ElbowR = new(52, 0, 0),
        FootL = new(-0.04f, 0, 0),
        FootR = new(0.04f, 0, 0),
        StepL = new(0, 22, 14),
        StepR = new(0, 22, 14),
    };

    /// <summary>Holds the pot up, looks at it from both sides, and is content.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.6f, Looking with { Head = new(-10, -22, 10) }),
        (1.3f, Looking with { Head = new(-10, -16, -14), HandL = new(0, 30, 0), Face = new(0.5f, 1, 0) }),
        (1.8f, Looking with { Head = new(6, -14, 0), Face = new(1, -0.5f, 0) }),
        (2.1f, Looking with { Head = new(-18, -10, 0), Face = new(1, -0.5f, 0.3f) }),
        (2.4f, Rest with { Head = new(0, 0, 0), Face = new(0.6f, 0, 0) }),
    ];

    /// <summary>
    /// Layers go outward from the pot: near 0.78 the body is 0.375 and the apron 0.392, and the
    /// pocket reaches 0.415 at 0.74. Keep that order when changing a radius, or cloth sinks into
    /// clay.
    /// </summary>
    protected override Shape Body => OnTrunk(
        Pot((0, 0.44f), (0.22f, 0.46f), (0.35f, 0.6f), (0.375f, 0.78f), (0.32f, 1), (0.24f, 1.17f), (0.14f, 1.29f), (0, 1.32f))
            .Paint(_clay).Glaze(Palette.Terracotta, 0.9f, 0.42f, 9),
        Apron(48, (0.33f, 0.46f), (0.372f, 0.6f), (0.392f, 0.78f), (0.345f, 0.98f), (0.3f, 1.03f)).Paint(Palette.Cobalt),
        Forms.Ring(0.372f, 0.035f).Move(0, 0.85f, 0).Paint(Palette.Cobalt),
        Apron(17, (0.38f, 0.6f), (0.41f, 0.63f), (0.415f, 0.74f), (0.39f, 0.75f)).Paint(Palette.Cream))
        + new Limbs(Rig, _clay, Palette.Terracotta, 1).All();

    /// <summary>
    /// The angles 74 and 106 mirror each other, since a long ball looks the same after half a turn.
    /// </summary>
    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Ink, lashes: false)
        + Rig.Hang(Skeleton.Brows, Both(side => Ball(0.03f, 0.13f).Turn(0, 0, 90 - side * 16).Turn(0, side * 22, 0)
            .Move(side * 0.09f, -0.015f, -0.012f).Paint(_white)));

    /// <summary>
    /// The scalp is painted in the clay colour to read as bare skin, and spans 0.155 to 0.415 above
    /// the head's origin.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Pot((0, -0.36f), (0.06f, -0.29f), (0.15f, -0.12f), (0.185f, 0.02f), (0.16f, 0.09f), (0, 0.1f)).Scale(1, 1, 0.62f)
            .Turn(-20, 0, 0).Move(0, 0, 0.125f).Paint(_white),
        Both(side => Ball(0.036f, 0.15f).Turn(0, 0, side * 62).Move(side * 0.06f, 0.1f, 0.215f).Paint(_white)),
        Both(side => Ball(0.07f, 0.17f).Turn(0, 0, side * -24).Move(side * 0.195f, 0.21f, -0.03f).Paint(_white)),
        Wheel.Turn(Line.Ball(0.192f, 0.26f, 8)).Move(0, 0.285f, -0.008f).Paint(_clay),
        Ball(0.04f, 0.07f).Move(0, 0.145f, 0.225f).Paint(Palette.Terracotta));

    /// <summary>
    /// The stick runs from 0.72 below the hand to 0.13 above it, and the knob at 0.14 hides its
    /// end. The sine adds a wobble of at most 0.012.
    /// </summary>
    protected override Shape Tools =>
        Held("L", Things.Jar(Palette.Cream, Palette.Ember).Scale(0.26f).Move(0, 0.06f, 0.02f))
        + Held("R", Forms.Along(part => new(0.012f * MathF.Sin(part * 9), part * 0.85f - 0.72f, 0.1f - part * 0.1f), 0.026f)
            .Paint(Palette.Ink)
            + Ball(0.05f, 0.09f).Move(0, 0.14f, 0).Glaze(Palette.Ember));

    /// <summary>
    /// A frame that sets HandL replaces the whole vector: at 1.3 seconds the turn of 30 also drops
    /// the -16 tilt, which comes back at 1.8.
    /// </summary>
    private Pose Looking => Rest with { ArmL = new(52, -6, 14), ElbowL = new(64, 0, 0), HandL = new(-16, 0, 0) };
}
