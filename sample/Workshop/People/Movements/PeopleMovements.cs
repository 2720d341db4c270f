using System.Numerics;

namespace Workshop;

/// <summary>The movements that all people share, and those of the vocations. States have the names by which the game looks them up.</summary>
public static partial class PeopleMovements
{
    public static IEnumerable<Movement> All =>
    [
        Idle, Walk, Run, Run with { Name = "run_map" }, FightIdle, FightRun, Attack1, Attack2, Attack3, Dodge, BeHit, Die,
        Floating, Falling, FallDown, Stun, Hold, Bound, Work, Climb, Wave, Cheer,
        .. Riding,
        Presenting, Idle with { Name = "loadidle" }, Proud, FromBehind,
    ];

    /// <summary>Ducks under a blow. All vocations dodge in the same way.</summary>
    private static Movement Dodge => Movement.Keys("dodge", false,
        (0, Guard),
        (0.08f, Guard with { Hips = new(0, -0.2f, 0.02f), Pelvis = new(20, 20, 0), Waist = new(16, 0, 0), Head = new(-30, -14, 0) }),
        (0.22f, Guard with
        {
            Hips = new(0, -0.24f, 0.1f),
            Pelvis = new(34, 0, -10),
            Waist = new(20, 0, 0),
            Chest = new(14, 0, 0),
            Head = new(-44, 0, 0),
            ArmL = new(-40, 30, 0),
            ElbowL = new(20, 0, 0),
            ArmR = new(-30, 34, 0),
            ElbowR = new(40, 0, 0),
            FootL = new(-0.06f, 0, 0.26f),
            FootR = new(0.1f, 0.06f, -0.24f),
            StepL = new(0, 8, 16),
            StepR = new(40, 30, 16),
        }),
        (0.34f, Guard with
        {
            Hips = new(0, -0.16f, 0.05f),
            Pelvis = new(18, 10, -4),
            Waist = new(12, 0, 0),
            Head = new(-24, -8, 0),
            FootL = new(-0.05f, 0, 0.2f),
        }),
        (0.5f, Guard)) with
    { Lag = 0.02f };

    /// <summary>Waits in the line-up of roles to choose from. All figures stand in one place, and this movement sets them side by side.</summary>
    /// <param name="place">-1, 0 or 1 across the line-up.</param>
    private static Movement LineUp(int place)
    {
        var way = new Vector3(place * WheelHouse.BetweenWheels, 0, place == 0 ? 0 : -0.9f);
        var towardsMiddle = new Vector3(0, place * -26, 0);
        var waiting = FromBehind;
        return waiting with
        {
            At = time =>
            {
                var pose = waiting.At(time);
                return pose with { Hips = pose.Hips + way, Pelvis = pose.Pelvis + towardsMiddle, FootL = pose.FootL + way, FootR = pose.FootR + way };
            },
        };
    }

    /// <summary>Stands at ease, with whatever is in the right hand held upright.</summary>
    private static Pose Standing => new()
    {
        Hips = new(0, -0.012f, 0),
        ArmL = new(2, 8, 10),
        ElbowL = new(14, 0, 0),
        ArmR = new(8, 12, 12),
        ElbowR = new(72, -34, 0),
        HandR = new(8, 0, 0),
        StepL = new(0, 12, 0),
        StepR = new(0, 14, 0),
    };

    private static Movement Idle => new("idle", 4, true, time =>
    {
        var breath = MathF.Sin(time * MathF.PI);
        var sway = MathF.Sin(time * MathF.PI / 2);
        return Standing with
        {
            Hips = new(0.012f * sway, -0.016f + 0.004f * breath, 0),
            Pelvis = new(0, 0, -1.2f * sway),
            Waist = new(0.6f * breath, 0, 1.5f * sway),
            Chest = new(-1.8f * breath, 1.5f * sway, 0.5f * sway),
            Head = new(1.5f * breath + 1.2f, 5 * MathF.Sin(time * MathF.PI / 2 - 0.6f), -1.5f * sway),
            ArmL = Standing.ArmL + new Vector3(1.5f * sway, 1.6f * breath, 0),
            ArmR = Standing.ArmR + new Vector3(-1.5f * sway, 1.6f * breath, 0),
            ElbowR = Standing.ElbowR + new Vector3(2 * breath, 0, 0),
        };
    })
    { Blinks = [1.1f, 3.2f, 3.45f], Lag = 0.12f };
}
