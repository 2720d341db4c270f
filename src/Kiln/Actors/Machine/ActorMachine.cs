using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Decides what an actor's body does, such as walk, attack, climb or lie dead.</summary>
/// <remarks>Commands return whether the current state accepted them.</remarks>
[ScriptVisible]
public partial class ActorMachine
{
    private const float LongestJump = 3;
    private const float JumpWithoutClip = 1;

    private readonly Actor _owner;
    private MoveImpl? _mover;
    private Transform? _place;

    /// <summary>Whether the current idle or walk clip is for fighting stance.</summary>
    private bool _clipIsForBattle;

    private string _jumpAnimation = "";
    private string _climbAnimation = "";
    private float _jumpEnd;
    private AnimatorCulling _cullingBeforeJump = AnimatorCulling.Completely;

    public ActorMachine(Actor owner)
    {
        _owner = owner;
        if (owner is null)
            GameDebug.LogError("ActorMachine's owner is null");
        _mover = owner?.MoveImplement;
    }

    /// <summary>Null before <see cref="Init"/> and after <see cref="Destroy"/>.</summary>
    public Machine? FSM { get; private set; }

    public bool IsIdle { get; private set; }

    public bool IsInInteraction { get; private set; }

    public bool IsClimbing { get; private set; }

    public string InteractionAniName { get; private set; } = "";

    /// <summary>The direction of a walk, a dash or a flying corpse.</summary>
    public Vector3 MoveDir { get; set; }

    public float MoveSpeed
    {
        get => _owner.MoveSpeed;
        set => _owner.MoveSpeed = value;
    }

    private static float FrameTime => Application.Clock.Delta;

    public void AfterCreate()
    {
        _mover = _owner.MoveImplement;
        _place = _owner.transform;
    }

    /// <summary>Does nothing: the states request their clips by name, so a new model changes nothing here.</summary>
    public void OnResLoaded()
    {
    }

    public void Update()
    {
        FSM?.Update();
        if (_swinging != null)
            Swing(_swinging);
    }

    /// <summary>Stops the actor; true for the dead, who are already stopped.</summary>
    public bool Stop() => IsDead || Stand();

    public bool Stand() => !IsDead && !(_owner.IsLocalPlayer && InstanceHelper.IsJumpingOut()) && React(EFSMEvent.DE_Stop);

    public bool BeginInteraction(string aniName)
    {
        InteractionAniName = aniName;
        return React(EFSMEvent.DE_Interaction);
    }

    public bool BeginJumpScene(string ani_name)
    {
        _jumpAnimation = ani_name;
        return React(EFSMEvent.DE_JumpScene);
    }

    public bool ClimbTo(string ani_name)
    {
        _climbAnimation = ani_name;
        return React(EFSMEvent.DE_Climb);
    }

    public void TurnDirImmediate(Vector3 dir) => _owner.TurnDir(dir);

    private bool React(EFSMEvent e) => FSM?.React((uint)e) ?? false;

    private bool CanReact(EFSMEvent e) => FSM?.CanReact((uint)e) ?? false;

    private void AnnounceIfLocal(ClientEvent e, CEventBaseArgs? args = null)
    {
        if (_owner.IsLocalPlayer)
            ClientEventMgr.Fire(e, args);
    }

    private void EnterIdle(Machine.State state)
    {
        IsIdle = true;
        _owner.FireActorEvent(Actor.ActorEvent.ENTERIDLE);
        WalkMode = EWalkMode.EWM_Uninit;
        FadeToIdle();
    }

    private void UpdateIdle(Machine.State state)
    {
        if (_clipIsForBattle != _owner.InBattleStatus)
            FadeToIdle();
    }

    private void ExitIdle(Machine.State state)
    {
        IsIdle = false;
        _owner.FireActorEvent(Actor.ActorEvent.EXITIDLE);
        if (_owner.IsLocalPlayer)
            ClientEventManager<ClientEvent>.Instance.FireEvent(ClientEvent.PLAYER_EXIT_IDLE, null);
    }

    /// <summary>Fades to the idle clip, unless the actor is held or dizzy and keeps that state's clip.</summary>
    private void FadeToIdle()
    {
        _clipIsForBattle = _owner.InBattleStatus;
        var isHelpless = _owner.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_HOLD)
            || _owner.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_DIZZY);
        if (!isHelpless)
            _owner.CrossFade(_owner.GetIdleAniOptions());
    }

    private void EnterInteraction(Machine.State state)
    {
        IsInInteraction = true;
        _owner.Play(InteractionAniName);
    }

    private void ExitInteraction(Machine.State state)
    {
        IsInInteraction = false;
        AnnounceIfLocal(ClientEvent.CE_LOCAL_PLAYER_EXIT_INTERACTION, new CEventBaseArgs());
    }

    /// <summary>Starts the jump, and keeps the animation running off screen, where the jump may lead.</summary>
    private void EnterJump(Machine.State state)
    {
        GameDebug.Log("EnterState_JumpScene");
        if (_owner.AnimationCtrl is { } animation)
        {
            _cullingBeforeJump = animation.CullMode;
            animation.CullMode = AnimatorCulling.Always;
        }

        var hasClip = _owner.HasAnimation(_jumpAnimation);
        _jumpEnd = Application.Clock.Time + (hasClip ? LongestJump : JumpWithoutClip);
        if (hasClip)
            _owner.Play(_jumpAnimation);
    }

    private void UpdateJump(Machine.State state)
    {
        var clipHasEnded = _owner.HasAnimation(_jumpAnimation) && !_owner.IsPlaying(_jumpAnimation);
        if (clipHasEnded || Application.Clock.Time >= _jumpEnd)
            React(EFSMEvent.DE_JumpSceneFinish);
    }

    private void ExitJump(Machine.State state)
    {
        GameDebug.Log("ExitState_JumpScene");
        _owner.AnimationCtrl?.CullMode = _cullingBeforeJump;
        _owner.FireActorEvent(Actor.ActorEvent.EXIT_JUMPSCENE_STATE);
    }

    private void EnterClimb(Machine.State state)
    {
        GameDebug.Log("EnterState_Climb");
        IsClimbing = true;
        if (_owner.HasAnimation(_climbAnimation))
            _owner.Play(_climbAnimation);
    }

    private void UpdateClimb(Machine.State state)
    {
        if (_owner.IsPlaying(_climbAnimation))
            return;

        // That event alone would leave him in no state at all; a skill may follow the climb, though.
        React(EFSMEvent.DE_ClimbStop);
        if (!IsAttacking)
            React(EFSMEvent.DE_Stop);
    }

    private void ExitClimb(Machine.State state)
    {
        GameDebug.Log("ExitState_Climb");
        IsClimbing = false;
        _owner.FireActorEvent(Actor.ActorEvent.EXIT_Climb_STATE);
    }
}
