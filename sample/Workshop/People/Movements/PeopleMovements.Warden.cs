/*
 * Builds the movements of a heavy fighter with a hammer. Bash, Harden and FallingStone are timed
 * keys that start from Guard and end in it, so that they can follow one another without a jerk.
 * Within a key, whatever is not set falls back to the pose it copies, Guard or Standing, and not
 * to the key before. Tremor has no keys of its own: it samples Attack3 more slowly and adds a leap
 * on top, so any change to that attack changes this skill as well.
 */
using System.Numerics;

namespace Workshop;

/// <summary>The Warden's skills: everything is heavy.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// Each read builds the movements anew, so keep the result if the same objects are needed
    /// again. The order here does not follow from the names: what ties a movement to its skill is
    /// the string it is given, "skill_1" for Bash up to "skill_4" for FallingStone. LineUp gets -1,
    /// where Shard passes 1.
    /// </summary>
    public static IEnumerable<Movement> Warden => [Attack1, Attack2, Attack3, Bash, Harden, Tremor, FallingStone, Dodge, LineUp(-1)];

    /// <summary>Rams with the shoulder, then swings the hammer from right to left.</summary>
    private static Movement Bash => Movement.Keys("skill_1", false,
        (0, Guard),
        (0.14f, Guard with
        {
            Hips = new(0, -0.16f, -0.08f),
            Pelvis = new(10, 44, 0),
            Waist = new(10, 14, 0),
            Chest = new(8, 22, 0),
            Head = new(-18, -66, 0),
            ArmL = new(64, 10, 50),
            ElbowL = new(100, 0, 0),
            ArmR = new(-30, 62, 0),
            ElbowR = new(50, -30, 0),
        }),
        (0.3f, Guard with
        {
            Hips = new(0, -0.14f, 0.16f),
            Pelvis = new(22, 30, 0),
            Waist = new(12, 12, 0),
            Chest = new(8, 20, 0),
            Head = new(-34, -50, 0),
            ArmL = new(70, 10, 50),
            ElbowL = new(104, 0, 0),
            ArmR = new(-26, 70, 0),
            ElbowR = new(46, -30, 0),
            Face = new(0, 1, 0.6f),
            FootL = new(-0.03f, 0, 0.3f),
            FootR = new(0.06f, 0.08f, -0.1f),
            StepR = new(36, 30, 6),
        }),
        (0.42f, Guard with
        {
            Hips = new(-0.02f, -0.13f, 0.14f),
            Pelvis = new(12, -26, 0),
            Waist = new(12, -20, 0),
            Chest = new(8, -36, 6),
            Head = new(-18, 60, 0),
            ArmL = new(-20, 44, 0),
            ElbowL = new(50, 0, 0),
            ArmR = new(70, -10, 10),
            ElbowR = new(8, 0, 0),
            HandR = new(-46, 0, 0),
            Face = new(0, 1, 1),
            FootL = new(-0.03f, 0, 0.3f),
            FootR = new(0.08f, 0.04f, -0.06f),
            StepR = new(22, 20, 10),
        }),
        (0.58f, Guard with
        {
            Hips = new(0, -0.11f, 0.1f),
            Pelvis = new(8, -12, 0),
            Chest = new(8, -22, 4),
            Head = new(-14, 30, 0),
            ArmR = new(56, -10, 8),
            ElbowR = new(30, 0, 0),
            HandR = new(-30, 0, 0),
            FootL = new(-0.03f, 0, 0.26f),
        }),
        (0.85f, Guard)) with
    { Lag = 0.03f };

    /// <summary>Beats the fists together and stands like a rock.</summary>
    private static Movement Harden => Movement.Keys("skill_2", false,
        (0, Guard),
        (0.2f, Standing with
        {
            Hips = new(0, -0.04f, 0),
            Chest = new(-12, 0, 0),
            Head = new(-6, 0, 0),
            ArmL = new(60, 80, 0),
            ElbowL = new(50, 0, 0),
            ArmR = new(60, 80, 0),
            ElbowR = new(50, 0, 0),
        }),
        (0.34f, Standing with
        {
            Hips = new(0, -0.17f, 0),
            Waist = new(14, 0, 0),
            Chest = new(12, 0, 0),
            Head = new(-16, 0, 0),
            ArmL = new(62, -6, 30),
            ElbowL = new(84, 30, 0),
            ArmR = new(62, -6, 30),
            ElbowR = new(84, 10, 0),
            StepL = new(0, 20, 20),
            StepR = new(0, 20, 20),
            FootL = new(-0.07f, 0, 0),
            FootR = new(0.07f, 0, 0),
            Face = new(1, 1, 0),
        }),
        (0.5f, Standing with
        {
            Hips = new(0, -0.02f, 0),
            Chest = new(-14, 0, 0),
            Head = new(-8, 0, 0),
            ArmL = new(-10, 46, 0),
            ElbowL = new(70, 0, 0),
            ArmR = new(-10, 46, 0),
            ElbowR = new(70, -20, 0),
            FootL = new(-0.07f, 0, 0),
            FootR = new(0.07f, 0, 0),
            Face = new(0, 1, 1),
        }),
        (0.7f, Standing with
        {
            Hips = new(0, -0.05f, 0),
            Chest = new(-9, 0, 0),
            ArmL = new(-8, 38, 0),
            ElbowL = new(62, 0, 0),
            ArmR = new(-8, 38, 0),
            ElbowR = new(66, -20, 0),
            FootL = new(-0.07f, 0, 0),
            FootR = new(0.07f, 0, 0),
            Face = new(0, 1, 0),
        }),
        (0.95f, Guard)) with
    { Lag = 0.03f };

    /// <summary>Strikes like the third attack, but more slowly and with a higher leap.</summary>
    private static Movement Tremor
    {
        get
        {
            // Fetched once per read and kept by the lambda, so that the attack is not built again
            // for every pose that is sampled.
            var blow = Attack3;
            return new Movement("skill_3", 1.2f, false, time =>
            {
                // Dividing by 1.2 stretches the first second of the attack over the 1.2 seconds of
                // this clip: what happens there at 0.5 happens here at 0.6. The divisor and the
                // length given above belong together; a longer clip with the same divisor would
                // run further into the attack.
                var pose = blow.At(time / 1.2f);
                // Half a sine wave between 0.2 and 0.56 seconds, with its top of 0.22 at 0.38. The
                // clamp holds the leap at zero outside that span; without it, the sine at time 0
                // would be negative and push the person about 0.22 into the ground. These times
                // are those of this clip, not of the attack, so they do not move along if the keys
                // of Attack3 do.
                var leap = MathF.Sin(Math.Clamp((time - 0.2f) / 0.36f, 0, 1) * MathF.PI) * 0.22f;
                // Adds to the height the attack already has instead of replacing it, so a leap
                // within Attack3 is kept and made higher.
                Vector3 Up(Vector3 way) => way + new Vector3(0, leap, 0);
                // Hips and feet are placed separately, so all three need the same lift. That keeps
                // the legs as bent as in the attack; lifting Hips alone would leave the feet
                // behind, and lifting the feet alone would fold the legs.
                return pose with { Hips = Up(pose.Hips), FootL = Up(pose.FootL), FootR = Up(pose.FootR) };
            })
            { Lag = 0.03f };
        }
    }

    /// <summary>Points to the sky, then to the ground.</summary>
    private static Movement FallingStone => Movement.Keys("skill_4", false,
        (0, Guard),
        (0.3f, Standing with
        {
            Hips = new(0, -0.01f, 0),
            Waist = new(-8, 0, 0),
            Chest = new(-14, 0, 0),
            Head = new(-26, 0, 0),
            ArmL = new(20, 50, 0),
            ArmR = new(172, 14, 0),
            ElbowR = new(10, 0, 0),
            HandR = new(0, 0, 0),
            Face = new(0, -1, 1),
        }),
        (0.55f, Standing with
        {
            Hips = new(0, 0.005f, 0),
            Waist = new(-9, 0, 0),
            Chest = new(-16, 0, 0),
            Head = new(-28, 0, 0),
            ArmL = new(16, 56, 0),
            ArmR = new(176, 14, 0),
            ElbowR = new(6, 0, 0),
            Face = new(0, -1, 1),
        }),
        (0.72f, Guard with
        {
            Hips = new(0, -0.16f, 0.05f),
            Waist = new(16, 0, 0),
            Chest = new(14, 0, 0),
            Head = new(-22, 0, 0),
            ArmL = new(-20, 40, 0),
            ArmR = new(66, 6, 0),
            ElbowR = new(6, 0, 0),
            HandR = new(-40, 0, 0),
            Face = new(0, 1, 1),
        }),
        (0.92f, Guard with
        {
            Hips = new(0, -0.14f, 0.04f),
            Waist = new(14, 0, 0),
            Chest = new(10, 0, 0),
            Head = new(-18, 0, 0),
            ArmR = new(60, 8, 0),
            ElbowR = new(14, 0, 0),
            HandR = new(-34, 0, 0),
        }),
        (1.2f, Guard)) with
    { Lag = 0.04f };
}
