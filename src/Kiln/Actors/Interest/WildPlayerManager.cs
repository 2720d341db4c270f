/*
 * Turns the server's messages about nearby units into calls on their records, with players and
 * robots in one store and other units in another. An appear message takes a record, new or reused;
 * later messages look it up and pass over a unit that has none. When an actor is created, it is
 * handed to the record already in view. UpdateLook requests briefs, and HandleUnitLook delivers
 * the answers. Leaving the view keeps a record for reuse, while a monster's death drops it.
 */
using Net;

namespace zr;

/// <summary>Keeps the records of units in view, in step with the server's messages.</summary>
public class WildPlayerManager
{
    private readonly WildUnits<WildPlayerInfo, PkgPlayerBrief> _players = new();
    private readonly WildUnits<WildMonsterInfo, PkgMonBrief> _monsters = new();
    /// <summary>
    /// Set when the server announces a new version of the local player, and cleared by the next
    /// UpdateLook, so one announcement causes one request.
    /// </summary>
    private bool _looksAtLocalPlayer;

    public void Reset()
    {
        // Forget empties the stores without calling HandleDisappear on the records. ClearAllUnits
        // is the way to let each record in view react first.
        _players.Forget();
        _monsters.Forget();
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_CLEAR_UNITCACHE, OnOrdersDropped);
        events.SubscribeClientEvent(ClientEvent.CE_ACTOR_FRIEND_MARCK_CHANGED, RefreshNames);
        events.SubscribeClientEvent(ClientEvent.CE_TEAM_INFO_CHANGED, RefreshNames);
    }

    public void ClearAllUnits()
    {
        _players.LeaveAll();
        _monsters.LeaveAll();
    }

    /// <summary>
    /// Without create, a unit out of view gives null even if its old record is still kept. With
    /// create, the record may have served another unit before; Take resets it to this uuid.
    /// </summary>
    public WildPlayerInfo? GetWildPlayerInfo(uint uuid, bool create) => create ? _players.Take(uuid) : _players.Find(uuid);

    public WildMonsterInfo? GetWildMonsterInfo(uint uuid, bool create) => create ? _monsters.Take(uuid) : _monsters.Find(uuid);

    /// <summary>
    /// Counts records in view, not those kept after leaving. Reaching the limit is enough: with a
    /// limit of 20, the twentieth record makes this true.
    /// </summary>
    public bool IsPlayerReachLimit() => _players.Count >= QualitySetting.GetMaxPlayerProcessCount();

    /// <summary>Requests the briefs that are due; the local player's own comes first, and alone.</summary>
    public void UpdateLook()
    {
        if (_looksAtLocalPlayer)
            NetClient.CrossClient.Send(new C2SNwarLook { uuids = { Game.Instance.LocalPlayerID.obj_idx } });
        else
            WildPlayerInfo.SendLookImpl();
        _looksAtLocalPlayer = false;
    }

    public void HandleUnitAppear(S2CNwarAppear appear)
    {
        // Without a move there is no unit to place, and a monster brief in the same message is
        // skipped too.
        if (appear.move is not { } move)
            return;
        if (IsLikePlayer(move.id))
        {
            // A new player turned away here gets no record, so later messages about him find
            // nothing and are ignored.
            if (ActorHelper.IsLocalPlayer(move.id) || IsPlayerReachLimit())
                return;
            _players.Take(move.id).HandleAppear(move, appear.version, appear.buffs, appear.appear_bit);
        }
        else
        {
            if (ActorHelper.IsMySummon(move.id))
                return;
            _monsters.Take(move.id).HandleAppear(move, appear.buffs);
        }

        // This comes after HandleAppear because taking a record that is not in view resets it. For
        // the same uuid, this second Take returns the record just filled.
        if (appear.mon_brief is { } brief)
            _monsters.Take(brief.uuid).HandleBriefInfo(brief);
    }

    public void HandleUnitDisapper(S2CNwarDisappear disappear)
    {
        if (IsLikePlayer(disappear.uuid))
            _players.Leave(disappear.uuid);
        else
            _monsters.Leave(disappear.uuid);
    }

    public void HandleUnitLook(S2CNwarLook look)
    {
        if (look.brief is { } brief)
        {
            // HandleUnitAppear makes no record for the local player, so his brief goes straight to
            // his actor.
            if (ActorHelper.IsLocalPlayer(brief.uuid))
            {
                UpdateLocalPlayerAOIInfo(brief);
                return;
            }

            // Find, not Take: the answer may come after the player has left, and Take would put
            // him back in view.
            if (_players.Find(brief.uuid) is { } player)
                player.HandleBriefInfo(brief);
            else
                GameDebug.Log("[HandleUnitLook]can not find wild player info");
        }

        if (look.mon_brief is { } monster)
            _monsters.Find(monster.uuid)?.HandleBriefInfo(monster);
    }

    public void HandleUnitNewVersion(S2CNwarNewVersion notice)
    {
        if (!ActorHelper.IsLocalPlayer(notice.uuid))
        {
            _players.Find(notice.uuid)?.HandleNewVersion();
            return;
        }

        // The flag must be set before the call, since UpdateLook reads it to choose whose brief to
        // request.
        _looksAtLocalPlayer = true;
        UpdateLook();
    }

    public void HandleUnitDead(S2CNwarUnitDead death)
    {
        if (IsLikePlayer(death.id))
            _players.Find(death.id)?.HandleDead();
        if (_monsters.Find(death.id) is not { } monster)
            return;
        // The event is fired while the monster's record is still in the store.
        if (ActorHelper.IsLocalPlayer(death.killer_id))
            ClientEventMgr.FireWith(ClientEvent.CE_MONSTER_DEAD, death.id);
        monster.HandleDead();
        // Unlike Leave, Drop does not call HandleDisappear or keep the record. A later disappear
        // message for this uuid then finds nothing to do.
        _monsters.Drop(death.id);
    }

    /// <summary>Gives a revived beast a new record, without which it would never leave the view.</summary>
    public void HandleMonsterRevive(Monster monster)
    {
        var uuid = monster.UID.obj_idx;
        if (_monsters.Find(uuid) is null && !ActorHelper.IsMySummon(uuid))
            _monsters.Take(uuid).HandleActorCreate(monster);
    }

    public void HandlePlayerCreate(Player player) => _players.Find(player.UID.obj_idx)?.HandleActorCreate(player);

    public void HandleMonsterCreate(Monster monster) => _monsters.Find(monster.UID.obj_idx)?.HandleActorCreate(monster);

    public void UpdateLocalPlayerAOIInfo(PkgPlayerBrief brief)
    {
        // The type test also covers a missing actor, in which case the brief is discarded.
        if (Game.Instance.GetLocalPlayer() is LocalPlayer player)
            PlayerBriefs.ApplyToLocal(player, brief);
    }

    /// <summary>Does nothing: a dead player's record stays until he leaves the view.</summary>
    public void CleanupDeadPlayers()
    {
    }

    private static bool IsLikePlayer(uint uuid) => ActorHelper.IsPlayer(uuid) || ActorHelper.IsRobotPlayer(uuid);

    private void OnOrdersDropped(CEventBaseArgs? args) => ClearAllUnits();

    private static void RefreshNames(CEventBaseArgs? args)
    {
        // Refreshes the names of the actors in PlayerSet, whether or not they have a record here.
        if (ActorManager.Instance is not { } actors)
            return;
        foreach (var player in actors.PlayerSet.Values)
        {
            player.SetNameText();
            player.UpdateNameStyle();
        }
    }
}
