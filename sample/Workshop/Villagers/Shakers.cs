/*
 * Holds everything the two children share, while Pim and Pom supply just their colours and a side.
 * Poses are written for side 1 and pass through Sided, which mirrors them for -1; the same sign
 * also picks lashes, cap and hair buns. Face and hair are both enlarged by HeadSize but by
 * different routes, since the face comes already placed on the rig and the hair is still drawn
 * about the head.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>Pim and Pom are a pair of shakers, salt and pepper, and always looking for something.</summary>
/// <param name="side">-1 or 1: each does everything the other way round.</param>
internal abstract class Shaker(Color32 glaze, Color32 stripes, Color32 lid, float side) : Villager(0.235f, 20)
{
    /// <summary>Children's heads are large.</summary>
    private const float HeadSize = 1.28f;

    private static readonly Color32 _clay = Mix(Palette.Cream, Palette.Terracotta, 0.3f);

    /// <summary>
    /// Mirroring happens here, so a frame built from Rest would already be turned for its child,
    /// and passing it through Sided again would undo that for Pim.
    /// </summary>
    protected override Pose Rest => Sided(new()
    {
        Head = new(-3, 0, 8),
        ArmL = new(-6, 8, 0),
        ElbowL = new(14, 0, 0),
        ArmR = new(40, -8, 40),
        ElbowR = new(118, 0, 0),
        StepL = new(0, -10, 0),
        StepR = new(0, -14, 0),
        Face = new(0, -0.8f, 0),
    });

    /// <summary>Looks under one foot, then behind, and shrugs.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.5f, Sided(Peeking)),
        (1, Sided(Peeking with { Head = new(34, 24, 0) })),
        (1.5f, Sided(new() { Pelvis = new(0, -26, 0), Chest = new(0, -34, 0), Head = new(0, -46, 0), ArmL = new(0, 30, 0), ArmR = new(0, 30, 0) })),
        (2, Shrugging),
        (2.5f, Shrugging with { Head = new(0, 0, side * 16) }),
    ];

    /// <summary>
    /// The lambda's end is the left or right half of the bow, not the child's side. The stripes'
    /// radii keep close to the wall, so a change to the pot moves them in or out of it.
    /// </summary>
    protected override Shape Body => OnTrunk(
        Pot((0, 0.36f), (0.27f, 0.36f), (0.325f, 0.44f), (0.305f, 0.7f), (0.245f, 1.02f), (0.17f, 1.24f), (0.12f, 1.31f), (0, 1.33f)).Glaze(glaze),
        Forms.Ring(0.318f, 0.06f).Move(0, 0.52f, 0).Glaze(stripes),
        Forms.Ring(0.296f, 0.06f).Move(0, 0.72f, 0).Glaze(stripes),
        Forms.Ring(0.26f, 0.06f).Move(0, 0.92f, 0).Glaze(stripes),
        Both(end => Ball(0.05f, 0.13f).Turn(0, 0, 90).Move(end * 0.06f, 1.22f, 0.185f).Glaze(lid)))
        + new Limbs(Rig, _clay, glaze, 0.9f).All();

    /// <summary>
    /// Enlarged brings the head bone's place to the origin, scales, and moves back, so a point 0.1
    /// above the bone ends 0.128 above it. Scaling without the moves would also lift the whole face
    /// away from the neck.
    /// </summary>
    protected override Shape Face => Enlarged(Heads.Face(Rig, _clay, Palette.Ink, lashes: side > 0));

    /// <summary>
    /// The scale comes after the join, so cap, lid, holes and buns grow together and keep their
    /// fit. The holes are tipped 48 degrees to lie along the lid's slope before Around spreads
    /// them.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Heads.Cap(Palette.Terracotta, side > 0 ? 0.03f : 0.12f),
        Pot((0.2f, 0.31f), (0.24f, 0.32f), (0.236f, 0.37f), (0.195f, 0.46f), (0.11f, 0.54f), (0, 0.565f)).Glaze(lid),
        Forms.Ring(0.238f, 0.04f).Move(0, 0.325f, 0).Glaze(stripes),
        Around(6, _ => Ball(0.024f, 0.016f).Turn(48, 0, 0).Move(0, 0.495f, 0.162f).Paint(Palette.Ink)),
        side > 0 ? Both(end => Ball(0.06f, 0.2f).Turn(0, 0, end * 52).Move(end * 0.27f, 0.13f, -0.03f).Glaze(Palette.Terracotta)) : Shape.Nothing)
        .Scale(HeadSize);

    /// <summary>
    /// Starts from an empty pose, not from Rest, so the resting bend of the arms does not carry
    /// over. It knows nothing of side, and the habit wraps it in Sided.
    /// </summary>
    private static Pose Peeking => new()
    {
        Hips = new(-0.05f, -0.04f, 0),
        Waist = new(16, 0, 0),
        Head = new(28, 10, 0),
        ArmL = new(0, 50, 0),
        ArmR = new(0, 40, 0),
        FootR = new(0.08f, 0.2f, 0.18f),
        StepR = new(-30, 20, 20),
    };

    /// <summary>
    /// Both arms have the same values, so the habit uses this without Sided and puts the sign
    /// straight into the tilt of the head.
    /// </summary>
    private static Pose Shrugging => new()
    {
        Hips = new(0, 0.012f, 0),
        ArmL = new(10, 14, -60),
        ElbowL = new(96, 0, 0),
        ArmR = new(10, 14, -60),
        ElbowR = new(96, 0, 0),
        Face = new(0, -1, 0.6f),
    };

    /// <summary>
    /// Gives the pose back unchanged for side 1, so tune the numbers while looking at Pom.
    /// </summary>
    private Pose Sided(Pose pose) => side > 0 ? pose : pose.Mirrored();

    /// <summary>Enlarges the head about the neck. The bones that blink and speak stay near enough to the moved parts.</summary>
    private Shape Enlarged(Shape head) => head.Move(-Rig.PlaceOf(Skeleton.Head)).Scale(HeadSize).Move(Rig.PlaceOf(Skeleton.Head));
}

/// <summary>Pim, the salt shaker.</summary>
internal sealed class Pim() : Shaker(Palette.Cream, Palette.Cobalt, Mix(Palette.Cobalt, Palette.Cream, 0.45f), -1);

/// <summary>Pom, the pepper shaker.</summary>
internal sealed class Pom() : Shaker(Mix(Palette.Ink, Palette.Plum, 0.4f), Palette.Cream, Palette.Ember, 1);
