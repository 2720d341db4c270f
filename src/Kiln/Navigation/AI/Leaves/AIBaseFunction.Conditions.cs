/*
 * Answers a behaviour tree's yes-or-no questions from the blackboard, the actor itself, the state
 * machine and the path walker. The virtual conditions say false until a subclass overrides them. A
 * missing actor, owner or skill mostly turns into false through null-tolerant comparisons, so a
 * tree may ask before these exist. The protected helpers at the end measure distances and find the
 * owner's last target, for the conditions here and in subclasses.
 */
using System.Numerics;
using zr;
using static BehaviourMachine;

/// <remarks>The leaves that check a condition.</remarks>
public partial class AIBaseFunction
{
    /// <summary>
    /// A squared distance, so the limit is about 12.2 units: at 12 units (144) the actor is still
    /// near, at 13 (169) it is far away.
    /// </summary>
    private const float FarFromFollowedSquared = 150;

    public virtual bool ConditionIsNeedPatrol() => false;

    public virtual bool ConditionIsNeedFollowPlayer() => false;

    public virtual bool ConditionHaveTargetDrop() => false;

    public virtual bool ConditionHaveTargetCollection() => false;

    public virtual bool ConditionSelfActorIsInteraction() => false;

    /// <summary>Whether there is a target in range. For a skill that the actor casts on itself, every target counts as in range.</summary>
    public bool ConditionTargetIsInAttackRange()
    {
        if (Target == null)
            return false;

        var (distance, reach) = (RunningProperty.ToTargetDistance, MaxAttackDistance);
        // Either the distance to the target or the distance to its collider may satisfy the reach.
        // With a reach of 5, a large target 6 away whose collider is 4.5 away is in reach.
        var isInReach = distance <= reach || RunningProperty.GetToTargetColliderDistance() <= reach;
        // A running chase must come within its own radius before the target counts as in range.
        // Otherwise the chase would be over at the very edge of the reach, and a small step of the
        // target would start it again.
        var isClosingIn = Machine.CurrentState is BehaviourChaseTargetFiniteState { IsChasing: true } chase && distance > chase.Radius;
        return (isInReach && distance >= MinAttackDistance && !isClosingIn) || RunningProperty.TargetSkill?.GetAction(0)?.Row.Target == "self";
    }

    public bool ConditionIsSeeTarget() => Target != null;

    public bool ConditionIsInMotionRange()
    {
        // Without an actor there is nothing to call back, so the answer is true.
        if (Self == null)
            return true;

        var distance = Vector3.Distance(Self.Position, RunningProperty.OriginalSelfActorPos);
        // A negative motion radius means no limit. A player who holds his place must meet the
        // tighter limit as well: 1.5 units from the origin is out of range for him, even with a
        // huge motion radius.
        return !(HoldsPlace && distance > HeldPlaceRadius) && (RunningProperty.MotionRadius < 0 || distance <= RunningProperty.MotionRadius);
    }

    public bool ConditionIsChasingOverrideTime(float seconds) => HasBeenIn(State.CHASETARGET, seconds);

    public bool ConditionIsStandingOverrideTime(float seconds) => HasBeenIn(State.STAND, seconds);

    public bool ConditionIsInSafaArea() => Self is { IsInSafeArea: true };

    public bool ConditionIsInWildScene() => SceneHelp.Instance.IsInWildInstance();

    public bool ConditionPlayerIsControlling() => GameInput.Instance.Position != Vector2.Zero;

    public bool ConditionIsHaveFollowInfo() => RunningProperty.HasFollowInfo;

    public bool ConditionIsFarAwayFollowActor()
    {
        // The backup position is used when there is no actor to follow. A zero vector counts as no
        // position, and the answer is then false.
        var point = RunningProperty.FollowActor?.Position ?? RunningProperty.FollowBackupPosition;
        return RunningProperty.HasFollowInfo && point != Vector3.Zero && DistanceSquareTo(point) >= FarFromFollowedSquared;
    }

    public bool ConditionFollowActorIsAttacked() => RunningProperty is { HasFollowInfo: true, FollowActorIsAttacked: true };

    public bool ConditionIsInChaosState() => Self?.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_CHAOS) == true;

    public bool ConditionIsIdle() => Self?.IsIdle() == true;

    public bool ConditionIsWalking() => Self?.IsWalking() == true;

    public bool ConditionIsAttacking() => Self?.IsAttacking() == true;

    public bool ConditionIsAttackingOrBeAttacking() => ConditionIsAttacking() || Self?.IsBeAttacking() == true;

    public bool ConditionSelectSkillInCanFire() => Self?.AttackCtrl?.IsSkillCanCast(RunningProperty.TargetSkill, 0) == true;

    public bool ConditionTargetSkillIsInBeforeSkillActionEndingStage() => RunningProperty.TargetSkill?.IsInBeforeSkillActionEndingStage() == true;

    public bool ConditionIsWalkingToOriginalPos() => Walker.IsWalkingToOriginalPos;

    public bool ConditionIsWalkingToDropPos() => Walker.IsWalkingToDropPos;

    public bool ConditionIsWalkingToCollectionPos() => Walker.IsWalkingToCollectionPos;

    public bool ConditionIsFarAwayParentActor(float distanceSquare) => DistanceSquareToOwner() >= distanceSquare;

    public bool ConditionIsNearParentActor(float distanceSquare) => DistanceSquareToOwner() <= distanceSquare;

    /// <summary>
    /// False when either side has no target, so a missing target does not count as a different one.
    /// </summary>
    public bool ConditionIsDifferentTargetWithParentTarget() => OwnersLastTarget() is { } other && Target != null && Target != other;

    protected Actor? OwnersLastTarget() => Owner?.AttackCtrl is { LastTargetId: not 0 and var id } ? Fight.Unit(id) : null;

    /// <summary>Ignores the height.</summary>
    protected float DistanceSquareTo(Vector3 point) => AIHelper.DistanceSquare(RunningProperty.SelfActorPos, point);

    /// <summary>
    /// Null without an owner or while the owner's position is zero. Comparisons with null are
    /// false, so the owner is then neither far away nor near. Self cannot be null where it is used,
    /// because the owner is reached through it.
    /// </summary>
    private float? DistanceSquareToOwner() =>
        Owner?.Trans?.Position is { } place && place != Vector3.Zero ? AIHelper.DistanceSquare(Self!.Position, place) : null;
}
