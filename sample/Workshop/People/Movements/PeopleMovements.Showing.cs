/*
 * Supplies the clips for greeting, riding and presenting a character, mostly as timed keys between
 * named poses. The poses build on one another: Crouching and Jumping serve Cheer, Riding and
 * Presenting, while Astride underlies Aloft and Seated, so an edit to one of them reaches several
 * clips. The riding loops and Proud compute their pose from the time instead, with waves that are
 * back at zero when the clip ends. Presenting ends in Posing, which is also how Proud starts, so
 * the second can take over from the first without a jerk.
 */
using System.Numerics;

namespace Workshop;

/// <summary>Greetings, mounts, and how people show themselves when players choose a role.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// From 0.5 to 1.3 seconds only the left arm moves, since the keys in between replace just ArmL
    /// and ElbowL of Greeting. It swings between 122 and 96 degrees, 0.2 seconds each way.
    /// </summary>
    private static Movement Wave => Movement.Keys("action_2", false,
        (0, Standing),
        (0.2f, Standing with { Hips = new(0, -0.03f, 0), ArmL = new(10, 6, 0), ElbowL = new(40, 0, 0), Head = new(6, 0, 0) }),
        (0.5f, Greeting),
        (0.7f, Greeting with { ArmL = new(60, 96, 0), ElbowL = new(50, 0, 0) }),
        (0.9f, Greeting),
        (1.1f, Greeting with { ArmL = new(60, 96, 0), ElbowL = new(50, 0, 0) }),
        (1.3f, Greeting),
        (1.75f, Standing)) with
    { Blinks = [0.3f] };

    /// <summary>
    /// Head tilts 8 degrees against the -3 and -4 of Waist and Chest, so it stays almost upright
    /// while the body leans.
    /// </summary>
    private static Pose Greeting => Standing with
    {
        Hips = new(0.015f, -0.008f, 0),
        Waist = new(0, 0, -3),
        Chest = new(-4, 0, -4),
        Head = new(-4, 0, 8),
        ArmL = new(70, 122, 0),
        ElbowL = new(26, 0, 0),
        Face = new(0, -0.6f, 0.6f),
    };

    /// <summary>
    /// Two jumps, each with a crouch before it. The landings at 0.62 and 1.2 repeat HandR from
    /// Jumping, because Crouching does not set it and the hand would otherwise turn back at once.
    /// Their arms are still partly raised, so they come down after the body.
    /// </summary>
    private static Movement Cheer => Movement.Keys("action_3", false,
        (0, Standing),
        (0.2f, Crouching),
        (0.42f, Jumping),
        (0.62f, Crouching with { Hips = new(0, -0.1f, 0), ArmL = new(120, 40, 0), ArmR = new(120, 40, 0), HandR = new(-70, 0, 0) }),
        (0.78f, Crouching),
        (1.0f, Jumping),
        (1.2f, Crouching with { Hips = new(0, -0.1f, 0), ArmL = new(100, 40, 0), ArmR = new(100, 40, 0), HandR = new(-70, 0, 0) }),
        (1.6f, Standing)) with
    { Lag = 0.03f };

    /// <summary>
    /// Only Hips sink, by 0.15; the feet keep their place from Standing, and that is what bends the
    /// knees.
    /// </summary>
    private static Pose Crouching => Standing with
    {
        Hips = new(0, -0.15f, 0),
        Pelvis = new(8, 0, 0),
        Waist = new(12, 0, 0),
        Chest = new(8, 0, 0),
        Head = new(-14, 0, 0),
        ArmL = new(-24, 16, 0),
        ArmR = new(-16, 20, 0),
        StepL = new(0, 12, 14),
        StepR = new(0, 14, 14),
    };

    /// <summary>
    /// Feet do not hang from Hips, so a jump has to lift all three. Raising Hips alone would
    /// stretch the legs towards the ground.
    /// </summary>
    private static Pose Jumping => Standing with
    {
        Hips = new(0, 0.22f, 0),
        Chest = new(-10, 0, 0),
        Head = new(-6, 0, 0),
        ArmL = new(168, 26, 0),
        ElbowL = new(20, 0, 0),
        ArmR = new(160, 28, 0),
        ElbowR = new(30, 0, 0),
        HandR = new(-70, 0, 0),
        FootL = new(-0.02f, 0.24f, -0.02f),
        FootR = new(0.02f, 0.2f, -0.1f),
        StepL = new(40, 10, 10),
        StepR = new(46, 10, 10),
        Face = new(0, -1, 1),
    };

    /// <summary>Sits astride, with the seat at the height of the ground.</summary>
    private static Pose Astride => Standing with
    {
        Hips = new(0, -0.56f, 0),
        Pelvis = new(-4, 0, 0),
        Waist = new(6, 0, 0),
        ArmL = new(34, 10, 24),
        ElbowL = new(52, 0, 0),
        FootL = new(-0.2f, -0.34f, 0.08f),
        FootR = new(0.2f, -0.34f, 0.08f),
        StepL = new(-4, 10, 40),
        StepR = new(-4, 10, 40),
    };

    /// <summary>
    /// Yields twelve clips: two jumps, then an idle and a running loop for each of five endings.
    /// The endings change only the name, not the motion.
    /// </summary>
    private static IEnumerable<Movement> Riding
    {
        get
        {
            // Both jumps count heights from the ground, since the mount appears halfway through "rideup", and runs off during "ridedown".
            yield return Movement.Keys(
                "rideup", false, (0, Standing), (0.18f, Crouching), (0.3f, Crouching), (0.43f, Leaping), (0.52f, Aloft(1.2f)), (0.9f, Aloft(1.1f)));
            // Starts at the seat height of 1.1 where "rideup" ends, so the two heights must be
            // changed together.
            yield return Movement.Keys(
                "ridedown", false, (0, Aloft(1.1f)), (0.16f, Aloft(1.4f)), (0.4f, Crouching), (0.6f, Standing), (0.7f, Standing));
            foreach (var ending in new[] { "", "01", "02", "03", "04" })
            {
                // The divisor equals the length of the clip, which makes one full wave per loop
                // and lets the end meet the start. The same holds for the run below with 0.6.
                yield return new Movement("rideidle" + ending, 3, true, time => Seated(time / 3, 0.2f, 0)) { Blinks = [1.4f], Lag = 0.1f };
                yield return new Movement("riderun" + ending, 0.6f, true, time => Seated(time / 0.6f, 1, 10));
            }
        }
    }

    /// <summary>
    /// Bridges Jumping and Aloft: Hips reach 0.52, shortly before the 0.64 of Aloft(1.2), and the
    /// feet are already spread by 0.12 of the 0.2 they have in Astride.
    /// </summary>
    private static Pose Leaping => Jumping with
    {
        Hips = new(0, 0.52f, 0),
        ArmL = new(80, 40, 0),
        ArmR = new(80, 40, 0),
        FootL = new(-0.12f, 0.5f, -0.06f),
        FootR = new(0.12f, 0.46f, -0.14f),
    };

    /// <summary>Sits astride in mid-air, with the seat this high above the ground.</summary>
    private static Pose Aloft(float seat)
    {
        var up = new Vector3(0, seat, 0);
        // Hips and both feet rise by the same amount, which keeps the legs astride. Aloft(1.1)
        // puts Hips at -0.56 + 1.1 = 0.54 and the feet at -0.34 + 1.1 = 0.76.
        return Astride with { Hips = Astride.Hips + up, FootL = Astride.FootL + up, FootR = Astride.FootR + up, ArmL = new(30, 60, 0) };
    }

    /// <summary>
    /// Part counts loops, haste scales the bobbing, and lean is a steady bend in degrees.
    /// </summary>
    private static Pose Seated(float part, float haste, float lean)
    {
        var wave = MathF.Sin(part * MathF.Tau);
        // Waist and Chest sway against each other, so their sum stays at 6 + 2 * lean. In the run,
        // at the top of the wave, they are 20 and 6, with Head at -13. The feet are left alone and
        // stay put on the mount. The 6 repeats the Waist of Astride and has to follow it.
        return Astride with
        {
            Hips = Astride.Hips + new Vector3(0, 0.035f * haste * wave, 0),
            Waist = new(6 + lean + 4 * haste * wave, 0, 0),
            Chest = new(lean - 4 * haste * wave, 0, 0),
            Head = new(-lean - 3 * haste * wave, 0, 0),
            ArmL = Astride.ArmL + new Vector3(8 * haste * wave, 0, 0),
        };
    }

    /// <summary>Swings whatever is in the hand once round, and greets with it.</summary>
    private static Movement Presenting => Movement.Keys("load_show", false,
        (0, Standing),
        (0.3f, Crouching with { ArmR = new(-20, 50, 0), ElbowR = new(40, -30, 0), Pelvis = new(8, 26, 0), Head = new(-10, -20, 0) }),
        (0.62f, Jumping with
        {
            Hips = new(0, 0.12f, 0),
            Pelvis = new(0, -14, 0),
            FootL = new(0, 0.12f, 0),
            FootR = new(0, 0.15f, -0.1f),
            ArmL = new(30, 60, 0),
        }),
        (0.85f, Guard with { Hips = new(0, -0.16f, 0.03f), ArmR = new(74, 20, 0), ElbowR = new(12, 0, 0), HandR = new(-30, 0, 0) }),
        (1.0f, Guard with { Hips = new(0, -0.14f, 0.03f), ArmR = new(66, 20, 0), ElbowR = new(20, 0, 0), HandR = new(-24, 0, 0) }),
        (1.35f, Posing with { Hips = new(0, 0.005f, 0), Head = new(-10, 0, 0) }),
        (1.6f, Posing),
        (2.2f, Posing)) with
    { Lag = 0.03f, Blinks = [1.25f] };

    /// <summary>Stands chest out, with one hand on the hip.</summary>
    private static Pose Posing => Standing with
    {
        Hips = new(0.025f, -0.014f, 0),
        Pelvis = new(0, 6, -3),
        Waist = new(-3, -3, 3),
        Chest = new(-6, -3, 1),
        Head = new(2, 0, 4),
        ArmL = new(-18, 44, 74),
        ElbowL = new(108, 0, 0),
        ArmR = new(14, 22, 8),
        FootR = new(0.05f, 0, 0.04f),
        StepR = new(0, 24, 4),
    };

    /// <summary>
    /// Breath takes 2 seconds and the turn of the head 4, so both are back at zero after 4 seconds
    /// and the loop closes. Another length would have to be a multiple of 4.
    /// </summary>
    private static Movement Proud => new("loadidle_front", 4, true, time =>
    {
        var breath = MathF.Sin(time * MathF.PI);
        return Posing with
        {
            Hips = Posing.Hips + new Vector3(0, 0.004f * breath, 0),
            Chest = Posing.Chest - new Vector3(2 * breath, 0, 0),
            Head = Posing.Head + new Vector3(1.5f * breath, 6 * MathF.Sin(time * MathF.PI / 2), 0),
            ArmR = Posing.ArmR + new Vector3(2 * breath, breath, 0),
        };
    })
    { Blinks = [0.9f, 2.7f], Lag = 0.12f };

    /// <summary>Waits in the line-up and looks over the shoulder now and then.</summary>
    private static Movement FromBehind => Movement.Keys("loadidle_back", true,
        (0, Standing),
        (1.4f, Standing with { Hips = new(0.015f, -0.016f, 0), Chest = new(-2, 2, 0), Head = new(-2, 8, 0) }),
        (2.1f, Standing with { Hips = new(0.02f, -0.014f, 0), Waist = new(0, -8, 0), Chest = new(-2, -16, 0), Head = new(-4, -46, 3) }),
        (3.1f, Standing with { Hips = new(0.02f, -0.016f, 0), Waist = new(0, -8, 0), Chest = new(-1, -15, 0), Head = new(-3, -44, 3) }),
        (3.9f, Standing with { Hips = new(0.005f, -0.014f, 0), Head = new(2, 4, 0) }),
        (5, Standing)) with
    { Blinks = [1.6f, 3.4f], Lag = 0.1f };
}
