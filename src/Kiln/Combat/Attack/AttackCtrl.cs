using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <summary>An actor's casting: checks a request to cast, plays the skill at once and informs the server, or plays the server's echoes.</summary>
/// <remarks>Casting, queueing, targets, the selection ring and the echoes are in separate files.</remarks>
[ScriptVisible]
public partial class AttackCtrl : BaseCtrl
{
    private const uint NoSkill = uint.MaxValue;

    /// <summary>Whether a cast starts the skill's cooldown.</summary>
    public bool IsUseCD = true;

    /// <summary>Only stored: the owner itself checks whether it can pay the cost.</summary>
    public bool IsUseMP = true;

    /// <summary>The skill to retry after a walk into range or a dismount.</summary>
    public uint LastSkillID;

    private readonly bool _isLocalPlayer;
    private readonly Subscriptions? _events;

    /// <summary>Seconds after a cast during which a button continues with the next step of a combo.</summary>
    private readonly float _comboTime;

    /// <summary>The only queued skill that may interrupt the running one before its rigidity is over.</summary>
    private readonly uint _dodgeSkill;

    private float? _comboAge;
    private int _comboStep;

    /// <summary>The echo that waits for its caster to dismount.</summary>
    private S2CNwarSkill? _waitingEcho;

    /// <summary>Where the player was going when his cast began to wait.</summary>
    private (TargetPathNode? Journey, int WalkId) _goalBeforeDismount;

    public AttackCtrl(Actor? owner) : base(owner)
    {
        if (owner is not { IsLocalPlayer: true })
            return;

        _isLocalPlayer = true;
        _quickCloseDistance = GameConstHelper.GetFloat("GAME_QUICK_CLOSE_TRIGGER_DISTANCE") * 0.01f;
        _dodgeSkill = GameConstHelper.GetUint("GAME_DODGE_MOVE_SKILL_ID");
        _comboTime = GameConstHelper.GetFloat("GAME_SKILL_ACTION_CACHE_TIME") * 0.001f;
        _events = new Subscriptions();
        _events.Add(OnClickTarget, ClientEvent.CE_CLICKMONSTER, ClientEvent.CE_CLICKPLAYER);
        _events.Add(OnClickChangeTarget, ClientEvent.CE_CHANGE_LOCKTARGET);
        _events.Add(OnLeaveAOI, ClientEvent.CE_LEAVEAOI);
        owner.SubscribeActorEvent(Actor.ActorEvent.REACH_TARGET, OnReachTarget);
        owner.SubscribeActorEvent(Actor.ActorEvent.SHAPE_SHIFT, OnShapeShift);
    }

    public uint LastTargetId { get; set; }

    /// <summary>Whether a cast is waiting for the actor to dismount.</summary>
    public bool IsExchangeMountToBattleProcessing { get; private set; }

    public override void Update()
    {
        base.Update();
        if (mIsSendMsg)
        {
            KeepSelection();
            if (_isLocalPlayer)
                UpdateQuickClose();
        }
        AgeCombo();
    }

    public override void Destroy()
    {
        if (_isLocalPlayer)
        {
            _events?.Clear();
            mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.REACH_TARGET, OnReachTarget);
            mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.SHAPE_SHIFT, OnShapeShift);
            EngineObject.Destroy(_ring);

