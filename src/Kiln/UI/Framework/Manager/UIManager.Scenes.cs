using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <summary>Handles many windows at once, as when the game changes scenes.</summary>
public partial class UIManager
{
    private const string GuideWindow = "UIGuideWindow";
    private const string ReliveWindow = "UIReliveWindow";
    private const string HudWindow = "UIHudActorWindow";

    /// <summary>Parts of the main display that restart by themselves.</summary>
    private static readonly string[] _ownStart = ["UIMainMapSysOpenBehaviour", "UIMainmapPlayerInfoWindow"];

    private readonly List<ReopenInfo> _reopenWindows = [];
    private string _currentUI = "";

    /// <summary>A window to reopen after the next scene change, if that leads into the open world.</summary>
    public record ReopenInfo(string Name, bool IsSystemWindow, bool IsMainmapSwitch, object? SubSystemInfo);

    private bool IsMercenaryPanelShown => GetWindow(GlobalConfig.MercenaryMainPanel) is not null;

    /// <summary>Destroys all windows except loading screens and, if they are shown, the main display and its parts.</summary>
    /// <param name="is_clear_main_ui">Whether to destroy the main display and its parts as well.</param>
    public void ClearUI(bool is_clear_main_ui)
    {
        Game.Instance.SetMainCameraActive(true);
        var mercenary = IsMercenaryPanelShown;
        List<string> mainUI = [.. UIHelper.GetWindowInitOpenSubWin(GlobalConfig.MainPanel), GlobalConfig.MainPanel];
        if (mercenary)
            mainUI.Add(GlobalConfig.MercenaryMainPanel);

        var all = _windows.Values.ToArray();
        var kept = all.Where(window => window.WindowType == UIType.Loading
            || !is_clear_main_ui && window.IsShow && mainUI.Contains(window.mWndName)).ToArray();
        foreach (var window in all.Except(kept))
        {
            // A window that is still loading is destroyed when its template arrives.
            if (window.mUIObject.IsAlive())
                DestroyNow(window);
            RemoveWindowDynOrder(window);
            Forget(window);
        }

        _windows.Clear();
        _loadingWindows.Clear();
        foreach (var window in kept)
            _windows[window.mWndName] = window;
        _currentUI = "";
        UINavgationCtrl.Instance.Clear();
        _openedSysWindow.Clear();
        _openingSysWin.Clear();
        if (mercenary)
            _openingSysWin.Add(GlobalConfig.MercenaryMainPanel);
    }

    /// <summary>Opens a window in place of all others except loading screens, the main display and its parts.</summary>
    public IEnumerator SwitchUI(string uiName, bool hideLoadingBk)
    {
        if (string.IsNullOrEmpty(uiName) || uiName == _currentUI)
            yield break;
        ClearUI(false);
        _currentUI = uiName;
        ShowLoadingBK(true);
        ShowWindow(uiName);
        if (hideLoadingBk)
            ShowLoadingBK(false);
    }

    /// <summary>Closes windows when the player enters another instance on the same map.</summary>
    public void CloseWindowsWhenSwitchPlaneInstance() => ForEachWithoutWayBack(window =>
    {
        var stays = window.mWndName == GuideWindow || IsMercenaryPanelShown && window.mWndName == GlobalConfig.MercenaryMainPanel;
        if (!stays && !window.StayWhenSwitchPlaneInstance)
            CloseForGood(window, goesBack: false);
    });

    /// <summary>After a reconnect, closes windows or shows hidden system windows again, as their rows say; not those of guides and revival.</summary>
    /// <param name="record">Whether to note the windows that must reopen after the next scene change.</param>
    public void CloseAllWindowExcept(bool record) => ForEachWithoutWayBack(window =>
    {
        if (window.mWndName is GuideWindow or ReliveWindow)
            return;
        if (record && window is { IsShow: true, mInfo.reopen: true })
            _reopenWindows.Add(new ReopenInfo(window.mWndName, window.IsSystemWindow, window.IsMainmapSwitch, window.SubSystemInfo));
        if (window.ReconnectHandle == 1)
            CloseForGood(window, goesBack: true);
        else if (window is { ReconnectHandle: not 0, IsShow: false, IsSystemWindow: true })
            ShowSysWindowEx(window.mWndName, true);
    });

    /// <summary>Closes all windows that the back key closes; false if there were none.</summary>
    public bool TryCloseAllWindow()
    {
        var closed = false;
        ForEachWithoutWayBack(window =>
        {
            if (window is not { IsShow: true, ReturnHandle: 1 })
                return;
            closed = true;
            CloseForGood(window, goesBack: true);
        });
        AnimShowMainMapWindow();
        return closed;
    }

    /// <summary>Hides the whole interface during a cut-scene; no window changes its state.</summary>
    public void CloseAllWindow() => ShowInterface(false);

    public void ShowAllWindow() => ShowInterface(true);

    private static void ShowInterface(bool shown)
    {
        if (UIMainCtrl.MainCam.IsAlive())
            UIMainCtrl.MainCam.Enabled = shown;
        ClientEventMgr.FireWith(ClientEvent.SHOW_PLOTANIMATION, !shown);
    }

    /// <summary>Calls an action for each window, and forgets the windows that the player could return to.</summary>
    private void ForEachWithoutWayBack(Action<UIBaseWindow> action)
    {
        UINavgationCtrl.Instance.Clear();
        var names = KilnEngine.Pool<string>.List.New(_windows.Count);
        names.AddRange(_windows.Keys);
        foreach (var name in names)
            if (GetExistingWindow(name) is { } window)
                Guard.Run(action, window);
        KilnEngine.Pool<string>.List.Free(names);
        UINavgationCtrl.Instance.Clear();
    }

    private void CloseForGood(UIBaseWindow window, bool goesBack)
    {
        if (window.IsSystemWindow)
            CloseSysWindow(window.mWndName, goesBack);
        if (!window.IsSystemWindow || !goesBack)
            CloseWindow(window.mWndName);
    }

    private void OnSceneSwitched(CEventBaseArgs? args)
    {
        AnimShowMainMapWindow();
        var scenes = SceneHelp.Instance;
        var windows = _reopenWindows.ToArray();
        _reopenWindows.Clear();
        if (!scenes.IsInNormalWild(scenes.CurSceneID))
            return;
        foreach (var window in windows)
        {
            if (!window.IsSystemWindow)
                ShowWindow(window.Name);
            else if (window.SubSystemInfo is null)
                ShowSysWindowEx(window.Name, window.IsMainmapSwitch);
            else
                ShowSysWindowEx(window.Name, window.IsMainmapSwitch, [window.SubSystemInfo]);
        }
    }

    /// <summary>Restarts the parts of the main display, which was created before the world.</summary>
    private void OnFirstSceneEntered(CEventBaseArgs? args)
    {
        if (GetExistingWindow(GlobalConfig.MainPanel) is { IsLoadDone: true } main)
        {
            foreach (var (name, part) in main.Behaviours.ToArray())
            {
                if (_ownStart.Contains(name))
                    continue;
                Guard.Run(static part => part.EnableBehaviour(false), part);
                Guard.Run(static part => part.EnableBehaviour(true), part);
            }
            foreach (var window in _windows.Values.ToArray())
            {
                if (!window.IsLoadDone || window == main || window.mWndName == HudWindow || !main.SubWindow.Contains(window.mWndName))
                    continue;
                CloseNow(window);
                TryShow(window);
            }
        }
        UIVisibleControlComponent.UpdateVisibleState();
        ClientEventMgr.Fire(ClientEvent.CE_MAINMAP_BEHAVIOUR_RESET_FINISH);
    }
}
