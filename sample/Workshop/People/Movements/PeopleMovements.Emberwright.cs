/*
 * Supplies the movements of a fighter who throws fire with a staff. Two poses carry them: Guard,
 * in which the keyed movements here end, and Pointing, which is Guard with the staff arm stretched
 * out. Keys are copies made by "with", so whatever a key leaves out comes from its base pose and
 * not from the key before it. Charge is a loop computed from time, and HeatLance sets out from its
 * first pose. Nothing is stored: each property builds its value anew when read.
 */
namespace Workshop;

/// <summary>The Emberwright's fire: the staff points, the other hand guides.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// The three sparks carry the names attack_1 to attack_3, which Attack1 to Attack3 use as well,
    /// so this list holds them in place of those blows. Each reading builds the whole list again.
    /// </summary>
    public static IEnumerable<Movement> Emberwright => [Spark1, Spark2, Spark3, Sparks, RingOfFire, Charge, HeatLance, CoatOfGlaze, Dodge, LineUp(0)];

    /// <summary>The staff's head is thrown forwards.</summary>
    private static Pose Pointing => Guard with
    {
        Hips = new(0, -0.07f, 0.07f),
        Pelvis = new(6, 6, 0),
        Waist = new(7, -8, 0),
        Chest = new(7, -14, 0),
        Head = new(-12, 12, 0),
        ArmL = new(-20, 36, 0),
        ElbowL = new(40, 0, 0),
        ArmR = new(74, 6, 0),
        ElbowR = new(10, 0, 0),
        HandR = new(-48, 0, 0),
        Face = new(0, 1, 0.5f),
    };

    /// <summary>
    /// The elbow folds to 100 while the hips draw back to -0.05; both then shoot forwards between
    /// 0.13 and 0.23, the shortest stretch. At 0.34 the elbow gives way to 16 as a recoil. In the
    /// wind-up the head turns by -38 against 34 at the pelvis, 14 at the chest and the -6 kept from
    /// Guard's waist, which leaves 4, so the face stays ahead.
    /// </summary>
    private static Movement Spark1 => Movement.Keys("attack_1", false,
        (0, Guard),
        (0.13f, Guard with
        {
            Hips = new(0, -0.07f, -0.05f),
            Pelvis = new(0, 34, 0),
            Chest = new(-5, 14, 0),
            Head = new(-6, -38, 0),
            ArmL = new(56, 12, 20),
            ElbowL = new(50, 0, 0),
            ArmR = new(20, 40, 0),
            ElbowR = new(100, -20, 0),
            HandR = new(-60, 0, 0),
        }),
        (0.23f, Pointing),
        (0.34f, Pointing with { Hips = new(0, -0.07f, 0.05f), ArmR = new(70, 6, 0), ElbowR = new(16, 0, 0) }),
        (0.62f, Guard)) with
    { Lag = 0.03f };

    /// <summary>
    /// Keeps the times of Spark1 but winds up to the other side: the chest turns to -24 and then
    /// swings to 14 and 16, while the staff arm opens from -26 to 40 and 48. The throwing keys
    /// don't set the waist, so Pointing's -8 stays in them.
    /// </summary>
    private static Movement Spark2 => Movement.Keys("attack_2", false,
        (0, Guard),
        (0.13f, Guard with
        {
            Hips = new(-0.02f, -0.08f, 0),
            Pelvis = new(4, 2, 0),
            Chest = new(4, -24, 0),
            Head = new(-10, 22, 0),
            ArmR = new(60, -26, 10),
            ElbowR = new(70, 10, 0),
            HandR = new(-60, 0, 0),
        }),
        (0.23f, Pointing with { Pelvis = new(4, 22, 0), Chest = new(0, 14, 0), Head = new(-6, -30, 0), ArmR = new(82, 40, 0) }),
        (0.34f, Pointing with
        {
            Pelvis = new(4, 24, 0),
            Chest = new(0, 16, 0),
            Head = new(-6, -34, 0),
            ArmR = new(80, 48, 0),
            ElbowR = new(16, 0, 0),
        }),
        (0.62f, Guard)) with
    { Lag = 0.03f };

    /// <summary>
    /// Takes longer than the first two, 0.88 against 0.62. The wind-up is based on Standing and
    /// lifts both feet by 0.05; the next key returns to Pointing, whose feet are Guard's, so they
    /// come down as the hips drop to -0.14. There ArmL gets the 74 and 6 of Pointing's ArmR, so
    /// both arms thrust side by side.
    /// </summary>
    private static Movement Spark3 => Movement.Keys("attack_3", false,
        (0, Guard),
        (0.22f, Standing with
        {
            Hips = new(0, 0, -0.03f),
            Waist = new(-10, 0, 0),
            Chest = new(-14, 0, 0),
            Head = new(6, 0, 0),
            ArmL = new(150, 20, 0),
            ElbowL = new(40, 0, 0),
            ArmR = new(150, 16, 0),
            ElbowR = new(60, 0, 0),
            HandR = new(-80, 0, 0),
            StepL = new(20, 10, 0),
            StepR = new(20, 12, 0),
            FootL = new(0, 0.05f, 0),
            FootR = new(0, 0.05f, 0),
        }),
        (0.35f, Pointing with
        {
            Hips = new(0, -0.14f, 0.08f),
            Waist = new(14, 0, 0),
            Chest = new(12, 0, 0),
            Head = new(-24, 0, 0),
            ArmL = new(74, 6, 0),
            ElbowL = new(12, 0, 0),
            Face = new(0, 1, 1),
        }),
        (0.52f, Pointing with
        {
            Hips = new(0, -0.12f, 0.06f),
            Waist = new(11, 0, 0),
            Chest = new(9, 0, 0),
            Head = new(-18, 0, 0),
            ArmL = new(68, 8, 0),
            ElbowL = new(20, 0, 0),
            ElbowR = new(16, 0, 0),
        }),
        (0.88f, Guard)) with
    { Lag = 0.03f };

    /// <summary>Swings the staff in a wide arc, from the left to far on the right.</summary>
    private static Movement Sparks => Movement.Keys("skill_1", false,
        (0, Guard),
        (0.2f, Guard with
        {
            Hips = new(-0.03f, -0.11f, 0),
            Pelvis = new(6, -22, 0),
            Waist = new(8, -16, 0),
            Chest = new(6, -30, 4),
            Head = new(-10, 50, 0),
            ArmL = new(20, 60, 0),
            ArmR = new(50, -30, 20),
            ElbowR = new(50, 20, 0),
        }),
        (0.4f, Pointing with
        {
            Hips = new(0.02f, -0.08f, 0.03f),
            Pelvis = new(2, 20, 0),
            Chest = new(0, 26, 0),
            Head = new(-8, -40, 0),
            ArmL = new(50, 50, 0),
            ArmR = new(86, 62, 0),
            ElbowR = new(4, 0, 0),
            Face = new(0, 1, 1),
        }),
        (0.56f, Pointing with
        {
            Hips = new(0.03f, -0.07f, 0.02f),
            Pelvis = new(0, 32, 0),
            Chest = new(-3, 34, 0),
            Head = new(-6, -56, 0),
            ArmL = new(44, 50, 0),
            ArmR = new(84, 84, 0),
            ElbowR = new(12, 0, 0),
        }),
        (0.92f, Guard)) with
    { Lag = 0.03f };

    /// <summary>Whirls the staff above the head and brings it down upright.</summary>
    private static Movement RingOfFire => Movement.Keys("skill_2", false,
        (0, Guard),
        (0.22f, Standing with
        {
            Waist = new(-6, 0, 0),
            Chest = new(-8, 10, 0),
            Head = new(-8, 0, 0),
            ArmL = new(60, 70, 0),
            ArmR = new(170, 20, 0),
            ElbowR = new(20, 0, 0),
            HandR = new(-60, 0, 0),
        }),
        (0.4f, Standing with
        {
            Hips = new(0, 0.02f, 0),
            Waist = new(-8, 0, 0),
            Chest = new(-10, -16, 0),
            Head = new(-10, 8, 0),
            ArmL = new(60, 90, 0),
            ArmR = new(174, -10, 120),
            ElbowR = new(14, 0, 0),
            HandR = new(-60, 0, 0),
        }),
        (0.54f, Standing with
        {
            Hips = new(0, -0.15f, 0),
            Waist = new(12, 0, 0),
            Chest = new(10, 0, 0),
            Head = new(-20, 0, 0),
            ArmL = new(40, 92, 0),
            ElbowL = new(10, 0, 0),
            ArmR = new(34, 12, 0),
            ElbowR = new(56, -16, 0),
            Face = new(0, 1, 1),
            StepL = new(0, 14, 14),
            StepR = new(0, 14, 14),
        }),
        (0.76f, Standing with
        {
            Hips = new(0, -0.12f, 0),
            Waist = new(9, 0, 0),
            Chest = new(7, 0, 0),
            Head = new(-14, 0, 0),
            ArmL = new(36, 80, 0),
            ElbowL = new(16, 0, 0),
            ArmR = new(30, 12, 0),
            ElbowR = new(60, -16, 0),
            StepL = new(0, 14, 12),
            StepR = new(0, 14, 12),
        }),
        (1.05f, Guard)) with
    { Lag = 0.04f };

    /// <summary>Gathers heat in the staff's head for as long as it takes.</summary>
    private static Movement Charge => new("charge", 0.6f, true, time =>
    {
        // One wave in 0.6, the length given to the movement. A new length has to go into both
        // sines too, or the loop jumps where it restarts.
        var wave = MathF.Sin(time / 0.6f * MathF.Tau);
        // Four tremors to a wave. The factor must be whole, so that the tremor is also back at 0
        // at the seam.
        var shake = MathF.Sin(time / 0.6f * MathF.Tau * 4);
        // At 0.15 the wave is 1, with the hips at -0.114 and the left elbow at 17. At 0.0375 the
        // tremor peaks and the right elbow reaches 89. The turns of pelvis, waist, chest and head
        // come to 40 + 8 + 14 - 58 = 4, so the body is wound up sideways while the face looks
        // ahead.
        return Guard with
        {
            Hips = new(0, -0.12f + 0.006f * wave, -0.05f),
            Pelvis = new(2, 40, 0),
            Waist = new(4, 8, 0),
            Chest = new(-2, 14 + shake * 0.6f, 0),
            Head = new(-8, -58, 0),
            ArmL = new(76, 12, 0),
            ElbowL = new(14 + 3 * wave, 0, 0),
            ArmR = new(10, 56, 0),
            ElbowR = new(88 + shake, -30, 0),
            HandR = new(-44, 0, 0),
            Face = new(0, 1, 0),
        };
    });

    /// <summary>
    /// Starts from Charge at time 0, where both sines are 0, so a change to Charge's pose carries
    /// over to the first two keys. The hips sink back to -0.08, lunge to 0.14 with a straight elbow
    /// and the left foot out at 0.24, and are pushed back to -0.02 by the recoil. The foot then
    /// returns in steps, 0.2 and 0.18, to Guard's 0.13.
    /// </summary>
    private static Movement HeatLance => Movement.Keys("skill_3", false,
        (0, Charge.At(0)),
        (0.12f, Charge.At(0) with { Hips = new(0, -0.14f, -0.08f) }),
        (0.22f, Pointing with
        {
            Hips = new(0, -0.12f, 0.14f),
            Pelvis = new(10, -4, 0),
            Chest = new(8, -20, 0),
            Head = new(-18, 20, 0),
            ArmR = new(80, 0, 0),
            ElbowR = new(0, 0, 0),
            HandR = new(-62, 0, 0),
            FootL = new(-0.03f, 0, 0.24f),
            Face = new(0, 1, 1),
        }),
        (0.34f, Pointing with
        {
            Hips = new(0, -0.08f, -0.02f),
            Waist = new(-4, 0, 0),
            Chest = new(-10, -10, 0),
            Head = new(-2, 12, 0),
            ArmR = new(96, 4, 0),
            ElbowR = new(24, 0, 0),
            HandR = new(-50, 0, 0),
            FootL = new(-0.03f, 0, 0.2f),
        }),
        (0.6f, Pointing with { Hips = new(0, -0.08f, 0.02f), ArmR = new(76, 6, 0), ElbowR = new(20, 0, 0), FootL = new(-0.03f, 0, 0.18f) }),
        (0.95f, Guard)) with
    { Lag = 0.03f };

    /// <summary>
    /// Folds in with shut eyes, then opens both arms high at 0.55. The key at 0.75 is almost the
    /// same pose, a few degrees lower, so the gesture hangs in the air before Guard returns. The
    /// middle keys are based on Standing, so the feet leave their fighting stance and come back to
    /// it at the end.
    /// </summary>
    private static Movement CoatOfGlaze => Movement.Keys("skill_4", false,
        (0, Guard),
        (0.25f, Standing with
        {
            Hips = new(0, -0.06f, 0),
            Waist = new(8, 0, 0),
            Chest = new(8, 0, 0),
            Head = new(8, 0, 0),
            ArmL = new(30, -4, 30),
            ElbowL = new(90, 10, 0),
            Face = new(1, 0, 0),
        }),
        (0.55f, Standing with
        {
            Hips = new(0, 0.005f, 0),
            Waist = new(-6, 0, 0),
            Chest = new(-12, 0, 0),
            Head = new(-16, 0, 0),
            ArmL = new(130, 60, 0),
            ElbowL = new(16, 0, 0),
            ArmR = new(120, 40, 0),
            ElbowR = new(20, 0, 0),
            HandR = new(-40, 0, 0),
            Face = new(0, -1, 0.6f),
        }),
        (0.75f, Standing with
        {
            Waist = new(-5, 0, 0),
            Chest = new(-10, 0, 0),
            Head = new(-14, 0, 0),
            ArmL = new(124, 66, 0),
            ElbowL = new(20, 0, 0),
            ArmR = new(114, 44, 0),
            ElbowR = new(26, 0, 0),
            HandR = new(-40, 0, 0),
            Face = new(0, -1, 0.3f),
        }),
        (1.05f, Guard)) with
    { Lag = 0.06f };
}
