/*
 * Retires windows in two stages. Closing leaves a window in _windows, so opening it again can
 * reuse it without loading; the timer begun by StartSweep later destroys windows whose delay has
 * run out. A window that is still loading only has its name put in _closeAfterLoad, and OnLoaded
 * calls CloseWindow again once the template has arrived. Destruction goes through DestroyNow and
 * then Forget, which drops the name from the collections shared with the opening code.
 */
using Hearth;
using Timer = Utils.Timer;

namespace zr.ui.wui;

/// <summary>Closes windows, and destroys those that have been closed long enough.</summary>
public partial class UIManager
{
    /// <summary>Seconds between two searches for windows to destroy.</summary>
    private const float SweepPeriod = 5;

    /// <summary>Sub windows that do not reopen with their parent.</summary>
    private static readonly string[] _notBackedUp = ["UIGoodsTipsWindow", "UIEquipmentTipsWindow"];

    private Timer? _sweep;

    public void CloseWindow(string name)
    {
        if (GetExistingWindow(name) is not { } window)
            return;
        CrashReporter.Info("close window: " + name);
        ClientEventMgr.FireWith(ClientEvent.NOTICE_UISCENE_CLOSE_WIN, name);
        // Sub windows still loading are marked even if the parent is loading too; loaded ones are
        // closed further down by CloseSubWindows.
        foreach (var sub in window.SubWindow)
            CloseAfterLoad(sub);
        if (CloseAfterLoad(name))
        {
            // Create gave the order before loading began; KeepLoading assigns a new one if the
            // window is requested again in time.
            RemoveWindowDynOrder(window);
            return;
        }
        if (!window.IsShow)
            return;

        CloseNow(window);
        // While ModalWindow is set, MayShow keeps other newly loaded windows hidden.
        if (window.IsModal)
            ModalWindow = null;
        CloseSubWindows(window);
        if (!IsOpeningSysWinExceptMainmapWin() && UINavgationCtrl.Instance.GetStackLen() > 0)
            AnimShowMainMapWindow();
        ClientEventMgr.FireWith(ClientEvent.CLOSE_WIN, name);
    }

    /// <summary>Offers Escape to the open windows, from the topmost down, until one uses the key.</summary>
    /// <returns>False if no open window uses the key.</returns>
    public bool CloseTopWindow()
    {
        var shown = _windows.Values.Where(window => window.IsShow && window.GetCanvasAlpha() > 0);
        // A window without a canvas yields null, which sorts last in descending order.
        foreach (var window in shown.OrderByDescending(window => window.GetCanvas()?.SortingOrder).ToArray())
        {
            if (window.TakeEscape())
                return true;
            if (window.ReturnHandle != 1)
                continue;
            CloseForGood(window, goesBack: true);
            return true;
        }
        return false;
    }

    /// <summary>Destroys a loaded window at once.</summary>
    public void DestroyWindow(string name)
    {
        if (GetExistingWindow(name) is not { } window)
        {
            GameDebug.LogWarning($"DestroyWindow {name} is null");
            return;
        }
        // A window whose template has not arrived stays registered, so that OnLoaded still
        // recognises it.
        if (!window.mUIObject.IsAlive())
            return;
        DestroyNow(window);
        Forget(window);
    }

    private static void CloseNow(UIBaseWindow window) => Guard.Run(static window => window.Close(), window);

    private static void DestroyNow(UIBaseWindow window)
    {
        // The window's own Destroy runs first, while its scene object still exists.
        Guard.Run(static window => window.Destroy(), window);
        EngineObject.DestroyNow(window.mUIObject);
    }

    /// <returns>True if the window is loading and was not yet marked to be closed.</returns>
    private bool CloseAfterLoad(string name)
    {
        if (!_loadingWindows.Contains(name) || _closeAfterLoad.Contains(name))
            return false;
        // The check above keeps names unique in this list, so a single Remove fully cancels the
        // mark.
        _closeAfterLoad.Add(name);
        return true;
    }

    private void CloseSubWindows(UIBaseWindow window)
    {
        window.BackupOpenSubWindows.Clear();
        foreach (var name in window.SubWindow)
        {
            if (GetExistingWindow(name) is not { } sub)
                continue;
            ClientEventMgr.FireWith(ClientEvent.NOTICE_UISCENE_CLOSE_WIN, name);
            // Must precede CloseNow, since it records which sub windows are shown and with what
            // parameters.
            if (sub.IsShow && !_notBackedUp.Contains(name))
                window.BackupOpenSubWindows.Add(new UIBaseWindow.BackupWin { WinName = name, ShowParam = sub.ShowParam });
            CloseNow(sub);
        }
    }

    private void Forget(UIBaseWindow window)
    {
        var name = window.mWndName;
        // The backdrop of a window that was never closed must not stay visible.
        if (window.WindowCloseTime == -1)
            ClientEventMgr.FireWith(ClientEvent.NOTICE_UISCENE_CLOSE_WIN, name);
        _windows.Remove(name);
        _loadingWindows.Remove(name);
        _closeAfterLoad.Remove(name);
    }

    private void StartSweep()
    {
        // Stops an earlier timer, so that repeated calls leave one sweep running.
        _sweep?.Destroy();
        _sweep = new Timer(SweepPeriod * 1000, true, float.PositiveInfinity, Sweep);
    }

    private void Sweep(float remaining)
    {
        if (remaining > 0)
            return;
        // Collected first because Forget removes entries from _windows, which would disturb the
        // loop by index.
        var windows = KilnEngine.Pool<UIBaseWindow>.List.New();
        for (var i = 0; i < _windows.Count; i++)
            if (IsOver(_windows.GetAt(i).Value))
                windows.Add(_windows.GetAt(i).Value);
        foreach (var window in windows)
        {
            DestroyNow(window);
            Forget(window);
        }
        KilnEngine.Pool<UIBaseWindow>.List.Free(windows);
    }

    private static bool IsOver(UIBaseWindow window)
    {
        // Applies to global windows too: the object is gone although loading had finished.
        if (!window.mUIObject.IsAlive() && window.IsLoadDone)
            return true;
        // A window closed at 100 with a delay of 30 stays at 130 and goes at the first sweep after
        // that.
        return window is { IsGlobal: false, IsShow: false, WindowCloseTime: not -1 }
            && Application.Clock.RealTime > window.WindowCloseTime + window.DestroyDelayTime;
    }
}
