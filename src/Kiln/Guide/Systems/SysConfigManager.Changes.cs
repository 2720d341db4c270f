/*
 * Moves systems between the granted, waiting, open and closed collections as server messages,
 * activity events and scripts demand. After a login the open list is built once, when the server's
 * list and both activity reports are in. Later openings go through HandleNotifySysOpen, which
 * opens a system at once or lets it wait; notices, unlocks and activities then call AfterOpening
 * with the waiting state they read beforehand. HandleNotifySysClose withdraws a system, while
 * CloseSys leaves its grant and its open entry alone.
 */
using Net;
using SysConfig = zr.DBSysConfig.SysConfig;

namespace zr;

/// <summary>Opens and closes systems, and fires the events about it.</summary>
public partial class SysConfigManager
{
    private const uint HolyGrailSystem = 434;

    /// <summary>Value of "sys_type" for systems that only scripts know.</summary>
    private const uint SpecialType = 1;

    /// <summary>What must have arrived after a login, in any order, before the open systems are known.</summary>
    [Flags]
    private enum LoginNews
    {
        None = 0,
        Systems = 1,
        OperatingActivities = 2,
        DailyActivities = 4,
        All = Systems | OperatingActivities | DailyActivities,
    }

    private LoginNews _arrived;

    public void ForceOpenSys(uint sysId) => HandleNotifySysOpen(sysId);

    public void ForceCloseSys(uint sysId) => HandleNotifySysClose(sysId);

    public void UnLockHorse(CEventBaseArgs? args) => Unlock(SysConfig.MountSystem);

    public void UnLockHolyGrail(CEventBaseArgs? args) => Unlock(HolyGrailSystem);

    /// <summary>Opens a system, or lets it wait for its ceremony.</summary>
    public void HandleNotifySysOpen(uint sysId)
    {
        // Read before the flag is cleared. The hold ends with the first call, whichever system
        // that call names.
        var isHeldBack = sysId == SysConfig.MountSystem && IsOpeningSelectHorse;
        IsOpeningSelectHorse = false;
        if (isHeldBack)
            return;
        if (GetSysConfigById(sysId) is not { } system)
        {
            OpenWithoutRow(sysId);
            return;
        }
        // A system closed since the last Reset returns without its ceremony, except GodWareSystem,
        // for which NeedAnim decides again. Remove runs first, so the closed entry goes in either
        // case.
        var comesBack = _closed.Remove(system) && sysId != SysConfig.GodWareSystem;
        if (comesBack || !system.NeedAnim)
            OpenSys(system, true);
        else if (!_waiting.Contains(system))
            _waiting.Add(system);
        Events.FireEvent(ClientEvent.CE_SYS_OPEN_NOTIFY, new CEventBaseArgs(sysId));
    }

    /// <summary>The events are fired even if the system was already open.</summary>
    public void OpenSys(SysConfig system, bool fireEvent)
    {
        _waiting.Remove(system);
        Grant(system.Id);
        // The id set keeps the list free of duplicates, so the two must change together.
        if (_openIds.Add(system.Id))
        {
            _open.Add(system);
            _open.Sort();
        }
        if (!fireEvent)
            return;
        Events.FireEvent(ClientEvent.CE_SYS_OPEN, new CEventBaseArgs(system));
        if (SceneHelp.Instance.IsInWildInstance(0))
            Events.FireEvent(ClientEvent.CE_SYS_OPEN_POST, new CEventBaseArgs(system.Id));
        else
            Events.PostEvent(ClientEvent.CE_SYS_OPEN_POST, new CEventBaseArgs(system.Id));
    }

    public void HandleNotifySysClose(uint sysId)
    {
        if (FindToClose(sysId) is not { } system)
            return;
        _granted.Remove(sysId);
        _open.Remove(system);
        var wasOpen = _openIds.Remove(sysId);
        // Remove runs even for an open system. One that was neither waiting nor open loses its
        // grant but is not recorded or announced as closed.
        if (!_waiting.Remove(system) && !wasOpen)
            return;
        _closed.Add(system);
        AnnounceClosed(system);
    }

    /// <summary>Takes a system off the screen. It still counts as open, unless it was waiting for its ceremony.</summary>
    public void CloseSys(uint sysId)
    {
        if (FindToClose(sysId) is { } system && (_waiting.Remove(system) || _openIds.Contains(sysId)))
            AnnounceClosed(system);
    }

