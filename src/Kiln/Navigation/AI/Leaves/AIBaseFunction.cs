/*
 * Gives behaviour trees their common actions: attacking, chasing, standing, patrolling, walking
 * and teleporting. A leaf mostly writes its wishes to the blackboard or the path walker and then
 * switches the state machine, whose current state carries on the work. The answer steers the tree:
 * for walks, Failure means the actor is still on its way or cannot go, and Success means it has
 * arrived. The blackboard is the shared store for the actor, its target and its skill, and Self,
 * Owner and Target are shortcuts into it.
 */
using System.Numerics;
using BehaviourTree;
using zr;
using static BehaviourMachine;
using static BehaviourTree.BehaviourReturnCode;

/// <summary>The leaves that every AI's behaviour tree can use. Each takes effect at once; whatever takes longer is left to the states.</summary>
public partial class AIBaseFunction(AIRunningProperty blackboard)
{
    /// <summary>How far a player who holds his position may stray from it.</summary>
    private const float HeldPlaceRadius = 1;

    private const float LeastAttackDistance = 0.2f;

    public AIRunningProperty RunningProperty { get; } = blackboard;

    /// <summary>
    /// The smaller of the skill's own range and the actor's general limit: a skill range of 12
    /// under a limit of 10 gives 10. Without a skill the reach is 0.
    /// </summary>
    public float MaxAttackDistance => RunningProperty.TargetSkill is { } skill ? Math.Min(skill.GetAttackRange(0).Y, AttackCtrl.MaxTargetRange) : 0;

    /// <summary>
    /// Never below 0.2 with a skill, even if the skill itself allows 0. Without a skill the minimum
    /// of 1 lies above the maximum of 0.
    /// </summary>
    public float MinAttackDistance => RunningProperty.TargetSkill is { } skill ? Math.Max(skill.GetAttackRange(0).X, LeastAttackDistance) : 1;

    public float MinChaseDistance => MaxAttackDistance * GameConstHelper.GetFloat("GAME_AI_CHASE_DISTANCE_RATIO");

    protected Actor? Self => RunningProperty.SelfActor;
    protected Actor? Owner => Self?.ParentActor;
    protected Actor? Target { get => RunningProperty.TargetActor; set => RunningProperty.TargetActor = value; }
    protected BehaviourMachine Machine => RunningProperty.AI.Machine;
    protected AIActorPathWalker Walker => RunningProperty.AI.PathWalker;

    private static bool IsRangeFixed => HookSettingManager.Instance.RangeType == EHookRangeType.FixedPos;

    private bool HoldsPlace => Self is { IsLocalPlayer: true } && IsRangeFixed;

    /// <summary>Only switches the state to running, and stores a point that nothing reads.</summary>
    public BehaviourReturnCode ActionTestRun()
    {
        if (Target is not { } target || Self is not { } self)
            return Success;

        Switch(State.RUN);
        // The time in which the two would meet if they moved straight towards each other: 10 units
        // apart at speeds 2 and 3 gives 2 seconds.
        var seconds = RunningProperty.ToTargetDistance / (target.MoveSpeed + self.MoveSpeed);
        Machine.GetState<BehaviourRunFiniteState>(State.RUN)!.LastTargetPos = RunningProperty.SelfActorPos + target.MoveDir * seconds;
        return Success;
    }

    /// <summary>
    /// Starts no chase without a target, during the ending stage of a skill, or for a player who
    /// holds his place. These cases still succeed, so the tree goes on to its next step.
    /// </summary>
    public BehaviourReturnCode ActionChaseTarget() =>
        Target == null || (ConditionIsAttacking() && Self!.IsInSkillActionEndingStage()) || HoldsPlace ? Success : Switch(State.CHASETARGET);

    public BehaviourReturnCode ActionAttack() => SwitchWithoutGoal(State.ATTACK);

    public BehaviourReturnCode ActionTryAttack() => ActionAttack();

    /// <summary>
    /// A running attack is left to end by itself; switching to STAND would leave the attack state
    /// too early.
    /// </summary>
    public BehaviourReturnCode ActionStand() => ConditionIsAttacking() ? Success : SwitchWithoutGoal(State.STAND);

    /// <summary>
    /// Does not enter the empty state again if it is already current, and then leaves the path
    /// walker alone as well.
    /// </summary>
    public BehaviourReturnCode ActionDoNothing() => Machine.CurrentStateType == State.EMPTY ? Success : SwitchWithoutGoal(State.EMPTY);

    public BehaviourReturnCode ActionFollowPlayer() => Switch(State.FOLLOW);

    public BehaviourReturnCode ActionSuicide()
    {
        Self?.BeattackedCtrl?.KillSelf();
        return Answer(Self != null);
    }

