/*
 * Supplies the common movements and the pose and idle movement at their base. PeopleBook makes
 * clips from All, and takes its names to find which movements a vocation shares.
 */
using System.Numerics;

namespace Workshop;

/// <summary>The movements of all people. States are called as the game looks them up.</summary>
public static partial class PeopleMovements
{
    /// <summary>
    /// A copy under another name is a state of its own: a vocation that replaces "run" still shares
    /// the common "run_map".
    /// </summary>
    public static IEnumerable<Movement> All =>
    [
        Idle, Walk, Run, Run with { Name = "run_map" }, FightIdle, FightRun, Attack1, Attack2, Attack3, BeHit, Die,
        Floating, Falling, FallDown, Stun, Hold, Bound, Wave, Cheer,
        .. Riding,
        Presenting with { Name = "load_show" }, Idle with { Name = "loadidle" }, Proud, FromBehind,
    ];

    /// <summary>At ease, what is in the right hand held upright.</summary>
    private static Pose Standing => new()
    {
        Hips = new(0, -0.012f, 0), ArmL = new(2, 8, 10), ElbowL = new(14, 0, 0), ArmR = new(8, 12, 12), ElbowR = new(72, -24, 0),
        HandR = new(8, 0, 0), StepL = new(0, 12, 0), StepR = new(0, 14, 0),
    };

    /// <summary>
    /// Four seconds hold two breaths and one sway, so the loop closes without a jump; another
    /// length must fit both.
    /// </summary>
    private static Movement Idle => new("idle", 4, true, time =>
    {
        var breath = MathF.Sin(time * MathF.PI);
        var sway = MathF.Sin(time * MathF.PI / 2);
        // Each value named here replaces that of Standing entirely, which is why the arms add to
        // it. The head turns about 0.4 seconds behind the sway.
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
    }) { Blinks = [1.1f, 3.2f, 3.45f], Lag = 0.12f };
}
