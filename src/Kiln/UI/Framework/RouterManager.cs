using Hearth;
using zr.ui;
using zr.ui.wui;

namespace zr;

/// <summary>Opens the game's systems by their ids: checks that a system is open and downloaded, then opens its window.</summary>
[ScriptVisible]
public partial class RouterManager : Singleton<RouterManager>
{
    private const string DropDownWindow = "UISysDropDownWindow";
    private const string ActivityEntryWindow = "UIActivityEntryWindow";
    private const string BoatRaceWindow = "UIBoatRaceWindow";

    /// <returns>False if a check failed.</returns>
    public delegate bool OpenSysWindowDelegate(object?[] args);

    private readonly Dictionary<uint, OpenSysWindowDelegate> _routes;

    public RouterManager() => _routes = BuiltInRoutes();

    private static UIManager Windows => UIManager.Instance;

    /// <summary>Opens a system's window; for a system with several parts, the player chooses one.</summary>
    /// <returns>False only for a system with several parts that is not open or not downloaded.</returns>
    public bool GenericGoToSysWindow(uint sys_id, params object?[] args)
    {
        Log.Detail("sys_id====" + sys_id);
        if (DBSysConfig.Instance?.GetConfigById(sys_id) is { DropDown.Count: > 0 } system)
            return IsReady(sys_id) && ShowChoice(system, args);

        CloseIfShown(DropDownWindow);
        CloseIfShown(ActivityEntryWindow);
        if (!_routes.TryGetValue(sys_id, out var route))
        {
            UINotice.Tip("MODULE_IS_DEVELOPING");
            GameDebug.LogError($"没有配置系统({sys_id})的点击事件！");
            return true;
        }
        if (!CheckCanGoTo())
            return true;
        route(args);
        ClientEventMgr.FireWith(ClientEvent.CE_GOTO_SYS, sys_id);
        return true;
    }

    /// <summary>Adds a route to a system; an existing route is kept.</summary>
    public void RegisterRouterById(uint sys_id, OpenSysWindowDelegate dlg) => _routes.TryAdd(sys_id, dlg);

    public void RegisterRouter(uint sys_type, OpenSysWindowDelegate dlg) => RegisterRouterById(sys_type, dlg);

    public bool IsRegisterSysId(uint sys_id) => _routes.ContainsKey(sys_id);

    /// <summary>False if the system's patch is missing; the player is then asked to download it.</summary>
    public bool CheckSysDownloaded(uint sys_id)
    {
        if (SysConfigManager.Instance.CheckSysHasDownloaded(sys_id, out var patch))
            return true;
        var text = UIWidgetHelp.OfferPatch(patch);
        GameDebug.LogError($"{text}(sys_id: {sys_id}, patch: {patch})");
        return false;
    }

    /// <summary>False during a boat race, which must not be left for anything else.</summary>
    public bool CheckCanGoTo()
    {
        Log.Detail("check can go to");
        if (Windows.GetWindow(BoatRaceWindow) is null)
            return true;
        UINotice.Tip("BOAT_RACE_NORMAL_TEX_22");
        return false;
    }

    private static void CloseIfShown(string window)
    {
        if (Windows.GetWindow(window) is not null)
            Windows.CloseWindow(window);
    }

    private static bool ShowChoice(DBSysConfig.SysConfig system, object?[] args)
    {
        var window = system.DropDownType switch { 0 => DropDownWindow, 1 => ActivityEntryWindow, _ => null };
        if (window is not null)
            Windows.ShowWindow(window, system.Id, args);
        return true;
    }

    private static bool Open(string window, params object?[] args)
    {
        Windows.ShowSysWindow(window, args);
        return true;
    }

    /// <summary>Whether the given systems are all open and downloaded; the player learns what is missing.</summary>
    private bool IsReady(params ReadOnlySpan<uint> systems)
    {
        foreach (var system in systems)
            if (!SysConfigManager.Instance.CheckSysHasOpened(system, true))
                return false;
        foreach (var system in systems)
            if (!CheckSysDownloaded(system))
                return false;
        return true;
    }

    /// <summary>Like <see cref="IsReady"/>, for a system that is also an activity with opening hours.</summary>
    private bool IsReadyNow(uint system) =>
        SysConfigManager.Instance.CheckSysHasOpened(system, true)
        && ActivityHelper.IsActivityOpen(system, true)
        && CheckSysDownloaded(system);
}
