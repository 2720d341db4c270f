/*
 * Turns the server's boss messages into a list of items, one for each boss of the current scene
 * that needs attention, and updates them every frame. Enter registers the handlers and asks for
 * the full list; its answer fills mBossInfoAll and triggers a second request, for the span bosses.
 * That second answer and single changes both pass through UpdateInfo, which replaces an item when
 * the state differs, and the item then makes or removes its stone in its own Update. Exit and
 * scene switches empty the list.
 */
using Hearth;
using Net;

namespace zr.instance_behaviour;

/// <summary>Follows the server's messages about bosses, and keeps a tombstone for each dead one of this scene.</summary>
[ScriptVisible]
public partial class BossBehaviour : Behaviour
{
    /// <summary>The state of a living boss; in any other state it is waiting to return.</summary>
    private const uint Alive = 1;

    private readonly Subscriptions _events = new();
    private readonly List<BossInfoItem> _bosses = [];

    public override void Enter(params object?[] param)
    {
        Game.Instance.On<S2CBossInfo>(OnChanged);
        Game.Instance.On<S2CBossInfoAll>(OnAllBosses);
        Game.Instance.On<S2CSpanBossInfo>(OnSpanBosses);
        Game.Instance.On<S2CBossAffilis>(OnOwners);
        Game.Instance.On<S2CDungeonBossGuideAffi>(OnTrialOwners);
        _events.Add(OnSwitchScene, ClientEvent.CE_START_SWITCHSCENE, ClientEvent.CE_SCENE_DESTROY_ALL_INTER_OBJECT);
        _events.Add(OnMonsterDead, ClientEvent.CE_MONSTERDEAD);
        // Sent after the handlers are registered, so that the answer finds them in place.
        NetClient.BaseClient.Send(new C2SBossInfoAll());
        _killTime = 0;
    }

    public override void Exit()
    {
        Clear();
        Game.Instance.Off<S2CBossInfo>(OnChanged);
        Game.Instance.Off<S2CBossInfoAll>(OnAllBosses);
        Game.Instance.Off<S2CSpanBossInfo>(OnSpanBosses);
        Game.Instance.Off<S2CBossAffilis>(OnOwners);
        Game.Instance.Off<S2CDungeonBossGuideAffi>(OnTrialOwners);
        _events.Clear();
    }

    public override void Update() => UpdateModel();

    public void UpdateModel()
    {
        for (var i = 0; i < _bosses.Count; i++)
            _bosses[i].Update();
    }

    public void Clear()
    {
        ClearBossModels();
        _owningTeams.Clear();
        _owners.Clear();
    }

    public void ClearBossModels()
    {
        // Stones go first, because the items hold the ids by which the manager finds them; with
        // the list emptied first, the stones would stay behind.
        _bosses.ForEach(boss => boss.DestroyStone());
        _bosses.Clear();
    }

    public void OnSwitchScene(CEventBaseArgs? args) => Clear();

    public void OnMonsterDead(CEventBaseArgs? args) => _killTime = Game.Instance.ServerTime;

    /// <summary>Stores all records. For a boss of this scene only a new state has an effect; a new time alone does not.</summary>
    public void UpdateInfo(List<PkgBossInfo> records)
    {
        foreach (var record in records)
        {
            // Done before the scene check, so records of bosses in other scenes are stored too.
            Remember(record);
            if (RowOf(record.id) is not { } row || row.DungeonId != SceneHelp.Instance.CurSceneID)
                continue;

            // Matches by the index in the id, which is the boss's id. An item whose boss is known
            // to be alive has a null id and is not found here.
            if (_bosses.Find(boss => boss.m_uid?.m_Idx == record.id) is { } known)
            {
                if (known.m_pkgBossInfo?.state == record.state)
                    continue;
                // The old stone must go before the new item creates its own: both use the same id,
                // and CreateObject would hand back the old object. If boss 7 goes from state 2 to
                // 1, its stone disappears here and the new item just clears its id in its next
                // Update.
                known.DestroyStone();
                _bosses.Remove(known);
            }

            // Items of bosses that have returned have no effect any more, and would pile up during a long stay.
            _bosses.RemoveAll(boss => boss.m_uid is null);
            _bosses.Add(new BossInfoItem
            {
                m_pkgBossInfo = record,
                m_need_update_exchange_model = true,
                m_uid = new InterObjectUnitID(InterObjectType.TOMB_STONE, record.id),
                m_pos = record.pos.ToGround(),
            });
        }
    }

    private static DBSpecialMon.DBSpecialMonItem? RowOf(uint id)
    {
        // An unknown id is logged and gives null, on which the callers skip the boss; FindRow does
        // the same lookup silently.
        var row = FindRow(id);
        if (row is null)
            GameDebug.LogError("Cannot find special monster info,id:" + id);
        return row;
    }

    private static DBSpecialMon.DBSpecialMonItem? FindRow(uint id) => DBManager.Instance.GetDB<DBSpecialMon>()?.GetData(id);

    private static void OnAllBosses(S2CBossInfoAll message)
    {
        // Refills the existing list instead of replacing it, so whoever holds a reference sees the
        // new records.
        DataAffiliTimes = message.affili_times;
        (mBossInfoAll ??= []).Clear();
        mBossInfoAll.AddRange(message.mons.Select(record => RedefineBossInfo.GetInfo(record)!));
        NetClient.BaseClient.Send(new C2SSpanBossInfo());
        ClientEventMgr.Fire(ClientEvent.CE_WORLD_BOSS_UPDATE_BOSS_INFO_ALL);
    }

    private void OnChanged(S2CBossInfo message) => UpdateAndAnnounce(message.mons);

    private void OnSpanBosses(S2CSpanBossInfo message) => UpdateAndAnnounce(message.mon_boss);

    private void UpdateAndAnnounce(List<PkgBossInfo> records)
    {
        UpdateInfo(records);
        ClientEventMgr.Fire(ClientEvent.CE_WORLD_BOSS_UPDATE_BOSS_INFO_ALL);
    }
}
