/*
 * Supplies the leaves for creatures that fight alone or for an owner. Those with an owner take
 * their target from his fight first and search the surroundings only if that gives nobody or the
 * settings ask for it. Skills are chosen from a list of candidates and stay on the blackboard
 * until the attack state clears them. Monsters are also bound to their spawn point, which decides
 * when they return, and may escape each time they have lost a further share of health.
 */
using BehaviourTree;
using zr;
using static BehaviourMachine;
using static BehaviourTree.BehaviourReturnCode;

/// <summary>The leaves of the behaviour trees of monsters, summons, pets and mercenaries.</summary>
public class AIMonsterFunction(AIRunningProperty blackboard) : AIBaseFunction(blackboard)
{
    /// <summary>
    /// The cast requires that this object serves a BehaviourMonsterAI; the escape leaves fail with
    /// an exception under another AI.
    /// </summary>
    private BehaviourMonsterAI Driver => (BehaviourMonsterAI)RunningProperty.AI;

    public BehaviourReturnCode ActionTeleportToPlayer()
    {
        if (Owner != null)
            Teleport(ActorHelper.GetActorFollowTargetRandomPos(Owner));
        return Success;
    }

    public BehaviourReturnCode ActionEscape(uint buffId)
    {
        Machine.GetState<BehaviourEscapeFiniteState>(State.ESCAPE)!.EnterBuffId = buffId;
        // Remembers how many shares are already lost, so that the same loss does not cause a
        // second escape. With a share of 0.3, an escape at 65% health stores 1, and the next is
        // due only when 2 shares, or 60%, are lost.
        Driver.CurrentEscapeCount = EscapeCount(Driver.EscapeHpRationBeacon);
        return Switch(State.ESCAPE);
    }

    /// <summary>
    /// Chooses nobody itself: it refreshes the blackboard and succeeds if the actor is a monster.
    /// </summary>
    public BehaviourReturnCode ActionSetPresetNpcActorToTarget()
    {
        RunningProperty.RefreshState();
        return Answer(Self is Monster);
    }

    public BehaviourReturnCode ActionSummonMonsterSetTarget()
    {
        if (Target != null)
            return Success;
        if (Owner is not { AttackCtrl: not null, BeattackedCtrl: not null })
            return Failure;

        // The order is the rule: whom the owner last attacked, then who last attacked him, then a
        // search nearby. The leaf succeeds even if the target is still null after this.
        Target = OwnersLastTarget() ?? OwnersLastAttacker() ?? AIHelper.GetParentNearestSummonMonsterTargetActor(RunningProperty);
        return Success;
    }

    public BehaviourReturnCode ActionSummonMonsterNotFollowSetTarget()
    {
        // An actor with an owner succeeds even if the search finds nobody; only one with neither
        // target nor owner fails.
        if (Target == null && Owner == null)
            return Failure;

        Target ??= AIHelper.GetSelfNearestSummonMonsterTargetActor(RunningProperty);
        return Success;
    }

    public BehaviourReturnCode ActionPetSetTarget()
    {
        // A present target is kept. A pet bound to its owner's target takes that or nothing; an
        // unbound one takes the nearest player, and a monster only if there is no player, however
        // close the monster is.
        var target = Target ?? (RunningProperty.IsAttackParentTarget ? OwnersLastTarget() : NearestPlayer() ?? NearestMonster());
        if (target != null)
            Select(target);
        return Aim(target);
    }

    public BehaviourReturnCode ActionMercenarySetTarget()
    {
        if (Owner?.AttackCtrl is not { } attacks)
            return Failure;

        // The owner's current selection replaces the mercenary's target on each call, so it
        // changes sides with him. His last attacker counts only while he has nothing selected.
        var target = attacks.CurSelectActor?.BindActor ?? OwnersLastAttacker();
        // A target that must not be struck is still aimed at, but not selected for casting.
        if (target is { IsNoStrike: false })
            Select(target);
        return Aim(target);
    }

    /// <summary>
    /// A skill already chosen is kept, so the choice does not change before it has been cast.
    /// </summary>
    public BehaviourReturnCode ActionSummonMonsterSetAvailableSkill() =>
        RunningProperty.TargetSkillId != 0 ? Success : ChooseSkill(Self?.GetAvaliableSkillIdList());

