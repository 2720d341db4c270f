/*
 * Builds the movements of a fighter with two blades. The keyed ones leave Guard at time 0 and
 * return to it at their last key, so they can follow one another without a jerk. Drawn and
 * Through, the wind-up and the end of a right-hand cut, are shared by Cut, Chip and RunningCut,
 * and mirroring them gives the left hand, so a change to either shows in all three. SplinterStorm
 * instead computes its pose as it plays: it samples a set of keys and passes the result to Spun,
 * which turns hips and feet together.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Shard's blades: quick, and from both sides.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// Each read builds the movements anew. Warden uses the names skill_1 to skill_4 too, so a
    /// lookup by name has to stay within one list.
    /// </summary>
    public static IEnumerable<Movement> Shard =>
        [Cut("attack_1", 0.46f, left: false), Cut("attack_2", 0.46f, left: true), CrossCut, Flicker, SplinterStorm, Chip, RunningCut,
        Dodge, LineUp(1)];

    /// <summary>
    /// Pelvis, Waist and Chest turn 34 + 12 + 26 = 72 degrees to one side, and Head turns 50 back
    /// so that the face stays nearer the front. Whatever is not set here, such as the feet, comes
    /// from Guard.
    /// </summary>
    private static Pose Drawn => Guard with
    {
        Hips = new(0.02f, -0.1f, -0.04f),
        Pelvis = new(4, 34, 0),
        Waist = new(4, 12, 0),
        Chest = new(0, 26, -3),
        Head = new(-8, -50, 0),
        ArmL = new(50, 20, 20),
        ElbowL = new(70, 0, 0),
        ArmR = new(10, 80, 0),
        ElbowR = new(70, -30, 0),
    };

    /// <summary>
    /// The body has swung from 72 degrees to -14 - 18 - 32 = -64, with Head turned 46 against it.
    /// The feet are placed on their own and do not follow Hips, so the step has to be written out:
    /// FootL goes 0.2 forwards while FootR trails.
    /// </summary>
    private static Pose Through => Guard with
    {
        Hips = new(-0.02f, -0.11f, 0.09f),
        Pelvis = new(8, -14, 0),
        Waist = new(10, -18, 0),
        Chest = new(8, -32, 5),
        Head = new(-12, 46, 0),
        ArmL = new(-30, 40, 0),
        ElbowL = new(50, 0, 0),
        ArmR = new(66, -14, 0),
        ElbowR = new(12, 0, 0),
        HandR = new(-30, 0, 0),
        Face = new(0, 1, 0.8f),
        FootL = new(-0.03f, 0, 0.2f),
        StepR = new(22, 30, 8),
        FootR = new(0.06f, 0.04f, -0.13f),
    };

    /// <summary>
    /// The keys are shares of the given seconds, but the return to Guard comes at 1.25 times that.
    /// With 0.46 the wind-up is at 0.11, the cut ends at 0.19, and the clip lasts 0.575 seconds.
    /// </summary>
    private static Movement Cut(string name, float seconds, bool left)
    {
        // Poses are written for the right hand and mirrored last, overrides included. Guard is not
        // passed through here, so left and right cuts start and end in the same stance.
        Pose Side(Pose pose) => left ? pose.Mirrored() : pose;
        return Movement.Keys(name, false,
            (0, Guard), (seconds * 0.24f, Side(Drawn)), (seconds * 0.42f, Side(Through)),
            (seconds * 0.6f, Side(Through with { Hips = new(-0.02f, -0.1f, 0.07f), ArmR = new(58, -24, 0), ElbowR = new(30, 0, 0) })),
            (seconds * 1.25f, Guard)) with
        { Lag = 0.02f };
    }

    /// <summary>Strikes with both blades at once.</summary>
    private static Movement CrossCut => Movement.Keys("attack_3", false,
        (0, Guard),
        (0.18f, Standing with
        {
            Hips = new(0, 0.1f, 0),
            Chest = new(-14, 0, 0),
            Head = new(4, 0, 0),
            ArmL = new(120, 76, 0),
            ElbowL = new(50, 0, 0),
            ArmR = new(120, 76, 0),
            ElbowR = new(50, 0, 0),
            FootL = new(0, 0.14f, 0.04f),
            FootR = new(0, 0.1f, -0.1f),
            StepL = new(30, 10, 8),
            StepR = new(40, 10, 8),
        }),
        (0.3f, Guard with
        {
            Hips = new(0, -0.17f, 0.1f),
            Pelvis = new(16, 0, 0),
            Waist = new(14, 0, 0),
            Chest = new(12, 0, 0),
            Head = new(-30, 0, 0),
            ArmL = new(56, -20, 0),
            ElbowL = new(14, 0, 0),
            ArmR = new(56, -20, 0),
            ElbowR = new(14, 0, 0),
            HandR = new(-30, 0, 0),
            FootL = new(-0.05f, 0, 0.22f),
            FootR = new(0.06f, 0.02f, -0.16f),
            StepR = new(16, 30, 10),
            Face = new(0, 1, 1),
        }),
        (0.46f, Guard with
        {
            Hips = new(0, -0.14f, 0.07f),
            Pelvis = new(12, 6, 0),
            Waist = new(11, 0, 0),
            Chest = new(9, 0, 0),
            Head = new(-22, -4, 0),
            ArmL = new(44, -10, 0),
            ElbowL = new(30, 0, 0),
            ArmR = new(44, -10, 0),
            ElbowR = new(30, 0, 0),
            FootL = new(-0.05f, 0, 0.2f),
        }),
        (0.76f, Guard)) with
    { Lag = 0.02f };

    /// <summary>Rushes forward, low and far.</summary>
    private static Movement Flicker => Movement.Keys("skill_1", false,
        (0, Guard),
        (0.1f, Guard with
        {
            Hips = new(0, -0.2f, -0.04f),
            Pelvis = new(26, 20, 0),
            Waist = new(14, 0, 0),
            Chest = new(8, 0, 0),
            Head = new(-40, -14, 0),
            ArmL = new(-50, 24, 0),
            ElbowL = new(10, 0, 0),
            ArmR = new(-50, 24, 0),
            ElbowR = new(10, 0, 0),
        }),
        (0.24f, Guard with
        {
            Hips = new(0, -0.16f, 0.2f),
            Pelvis = new(30, 0, 0),
            Waist = new(10, 0, 0),
            Chest = new(6, -18, 0),
            Head = new(-40, 18, 0),
            ArmL = new(-60, 26, 0),
            ElbowL = new(6, 0, 0),
            ArmR = new(86, 0, 0),
            ElbowR = new(0, 0, 0),
            HandR = new(-70, 0, 0),
            FootL = new(-0.04f, 0, 0.34f),
            FootR = new(0.05f, 0.1f, -0.22f),
            StepR = new(50, 20, 4),
            Face = new(0, 1, 1),
        }),
        (0.38f, Guard with
        {
            Hips = new(0, -0.14f, 0.16f),
            Pelvis = new(22, 4, 0),
            Chest = new(6, -14, 0),
            Head = new(-30, 10, 0),
            ArmL = new(-44, 26, 0),
            ArmR = new(78, 4, 0),
            ElbowR = new(14, 0, 0),
            HandR = new(-56, 0, 0),
            FootL = new(-0.04f, 0, 0.3f),
            FootR = new(0.05f, 0.06f, -0.18f),
            StepR = new(34, 24, 4),
        }),
        (0.68f, Guard)) with
    { Lag = 0.02f };

    /// <summary>Spins three times with both arms out.</summary>
    private static Movement SplinterStorm
    {
        get
        {
            // Built once per read, outside the lambda, so that playing only samples these keys.
            // They hold no turning beyond the wind-up; Whirling stands at both 0.4 and 0.9 to keep
            // the arms out during the spin.
            var arms = Movement.Keys("", false,
                (0, Guard),
                (0.16f, Guard with
                {
                    Hips = new(0, -0.16f, 0),
                    Pelvis = new(6, -30, 0),
                    Chest = new(4, -30, 0),
                    ArmL = new(20, 70, 0),
                    ArmR = new(40, -10, 0),
                }),
                (0.4f, Whirling), (0.9f, Whirling),
                (1.08f, Guard with
                {
                    Hips = new(0, -0.16f, 0.02f),
                    Waist = new(12, 0, 0),
                    ArmL = new(30, 60, 0),
                    ArmR = new(30, 60, 0),
                    ElbowR = new(20, 0, 0),
                }),
                (1.35f, Guard));
            // 1080 degrees are three whole turns, so a full turn brings hips and feet back to
            // where the keys put them; another total should stay a multiple of 360. The turn is
            // spread over 0.2 to 1.0 seconds, which leaves the last 0.35 for settling into Guard.
            return new Movement("skill_2", 1.35f, false, time => Spun(arms.At(time), 1080 * Noise.Soft((time - 0.2f) / 0.8f))) { Lag = 0.01f };
        }
    }

    private static Pose Whirling => Standing with
    {
        Hips = new(0, -0.03f, 0),
        Waist = new(4, 0, 0),
        Chest = new(2, 0, 0),
        ArmL = new(20, 84, 0),
        ElbowL = new(8, 0, 0),
        ArmR = new(20, 84, 0),
        ElbowR = new(8, -60, 0),
        HandR = new(0, 0, 0),
        FootL = new(0.03f, 0.03f, 0),
        FootR = new(-0.02f, 0.09f, -0.03f),
        StepL = new(20, 0, 0),
        StepR = new(40, 0, 0),
        Face = new(0, 1, 1),
    };

    /// <summary>
    /// Reuses the body of the cut but replaces the right arm: ElbowR goes from 110 to 0 between
    /// 0.14 and 0.26, so the blade is thrust straight out instead of swung across.
    /// </summary>
    private static Movement Chip => Movement.Keys("skill_3", false,
        (0, Guard),
        (0.14f, Drawn with { ArmR = new(-10, 40, 0), ElbowR = new(110, -20, 0), HandR = new(-30, 0, 0) }),
        (0.26f, Through with { ArmR = new(88, 4, 0), ElbowR = new(0, 0, 0), HandR = new(-76, 0, 0) }),
        (0.34f, Through with { Hips = new(-0.01f, -0.1f, 0.04f), ArmR = new(76, 10, 0), ElbowR = new(30, 0, 0), HandR = new(-60, 0, 0) }),
        (0.62f, Guard)) with
    { Lag = 0.02f };

    /// <summary>
    /// Three cuts, right, left, right, ending at 0.22, 0.44 and 0.68. No Guard stands between them:
    /// each Through leads straight into the wind-up of the other side, as the body is already
    /// turned that way.
    /// </summary>
    private static Movement RunningCut => Movement.Keys("skill_4", false,
        (0, Guard), (0.12f, Drawn), (0.22f, Through), (0.34f, Drawn.Mirrored()), (0.44f, Through.Mirrored()), (0.56f, Drawn),
        (0.68f, Through), (0.8f, Through with { ElbowR = new(30, 0, 0) }), (1.1f, Guard)) with
    { Lag = 0.02f };

    /// <summary>Turns the whole person, feet and all, without tearing a leg.</summary>
    private static Pose Spun(Pose pose, float degrees)
    {
        var turn = Rotations.About(Vector3.UnitY, degrees);
        // Foot positions are offsets from a resting place beside the middle, not from the middle
        // itself. The resting place is therefore added before turning and taken off afterwards.
        // With no offset and 180 degrees, the left foot gets twice the hip distance to the right,
        // which is where the right foot rested.
        Vector3 Foot(Vector3 way, float side)
        {
            var rest = new Vector3(side * Skeleton.HipJoint.X, 0, 0);
            return Vector3.Transform(rest + way, turn) - rest;
        }
        // Turning Pelvis carries the upper body along, but Hips and the feet are positions and
        // must be turned themselves. Steps are written mirrored for the two feet, equal numbers
        // meaning opposite ways, so the same turn is subtracted on the left and added on the
        // right.
        return pose with
        {
            Hips = Vector3.Transform(pose.Hips, turn),
            Pelvis = pose.Pelvis + new Vector3(0, degrees, 0),
            FootL = Foot(pose.FootL, -1),
            FootR = Foot(pose.FootR, 1),
            StepL = pose.StepL - new Vector3(0, degrees, degrees / 2),
            StepR = pose.StepR + new Vector3(0, degrees, degrees / 2),
        };
    }
}
