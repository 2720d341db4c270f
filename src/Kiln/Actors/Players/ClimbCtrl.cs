using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Moves the local player up or down a wall in a straight line; a finger on the screen changes the pace.</summary>
/// <remarks>The climb is not reported to the server. Callers switch off the input before a climb; this class switches it on again.</remarks>
[ScriptVisible]
public class ClimbCtrl : BaseCtrl
{
    /// <summary>Minimum duration of a climb, in seconds.</summary>
    public const float MinTime = 0.5f;

    /// <summary>Speed before the first climb, in units per second.</summary>
    public const float MiniDistance = 0.05f;

    private const float SmallestFactor = 0.01f;
    private const float HalfTurn = 180;
    private const string TipsWindow = "UIClimbTipsWindow";

    private Vector3 _target;
    private Vector3 _direction;
    private float _speed = MiniDistance;
    private float _pressedFactor = 1;
    private bool _isDown;
    private bool _isPressing;
    private bool _awaitsDismount;

    public ClimbCtrl(Actor owner) : base(owner) => owner.SubscribeActorEvent(Actor.ActorEvent.EXIT_Climb_STATE, OnExitClimbState);

    /// <summary>Whether the player has reached the target's height.</summary>
    public bool IsReachTargePos => mOwner?.Trans is { Position.Y: var height } && (_isDown ? height <= _target.Y : height >= _target.Y);

    /// <summary>Starts a climb; false if the player cannot climb now. A rider dismounts first, which returns true at once.</summary>
    /// <param name="animationName">Must loop: the climb ends with the animation.</param>
    /// <param name="speedFactor">Applies while the screen is held.</param>
    public bool ClimbTo(string animationName, Vector3 target, float duration, float speedFactor)
    {
        if (mOwner?.Trans is not { } body)
        {
            GameDebug.LogError("ClimbCtrl, ClimbTo: mOwner is null.");
            return false;
        }

        _isPressing = false;
        _target = target;
        _pressedFactor = Math.Max(speedFactor, SmallestFactor);
        _direction = Vectors.Normalize(target - body.Position);
        _speed = Vector3.Distance(body.Position, target) / Math.Max(duration, MinTime);
        _isDown = _direction.Y < 0;
        mOwner.TurnDir(_direction);
        mOwner.Stand();
        TurnWhenGoingDown(HalfTurn);
        UIManager.Instance.ShowWindow(TipsWindow);

        if (mOwner.mRideCtrl is not { } ride || !ride.IsRiding())
            return Begin(animationName);

        _awaitsDismount = true;
        ride.UnRide(false, () =>
        {
            if (_awaitsDismount)
                Begin(animationName);
        });
        return true;
    }

    public override void Update()
    {
        base.Update();
        if (mOwner is not { ActorMachine.IsClimbing: true, Trans: { } body })
            return;

        // The machine leaves the climbing state as soon as its animation stops.
        if (IsReachTargePos)
        {
            mOwner.Play(mOwner.GetIdleAniOptions());
            return;
        }

        if (Application.Input.Touches is [var touch, ..] && (touch.Phase == TouchPhase.Began || touch.IsOver))
            SetPressing(!touch.IsOver);
        body.Position += _direction * (_speed * (_isPressing ? _pressedFactor : 1) * Application.Clock.Delta);
    }

    /// <summary>Gives up a climb that waits for the dismount.</summary>
    internal void OnKill()
    {
        if (!_awaitsDismount)
            return;

        _awaitsDismount = false;
        LetGo();
    }

    public override void Destroy()
    {
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.EXIT_Climb_STATE, OnExitClimbState);
        base.Destroy();
    }

    private bool Begin(string animationName)
    {
        _awaitsDismount = false;
        if (mOwner?.ActorMachine?.ClimbTo(animationName) == true)
            return true;

        LetGo();
        return false;
    }

    private void SetPressing(bool pressing)
    {
        _isPressing = pressing;
        mOwner?.SetAnimationSpeed(pressing ? _pressedFactor : 1);
    }

    /// <summary>Called at the end of the wall, after a stop, or on death.</summary>
    private void OnExitClimbState(CEventBaseArgs? args)
    {
        LetGo();
        if (GameConstHelper.GetUint("GAME_CLIMB_END_SKILL_ID") is not 0 and var endSkill)
            mOwner?.AttackCtrl?.Attack(endSkill, false, false);
        SetPressing(false);
    }

    private void LetGo()
    {
        UIManager.Instance.CloseWindow(TipsWindow);
        TurnWhenGoingDown(-HalfTurn);
        GameInput.Instance.EnableInput(true, false);
    }

    /// <summary>Turns the player for a climb down, which he makes facing the wall.</summary>
    private void TurnWhenGoingDown(float degrees)
    {
        if (_isDown && mOwner?.Trans is { } body)
            body.LocalEulerAngles += new Vector3(0, degrees, 0);
    }
}
