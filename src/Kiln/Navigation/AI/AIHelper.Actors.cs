/*
 * Finds targets for AIs among the actors that ActorManager holds. The searches share two tests:
 * IsAbout for actors that are alive and properly placed, and MayAttack for camp, visibility, PK
 * rules and home server. Searches for a target keep the nearest candidate and return it only
 * within the AI's view range, while the list methods apply no attack rules. Missing actor sets
 * count as empty, so a search then gives null or an empty map.
 */
using System.Numerics;
using zr;
using ActorMap = System.Collections.Generic.Dictionary<zr.UnitID, Actor>;

public static partial class AIHelper
{
    public static Actor? GetNearestActor(AIRunningProperty? blackboard, ActorMap? actors) =>
        blackboard == null ? null : GetNearestActor(blackboard, actors, blackboard.SelfActorPos);

    /// <summary>The nearest actor that the AI's actor may attack, if within view range of the point.</summary>
    public static Actor? GetNearestActor(AIRunningProperty? blackboard, ActorMap? actors, Vector3 point)
    {
        if (blackboard?.SelfActor is not { } self || actors == null)
            return null;

        var nearest = new Nearest<Actor>(point);
        foreach (var (_, actor) in actors)
        {
            // MayAttack is asked last, and only about actors nearer than the best so far. One that
            // may not be attacked is never offered, so it can't hide a target farther away.
            if (IsAbout(actor) && nearest.IsNearer(actor.Position) && MayAttack(self, actor))
                nearest.Offer(actor, actor.Position);
        }
        // Checking the range once is enough: if the nearest is too far away, so are the others.
        return nearest.Within(blackboard.ViewRange);
    }

    /// <summary>A target for a summoned monster, searched for around its owner.</summary>
    public static Actor? GetParentNearestSummonMonsterTargetActor(AIRunningProperty? blackboard) =>
        blackboard?.SelfActor?.ParentActor?.Trans is { } owner ? SummonTarget(blackboard, owner.Position) : null;

    /// <summary>
    /// Searches around the summoned monster itself, with the same priorities as the search around
    /// its owner.
    /// </summary>
    public static Actor? GetSelfNearestSummonMonsterTargetActor(AIRunningProperty? blackboard) =>
        blackboard == null ? null : SummonTarget(blackboard, blackboard.SelfActorPos);

    public static ActorMap GetMonsterListByRange(Vector3 center, float radius) =>
        LivingWithin(ActorManager.Instance?.MonsterSet, center, radius);

    public static ActorMap GetMonsterListByActorIdAndRange(uint actorId, Vector3 center, float radius) =>
        LivingWithin(ActorManager.Instance?.GetMonsterSetByActorId(actorId), center, radius);

    public static ActorMap GetPlayerListByRange(Vector3 center, float radius) => LivingWithin(ActorManager.Instance?.PlayerSet, center, radius);

    /// <summary>
    /// Gives the first boss in the map's order, without regard to distance, life or attack rules;
    /// null if there is none.
    /// </summary>
    public static Actor? GetBossActor(ActorMap? actors)
    {
        foreach (var (_, actor) in actors ?? [])
        {
            if (actor.IsBoss())
                return actor;
        }

        return null;
    }

    /// <summary>A boss near the point, or else the nearest monster there that the AI's actor may attack.</summary>
    /// <param name="actorId">The kind of monster; 0 for any.</param>
    internal static Actor? ChooseMonster(AIRunningProperty blackboard, uint actorId, Vector3 center, float radius)
    {
        // Distances are measured from the AI's actor, although the monsters must lie within the
        // radius of the given centre.
        var nearest = new Nearest<Actor>(blackboard.SelfActorPos);
        foreach (var (_, monster) in ActorManager.Instance?.MonsterSet ?? [])
        {
            if ((actorId != 0 && monster.TypeIdx != actorId) || !IsWithin(monster, center, radius))
                continue;
            // A boss ends the search at once, before the attack rules and the view range are
            // considered. Among several, the first in the set's order is taken.
            if (monster.IsBoss())
                return monster;
            if (nearest.IsNearer(monster.Position) && blackboard.SelfActor is { } self && MayAttack(self, monster))
                nearest.Offer(monster, monster.Position);
        }
        return nearest.Within(blackboard.ViewRange);
    }

    /// <summary>Unless the player is peaceful, other players come before monsters.</summary>
    private static Actor? SummonTarget(AIRunningProperty blackboard, Vector3 point)
    {
        var actors = ActorManager.Instance;
        // Outside peace mode, with a view range of 10, an attackable player at distance 9 is
        // preferred to a monster at distance 2. Monsters are searched only if no player qualifies.
        return PKModeManagerEx.Instance.PKMode == GameConst.PK_MODE_PEACE
            ? GetNearestActor(blackboard, actors?.ActorSet, point)
            : GetNearestActor(blackboard, actors?.PlayerSet, point) ?? GetNearestActor(blackboard, actors?.MonsterSet, point);
    }

    /// <summary>
    /// Builds a new map, so callers can change it without altering the manager's set. An actor
    /// exactly at the radius is included.
    /// </summary>
    private static ActorMap LivingWithin(ActorMap? actors, Vector3 center, float radius) =>
        actors?.Where(entry => IsWithin(entry.Value, center, radius)).ToDictionary() ?? [];

    private static bool IsWithin(Actor actor, Vector3 center, float radius) => IsAbout(actor) && Vector3.Distance(actor.Position, center) <= radius;

    /// <summary>Whether the actor is alive and at a valid position.</summary>
    private static bool IsAbout(Actor? actor) =>
        actor is { Trans: not null, ActorMachine: not null } && !actor.IsDead() && TargetPositionHeightIsAbnormal(actor.Position);

    private static bool MayAttack(Actor self, Actor other)
    {
        // Actors of the same camp are ruled out, and with them the actor itself.
        if (other is Pet or Mercenary || other.Camp == self.Camp || other.IsActorInvisiable || other.GetModelParent() is not { ActiveSelf: true })
            return false;

        // Set only for summons of the local player. The PK rules below therefore bind the local
        // player and those summons, while other AIs skip them.
        var owner = self.ParentActor is { IsLocalPlayer: true } localOwner ? localOwner : null;
        var showTips = false;
        if ((self.IsLocalPlayer || owner != null) && !PKModeManagerEx.Instance.IsLocalPlayerCanAttackActor(other, ref showTips))
            return false;
        // The home server matters only to the local player's summons, and only during cross-server
        // play; in other cases the target is allowed here.
        return owner == null || !SpanServerManager.Instance.IsSpaning || !ComesFromServerOf(owner, other);
    }

    /// <summary>On a cross server, players of the same home server and their summons are allies.</summary>
    private static bool ComesFromServerOf(Actor owner, Actor other)
    {
        // A summoned monster is judged by its owner. An ordinary monster gives null and so never
        // counts as an ally.
        var player = other.IsPlayer() ? other : other is Monster { IsSummonMonster: true } ? other.ParentActor : null;
        var servers = SpanServerManager.Instance;
        return player != null && servers.UuidToServerId(player.UID.obj_idx) == servers.UuidToServerId(owner.UID.obj_idx);
    }
}
