/*
 * Chooses whom the actor fights and stores the choice as the blackboard's target, which the
 * conditions and states read later. The simple leaves find one candidate and pass it to Aim, which
 * fails when there is none. Auto-fight's leaf instead keeps a target that is still good, weighs
 * players against monsters and checks the range itself. After a new target is stored, RefreshState
 * runs before distances to it are read.
 */
using System.Numerics;
using BehaviourTree;
using zr;
using static BehaviourTree.BehaviourReturnCode;

/// <remarks>The leaves that choose a target.</remarks>
public partial class AIBaseFunction
{
    private bool ServesLocalPlayer => Self is { IsLocalPlayer: true } || Owner is { IsLocalPlayer: true };

    public BehaviourReturnCode ActionSetMostHateActorToTarget() => Aim(RunningProperty.AI.Ambient.GetMostHateActor());

    public BehaviourReturnCode ActionSetDefaultActorToTarget() => Aim(RunningProperty.AI.GetDefaultTargetActor());

    public BehaviourReturnCode ActionSetPlayerToTarget() => AimAnew(NearestPlayer());

    public BehaviourReturnCode ActionSetMonsterToTarget() => AimAnew(NearestMonster());

    /// <summary>
    /// Sets no target itself. It succeeds when the actor does not serve the local player, or when a
    /// counterattack target is already held; otherwise it fails, which lets the tree try another
    /// branch.
    /// </summary>
    public BehaviourReturnCode ActionSetNeedCounterattackPlayerToTarget()
    {
        if (!ServesLocalPlayer || (RunningProperty.TargetActorIsCounterattack && Target != null))
            return Success;

        RunningProperty.RefreshState();
        return Failure;
    }

    /// <summary>
    /// Drops a target only if it is a player whom the local player may not attack at present. It
    /// succeeds either way, so it can stand in a sequence without stopping it.
    /// </summary>
    public BehaviourReturnCode ActionCleanCanNotAttackTarget()
    {
        var showTips = false;
        if (Target is { } target && target.IsPlayer() && ServesLocalPlayer
            && !PKModeManagerEx.Instance.IsLocalPlayerCanAttackActor(target, ref showTips))
            Target = null;
        return Success;
    }

    public BehaviourReturnCode ActionSetLastSkillAndTargetToCurrent()
    {
        // Both a living last target and a skill id are needed. If either is missing, the current
        // target and skill stay as they are.
        if (RunningProperty is not { LastTargetActor: { } last, LastUseSkillId: not 0 } || last.IsDead())
            return Failure;

        (Target, RunningProperty.TargetSkillId) = (last, RunningProperty.LastUseSkillId);
        return Success;
    }

    /// <summary>Chooses auto-fight's target. Succeeds even when it finds nobody.</summary>
    public BehaviourReturnCode ActionSetPlayerOrMonsterToTarget()
    {
        // A living target is kept for as long as it stays in range, so that auto-fight does not
        // jump between targets on each pass of the tree.
        if (Target is { ActorMachine: not null } kept && !kept.IsDead() && !IsBeyondFixedRange())
            return Success;

        var player = NearestPlayer();
        // When players take precedence, the nearest one wins over any monster, and the range
        // checks below are skipped.
        if (player != null && SceneHelp.Instance.PrecedentPlayer)
            return AimAnew(player);

        // The actor may move as far as its radius and then strike from there, so the two add up. A
        // player holding his place with an attack distance of 8 gets 1 + 8 = 9.
        var reach = (HoldsPlace ? HeldPlaceRadius : RunningProperty.MotionRadius) + MaxAttackDistance;
        var monster = AIHelper.ChooseMonster(RunningProperty, RunningProperty.TargetMonsterId, RunningProperty.OriginalSelfActorPos, reach);
        // A tie goes to the player: with both 6 units away, the monster is not chosen.
        Target = player != null && (monster == null || DistanceTo(player) <= DistanceTo(monster)) ? player : monster;
        RunningProperty.RefreshState();
        if (Target is not { } target)
            return Success;

        if (DistanceTo(target) <= AttackCtrl.MaxTargetRange)
            Select(target);
        // The player was found without regard to the reach, so the limit is applied here, after
        // RefreshState. Both sides are squared.
        if (RunningProperty.ToTargetDistanceSquare > reach * reach || IsBeyondFixedRange() || target.IsDead())
            Target = null;
        else
            RunningProperty.TargetActorIsCounterattack = false;
        return Success;
    }

    protected Actor? NearestPlayer() => AIHelper.GetNearestActor(RunningProperty, ActorManager.Instance?.PlayerSet);

    protected Actor? NearestMonster() => AIHelper.GetNearestActor(RunningProperty, ActorManager.Instance?.MonsterSet);

    /// <summary>Makes the actor cast its skills at the target.</summary>
    protected void Select(Actor target) => Self?.AttackCtrl?.CurSelectActor = target.GetActorComp();

    /// <summary>
    /// A null target is stored too, so a failed search also clears the old target.
    /// </summary>
    protected BehaviourReturnCode Aim(Actor? target)
    {
        Target = target;
        RunningProperty.RefreshState();
        return Answer(target != null);
    }

    private BehaviourReturnCode AimAnew(Actor? target)
    {
        // Finding somebody ends the counterattack mark; with a null target the mark keeps its
        // value.
        RunningProperty.TargetActorIsCounterattack &= target == null;
        return Aim(target);
    }

    /// <summary>
    /// Applies only under the fixed range setting; with other settings a distant target is not
    /// dropped for this reason.
    /// </summary>
    private bool IsBeyondFixedRange() => IsRangeFixed && RunningProperty.ToTargetDistance > MaxAttackDistance;

    private float DistanceTo(Actor actor) => Vector3.Distance(RunningProperty.SelfActorPos, actor.Position);
}
