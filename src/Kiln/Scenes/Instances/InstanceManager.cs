using System.Globalization;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>What the client knows about the instance that it is in, be it a dungeon or a field map.</summary>
/// <remarks>Auto-fight and the progress that the server reports have files of their own.</remarks>
[ScriptVisible]
public partial class InstanceManager : Singleton<InstanceManager>
{
    private DBInstance.InstanceInfo? _info;
    private DBInstance.InstanceInfo? _previousInfo;

    public InstanceManager()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_PLAYERCONTROLED, _ => PauseAutoFighting(false));
        events.SubscribeClientEvent(ClientEvent.CE_CLICKCOLLISION, _ => PauseAutoFighting(false));
        events.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_EXP_ADDED, OnExpAdded);
        events.SubscribeClientEvent(ClientEvent.CE_SWITCHINSTANCE, OnInstanceSwitched);
        events.SubscribeClientEvent(ClientEvent.CE_MAINMAP_OPEN, _ => FindOpenMaps());
    }

    /// <summary>Whether the player may go to a map.</summary>
    public enum InstaneOpenState
    {
        NotOpen = 0,
        Open = 1,
    }

    /// <summary>Declared for the scripts.</summary>
    public enum ERewardState
    {
        RS_UnGot = 0,
        RS_Got = 1,
        RS_UnFinished = 2,
    }

    /// <summary>A team's vote on entering an instance.</summary>
    [ScriptVisible]
    public class InstancePollInfo
    {
        public uint InstanceId;
        public uint PollId;

        /// <summary>By player.</summary>
        public Dictionary<uint, uint> VoteList = [];

        public void ChangeVote(uint uuid, uint vote) => VoteList[uuid] = vote;
    }

    /// <summary>Set by the scripts; none outside an instance.</summary>
    public DBInstance.InstanceInfo? InstanceInfo
    {
        get => _info;
        set
        {
            var playerKill = PKModeManagerEx.Instance;
            (var old, _info) = (_info, value);
            if (old != null)
                _previousInfo = old;
            else
                playerKill.IsInSafeArea = playerKill.IsInPKArea = false;
            playerKill.UpdateAttack();
        }
    }

    /// <summary>Of the instance's first stage.</summary>
    public DBMap.MapInfo? MapInfo { get; set; }

    /// <summary>0 outside an instance, as the two below.</summary>
    public uint InstanceType => _info?.mWarType ?? 0;

    public uint InstanceSubType => _info?.mWarSubType ?? 0;

    public uint PreInstanceSubType => _previousInfo?.mWarSubType ?? 0;

    public bool IsPlayerVSPlayerType => false;

    /// <summary>By map id, as of the last opening of the main map.</summary>
    public Dictionary<uint, InstaneOpenState> InstanceOpenState { get; } = [];

    // Kept for the scripts.
    public uint InstanceCostTime { get; set; }
    public uint ReviveLayer { get; set; }

    public InstancePollInfo? PollInfo { get; set; }

    /// <summary>Server seconds.</summary>
    public uint PollStartTime { get; set; }

    /// <summary>One of several instances that share an engine scene.</summary>
    public bool IsPlanesInstance() => _info is { mPlanesInstanceId: not 0 };

    public bool IsEscortInstance() => InstanceSubType == GameConst.WAR_SUBTYPE_ESCORT;

    public bool IsLimitlessAbyssInstance() => InstanceSubType == GameConst.WAR_SUBTYPE_LIMITLESS_ABYSS;

    public void InitPollInfo(uint instanceId, uint pollId) =>
        (PollInfo, PollStartTime) = (new InstancePollInfo { InstanceId = instanceId, PollId = pollId }, Game.Instance.ServerTime);

    /// <summary>0 for a player who has not voted.</summary>
    public uint GetVote(uint uuid) => PollInfo?.VoteList.GetValueOrDefault(uuid) ?? 0;

    /// <summary>The auto-fight switch, the instance's rows and its phase stay.</summary>
    public void Reset(bool isBreakLine)
    {
        KunfuGodId = InstanceCostTime = ReviveLayer = PollStartTime = KillPieceNum = DogHeadScore = 0;
        (PollInfo, DeadSpaceScore) = (null, null);
        IsOnHook = IsAutoFightingBeforeQuickClose = false;
        KunfuGodShowRunesTipsCache.Clear();
        InstanceOpenState.Clear();
    }

    private void OnInstanceSwitched(CEventBaseArgs? args)
    {
        if (PollInfo != null && PollInfo.InstanceId != SceneHelp.Instance.CurSceneID)
            UIManager.Instance.ShowWindow("UITeamInstancePrepareWindow", PollInfo.InstanceId);
        (_showsExpReport, _lastExp) = (true, 0);
    }

    private void FindOpenMaps()
    {
        InstanceOpenState.Clear();
        foreach (var row in DBManager.Instance.QuerySqliteTable<string>(GlobalConfig.DBFile, "data_world"))
        {
            var id = uint.TryParse(row.GetValueOrDefault("map_id"), CultureInfo.InvariantCulture, out var number) ? number : 0;
            if (DBInstance.Instance?.GetInstanceInfo(id) != null)
                InstanceOpenState[id] = MiniMapHelp.isMapOpen(id) ? InstaneOpenState.Open : InstaneOpenState.NotOpen;
        }
    }
}
