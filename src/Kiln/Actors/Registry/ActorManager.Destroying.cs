using Hearth;

namespace zr;

/// <remarks>Ends actors: at once, after a while, or as soon as their models have finished loading.</remarks>
public partial class ActorManager
{
    /// <summary>An end at a time of the game's clock.</summary>
    private readonly record struct DelayedEnd(Actor Actor, float Time, bool OnlyIfDead);

    private readonly List<DelayedEnd> _delayed = [];

    /// <summary>Out of every map already, but their models are still being made.</summary>
    private readonly List<Actor> _leaving = [];

    /// <param name="delayTime">Seconds of game time. A later actor of the same id is not meant.</param>
    public void DestroyActor(UnitID? id, float delayTime = 0)
    {
        if (id is null)
            return;

        var actor = GetActor(id);
        if (actor == null)
            GameDebug.Log($"actor: {id.obj_idx} has been removed.");
        else if (delayTime > 0)
            _delayed.Add(new DelayedEnd(actor, Application.Clock.Time + delayTime, OnlyIfDead: false));
        else if (IsLoading(actor))
            _leaving.Add(actor);
        else
            End(actor);

        if (delayTime <= 0)
            Forget(id);
    }

    public void DestroyAllMonsters() => DestroyAll(MonsterSet.Values);

    public void DestroyAllMonstersExceptGuardedNpc() => DestroyAll(MonsterSet.Values.Where(monster => !monster.IsGuardedNpc()));

    /// <summary>Actors whose models are still being made follow when those are ready.</summary>
    public void OnDestroyScene()
    {
        // First through their owners, who would otherwise miss them.
        foreach (var actor in ActorSet.Values.ToArray())
            actor.mFollowUnitCtrl?.DestroyFollowers();
        DestroyAll(ActorSet.Values);
        _delayed.Clear();
        ClearQueue();
        WorshipModel.ResetUUId();
    }

    private static bool IsLoading(Actor actor) => actor.mAvatarCtrl is { IsProcessingModel: true };

    private static void End(Actor actor)
    {
        try
        {
            actor.Destroy();
        }
        catch (Exception failure)
        {
            GameDebug.LogException("end of actor " + actor.UID, failure);
        }
    }

    private void DestroyAll(IEnumerable<Actor> actors)
    {
        foreach (var actor in actors.ToArray())
            DestroyActor(actor.UID);
    }

    private void Forget(UnitID id)
    {
        if (ActorSet.Remove(id, out var actor))
            _hasChanged = actor.IsForgotten = true;
        PlayerSet.Remove(id);
        MonsterSet.Remove(id);
        SummonMonsterSet.Remove(id);
        CalledMonsterSet.Remove(id);
        FollowActorSet.Remove(id);
        ClientModelSet.Remove(id);
        WorshipModelSet.Remove(id);
    }

    private void DestroyWhatIsDue()
    {
        for (var i = _delayed.Count - 1; i >= 0; i--)
        {
            var (actor, time, onlyIfDead) = _delayed[i];
            if (Application.Clock.Time < time)
                continue;

            _delayed.RemoveAt(i);
            if (GetActor(actor.UID) == actor && (!onlyIfDead || actor.IsDead()))
                DestroyActor(actor.UID);
        }

        for (var i = _leaving.Count - 1; i >= 0; i--)
        {
            var actor = _leaving[i];
            if (IsLoading(actor))
                continue;

            _leaving.RemoveAt(i);
            End(actor);
        }
    }

    /// <summary>The server never says that a corpse has gone. A world boss stays, as its own tombstone.</summary>
    private void OnMonsterDead(CEventBaseArgs? args)
    {
        if (args?.arg is UnitID id && MonsterSet.GetValueOrDefault(id) is Monster monster && !monster.IsWorldBoss())
            _delayed.Add(new DelayedEnd(monster, Application.Clock.Time + Monster.DissolveTime, OnlyIfDead: true));
    }

    /// <summary>A new monster takes the place of a corpse with its number, and a world boss that of his tombstone.</summary>
    private void ClearCorpsesFor(UnitID id, uint typeId)
    {
        if (MonsterSet.GetValueOrDefault(id)?.IsDead() == true)
            DestroyActor(id);
        if (RoleHelp.FindRow(typeId)?.war_tag == ActorHelper.WorldBossTag)
            DestroyAll(MonsterSet.Values.Where(monster => monster.TypeIdx == typeId && monster.IsDead()));
    }
}
