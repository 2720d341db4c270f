using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Moves the local player up or down a wall in a straight line; a finger on the screen changes the pace.</summary>
/// <remarks>The server learns only where a climb has ended. Callers switch off the input before a climb; this class switches it on again.</remarks>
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

    /// <summary>Units by which the server may correct the place of a rider without ending the climb for which he dismounts.</summary>
    private const float Correction = 1;

    private string _animation = "";
    private Vector3 _target;
    private float _speed = MiniDistance;
    private float _pressedFactor = 1;
    private bool _isDown;
    private bool _isPressing;

    public ClimbCtrl(Actor owner) : base(owner) => owner.SubscribeActorEvent(Actor.ActorEvent.EXIT_Climb_STATE, OnExitClimbState);

    /// <summary>Whether the player has reached the target's height.</summary>
    public bool IsReachTargePos => mOwner?.Trans is { Position.Y: var height } && (_isDown ? height <= _target.Y : height >= _target.Y);

    /// <summary>Whether the climb has ended because its animation does not loop.</summary>
    private bool HasRunOut => mOwner is { } owner && owner.IsInAnimationState(_animation) && !owner.IsPlaying(_animation);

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
        _animation = animationName;
        _target = target;
        _pressedFactor = Math.Max(speedFactor, SmallestFactor);
        var start = body.Position;
        _speed = Vector3.Distance(start, target) / Math.Max(duration, MinTime);
        _isDown = target.Y < start.Y;
        mOwner.TurnDir(target - start);
        mOwner.Stand();
        TurnWhenGoingDown(HalfTurn);
        UIManager.Instance.ShowWindow(TipsWindow);

        return mOwner.OnFoot(Begin, isStillWanted: () => Vector3.Distance(start, body.Position) < Correction, givenUp: LetGo);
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
        body.Position = Vectors.MoveTowards(body.Position, _target, _speed * (_isPressing ? _pressedFactor : 1) * Application.Clock.Delta);
    }

    public override void Destroy()
    {
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.EXIT_Climb_STATE, OnExitClimbState);
        base.Destroy();
    }

    private bool Begin()
    {
        if (mOwner?.ActorMachine?.ClimbTo(_animation) == true)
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
        // Whoever is stopped on the way must not hang in the wall.
        if (!IsReachTargePos && !HasRunOut)
            mOwner?.Trans?.Position = _target;
        mOwner?.MoveCtrl?.ReportPlace();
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