    /// <summary>Asks the main display for the ceremony; on open maps the player stops for it.</summary>
    internal static void AnnounceWaiting()
    {
        if (!SceneHelp.Instance.IsInWildInstance(0))
        {
            Events.PostEvent(ClientEvent.CE_NEW_WAITING_SYS);
            return;
        }
        TargetPathManager.Instance.StopPlayerAndReset(true, true);
        Events.FireEvent(ClientEvent.CE_NEW_WAITING_SYS);
    }

    private void OnOpenInfo(S2CPlayerSysOpenInfo message)
    {
        // Takes over the message's own list, which later grants and withdrawals edit. The filter
        // must run before NoteArrival, which may build the open list from it.
        _granted = message.sys_ids;
        AuditManager.Instance.FilterSystemWhenAudit(_granted);
        NoteArrival(LoginNews.Systems);
    }

    private void NoteArrival(LoginNews news)
    {
        if (_arrived.HasFlag(news))
            return;
        // Systems and DailyActivities give 1 | 4 = 5, which is not yet All; OperatingActivities
        // then makes 7 and the list is built. A repeated report has already returned above, so
        // this happens once per Reset.
        _arrived |= news;
        if (_arrived != LoginNews.All)
            return;
        foreach (var id in _granted)
        {
            // The order matters: an activity that is not running must not enter the id set, and
            // Add refuses an id that is listed twice.
            if (GetSysConfigById(id) is { } system && IsRunning(system) && _openIds.Add(id))
                _open.Add(system);
        }
        _open.Sort();
        Events.FireEvent(ClientEvent.CE_SYS_CONFIG_INIT);
    }

    private void OnOpenNotice(S2CPlayerNotifySysOpen message)
    {
        AuditManager.Instance.FilterSystemWhenAudit(message.sys_ids);
        var wasWaiting = IsWaiting();
        foreach (var id in message.sys_ids)
        {
            if (GetSysConfigById(id) is not { } system)
                continue;
            // An activity that is not running is only granted, which lets FindActivity accept its
            // open event later.
            if (IsRunning(system))
                HandleNotifySysOpen(id);
            else
                Grant(id);
            DBSysConfig.Instance?.GetRelationSysById(id)?.ForEach(CloseSys);
        }
        AfterOpening(wasWaiting);
    }

    private void OnCloseNotice(S2CPlayerNotifySysClose message) => message.sys_ids.ForEach(HandleNotifySysClose);

    private void AfterOpening(bool wasWaiting)
    {
        // Sorted before the announcement, so whoever answers it finds the list in order. Only the
        // change from empty to filled announces: a second system that joins a waiting one does
        // not.
        _waiting.Sort();
        if (!wasWaiting && IsWaiting())
            AnnounceWaiting();
    }

    private void Unlock(uint sysId)
    {
        var wasWaiting = IsWaiting();
        // Without this, HandleNotifySysOpen would hold the mounts back again.
        IsOpeningSelectHorse = false;
        HandleNotifySysOpen(sysId);
        AfterOpening(wasWaiting);
    }

    private void Grant(uint sysId)
    {
        // A second entry would survive the single Remove in HandleNotifySysClose and leave the
        // system granted.
        if (!_granted.Contains(sysId))
            _granted.Add(sysId);
    }

    private SysConfig? FindToClose(uint sysId)
    {
        var system = GetSysConfigById(sysId);
        if (system is null)
            GameDebug.LogError("本地表没有对应的系统：id=" + sysId);
        return system;
    }

    private static bool IsRunning(SysConfig system) => !system.IsActivity || ActivityHelper.IsActivityOpen(system.Id, false);

    private static void AnnounceClosed(SysConfig system)
    {
        Events.FireEvent(ClientEvent.CE_SYS_CLOSE, new CEventBaseArgs(system));
        if (system.Id == system.MainMapSysBtnId)
            Events.FireEvent(ClientEvent.CE_SYS_BTN_CLOSE, new CEventBaseArgs(system));
    }

    private static void OpenWithoutRow(uint sysId)
    {
        // The loaded rows lack this system, so its type is read from the database itself. A
        // missing row or a type other than 1 is only logged; type 1 is announced by id, as there
        // is no row to send.
        var types = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "sys_config", "sys_id", sysId, "sys_type");
        if (types.Count == 0)
            GameDebug.LogError("没有对应的系统开放配置,ID: " + sysId);
        else if (DBTextResource.ParseUI_s(types[0], 0) != SpecialType)
            GameDebug.LogError("读取对应的系统开放配置时有遗漏,ID: " + sysId);
        else
            Events.FireEvent(ClientEvent.CE_SYS_SPECIAL, new CEventBaseArgs(sysId));
    }
}