    public BehaviourReturnCode ActionFollowActorSetAvailableSkill() =>
        Self != null && RunningProperty.TargetSkillId != 0 ? Success : ChooseSkill((Self as FollowActor)?.GetAvaliableSkillIdList());

    public BehaviourReturnCode ActionMercenarySetAvailableSkill() =>
        Self != null && RunningProperty.TargetSkillId != 0 ? Success : ChooseSkill((Self as LocalMercenary)?.GetMercenaryAvaliableSkillIdList());

    /// <summary>
    /// The actor must have stood outside its motion area for the given time. Teleport sets that
    /// time back to zero, which spaces out repeated teleports.
    /// </summary>
    public bool ConditionIsNeedTeleportToPlayer(float seconds) =>
        Self is Pet or Mercenary or Monster { BeSummonedType: Monster.BeSummonType.BE_SUMMON_BY_PLAYER }
        && ConditionIsAwayMotionArea() && HasBeenIn(State.STAND, seconds);

    /// <summary>
    /// Both sides are squared and the edge counts as outside: with a radius of 10, a distance of 10
    /// is already away.
    /// </summary>
    public bool ConditionIsAwayMotionArea() => Self is Monster self && DistanceSquareTo(self.CenterSpawnPos) >= self.MotionRadius * self.MotionRadius;

    /// <summary>True without a target, or when a chase has led too far from the monster's home.</summary>
    public override bool ConditionIsNeedPatrol()
    {
        if (Target == null)
            return true;
        // A monster that is escaping, on the local player's side or able to strike now is not sent
        // home.
        if (Self is not Monster self || ConditionIsEscaping() || self.Camp == LocalPlayer.NowCamp || ConditionTargetIsInAttackRange())
            return false;

        var (center, limit) = (self.CenterSpawnPos, self.MaxChaseDistance * self.MaxChaseDistance);
        // Either one being too far from the spawn point is enough. With a chase distance of 20, a
        // monster 15 away whose target is 21 away (441 against 400) gives up.
        return DistanceSquareTo(center) >= limit || AIHelper.DistanceSquare(RunningProperty.TargetActorPos, center) >= limit;
    }

    public override bool ConditionIsNeedFollowPlayer() =>
        Self is Monster self && self.Camp == LocalPlayer.NowCamp && (ConditionIsAwayMotionArea() || Target == null);

    public bool ConditionIsNeedEscapeWithHpBeacon(float hpRatio) => Driver.CurrentEscapeCount < EscapeCount(hpRatio);

    public bool ConditionIsEscaping() => Machine.CurrentStateType == State.ESCAPE;

    /// <summary>
    /// If the creature is not bound to its owner's target, having an owner is enough. If it is, he
    /// must be attacking, under attack or in a debuff battle state.
    /// </summary>
    public bool ConditionParentActorIsAttackingOrBeAttacking() => Owner is { } owner
        && (!RunningProperty.IsAttackParentTarget || owner.IsAttacking() || owner.IsBeAttacking()
            || owner.GetBehavior<BattleStateBehavior>()?.IsInDeBuffBattleState() == true);

    public bool ConditionIsParentActorHasBuff(uint buffId) => Owner?.BuffCtrl?.CheckHasBuff(buffId) == true;

    private Actor? OwnersLastAttacker() => Owner?.BeattackedCtrl is { LastAttackerId: not 0 and var id } ? Fight.Unit(id) : null;

    private BehaviourReturnCode ChooseSkill(List<uint>? candidates)
    {
        // An empty or missing list fails before the stored skill id is touched.
        if (candidates is not { Count: > 0 })
            return Failure;

        RunningProperty.TargetSkillId = DBManager.Instance.GetDB<DBSkillSelection>()?.SelectSkill(Self, candidates, false) ?? 0;
        return Answer(RunningProperty.TargetSkillId != 0);
    }

    /// <summary>How many shares of this size the monster has lost from its health.</summary>
    private int EscapeCount(float share)
    {
        // Avoids a division by zero. Stored by ActionEscape, this highest count rules out later
        // escapes, because no count is above it.
        if (share <= 0)
            return int.MaxValue;
        // The cast drops the fraction, so a share counts once it is fully lost: 350 of 1000 lost
        // at a share of 0.3 is 1.17, which gives 1. Without a full health value the count is 0.
        return Self is { FullLife: > 0 } self ? (int)((float)((double)(self.FullLife - self.CurLife) / self.FullLife) / share) : 0;
    }
}
