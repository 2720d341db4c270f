using Hearth;

namespace zr;

/// <remarks>Destroys actors: at once, after a delay, or as soon as their models have finished loading.</remarks>
public partial class ActorManager
{
    /// <summary>A destruction due at a certain game time.</summary>
    private readonly record struct DelayedEnd(Actor Actor, float Time, bool OnlyIfDead);

    private readonly List<DelayedEnd> _delayed = [];

    /// <summary>Actors removed from all sets, whose models are still loading.</summary>
    private readonly List<Actor> _leaving = [];

    /// <summary>Actors removed from all sets, whose farewell animations are still playing.</summary>
    private readonly List<Actor> _parting = [];

    /// <param name="delayTime">Seconds of game time. Does not affect a later actor with the same id.</param>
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

    /// <summary>Destroys a dead actor after some seconds, unless it is alive again by then.</summary>
    internal void DestroyCorpse(Actor corpse, float seconds) =>
        _delayed.Add(new DelayedEnd(corpse, Application.Clock.Time + seconds, OnlyIfDead: true));

    public void DestroyAllMonsters() => DestroyAll(MonsterSet.Values);

    public void DestroyAllMonstersExceptGuardedNpc() => DestroyAll(MonsterSet.Values.Where(monster => !monster.IsGuardedNpc()));

    /// <summary>Destroys all actors, and cuts farewells short. An actor whose model is still loading is destroyed as soon as it has loaded.</summary>
    public void OnDestroyScene()
    {
        // Owners destroy their followers first. They would log an error about followers that are already gone.
        foreach (var actor in ActorSet.Values.Concat(_leaving).ToArray())
            actor.mFollowUnitCtrl?.DestroyFollowers();
        DestroyAll(ActorSet.Values);
        foreach (var actor in _parting.ToArray())
            End(actor);
        _delayed.Clear();
        ClearQueue();
        WorshipModel.ResetUUId();
    }

    private static bool IsLoading(Actor actor) => actor.mAvatarCtrl is { IsProcessingModel: true };

    private void End(Actor actor)
    {
        try
        {
            actor.Destroy();
        }
        catch (Exception failure)
        {
            GameDebug.LogException("end of actor " + actor.UID, failure);
        }
        if (!actor.IsDestroy)
            _parting.Add(actor);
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

        _parting.RemoveAll(actor => actor.IsDestroy);
    }

    /// <summary>Schedules the removal of a corpse, for which the server sends no message. A world boss stays, as its own tombstone.</summary>
    private void OnMonsterDead(CEventBaseArgs? args)
    {
        if (args?.arg is UnitID id && MonsterSet.GetValueOrDefault(id) is Monster monster && !monster.IsWorldBoss())
            DestroyCorpse(monster, Monster.DissolveTime);
    }

    /// <summary>Makes room for a new monster: it replaces a corpse with the same id, and a world boss replaces his tombstone.</summary>
    private void ClearCorpsesFor(UnitID id, uint typeId)
    {
        if (MonsterSet.GetValueOrDefault(id)?.IsDead() == true)
            DestroyActor(id);
        if (RoleHelp.FindRow(typeId)?.war_tag == ActorHelper.WorldBossTag)
            DestroyAll(MonsterSet.Values.Where(monster => monster.TypeIdx == typeId && monster.IsDead()));
    }
}
