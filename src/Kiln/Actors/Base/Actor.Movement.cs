using System.Numerics;
using zr;

/// <remarks>The body's current action, and the commands that change it.</remarks>
public partial class Actor
{
    public virtual bool CanBeInterruptedWhenInInteractionAndBeAttacked { get; set; }

    public ActorMachine.EWalkMode WalkMode => ActorMachine?.WalkMode ?? ActorMachine.EWalkMode.EWM_Uninit;

    public Vector3 MoveDir => ActorMachine?.MoveDir ?? Vector3.Zero;

    /// <summary>The corners still ahead on the walk.</summary>
    public BetterList<Vector3> DestList => ActorMachine?.DestList ?? new BetterList<Vector3>();

    /// <summary>The actor's position; zero before <see cref="AfterCreate"/> and after the actor's destruction.</summary>
    public Vector3 Position => Trans?.Position ?? Vector3.Zero;

    public Vector3 ForwardDir => transform?.Forward ?? Vector3.Zero;

    public bool IsShapeShift => mAvatarCtrl?.IsShapeShift ?? false;

    public byte ShiftState => mAvatarCtrl?.ShiftState ?? 0;

    public bool IsShapeProcessing => mAvatarCtrl?.IsShapeProcessing ?? false;

    public bool IsMechaShift => mAvatarCtrl?.IsMechaShift ?? false;

    public uint MountSkinId
    {
        get => mRideCtrl?.PlayerUsingMountSkinId ?? 0;
        set => mRideCtrl?.PlayerUsingMountSkinId = value;
    }

    public bool RideState
    {
        get => mRideCtrl?.IsPlayerRiding ?? false;
        set => mRideCtrl?.IsPlayerRiding = value;
    }

    public bool IsIdle() => ActorMachine is { IsIdle: true };

    public bool IsWalking() => ActorMachine is { IsWalking: true };

    public bool IsAttacking() => ActorMachine is { IsAttacking: true };

    public bool IsBeAttacking() => ActorMachine is { IsBeattacking: true };

    public bool IsInInteraction() => ActorMachine is { IsInInteraction: true };

    /// <summary>Also true before the actor is created and after it is destroyed.</summary>
    public bool IsDead() => ActorMachine is not { IsDead: false };

    public bool IsGrounded() => MoveImplement is { IsGrounded: true };

    public bool CanMove() => ActorMachine is { CanWalk: true } && !DisableMoveState && _curSkill == null;

    /// <summary>Ends what the actor is doing, if it can be ended, and reports the end of a walk.</summary>
    public virtual bool Stop()
    {
        if (IsWalking())
            MoveCtrl?.SendWalkEnd();
        MoveCtrl?.Interrupt();
        return ActorMachine?.Stop() ?? false;
    }

    /// <summary>Stops the actor, and ends any walk that listeners to the stop have begun.</summary>
    public void Halt()
    {
        Stop();
        MoveCtrl?.TryWalkAlongStop();
    }

    /// <summary>Stops the actor without reporting it to the server.</summary>
    public virtual bool Stand() => ActorMachine?.Stand() ?? false;

    public virtual bool WalkAlongStop() => Stand();

    public virtual bool WalkTo(Vector3 dst) => ActorMachine?.WalkTo(dst) ?? false;

    public virtual bool WalkAlong(Vector3 dir) => ActorMachine?.WalkAlong(dir) ?? false;

    public virtual bool ReachDst() => FSM?.React((uint)ActorMachine.EFSMEvent.DE_ReachDst) ?? false;

    public bool MoveDirInAttacking(Vector3 dir) => ActorMachine?.MoveDirInAttacking(dir) ?? false;

    public bool MoveDstInBeAttacking(Vector3 dst, float moveSpeed) => ActorMachine?.MoveDstInBeAttacking(dst, moveSpeed) ?? false;

    /// <summary>Puts the actor on the ground at the point.</summary>
    public virtual void SetPosition(Vector3 pos)
    {
        // Who comes into view in another shape has no mover until that is loaded.
        if (MoveImplement is { } mover)
            mover.SetPosition(pos);
        else
            transform?.Position = pos;
    }

    /// <summary>Turns the actor immediately; ignores the vertical part of the direction.</summary>
    public void TurnDir(Vector3 dir)
    {
        if (dir.X != 0 || dir.Z != 0)
            transform?.LookAlong(dir with { Y = 0 });
    }

    public void SetRotation(Quaternion rotation) => transform?.Rotation = rotation;

    /// <summary>Turns the actor further by this many degrees.</summary>
    public void SetRotationAngleY(float degrees) => transform?.LocalEulerAngles += new Vector3(0, degrees, 0);

    public virtual bool BeginInteraction(string animation) => OnFoot(() => ActorMachine?.BeginInteraction(animation) ?? false);

    public bool BeginJumpScene(string animation) => OnFoot(() => ActorMachine?.BeginJumpScene(animation) ?? false);

    /// <summary>Begins an action on foot, and returns whether it has begun. A rider dismounts first, which returns true at once.</summary>
    /// <param name="isStillWanted">Asked after a dismount, during which the player may decide otherwise.</param>
    /// <param name="givenUp">Called if the action never begins for want of a dismount, or because it is no longer wanted.</param>
    internal bool OnFoot(Func<bool> begin, Func<bool>? isStillWanted = null, Action? givenUp = null)
    {
        if (mRideCtrl?.IsInUnRideAndResLoaded() != false)
            return begin();

        mRideCtrl.GetDown(isDown =>
        {
            if (!isDown || isStillWanted?.Invoke() == false)
            {
                givenUp?.Invoke();
                return;
            }

            // It may have walked on meanwhile.
            Stop();
            begin();
        });
        return true;
    }
}
