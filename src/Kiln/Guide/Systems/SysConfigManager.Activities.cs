/*
 * Turns activity events into openings and closings of systems. The two init events only note what
 * has arrived after a login. The others pass through FindActivity, which drops those that come too
 * early, name no activity or concern a system not granted to the player, and then lead to
 * OpenActivity or CloseSys.
 */
using System.Runtime.CompilerServices;

namespace zr;

/// <summary>Handles systems that are open only while their activity runs, which the scripts report.</summary>
public partial class SysConfigManager
{
    public void OnOperatingActivityInit(CEventBaseArgs? args) => NoteArrival(LoginNews.OperatingActivities);

    public void OnActivityStateInit(CEventBaseArgs? args) => NoteArrival(LoginNews.DailyActivities);

    public void OnOperatingActivityOpen(CEventBaseArgs? args)
    {
        if (FindActivity(args) is { } id)
            OpenActivity(id);
    }

    public void OnOperatingActivityClose(CEventBaseArgs? args)
    {
        if (FindActivity(args) is { } id)
            CloseSys(id);
    }

    public void OnActivityStateChange(CEventBaseArgs? args)
    {
        var scripts = LuaScriptMgr.Instance;
        if (FindActivity(args) is not { } id || scripts.Lua is null)
            return;
        var answer = scripts.CallLuaFunction_return(
            scripts.Lua.Global, "ActivityHelper_GetActivityInfo", [id, "IsOpenEx"], [typeof(bool), typeof(bool)]);
        // The second value decides: [true, false] closes the system, and an answer that does not
        // start with true and a bool changes nothing.
        if (answer is not [true, bool isOpen, ..])
            return;
        if (isOpen)
            OpenActivity(id);
        else
            CloseSys(id);
    }

    private void OpenActivity(uint sysId)
    {
        // Must be read before the opening, which may itself fill the waiting list.
        var wasWaiting = IsWaiting();
        HandleNotifySysOpen(sysId);
        AfterOpening(wasWaiting);
    }

    /// <summary>The system that an event names, if it is an activity that the server has opened to this player.</summary>
    private uint? FindActivity(CEventBaseArgs? args, [CallerMemberName] string handler = "")
    {
        if (!_arrived.HasFlag(LoginNews.OperatingActivities))
            return null;
        var id = args.AsId();
        if (id != 0 && GetSysConfigById(id) is { } system)
            return system.IsActivity && CheckSysHasOpenIgnoreActivity(id) ? id : null;
        GameDebug.LogError(id == 0 ? $"[{handler}]sys_id is 0" : $"[{handler}]sys_config is null, id: {id}");
        return null;
    }
}