    public BehaviourReturnCode ActionPatrol(bool currentIsCenterPos)
    {
        if (HoldsPlace || InstanceManager.Instance.Rules is { m_DoNotPatrol: true })
            return Success;

        // The centre must be in place before the switch, so that the patrol state has it when it
        // starts.
        if (currentIsCenterPos)
            Machine.GetState<BehaviourPatrolFiniteState>(State.PATROL)!.PresetCenterPos = RunningProperty.SelfActorPos;
        return Switch(State.PATROL);
    }

    public BehaviourReturnCode ActionSetAILevelHpBeacons(float beacon1, float beacon2, int beaconType)
    {
        RunningProperty.AI.SetAILevelHpBeacons(beacon1, beacon2, beaconType);
        return Success;
    }

    public BehaviourReturnCode ActionSelectSkillAttack(int skillId)
    {
        RunningProperty.TargetSkillId = (uint)skillId;
        // TargetSkill is looked up from the id stored just above, so null means the actor has no
        // such skill.
        if (RunningProperty.TargetSkill != null)
            return Switch(State.ATTACK);

        GameDebug.LogError($"AIBaseFunction::ActionSelectSkillAttack failed,{Self?.ActorId} can not get skill:{skillId}");
        return Failure;
    }

    /// <summary>Succeeds only once the actor has arrived.</summary>
    public BehaviourReturnCode ActionWalkToOriginalPos()
    {
        // A walk under way is not restarted. Failure tells the tree to come back later.
        if (Machine.IsWalking || Self == null)
            return Failure;

        Walker.IsWalkingToOriginalPos = !IsAt(RunningProperty.OriginalSelfActorPos);
        return WalkUnlessThere(RunningProperty.OriginalSelfActorPos);
    }

    /// <summary>
    /// Picks a random point only when no walk is in progress, otherwise the goal would change on
    /// each pass. If the machine is in its walking state but the actor has stopped moving, a new
    /// point is chosen.
    /// </summary>
    public BehaviourReturnCode ActionWalkToParentActorRangeRandomPosition(float nearRadius, float farRadius) =>
        (Machine.IsWalking && ConditionIsWalking()) || Owner == null
            ? Failure
            : WalkUnlessThere(AIHelper.GetActorRangeRandomPosition(Owner, nearRadius, farRadius));

    public BehaviourReturnCode ActionTeleportToParentActorRangeRandomPosition(float nearRadius, float farRadius)
    {
        if (Owner == null)
            return Failure;

        var point = AIHelper.GetActorRangeRandomPosition(Owner, nearRadius, farRadius);
        if (IsAt(point))
            return Switch(State.EMPTY);

        // The old target is dropped, because the fight stays behind at the place the actor leaves.
        Target = null;
        Teleport(point);
        Walker.WalkTo(point);
        return Success;
    }

    protected static BehaviourReturnCode Answer(bool hasSucceeded) => hasSucceeded ? Success : Failure;

    /// <summary>
    /// Succeeds whatever the machine does with the request, so the answer does not prove that the
    /// state has changed.
    /// </summary>
    protected BehaviourReturnCode Switch(State state)
    {
        Machine.SwitchToState(state);
        return Success;
    }

    protected bool IsAt(Vector3 point) => AIHelper.RoughlyEqual(RunningProperty.SelfActorPos, point);

    /// <summary>
    /// Without a current state the duration is null and the comparison false.
    /// </summary>
    protected bool HasBeenIn(State state, float seconds) => Machine.CurrentStateType == state && Machine.CurrentState?.StatingDuration >= seconds;

    /// <summary>
    /// Success means the actor is already there and now rests in EMPTY. Failure means a walk has
    /// begun and the target was dropped; callers rely on this to mark what the walk is for.
    /// </summary>
    protected BehaviourReturnCode WalkUnlessThere(Vector3 point)
    {
        if (IsAt(point))
            return Switch(State.EMPTY);

        Target = null;
        WalkTo(point);
        return Failure;
    }

    /// <summary>Switches the state first: the old state may stop the actor as it ends, and would stop the new walk too.</summary>
    protected void WalkTo(Vector3 point)
    {
        Switch(State.WALK);
        Walker.WalkTo(point);
    }

    protected void Teleport(Vector3 point)
    {
        Self?.SetPosition(point);
        // Standing time starts again at the new place. Otherwise a condition that waits for a long
        // stand would still hold and could trigger the next teleport at once.
        if (Machine.IsStanding)
            Machine.CurrentState!.StatingDuration = 0;
    }

    /// <summary>
    /// Resets the path walker first, so that an earlier walking goal does not live on in a state
    /// that is not about walking.
    /// </summary>
    private BehaviourReturnCode SwitchWithoutGoal(State state)
    {
        Walker.Reset();
        return Switch(state);
    }
}
