/*
 * Holds the fighting stance and what is built on it: the idle and running loops, three blows, the
 * flinch and the death. The keyed movements start in Guard, and all but Die return to it, so one
 * can follow another without a jump. A key made by "with" takes what it leaves out from its base
 * pose, not from the key before: Attack2 at 0.52 doesn't set ArmL, so that arm is already back in
 * Guard. Die passes over to Lying at 0.86 and rests there from 1.3 to 1.8. FightIdle and FightRun
 * compute their poses from time instead.
 */
using System.Numerics;

namespace Workshop;

/// <summary>Guard, blows and what follows from them. Every blow draws back first and swings past its end.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// The hub of the fighting poses: a change here shifts the start and end of the blows, the idle
    /// loop, and Pointing with all that derives from it. The left foot stands ahead at 0.13 and the
    /// right one behind at -0.13, with the hips sunk by 0.075. The body stands side on, yet the
    /// turns of pelvis, waist, chest and head come to 24 - 6 - 4 - 13 = 1, so the face looks
    /// straight at the opponent. Keep that sum near 0 when turning one of them.
    /// </summary>
    private static Pose Guard => new()
    {
        Hips = new(0, -0.075f, 0),
        Pelvis = new(4, 24, 0),
        Waist = new(5, -6, 0),
        Chest = new(6, -4, 0),
        Head = new(-10, -13, 0),
        ArmL = new(38, 16, 34),
        ElbowL = new(78, 0, 0),
        ArmR = new(18, 26, 8),
        ElbowR = new(84, -26, 0),
        HandR = new(-12, 0, 0),
        FootL = new(-0.03f, 0, 0.13f),
        FootR = new(0.06f, 0, -0.13f),
        StepL = new(0, 4, 8),
        StepR = new(0, 42, 4),
        Face = new(0, 1, 0),
    };

    /// <summary>
    /// Passes through Guard itself at time 0, where both sines are 0, so a blow that ends in Guard
    /// runs into this loop smoothly. The length of 1.6 is the time of one breath, and the blink at
    /// 1.2 has to lie within it.
    /// </summary>
    private static Movement FightIdle => new("fightidle", 1.6f, true, time =>
    {
        // The slow sway, once per loop. Its divisor is the movement's length, and the two must
        // change together.
        var breath = MathF.Sin(time / 1.6f * MathF.Tau);
        // Twice as fast as the breath. Its time of 0.8 must fit into the loop a whole number of
        // times; with 1.0, for example, the hips would jump at each restart.
        var bounce = MathF.Sin(time / 0.8f * MathF.Tau);
        // Offsets are added to Guard rather than written out, so the idle follows when Guard is
        // changed. The feet are left alone and stay planted while the hips move above them. At 0.2
        // the bounce is 1, which lifts the hips from -0.075 to -0.063 and takes the chest's lean
        // from 6 to 4. The arms get the breath with opposite signs, so that they don't pump in
        // step.
        return Guard with
        {
            Hips = Guard.Hips + new Vector3(0.008f * breath, 0.012f * bounce, 0.012f * breath),
            Chest = Guard.Chest + new Vector3(-2 * bounce, 2 * breath, 0),
            ArmL = Guard.ArmL + new Vector3(3 * breath, 2 * bounce, 0),
            ArmR = Guard.ArmR + new Vector3(-3 * breath, 2 * bounce, 0),
            ElbowR = Guard.ElbowR + new Vector3(3 * bounce, 0, 0),
        };
    })
    { Blinks = [1.2f], Lag = 0.08f };

    /// <summary>
    /// Lasts exactly as long as Run, whose poses it reads at the same time, so the steps stay in
    /// beat and the loop closes where Run's does.
    /// </summary>
    private static Movement FightRun => new("fightrun", RunTime, true, time =>
    {
        // Evaluated once and kept, since four of the values below are derived from it.
        var run = Run.At(time);
        // Only the upper body is changed; hips, legs and the left arm run on as in Run. The waist
        // leans 6 further and the head takes the same 6 back, so the gaze stays level. The weapon
        // arm keeps a quarter of its swing around -12: a swing from 40 to -40 in Run becomes one
        // from -2 to -22. Elbow and hand are fixed, which holds the weapon ready instead of
        // letting it swing along.
        return run with
        {
            Waist = run.Waist + new Vector3(6, 0, 0),
            Head = run.Head - new Vector3(6, 0, 0),
            Face = new(0, 1, 0),
            ArmR = new(-12 + run.ArmR.X * 0.25f, 34, 0),
            ElbowR = new(58, -30, 0),
            HandR = new(-10, 0, 0),
        };
    });

    /// <summary>Strikes from the right to the left.</summary>
    private static Movement Attack1 => Movement.Keys("attack_1", false,
        (0, Guard),
        (0.17f, Guard with
        {
            Hips = new(0.03f, -0.1f, -0.06f),
            Pelvis = new(2, 38, 0),
            Waist = new(2, 16, 0),
            Chest = new(0, 30, -4),
            Head = new(-4, -56, 0),
            ArmL = new(52, 10, 40),
            ElbowL = new(60, 0, 0),
            ArmR = new(-22, 74, 0),
            ElbowR = new(62, -30, 0),
            HandR = new(8, 0, 0),
        }),
        (0.29f, Guard with
        {
            Hips = new(-0.01f, -0.1f, 0.07f),
            Pelvis = new(7, -6, 0),
            Waist = new(9, -14, 0),
            Chest = new(9, -20, 5),
            Head = new(-12, 28, 0),
            ArmL = new(-6, 34, 10),
            ElbowL = new(66, 0, 0),
            ArmR = new(62, 34, 0),
            ElbowR = new(14, -20, 0),
            HandR = new(-38, 0, 0),
            Face = new(0, 1, 1),
            StepR = new(16, 30, 8),
            FootR = new(0.06f, 0.03f, -0.13f),
        }),
        (0.4f, Guard with
        {
            Hips = new(-0.03f, -0.095f, 0.08f),
            Pelvis = new(8, -16, 0),
            Waist = new(9, -22, 0),
            Chest = new(8, -34, 6),
            Head = new(-12, 50, 0),
            ArmL = new(-16, 36, 6),
            ElbowL = new(62, 0, 0),
            ArmR = new(58, -22, 10),
            ElbowR = new(26, 0, 0),
            HandR = new(-44, 0, 0),
            StepR = new(20, 26, 10),
            FootR = new(0.06f, 0.04f, -0.13f),
        }),
        (0.53f, Guard with
        {
            Hips = new(-0.02f, -0.085f, 0.05f),
            Pelvis = new(6, -8, 0),
            Waist = new(8, -16, 0),
            Chest = new(7, -26, 4),
            Head = new(-10, 36, 0),
            ArmL = new(0, 28, 16),
            ElbowL = new(68, 0, 0),
            ArmR = new(50, -16, 10),
            ElbowR = new(40, 0, 0),
            HandR = new(-30, 0, 0),
            StepR = new(12, 32, 8),
            FootR = new(0.06f, 0.025f, -0.13f),
        }),
        (0.8f, Guard)) with
    { Lag = 0.03f };

    /// <summary>Strikes back again, from low on the left.</summary>
    private static Movement Attack2 => Movement.Keys("attack_2", false,
        (0, Guard),
        (0.16f, Guard with
        {
            Hips = new(-0.03f, -0.12f, 0.02f),
            Pelvis = new(8, -10, 0),
            Waist = new(12, -18, 0),
            Chest = new(10, -30, 6),
            Head = new(-14, 42, 0),
            ArmL = new(-10, 30, 10),
            ElbowL = new(64, 0, 0),
            ArmR = new(44, -28, 20),
            ElbowR = new(36, 20, 0),
            HandR = new(-26, 0, 0),
        }),
        (0.28f, Guard with
        {
            Hips = new(0.02f, -0.06f, 0.07f),
            Pelvis = new(2, 18, 0),
            Waist = new(-2, 10, 0),
            Chest = new(-5, 22, -4),
            Head = new(-2, -36, 0),
            ArmL = new(34, 26, 30),
            ElbowL = new(70, 0, 0),
            ArmR = new(84, 44, 0),
            ElbowR = new(10, -30, 0),
            HandR = new(-24, 0, 0),
            Face = new(0, 1, 1),
        }),
        (0.39f, Guard with
        {
            Hips = new(0.035f, -0.05f, 0.05f),
            Pelvis = new(0, 34, 0),
            Waist = new(-5, 18, 0),
            Chest = new(-8, 34, -6),
            Head = new(2, -62, 0),
            ArmL = new(46, 18, 36),
            ElbowL = new(66, 0, 0),
            ArmR = new(104, 76, 0),
            ElbowR = new(24, -30, 0),
            HandR = new(-10, 0, 0),
        }),
        (0.52f, Guard with
        {
            Hips = new(0.025f, -0.06f, 0.02f),
            Pelvis = new(2, 32, 0),
            Waist = new(-2, 10, 0),
            Chest = new(-3, 22, -3),
            Head = new(-2, -44, 0),
            ArmR = new(78, 62, 0),
            ElbowR = new(44, -30, 0),
            HandR = new(-8, 0, 0),
        }),
        (0.78f, Guard)) with
    { Lag = 0.03f };

    /// <summary>Strikes from high above down to the ground, with a hop.</summary>
    private static Movement Attack3 => Movement.Keys("attack_3", false,
        (0, Guard),
        (0.14f, Guard with
        {
            Hips = new(0, -0.17f, -0.03f),
            Waist = new(14, 0, 0),
            Chest = new(10, 4, 0),
            Head = new(-16, -16, 0),
            ArmL = new(-12, 20, 10),
            ArmR = new(-14, 24, 0),
            ElbowR = new(70, -20, 0),
        }),
        (0.32f, Guard with
        {
            Hips = new(0, 0.2f, 0.02f),
            Pelvis = new(-8, 10, 0),
            Waist = new(-12, 4, 0),
            Chest = new(-14, 8, 0),
            Head = new(12, -16, 0),
            ArmL = new(150, 10, 0),
            ElbowL = new(44, 0, 0),
            ArmR = new(168, 16, 0),
            ElbowR = new(62, 0, 0),
            HandR = new(10, 0, 0),
            FootL = new(-0.02f, 0.24f, 0.05f),
            FootR = new(0.04f, 0.2f, -0.16f),
            StepL = new(34, 4, 10),
            StepR = new(44, 24, 8),
        }),
        (0.46f, Guard with
        {
            Hips = new(0, -0.2f, 0.06f),
            Pelvis = new(16, 6, 0),
            Waist = new(18, -2, 0),
            Chest = new(16, -4, 0),
            Head = new(-30, 0, 0),
            ArmL = new(50, 8, 20),
            ElbowL = new(24, 0, 0),
            ArmR = new(58, 4, 0),
            ElbowR = new(8, 0, 0),
            HandR = new(-42, 0, 0),
            Face = new(0, 1, 1),
            FootL = new(-0.05f, 0, 0.2f),
            FootR = new(0.07f, 0.03f, -0.2f),
            StepL = new(0, 6, 14),
            StepR = new(18, 34, 14),
        }),
        (0.56f, Guard with
        {
            Hips = new(0, -0.185f, 0.05f),
            Pelvis = new(14, 8, 0),
            Waist = new(16, -2, 0),
            Chest = new(12, -4, 0),
            Head = new(-26, 0, 0),
            ArmL = new(46, 10, 20),
            ElbowL = new(32, 0, 0),
            ArmR = new(64, 4, 0),
            ElbowR = new(14, 0, 0),
            HandR = new(-36, 0, 0),
            FootL = new(-0.05f, 0, 0.2f),
            FootR = new(0.07f, 0.03f, -0.2f),
            StepL = new(0, 6, 14),
            StepR = new(18, 34, 14),
        }),
        (0.72f, Guard with
        {
            Hips = new(0, -0.14f, 0.03f),
            Pelvis = new(10, 14, 0),
            Waist = new(10, -4, 0),
            Chest = new(8, -4, 0),
            Head = new(-18, -6, 0),
            ArmR = new(48, 14, 4),
            ElbowR = new(40, -10, 0),
            HandR = new(-28, 0, 0),
            FootL = new(-0.05f, 0, 0.2f),
            FootR = new(0.07f, 0.02f, -0.19f),
            StepL = new(0, 6, 12),
            StepR = new(12, 38, 8),
        }),
        (0.86f, Guard with { Hips = new(0, -0.09f, 0.01f), FootL = new(-0.04f, 0.04f, 0.16f), FootR = new(0.06f, 0, -0.16f) }),
        (1.0f, Guard)) with
    { Lag = 0.03f };

    /// <summary>
    /// The blow lands within 0.07, far quicker than the recovery. Hips and trunk are knocked back,
    /// with -14 at the waist and -18 at the chest, while the head lags the other way at 24. At 0.2
    /// the signs are reversed, 8, 10 and -8, so the body swings past its rest before Guard returns
    /// at 0.4. No key sets the feet, so they stay in Guard's stance and the person is shaken but
    /// not moved. The first number of Face closes the eyes: 0.9, then 0.5, then open again.
    /// </summary>
    private static Movement BeHit => Movement.Keys("behit", false,
        (0, Guard),
        (0.07f, Guard with
        {
            Hips = new(0, -0.05f, -0.09f),
            Pelvis = new(-10, 10, 0),
            Waist = new(-14, 0, 0),
            Chest = new(-18, 10, 6),
            Head = new(24, 12, -8),
            ArmL = new(58, 50, 0),
            ElbowL = new(40, 0, 0),
            ArmR = new(44, 46, 0),
            ElbowR = new(52, 0, 0),
            Face = new(0.9f, 0, 1),
        }),
        (0.2f, Guard with
        {
            Hips = new(0, -0.1f, -0.05f),
            Pelvis = new(-2, 16, 0),
            Waist = new(8, 0, 0),
            Chest = new(10, 0, -2),
            Head = new(-8, -8, 4),
            ArmL = new(30, 26, 20),
            Face = new(0.5f, 1, 0),
        }),
        (0.4f, Guard)) with
    { Lag = 0.02f };

    /// <summary>Sinks down and falls onto the back.</summary>
    private static Movement Die => Movement.Keys("die", false,
        (0, Guard),
        (0.12f, Guard with
        {
            Hips = new(0, 0.01f, -0.05f),
            Waist = new(-14, 0, 0),
            Chest = new(-18, 4, 0),
            Head = new(20, 4, 0),
            ArmL = new(50, 56, 0),
            ElbowL = new(30, 0, 0),
            ArmR = new(50, 56, 0),
            ElbowR = new(40, 0, 0),
            Face = new(0, -1, 1),
        }),
        (0.5f, Guard with
        {
            Hips = new(0, -0.22f, -0.1f),
            Pelvis = new(10, 8, 0),
            Waist = new(20, 0, 0),
            Chest = new(18, 0, 4),
            Head = new(22, 0, 10),
            ArmL = new(16, 8, 0),
            ElbowL = new(14, 0, 0),
            ArmR = new(16, 10, 0),
            ElbowR = new(24, 0, 0),
            Face = new(0.7f, -1, 0),
            StepL = new(0, 4, 16),
            StepR = new(8, 30, 16),
        }),
        (0.86f, Lying with
        {
            Hips = new(0, -0.36f, -0.2f),
            Pelvis = new(-34, 4, 0),
            Waist = new(2, 0, 0),
            Chest = new(4, 0, 0),
            Head = new(14, 0, 6),
            FootL = new(-0.04f, 0, 0.14f),
            FootR = new(0.05f, 0, 0.06f),
            StepL = new(-16, 16, 20),
            StepR = new(-12, 20, 24),
        }),
        (1.06f, Lying),
        (1.16f, Lying with { Hips = Lying.Hips + new Vector3(0, 0.03f, 0), Pelvis = Lying.Pelvis + new Vector3(5, 0, 0), Head = new(10, 0, 6) }),
        (1.3f, Lying),
        (1.8f, Lying)) with
    { Lag = 0.02f };

    /// <summary>Lies flat on the back.</summary>
    private static Pose Lying => new()
    {
        Hips = new(0, -0.42f, -0.24f),
        Pelvis = new(-84, 0, 0),
        Waist = new(-2, 0, 0),
        Chest = new(-3, 0, 0),
        Head = new(-4, 0, 12),
        ArmL = new(-4, 62, 0),
        ElbowL = new(12, 0, 0),
        ArmR = new(-4, 52, 0),
        ElbowR = new(8, 0, 0),
        HandR = new(-84, 0, 0),
        FootL = new(-0.08f, -0.0f, 0.3f),
        FootR = new(0.1f, 0.0f, 0.26f),
        StepL = new(-62, 22, 20),
        StepR = new(-58, 26, 24),
        Face = new(1, 0, 0),
    };
}
