using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Starts and ends an actor's walks: from the player's input, from callers, or from the server's reports.</summary>
/// <remarks>The actor's machine does the walking; the flags of the base class say which role this controller has.</remarks>
[ScriptVisible]
public partial class MoveCtrl(Actor owner) : BaseCtrl(owner)
{
    public delegate void MoveDirCallback();

    /// <summary>Called when a move during an attack changes direction or ends.</summary>
    public MoveDirCallback? OnMoveDirChange, OnMoveEnd;

    private int _walkId;

    /// <summary>Called when the walk with the current id arrives. Earlier walks can no longer arrive.</summary>
    private Action? _onArrival;

    /// <summary>The id of the walk to a point that the actor is on; 0 for none.</summary>
    internal int WalkId => mOwner is { WalkMode: ActorMachine.EWalkMode.EWM_Dst } actor && actor.IsWalking() ? _walkId : 0;

    public override void Update()
    {
        if (mIsProcessInput && GameInput.Instance.GetEnableInput())
            ProcessInput();
        else if (mIsProcessInput && InstanceManager.Instance.IsAutoFighting && GameInput.Instance.Position != Vector2.Zero)
            AnnounceControl();
        UpdateWalk();
    }

    /// <summary>Drops the server's last report, if it has not been carried out yet.</summary>
    public virtual void Interrupt()
    {
        _step = null;
        HideGroundMark();
    }

    /// <param name="force">Reports the walk even if its direction has hardly changed.</param>
    public bool TryWalkAlong(Vector3 dir, bool force = false)
    {
        if (mOwner is not { DisableMoveState: false } actor || (actor.IsLocalPlayer && actor.mRideCtrl?.IsLoadingRide() == true))
            return false;

        PrepareWalk(actor);
        if (actor.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_CHAOS))
            dir = -dir;
        if (!actor.WalkAlong(dir))
            return false;

        HideGroundMark();
        SendWalkBegin(dir, force);
        return true;
    }

    /// <summary>Ends any walk, including one to a point.</summary>
    public bool TryWalkAlongStop()
    {
        if (mOwner?.IsWalking() != true)
            return false;

        mOwner.WalkAlongStop();
        SendWalkEnd();
        return true;
    }

    /// <returns>The id that the actor's event of arrival will carry; 0 if the actor cannot walk now.</returns>
    public int TryWalkToAlong(Vector3 point, Action? callback = null)
    {
        if (mOwner is not { ActorMachine: { } machine } actor || actor.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_CHAOS))
            return 0;
        if (actor.DisableMoveState)
            return Refuse("actor is in disable move state");
        if (actor.IsAttacking() && !actor.IsInSkillActionEndingStage())
            return Refuse("actor is attacking and not ending stage");

        PrepareWalk(actor);
        if (!actor.WalkTo(point))
            return 0;

        machine.OnWalkToPointChange = OnNextCorner;
        machine.OnReachTarget = OnArrived;
        _onArrival = callback;
        return ++_walkId;
    }

    public void MoveDirInAttacking(Vector3 dir)
    {
        if (mOwner?.MoveDirInAttacking(dir) == true)
            (Vectors.Near(dir, Vector3.Zero) ? OnMoveEnd : OnMoveDirChange)?.Invoke();
    }

    public void ProcessInput()
    {
        if (mOwner is not { } actor)
            return;

        var input = GameInput.Instance.Position;
        var isSteered = actor.IsWalking() && actor.WalkMode == ActorMachine.EWalkMode.EWM_Dir;
        if (input == Vector2.Zero)
        {
            if (isSteered && !TargetPathManager.Instance.IsNavigating && Game.Instance.GetLocalPlayer()?.GetAIEnable() != true)
                TryWalkAlongStop();
            return;
        }

        // Input replaces a walk to a point even in the same direction, or that walk would outlast the input.
        var dir = GroundDirection(input);
        if (!isSteered || Vectors.Angle(actor.MoveDir, dir) > DBActor.MinimumAngle)
            TryWalkAlong(dir);
        AnnounceControl();
    }

    /// <summary>Both axes of the input are reversed: negative values mean right and ahead, as the camera sees it.</summary>
    private static Vector3 GroundDirection(Vector2 input)
    {
        if (Game.Instance.CameraControl is not { Transform: var rig })
            return Vector3.Zero;

        var direction = GameInput.Instance.UseJoyStick
            ? Vector3.Transform(new Vector3(-input.X, 0, -input.Y), rig.Rotation)
            : rig.Right * -Math.Sign(input.X) + rig.Forward * -Math.Sign(input.Y);
        return Vectors.Normalize(direction with { Y = 0 });
    }

    /// <summary>Ends a skill that is in its ending stage, and sets the walking speed.</summary>
    private static void PrepareWalk(Actor actor)
    {
        if (actor.IsInSkillActionEndingStage())
            actor.GetCurSkill()?.End();
        if (actor.ActorMachine is { CanWalk: true })
            actor.MoveSpeed = actor.GetWalkSpeed();
    }

    private void OnNextCorner(Vector3 corner)
    {
        if (mOwner?.Trans is { } place)
            SendWalkBegin(corner - place.Position);
    }

    private void OnArrived(Vector3 destination)
    {
        if (mOwner is not { ActorMachine: { } machine } actor)
            return;

        var arrived = _onArrival;
        _onArrival = null;
        machine.OnWalkToPointChange = null;
        SendWalkEnd();
        actor.FireActorEvent(Actor.ActorEvent.REACH_TARGET, new CEventBaseArgs(_walkId));
        arrived?.Invoke();
        HideGroundMark();
    }

    private static int Refuse(string reason)
    {
        GameDebug.LogWarning($"TryWalkToAlong warning, {reason}!!!");
        return 0;
    }

    private static void AnnounceControl()
    {
        if (Game.Instance.GetLocalPlayer() != null)
            ClientEventMgr.Fire(ClientEvent.CE_PLAYERCONTROLED);
    }

    /// <summary>Only the local player's walks have a mark.</summary>
    private void HideGroundMark()
    {
        if (mOwner is { IsLocalPlayer: true })
            ClientEventMgr.Fire(ClientEvent.CE_DISABLE_CLICKEFFECT);
    }
}
