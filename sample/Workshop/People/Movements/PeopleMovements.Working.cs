namespace Workshop;

/// <summary>What people do while a progress bar runs or they climb a wall. Both movements loop, since the time varies.</summary>
public static partial class PeopleMovements
{
    /// <summary>Bends over something, with the free hand busy on it.</summary>
    private static Movement Work => new("action_1", 1.1f, true, time =>
    {
        var (pull, reach) = MathF.SinCos(time / 1.1f * MathF.Tau);
        return Standing with
        {
            Hips = new(0, -0.15f - 0.02f * reach, -0.05f),
            Pelvis = new(16, 8, 0),
            Waist = new(12 + 3 * reach, 4 * reach, 0),
            Chest = new(6, 6 * reach, 0),
            Head = new(-6 - 3 * reach, -10, 0),
            ArmL = new(58 + 20 * reach, 6, 14),
            ElbowL = new(42 - 26 * reach + 10 * pull, 0, 0),
            HandL = new(14 * pull, 0, 0),
            ArmR = new(14, 24, -36),
            FootL = new(-0.03f, 0, 0.14f),
            FootR = new(0.04f, 0, -0.1f),
            StepL = new(0, 10, 12),
            StepR = new(0, 22, 14),
        };
    });

    private static Movement Climb => Movement.Keys("climb", true, (0, Reaching), (0.45f, Reaching.Mirrored()), (0.9f, Reaching));

    /// <summary>Reaches up with the left hand and the right foot.</summary>
    private static Pose Reaching => new()
    {
        Hips = new(0.03f, -0.04f, -0.06f),
        Waist = new(6, 0, -5),
        Head = new(-26, -8, 0),
        ArmL = new(158, 16, 0),
        ElbowL = new(16, 0, 0),
        ArmR = new(70, 30, 0),
        ElbowR = new(74, 0, 0),
        HandL = new(-70, 0, 0),
        HandR = new(-70, 0, 0),
        FootL = new(0, 0, 0.08f),
        FootR = new(0.04f, 0.3f, 0.2f),
        StepL = new(20, 10, 10),
        StepR = new(0, 14, 26),
    };
}