            // A charge cut short by a change of map never reaches its own end.
            InstanceManager.Instance.SetInCastingReadyStage(false, 0);
        }
        base.Destroy();
    }

    /// <summary>Whether the owner's battle states forbid the skill; they never stop its mercenaries.</summary>
    public virtual bool IsAttackDisable(uint skillId) =>
        mOwner != null
        && FollowUnitHelper.GetSkillRealOwner(skillId, mOwner)?.IsMercenary() != true
        && mOwner.GetBehavior<BattleStateBehavior>()?.IsAttackDisable(skillId) == true;

    public bool IsSkillCanCast(Skill? kSkill, int iActionIndex) =>
        AllowedAction(kSkill, iActionIndex) is { } action && mOwner!.IsMPEnough(action.Row.MpCost) && !action.IsInCD();

    /// <summary>Whether the skill can be cast. Leaves the tips about cooldown and mana to the caller.</summary>
    public bool IsSkillCanCast_showTipsWhenFalse(Skill? kSkill, int iActionIndex, out RockCommandSystem.ClickRockButtonTipsType tips_type)
    {
        tips_type = RockCommandSystem.ClickRockButtonTipsType.None;
        if (kSkill == null)
            return false;

        if (AllowedAction(kSkill, iActionIndex) is not { } action)
            UINotice.TipOnce("CANT_RELEASE");
        else if (action.IsInCD())
            tips_type = RockCommandSystem.ClickRockButtonTipsType.IsInCD;
        else if (!mOwner!.IsMPEnough(action.Row.MpCost))
            tips_type = RockCommandSystem.ClickRockButtonTipsType.NotEnoughMp;
        else
            return true;
        return false;
    }

    public bool IsMpEnough(uint skillId) => Fight.SkillRow(skillId) is { } row && mOwner?.IsMPEnough(row.MpCost) == true;

    public bool IsFindTarget(Skill? kSkill, int iActionIndex, out uint find_target_type)
    {
        var row = kSkill?.GetAction(iActionIndex)?.Row;
        find_target_type = row?.FindTargetType ?? 0;
        return row is { FindTarget: true };
    }

    public bool IsInSkillActionEndingStage() => mOwner?.GetCurSkill()?.IsInSkillActionEndingStage() == true;

    public void OnReachTarget(CEventBaseArgs? args)
    {
        if (args?.arg is not int walkId || walkId != _walkId || mOwner is not { } owner)
            return;

        // A foe beyond the walkable ground cannot be reached: the next walk would end where it began, and so would all others.
        _isOutOfReach = Vector3.Distance(owner.Position, _walkStart) < ShortestWalk;
        owner.Stop();
        Attack(LastSkillID);
        _isOutOfReach = false;
    }

    public void OnShapeShift(CEventBaseArgs? args) => mOwner?.SetAnimationSpeed(1);

    /// <summary>Does nothing; refusals have their own tips.</summary>
    public void ShowMessage(string? text)
    {
    }

    private SkillAction? AllowedAction(Skill? skill, int index) =>
        mOwner != null && skill?.GetAction(index) is { } action && !IsAttackDisable(action.Row.Id) ? action : null;

    private void AgeCombo()
    {
        if (_comboAge == null)
            return;
        _comboAge += Application.Clock.Delta;
        if (_comboAge >= _comboTime)
            (_comboAge, _comboStep) = (null, 0);
    }

    /// <summary>Makes a rider dismount; true while the cast has to wait. A cast that need not wait replaces one that still does.</summary>
    private bool WaitsForDismount(Actor owner)
    {
        if (owner.mRideCtrl is not { } ride || ride.IsInUnRideAndResLoaded())
            return IsExchangeMountToBattleProcessing = false;

        _goalBeforeDismount = GoalOf(owner);
        if (ride.IsRiding())
            owner.OnBattleTrigger();
        if (!IsExchangeMountToBattleProcessing)
        {
            IsExchangeMountToBattleProcessing = true;
            ride.GetDown(ResumeAfterDismount);
        }
        return true;
    }

    private void ResumeAfterDismount(bool isDown)
    {
        var (echo, isWanted) = (_waitingEcho, IsExchangeMountToBattleProcessing);
        (_waitingEcho, IsExchangeMountToBattleProcessing) = (null, false);
        if (!isWanted || !isDown || mOwner is not { } owner || HasNewGoal(owner))
            return;

        owner.Stop();
        if (echo != null)
            PlayCast(owner, echo);
        else
            Attack(LastSkillID);
    }

    private static (TargetPathNode? Journey, int WalkId) GoalOf(Actor owner) =>
        (TargetPathManager.Instance.TargetPathNodes.LastOrDefault(), owner.MoveCtrl?.WalkId ?? 0);

    /// <summary>Whether the player has chosen to go somewhere else since he asked for the cast.</summary>
    private bool HasNewGoal(Actor owner)
    {
        if (!_isLocalPlayer)
            return false;
        var (journey, walk) = GoalOf(owner);
        return journey != null ? journey != _goalBeforeDismount.Journey : walk != 0 && walk != _goalBeforeDismount.WalkId;
    }
}
