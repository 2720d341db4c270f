/*
 * Gives monsters their tree, partners, extra leaves and default target. Both leaf switches answer
 * the monster names and pass the others to the base class. GetDefaultTargetActor splits by camp
 * into TargetOfAlly and TargetOfFoe, which offer candidates to a Nearest search measured from
 * SelfActorPos, the position that RefreshState updates at the start of each tick.
 */
using BehaviourTree;
using zr;
using static Monster.BeSummonType;

/// <summary>The AI of monsters, summons, pets and mercenaries.</summary>
public class BehaviourMonsterAI(Monster monster) : BehaviourAI(monster)
{
    private const float Sight = 50;
    private const float UsualEscapeRatio = 0.2f;
    private const float UsualSecondsBeforeTeleport = 4;

    /// <summary>Number of shares (<see cref="EscapeHpRationBeacon"/>) of its health that the monster had lost when it last fled.</summary>
    public int CurrentEscapeCount;

    /// <summary>The monster flees each time it has lost another such share of its full health.</summary>
    public float EscapeHpRationBeacon = UsualEscapeRatio;

    /// <summary>
    /// The cast holds because InitAIFunction creates an AIMonsterFunction; a subclass that sets
    /// another kind would make the monster leaves throw.
    /// </summary>
    private AIMonsterFunction Leaves => (AIMonsterFunction)AIFunction;

    /// <summary>
    /// Null once the weakly held actor is gone, so callers must allow for that.
    /// </summary>
    private Monster? Self => RunningProperty.SelfActor as Monster;

    /// <summary>
    /// The base constructor calls this while the blackboard is still being built, so it must not
    /// read RunningProperty or Self.
    /// </summary>
    public override float GetActorViewRange() => Sight;

    public override void InitAIFunction() => AIFunction = new AIMonsterFunction(RunningProperty);

    /// <summary>
    /// A monster summoned by another monster uses its ordinary tree. A missing actor or name ends
    /// as an empty string, for which InitBehaivorTree loads nothing.
    /// </summary>
    public override string GetBehaivorTreeFile() => Self switch
    {
        Pet or Mercenary or { BeSummonedType: BE_SUMMON_BY_PLAYER or BE_SUMMON_BY_ROBOT } => Self!.ActorAttribute.SummonBehaviourTree,
        var self => self?.ActorAttribute.BehaviourTree,
    } ?? "";

    public override Dictionary<UnitID, Actor> GetPartners() =>
        (Self is Pet or Mercenary or { BeSummonedType: BE_SUMMON_BY_MONSTER }
            ? ActorManager.Instance?.CalledMonsterSet
            : ActorManager.Instance?.MonsterSet)
        ?? base.GetPartners();

    public override Actor? GetDefaultTargetActor()
    {
        if (Self is not { } self || ActorManager.Instance is not { } actors)
            return null;

        var player = Game.Instance.GetLocalPlayer();
        // Without a local player there is no camp to compare, so the monster is treated as a foe
        // and the player is simply not offered.
        return player != null && player.Camp == self.Camp ? TargetOfAlly(self, player, actors) : TargetOfFoe(player, actors);
    }

    public override BehaviourReturnCode RunActionImplement(string name, List<object?> arguments) => name switch
    {
        "ActionTeleportToPlayer" => Leaves.ActionTeleportToPlayer(),
        "ActionSetPresetNpcActorToTarget" => Leaves.ActionSetPresetNpcActorToTarget(),
        "ActionSummonMonsterSetTarget" => Leaves.ActionSummonMonsterSetTarget(),
        "ActionSummonMonsterNotFollowSetTarget" => Leaves.ActionSummonMonsterNotFollowSetTarget(),
        "ActionPetSetTarget" => Leaves.ActionPetSetTarget(),
        "ActionMercenarySetTarget" => Leaves.ActionMercenarySetTarget(),
        "ActionSummonMonsterSetAvailableSkill" => Leaves.ActionSummonMonsterSetAvailableSkill(),
        "ActionMercenarySetAvailableSkill" => Leaves.ActionMercenarySetAvailableSkill(),
        "ActionPetSetAvailableSkill" or "ActionFollowActorSetAvailableSkill" => Leaves.ActionFollowActorSetAvailableSkill(),
        "ActionEscape" => Leaves.ActionEscape((uint)Optional(arguments, 0, 0)),
        _ => base.RunActionImplement(name, arguments),
    };

