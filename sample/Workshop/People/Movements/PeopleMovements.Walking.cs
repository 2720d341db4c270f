using System.Numerics;

namespace Workshop;

/// <summary>Walking and running. Feet on the ground go back exactly as fast as the person goes forwards.</summary>
public static partial class PeopleMovements
{
    /// <summary>Speed, in units a second, at which the feet do not slip.</summary>
    public const float WalkSpeed = 1.4f;

    /// <inheritdoc cref="WalkSpeed"/>
    public const float RunSpeed = 4.5f;

    private const float WalkTime = 0.84f;
    private const float RunTime = 0.6f;

    /// <summary>The clip has three double steps, so that the eyes do not blink at every one.</summary>
    private static Movement Walk => new("walk", 3 * WalkTime, true, time => Stride(time / WalkTime, WalkTime, WalkSpeed, 0.62f, 0.11f) with
    {
        Chest = new(1, 7 * Swing(time / WalkTime, 0.25f), 0),
    })
    { Blinks = [1.9f] };

    private static Movement Run => new("run", RunTime, true, time => Stride(time / RunTime, RunTime, RunSpeed, 0.36f, 0.23f));

    /// <param name="part">Number of double steps since the start of the clip.</param>
    /// <param name="grounded">The share of a double step that a foot spends on the ground.</param>
    /// <param name="lift">Height of the foot as it swings forwards.</param>
    private static Pose Stride(float part, float seconds, float speed, float grounded, float lift)
    {
        var reach = speed * seconds * grounded / 2;
        var haste = Math.Clamp((speed - WalkSpeed) / (RunSpeed - WalkSpeed), 0, 1);
        var (left, stepL) = Foot(part, grounded, reach, lift, haste);
        var (right, stepR) = Foot(part + 0.5f, grounded, reach, lift, haste);
        // The body is lowest while a foot passes below it, and highest in between.
        var bounce = MathF.Cos((part * 2 - grounded * 0.9f) * MathF.Tau);
        var swing = Swing(part, 0.25f);
        return new Pose
        {
            Hips = new(0.018f * (1 - haste) * Swing(part, grounded / 2 + 0.25f), -0.035f - 0.045f * haste - bounce * (0.014f + 0.034f * haste), 0),
            Pelvis = new(2 + 6 * haste, -(5 + 5 * haste) * swing, 2 * Swing(part, 0)),
            Waist = new(2 + 6 * haste, (4 + 6 * haste) * swing, 0),
            Chest = new(2 + 3 * haste, (5 + 9 * haste) * swing, 0),
            Head = new(-4 - 9 * haste + 2 * bounce, -(4 + 8 * haste) * swing, 0),
            ArmL = new(4 + (26 + 22 * haste) * -swing, 9 + 6 * haste, 10 + 15 * haste),
            ElbowL = new(22 + 58 * haste - 12 * swing, 0, 0),
            ArmR = new(6 + (6 + 26 * haste) * swing, 13 + 6 * haste, 12),
            ElbowR = new(66 + 12 * haste + 8 * swing, -40, 0),
            HandR = new(6, 0, 0),
            FootL = left,
            StepL = stepL,
            FootR = right,
            StepR = stepR,
        };
    }

    private static (Vector3 Way, Vector3 Step) Foot(float part, float grounded, float reach, float lift, float haste)
    {
        part -= MathF.Floor(part);
        if (part < grounded)
        {
            // The heel comes down first and rises before the toes leave.
            var on = part / grounded;
            var heel = on < 0.15f ? -22 * (1 - on / 0.15f) * (1 - haste * 0.6f) : 0;
            var toes = on > 0.6f ? (on - 0.6f) / 0.4f : 0;
            toes = toes * toes * (34 + 18 * haste);
            return (new(0, Tiptoe(toes) + Tiptoe(-heel) * 0.4f, reach * (1 - 2 * on)), new(heel + toes, 6, 0));
        }
        var air = (part - grounded) / (1 - grounded);
        var ahead = Noise.Soft(air);
        var start = 34 + 18 * haste;
        var tip = air < 0.5f ? float.Lerp(start, start * 0.6f + 20 * haste, air * 2)
            : float.Lerp(start * 0.6f + 20 * haste, -22 * (1 - haste * 0.6f), (air - 0.5f) * 2);
        var up = MathF.Sin(MathF.PI * MathF.Pow(air, 0.8f)) * lift + float.Lerp(Tiptoe(start), Tiptoe(9), air);
        return (new(0, up, reach * (2 * ahead - 1)), new(tip, 6, 0));
    }

    /// <summary>How far the ankle rises when the foot stands on its toes.</summary>
    private static float Tiptoe(float degrees) => 0.13f * MathF.Sin(float.DegreesToRadians(Math.Max(degrees, 0)));

    private static float Swing(float part, float late) => MathF.Sin((part - late + 0.25f) * MathF.Tau);
}
