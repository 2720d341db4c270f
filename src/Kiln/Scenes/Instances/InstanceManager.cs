using System.Globalization;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>The client's knowledge of the current instance, whether a dungeon or a field map.</summary>
/// <remarks>Auto-fight and the progress reported by the server have files of their own.</remarks>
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

    /// <summary>Whether the player may enter a map.</summary>
    public enum InstaneOpenState
    {
        NotOpen = 0,
        Open = 1,
    }

    /// <summary>Used only by scripts.</summary>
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

        /// <summary>Votes by player.</summary>
        public Dictionary<uint, uint> VoteList = [];

        public void ChangeVote(uint uuid, uint vote) => VoteList[uuid] = vote;
    }

    /// <summary>Set by the scripts; null outside an instance.</summary>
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

    /// <summary>Map of the instance's first stage.</summary>
    public DBMap.MapInfo? MapInfo { get; set; }

    /// <summary>0 outside an instance.</summary>
    public uint InstanceType => _info?.mWarType ?? 0;

    /// <summary>0 outside an instance.</summary>
    public uint InstanceSubType => _info?.mWarSubType ?? 0;

    /// <summary>What players may do and see in the current kind of instance; null where nothing is restricted.</summary>
    internal DBInstanceTypeControl.InstanceTypeInfo? Rules => DBInstanceTypeControl.Instance?.Get(InstanceType, InstanceSubType);

    /// <summary>Subtype of the previous instance; 0 if there was none.</summary>
    public uint PreInstanceSubType => _previousInfo?.mWarSubType ?? 0;

    public bool IsPlayerVSPlayerType => false;

    /// <summary>States by map id, from the last time the main map was opened.</summary>
    public Dictionary<uint, InstaneOpenState> InstanceOpenState { get; } = [];

    // Kept for scripts.
    public uint InstanceCostTime { get; set; }
    public uint ReviveLayer { get; set; }

    public InstancePollInfo? PollInfo { get; set; }

    /// <summary>Start of the vote, in server seconds.</summary>
    public uint PollStartTime { get; set; }

    /// <summary>Whether the instance shares its engine scene with others.</summary>
    public bool IsPlanesInstance() => _info is { mPlanesInstanceId: not 0 };

    public bool IsEscortInstance() => InstanceSubType == GameConst.WAR_SUBTYPE_ESCORT;

    public bool IsLimitlessAbyssInstance() => InstanceSubType == GameConst.WAR_SUBTYPE_LIMITLESS_ABYSS;

    public void InitPollInfo(uint instanceId, uint pollId) =>
        (PollInfo, PollStartTime) = (new InstancePollInfo { InstanceId = instanceId, PollId = pollId }, Game.Instance.ServerTime);

    /// <summary>0 if the player has not voted.</summary>
    public uint GetVote(uint uuid) => PollInfo?.VoteList.GetValueOrDefault(uuid) ?? 0;

    /// <summary>The auto-fight switch stays as it is.</summary>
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