    /// <summary>
    /// EscapeHpRationBeacon is stored while the argument is evaluated, so it already holds the
    /// tree's ratio, or 0.2 without one, when the leaf starts. The buff id may be a float or an
    /// int: 12f and 12 both give 12, and anything else gives 0.
    /// </summary>
    public override bool RunConditionImplement(string name, List<object?> arguments) => name switch
    {
        "ConditionIsAwayMotionArea" => Leaves.ConditionIsAwayMotionArea(),
        "ConditionIsEscaping" => Leaves.ConditionIsEscaping(),
        "ConditionParentActorIsAttackingOrBeAttacking" => Leaves.ConditionParentActorIsAttackingOrBeAttacking(),
        "ConditionIsNeedTeleportToPlayer" => Leaves.ConditionIsNeedTeleportToPlayer(Optional(arguments, 0, UsualSecondsBeforeTeleport)),
        "ConditionIsNeedEscapeWithHpBeacon" =>
            Leaves.ConditionIsNeedEscapeWithHpBeacon(EscapeHpRationBeacon = Optional(arguments, 0, UsualEscapeRatio)),
        "ConditionIsParentActorHasBuff" =>
            Leaves.ConditionIsParentActorHasBuff(arguments is [float id, ..] ? (uint)id : (uint)Optional(arguments, 0, 0)),
        _ => base.RunConditionImplement(name, arguments),
    };

    /// <summary>The target of a monster on the player's side. On open maps it must be within the view range, and can be a player.</summary>
    private Actor? TargetOfAlly(Monster self, Actor player, ActorManager actors)
    {
        var owner = self.ParentActor;
        var nearest = new Nearest<Actor>(RunningProperty.SelfActorPos);
        foreach (var (_, other) in actors.MonsterSet)
        {
            // Leaves out the owner and its other summons. The null test matters: without an owner,
            // comparing parents alone would reject every monster that has no parent.
            if (IsUsable(other) && other != owner && other.Camp != self.Camp && (owner == null || other.ParentActor != owner))
                nearest.Offer(other, other.Position);
        }
        // Elsewhere the view range is not applied, so the nearest enemy counts however far away it
        // is.
        if (!SceneHelp.Instance.IsInWildInstance())
            return nearest.Found;

        if (player.WildState == Actor.EWildState.Kill)
        {
            foreach (var (_, other) in actors.PlayerSet)
            {
                // Without an owner the check yields null, which is not false, so the player is
                // offered. Players join the same search as monsters, and the closer one wins.
                if (IsUsable(other) && other != owner && owner?.CheckCanAttackOtherPlayer(other) != false)
                    nearest.Offer(other, other.Position);
            }
        }
        return nearest.Within(RunningProperty.ViewRange);
    }

    /// <summary>A hostile monster's target: the present one while in sight, or else the nearest of player, summons and friendly people.</summary>
    private Actor? TargetOfFoe(Actor? player, ActorManager actors)
    {
        var (place, sight) = (RunningProperty.SelfActorPos, RunningProperty.ViewRange);
        // Keeping the present target stops the monster from switching whenever someone else comes
        // closer. Height is ignored and the border counts as in sight: with a range of 50, a
        // target 30 away in x and 40 in z gives 900 + 1600 = 2500, which is still kept.
        if (RunningProperty.TargetActor is { IsActorInvisiable: false } target && AIHelper.DistanceSquare(place, target.Position) <= sight * sight)
            return target;

        // The order of the offers decides ties: winsTie lets a summon replace the player at equal
        // distance, and a friendly person replace both.
        var nearest = new Nearest<Actor>(place);
        if (player is { IsActorInvisiable: false })
            nearest.Offer(player, player.Position);
        foreach (var (_, other) in actors.SummonMonsterSet)
        {
            // Summons called by monsters are skipped, so a hostile monster doesn't pick them here.
            if (other is Monster { BeSummonedType: not BE_SUMMON_BY_MONSTER, IsActorInvisiable: false })
                nearest.Offer(other, other.Position, winsTie: true);
        }
        foreach (var (_, person) in NpcManager.Instance.AllNpc)
        {
            if (person.BindActor is NpcPlayer { NpcData.Relationship: Tessel.Relationship.FRIENDLY, IsActorInvisiable: false } friend)
                nearest.Offer(friend, friend.Position, winsTie: true);
        }
        return nearest.Within(sight);
    }
}
