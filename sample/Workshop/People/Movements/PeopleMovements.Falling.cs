/*
 * Poses bodies that have lost control: thrown up, falling, landing, dazed, held or bound. Tossed
 * is the base of Floating and Falling and the first key of FallDown, which goes on through Lying
 * and Sitting to Guard. The other loops sway around Standing. Each loop divides time by its own
 * length, so its sines fit a whole number of times and the end meets the start.
 */
using System.Numerics;

namespace Workshop;

/// <summary>What happens to people who are thrown into the air, dazed or held.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// Starts from a new Pose, not from Guard, so a member left out here keeps Pose's own default.
    /// The feet are places and not angles: 0.36 and 0.26 hold them off the ground.
    /// </summary>
    private static Pose Tossed => new()
    {
        Hips = new(0, 0.06f, 0),
        Pelvis = new(-52, 0, 0),
        Waist = new(-10, 0, 0),
        Chest = new(-10, 0, 0),
        Head = new(-14, 0, 0),
        ArmL = new(64, 70, 0),
        ElbowL = new(24, 0, 0),
        ArmR = new(58, 70, 0),
        ElbowR = new(30, 0, 0),
        FootL = new(-0.06f, 0.36f, 0.42f),
        FootR = new(0.08f, 0.26f, 0.38f),
        StepL = new(-20, 10, 10),
        StepR = new(-10, 10, 14),
        Face = new(0, -1, 1),
    };

    /// <summary>Flies up through the air.</summary>
    private static Movement Floating => new("floating", 0.8f, true, time =>
    {
        // The 0.8 must equal the movement's length, or the loop jumps.
        var wave = MathF.Sin(time / 0.8f * MathF.Tau);
        // Left and right get opposite signs, so the limbs paddle in turn. At 0.2 the wave is 1:
        // the arms stand at 88 and 34, the feet at heights 0.43 and 0.19.
        return Tossed with
        {
            Hips = Tossed.Hips + new Vector3(0, 0.03f * wave, 0),
            Waist = new(-10 + 5 * wave, 0, 4 * wave),
            Head = new(-14 - 8 * wave, 0, 0),
            ArmL = new(64 + 24 * wave, 70, 0),
            ArmR = new(58 - 24 * wave, 70, 0),
            FootL = Tossed.FootL + new Vector3(0, 0.07f * wave, 0),
            FootR = Tossed.FootR - new Vector3(0, 0.07f * wave, 0),
        };
    });

    /// <summary>Comes down again, back first.</summary>
    private static Movement Falling => new("falling", 0.6f, true, time =>
    {
        var wave = MathF.Sin(time / 0.6f * MathF.Tau);
        // The pelvis leans to -68, close to the -70 with which FallDown begins, so the landing
        // follows on without a visible jerk.
        return Tossed with
        {
            Pelvis = new(-68, 0, 5 * wave),
            Chest = new(-4, 4 * wave, 0),
            ArmL = new(110 + 20 * wave, 46, 0),
            ArmR = new(104 - 20 * wave, 46, 0),
            FootL = new(-0.06f, 0.55f + 0.05f * wave, 0.36f),
            FootR = new(0.08f, 0.47f - 0.05f * wave, 0.38f),
        };
    });

    /// <summary>Lands on the back, lies there, and gets up.</summary>
    private static Movement FallDown => Movement.Keys("falldown", false,
        (0, Tossed with { Hips = new(0, -0.2f, -0.1f), Pelvis = new(-70, 0, 0) }),
        (0.1f, Lying with { Face = new(1, 0, 1) }),
        (0.2f, Lying with { Hips = Lying.Hips + new Vector3(0, 0.08f, 0), Pelvis = new(-78, 0, 0), FootL = Lying.FootL + new Vector3(0, 0.1f, 0) }),
        (0.32f, Lying),
        (0.75f, Lying),
        (1.05f, Sitting),
        (1.3f, Guard with
        {
            Hips = new(0, -0.26f, 0.02f),
            Pelvis = new(18, 14, 0),
            Waist = new(20, 0, 0),
            Chest = new(14, 0, 0),
            Head = new(-18, -8, 0),
            ArmL = new(24, 14, 20),
            ElbowL = new(40, 0, 0),
            StepL = new(0, 4, 20),
            StepR = new(14, 36, 16),
        }),
        (1.6f, Guard)) with
    { Lag = 0.02f };

    /// <summary>
    /// Bridges lying and crouching in FallDown: the hips rise from -0.42 over -0.4 to -0.26, while
    /// the pelvis comes up from -84 over -18 to 18.
    /// </summary>
    private static Pose Sitting => new()
    {
        Hips = new(0, -0.4f, -0.18f),
        Pelvis = new(-18, 0, 0),
        Waist = new(14, 0, 0),
        Chest = new(14, 0, 0),
        Head = new(6, 0, 4),
        ArmL = new(-34, 24, 0),
        ElbowL = new(10, 0, 0),
        ArmR = new(10, 20, 0),
        ElbowR = new(50, 0, 0),
        FootL = new(-0.05f, 0, 0.16f),
        FootR = new(0.06f, 0, 0.1f),
        StepL = new(-10, 16, 20),
        StepR = new(-8, 20, 24),
        Face = new(0.4f, 0, 0),
    };

    /// <summary>Sways in circles with half-shut eyes.</summary>
    private static Movement Stun => new("stun", 1.6f, true, time =>
    {
        // Sine and cosine are a quarter turn apart, which makes circles out of two swings. SinCos
        // returns the sine first.
        var (sin, cos) = MathF.SinCos(time / 1.6f * MathF.Tau);
        // The sway grows upwards, from 4 degrees at the pelvis to 12 and 14 at the head. At time 0
        // the head nods to 20; at 0.4 it is back at 8 but tilted by -14.
        return Standing with
        {
            Hips = new(0.035f * sin, -0.06f, 0.025f * cos),
            Pelvis = new(4 * cos, 0, -4 * sin),
            Waist = new(8 + 4 * cos, 0, -4 * sin),
            Chest = new(6 + 5 * cos, 0, -6 * sin),
            Head = new(8 + 12 * cos, 0, -14 * sin),
            Face = new(0.45f, -1, 0.3f),
            ArmL = new(6 - 8 * cos, 10 + 6 * sin, 0),
            ElbowL = new(10, 0, 0),
            ArmR = new(2 - 8 * cos, 12 - 6 * sin, 0),
            ElbowR = new(40, -20, 0),
        };
    })
    { Lag = 0.14f };

    /// <summary>Strains against being held.</summary>
    private static Movement Hold => new("hold", 0.9f, true, time =>
    {
        var wave = MathF.Sin(time / 0.9f * MathF.Tau);
        // Six tremors to one slow strain; the factor must stay whole for the loop to close.
        var shake = MathF.Sin(time / 0.9f * MathF.Tau * 6);
        // The elbows tremble against each other: when shake is 1, the left is at 66 and the right
        // at 58.
        return Standing with
        {
            Hips = new(0.004f * shake, -0.09f, 0),
            Waist = new(14 + 3 * wave, 0, 0),
            Chest = new(10 + 3 * wave, 3 * wave, shake),
            Head = new(-4 - 5 * wave, 6 * wave, 0),
            ArmL = new(-8, 16 + 3 * wave, 30),
            ElbowL = new(62 + 4 * shake, 0, 0),
            ArmR = new(-8, 18 + 3 * wave, 20),
            ElbowR = new(62 - 4 * shake, -20, 0),
            StepL = new(0, 14, 16),
            StepR = new(0, 16, 16),
            Face = new(0.6f, 1, 0.4f),
        };
    });

    /// <summary>Struggles with the arms pressed to the body, bound from all sides.</summary>
    private static Movement Bound => new("jingu", 1.2f, true, time =>
    {
        var wave = MathF.Sin(time / 1.2f * MathF.Tau);
        // The head turns against the trunk: at 0.3, waist and chest add 4 + 8 and the head takes
        // off 10. The feet shift towards each other, as left is the negative side of x.
        return Standing with
        {
            Hips = new(0.012f * wave, -0.02f, 0),
            Waist = new(0, 4 * wave, 0),
            Chest = new(-4, 8 * wave, 0),
            Head = new(-12, -10 * wave, 5 * wave),
            ArmL = new(4, 0, 50),
            ElbowL = new(50, 20, 0),
            ArmR = new(4, 2, 30),
            ElbowR = new(58, -10, 0),
            FootL = new(0.05f, 0, 0),
            FootR = new(-0.05f, 0, 0),
            Face = new(0.2f, -1, 0.2f),
        };
    });
}
