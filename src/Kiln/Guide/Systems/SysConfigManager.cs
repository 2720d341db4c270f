using Hearth;
using Net;
using SysConfig = zr.DBSysConfig.SysConfig;

namespace zr;

/// <summary>Knows which systems of the game are open to the player, and which still wait for their ceremony.</summary>
[ScriptVisible]
public partial class SysConfigManager : Singleton<SysConfigManager>
{
    /// <summary>If set, systems open without their ceremony.</summary>
    public bool SkipSysOpen;

    /// <summary>Set by scripts while a mount is being chosen: the mounts open when that is over, not when the server says so.</summary>
    public bool IsOpeningSelectHorse;

    /// <summary>For scripts: the main display may unfold its lower buttons by itself.</summary>
    public bool AutoExpandLeft = true;

    private readonly List<SysConfig> _open = [];
    private readonly HashSet<uint> _openIds = [];
    private readonly List<SysConfig> _waiting = [];

    /// <summary>Systems that the server has opened and closed again.</summary>
    private readonly HashSet<SysConfig> _closed = [];

    /// <summary>Systems that the server has opened, except those that wait for their ceremony. Their activities need not be running.</summary>
    private List<uint> _granted = [];

    private static ClientEventMgr Events => ClientEventMgr.Instance;

    public void RegisterAllMessages()
    {
        Game.Instance.On<S2CPlayerSysOpenInfo>(OnOpenInfo);
        Game.Instance.On<S2CPlayerNotifySysOpen>(OnOpenNotice);
        Game.Instance.On<S2CPlayerNotifySysClose>(OnCloseNotice);
        Events.SubscribeClientEvent(ClientEvent.CE_ACTIVITY_DAILY, OnActivityStateInit);
        Events.SubscribeClientEvent(ClientEvent.CE_ACTIVITY_STATE_CHANGED, OnActivityStateChange);
        Events.SubscribeClientEvent(ClientEvent.CE_OPERATING_ACTIVITY_INIT, OnOperatingActivityInit);
        Events.SubscribeClientEvent(ClientEvent.CE_OPERATING_ACTIVITY_OPEN, OnOperatingActivityOpen);
        Events.SubscribeClientEvent(ClientEvent.CE_OPERATING_ACTIVITY_CLOSE, OnOperatingActivityClose);
        Events.SubscribeClientEvent(ClientEvent.CE_UNLOCK_HORSE, UnLockHorse);
        Events.SubscribeClientEvent(ClientEvent.CE_UNLOCK_HOLY_GRAIL, UnLockHolyGrail);
    }

    public void Reset()
    {
        _open.Clear();
        _openIds.Clear();
        _waiting.Clear();
        _closed.Clear();
        _granted = [];
        _arrived = LoginNews.None;
        SkipSysOpen = false;
    }

    /// <summary>A system that waits for its ceremony counts as open.</summary>
    /// <param name="sysId">The system.</param>
    /// <param name="needTips">Tells the player if the system is closed.</param>
    public bool CheckSysHasOpened(uint sysId, bool needTips = false)
    {
        if (GetSysConfigById(sysId) is not { } system)
            return false;
        if (_openIds.Contains(sysId) || _waiting.Contains(system))
            return MeetsOwnCondition(system);
        if (needTips)
            UINotice.Instance.ShowMessage(
                system.NotOpenTips.Length > 0 ? system.NotOpenTips : TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_95"), false);
        return false;
    }

    /// <summary>Like <see cref="CheckSysHasOpened"/>, but also true while the system's activity is not running.</summary>
    public bool CheckSysHasOpenIgnoreActivity(uint sysId) =>
        GetSysConfigById(sysId) is { } system && (_granted.Contains(sysId) || _waiting.Contains(system)) && MeetsOwnCondition(system);

    public bool GetCustomSysHasOpened(uint sysId) => LuaScriptMgr.Instance.Ask<bool>("SysOpenHelper_GetCustomSysHasOpened", sysId);

    /// <summary>Whether the system is open and past its ceremony, whatever its own condition says.</summary>
    public bool IsSysOpened(uint sysId) => _openIds.Contains(sysId);

    /// <summary>Whether a newly opened system waits to be shown.</summary>
    public bool IsWaiting() => _waiting.Count > 0;

    /// <summary>The list itself, not a copy.</summary>
    public List<SysConfig> GetAllOpenSysList() => _open;

    /// <summary>The list itself, not a copy.</summary>
    public List<SysConfig> GetAllWaitingSysList() => _waiting;

    public SysConfig? GetSysConfigById(uint sysId) => DBSysConfig.Instance?.GetConfigById(sysId);

    public SysConfig? GetSysConfigAt(List<SysConfig> systems, uint sysId) => systems.Find(system => system.Id == sysId);

    public SysConfig? GetWaittingSysConfig(uint sysId) => GetSysConfigAt(_waiting, sysId);

    /// <summary>The level at which the first system of an area opens; 0 for an empty area.</summary>
    public uint GetFirstOpenSysByPos(byte position) =>
        DBSysConfig.Instance?.GetAllSysConfig().Find(system => (byte)system.Pos == position)?.Level ?? 0;

    /// <summary>Whether the patch that the system needs has been downloaded; an unknown system needs none.</summary>
    public bool CheckSysHasDownloaded(uint sysId, out int patchId)
    {
        var system = GetSysConfigById(sysId);
        if (system is null)
            GameDebug.LogError("CheckSysHasDownloaded Invalid sys_id == " + sysId);
        patchId = system?.PatchId ?? -1;
        return patchId == -1 || zpatch.ZPatchManager.Instance.IsPatchDownloaded(patchId);
    }

    public void MarkRedSpotById(int sysId, bool redSpot)
    {
        if (GetSysConfigById((uint)sysId) is not { } system)
            return;
        system.RedSpot = redSpot;
        Events.FireEvent(ClientEvent.CE_SYS_RED_SPOT_CHANGE, new CEventBaseArgs(system));
    }

    private bool MeetsOwnCondition(SysConfig system) => !system.CustomCondition || GetCustomSysHasOpened(system.Id);
}
