using System.Numerics;
using zr;

namespace Loom.Runtime;

/// <summary>Marks that the player is in an area for fights between players.</summary>
public class EnterPKAreaAction : IAction
{
    protected override void Run() => PKModeManagerEx.Instance.IsInPKArea = true;
}

/// <summary>Marks that the player has left an area for fights between players.</summary>
public class ExitPKAreaAction : IAction
{
    protected override void Run() => PKModeManagerEx.Instance.IsInPKArea = false;
}

/// <summary>Marks that the player is in a safe area, where players cannot attack each other.</summary>
public class EnterSafeAreaAction : IAction
{
    protected override void Run() => PKModeManagerEx.Instance.IsInSafeArea = true;
}

/// <summary>Marks that the player has left a safe area.</summary>
public class ExitSafeAreaAction : IAction
{
    protected override void Run() => PKModeManagerEx.Instance.IsInSafeArea = false;
}

/// <summary>Makes the player cast a skill.</summary>
public class LocalPlayerPlaySkillAction : IAction
{
    public uint SkillId;

    protected override void Run()
    {
        if (SkillId != 0 && Game.Instance.GetLocalPlayer() is { mAvatarCtrl: not null } player)
            player.AttackCtrl?.Attack(SkillId);
    }
}

/// <summary>Makes the player climb to a place. The climb restores the input when it ends.</summary>
public class PlayerClimbAction : IAction
{
    public string? AnimationName;
    public Vector3 TargetPos;

    /// <summary>Duration in seconds.</summary>
    public float Time;

    /// <summary>Speed factor while the screen is held.</summary>
    public float SpeedValue = 1;

    protected override void Run()
    {
        if (string.IsNullOrEmpty(AnimationName))
            GameDebug.LogError("PlayerClimbAction, Execute:  AnimationName is null string.");
        else if (Game.Instance.GetLocalPlayer() is not { } player)
            GameDebug.LogError("PlayerClimbAction, Execute: local_player is null.");
        else if (player.mClimbCtrl is not { } climb)
            GameDebug.LogError("PlayerClimbAction, Execute: local_player.mClimbCtrl is null.");
        else
        {
            TargetPathManager.Instance.StopPlayerAndReset();
            GameInput.Instance.EnableInput(false, false);
            climb.ClimbTo(AnimationName, TargetPos, Time, SpeedValue);
        }
    }
}
