using Hearth;

namespace zr.ui.wui;

/// <summary>Opens windows: creates them, waits for their templates and shows them.</summary>
public partial class UIManager
{
    /// <summary>The only window that can load while the game reconnects.</summary>
    internal const string ReconnectWindow = "UIAutoConnectWindow";

    private readonly HashSet<string> _loadingWindows = [];

    /// <summary>Windows that were closed while they were loading.</summary>
    private readonly List<string> _closeAfterLoad = [];

    public void ShowWindow(string winName, params object?[] param)
    {
        ClientEventMgr.FireWith(ClientEvent.NOTICE_UISCENE_SHOW_WIN, winName);
        Open(winName, param);
        if (GetExistingWindow(winName) is null)
            ClientEventMgr.FireWith(ClientEvent.NOTICE_UISCENE_CLOSE_WIN, winName);
    }

    private void Open(string winName, object?[] param)
    {
        if (!MainCtrl.IsAlive() || !CheckWindowDownloaded(winName))
            return;
        WarnOfModalWindow(winName);
        if (_loadingWindows.Contains(winName))
        {
            KeepLoading(winName);
            return;
        }

        CrashReporter.Info("show window: " + winName);
        var window = GetExistingWindow(winName);
        if (window is not null)
            ShowAgain(window, param);
        else
            window = Create(winName, param);
        if (window is null)
            return;
        window.IsSystemWindow = false;
        _openedSysWindow[winName] = false;
    }

    /// <summary>Opens a window with another sorting order, as <see cref="UIBaseWindow.SetLayerDirectIndex"/> does.</summary>
    /// <param name="layer">The sorting order; 0 for the usual one.</param>
    public void ShowWindowLayer(string winName, int layer, params object?[] param)
    {
        ShowWindow(winName, param);
        if (layer != 0)
            GetExistingWindow(winName)?.SetLayerDirectIndex(layer);
    }

    /// <summary>False if the window needs a missing patch; the player is then asked to download it.</summary>
    protected bool CheckWindowDownloaded(string winName)
    {
        var patch = UIHelper.GetWindowPatchId(winName);
        // The message box that offers the patch must not need one itself.
        if (patch < 0 || winName == UIWidgetHelp.NoticeWindow || zpatch.ZPatchManager.Instance.IsPatchDownloaded(patch))
            return true;
        var text = UIWidgetHelp.OfferPatch(patch);
        GameDebug.LogError($"{text}(winName: {winName}, patch: {patch})");
        return false;
    }

    /// <summary>Forgets a window that cannot load, so that it can be opened again.</summary>
    internal void GiveUpLoading(UIBaseWindow window, string reason)
    {
        if (GetExistingWindow(window.mWndName) != window)
            return;
        GameDebug.LogError($"{window.mWndName} does not open: {reason}");
        Discard(window);
    }

    private void Discard(UIBaseWindow window)
    {
        EngineObject.DestroyNow(window.mUIObject);
        RemoveWindowDynOrder(window);
        Forget(window);
        ReturnFrom(window.mWndName);
    }

    private void WarnOfModalWindow(string winName)
    {
        if (ModalWindow is { IsShow: true })
            GameDebug.LogWarning($"当前有模态窗口{ModalWindow.mWndName}打开，所以{winName}无法打开");
    }

    /// <summary>Handles another request for a window that is still loading: keeps the first parameters, and drops a request to close it.</summary>
    private void KeepLoading(string winName)
    {
        GameDebug.Log("当前窗口正在加载中:" + winName);
        if (_closeAfterLoad.Remove(winName) && GetExistingWindow(winName) is { } window)
            SetWindowDynOrder(window);
    }

    private void ShowAgain(UIBaseWindow window, object?[] param)
    {
        if (window.WinState != WinowState.ResLoadDone)
            return;
        window.ShowParam = param;
        MainCtrl!.PlaceSharedWidgets(window, isNew: false);
        TryShow(window);
    }

    private UIBaseWindow? Create(string winName, object?[] param)
    {
        UIBaseWindow? window = null;
        try
        {
            window = Make(winName);
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"UIManager.CreateWindow error:{winName} {failure}");
            return null;
        }

        if (window is null)
        {
            GameDebug.LogError("UIManager.CreateWindow error:" + winName);
            return null;
        }
        if (window.WinState != WinowState.ResNoLoad)
            return window;

        SetWindowDynOrder(window);
        window.ShowParam = param;
        _windows[winName] = window;
        window.WinState = WinowState.ResLoading;
        _loadingWindows.Add(winName);
        MainCtrl!.StartRoutine(MainCtrl.CreateWindowFromTemplate(window.mWndName, window), nameof(UIMainCtrl.CreateWindowFromTemplate));
        return window;
    }

    /// <summary>A script module with the window's name takes precedence over a class.</summary>
    private UIBaseWindow? Make(string winName)
    {
        var module = UIHelper.ModuleName(UIHelper.GetLuaWindowPath(winName), winName);
        return IsLuaScriptExist(module) ? new UILuaBaseWindow(winName, module) : WindowClasses.Make<UIBaseWindow>(winName);
    }

    /// <summary>Called when the interface root has placed the window's template.</summary>
    private void OnLoaded(ClientEventBaseArgs? args)
    {
        if (args?.Arg is not UIBaseWindow window)
            return;
        var name = window.mWndName;
        if (GetExistingWindow(name) != window)
        {
            // The window was forgotten meanwhile; another one of its name may already be loading.
            EngineObject.DestroyNow(window.mUIObject);
            return;
        }
        if (NetReconnect.Instance.IsReconnect && name != ReconnectWindow)
        {
            Discard(window);
            return;
        }

        _loadingWindows.Remove(name);
        if (TryInit(window) && MayShow(window))
        {
            if (window.IsModal)
                ModalWindow = window;
            if (IsOpenedSysWindow(name) && name != GlobalConfig.MainPanel && !window.IsShow && !_closeAfterLoad.Contains(name))
                AnimHideMainMapWindow();
            TryShow(window);
        }
        if (_closeAfterLoad.Remove(name))
            CloseWindow(name);
    }

    /// <summary>False if another window is open and modal. The new window then stays hidden until it is requested again.</summary>
    private bool MayShow(UIBaseWindow window)
    {
        if (ModalWindow is null || ModalWindow == window)
            return true;
        window.WaitUnseen();
        return false;
    }

    private bool TryInit(UIBaseWindow window) => Try(window, static window => window.InitData());

    private bool TryShow(UIBaseWindow window) => Try(window, static window => window.Show());

    /// <summary>Runs a step of opening. Removes the window if the step fails, so that nothing half-built stays on the screen.</summary>
    private bool Try(UIBaseWindow window, Action<UIBaseWindow> step)
    {
        try
        {
            step(window);
            return true;
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"{window.mWndName} does not open: {failure}");
            DestroyWindow(window.mWndName);
            ReturnFrom(window.mWndName);
            return false;
        }
    }
}
