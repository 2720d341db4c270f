namespace zr.ui.wui;

/// <summary>Remembers the windows that made room for others, so that the player can return to them.</summary>
/// <remarks>The window on display is the top entry if its row supports going back. When the player returns to it, it leaves the stack.</remarks>
public class UINavgationCtrl : Singleton<UINavgationCtrl>
{
    public static readonly int StackMaxCount = 10;

    /// <summary>The stack of windows; the top entry is last.</summary>
    public readonly List<WindowStackInfo> Winds = [];

    /// <summary>A window, and how to reopen it.</summary>
    public class WindowStackInfo
    {
        public string wndName = "";
        public object?[]? param;
        public List<UIBaseWindow.BackupWin> BackupOpenSubWindow = [];
    }

    private static UIManager Windows => UIManager.Instance;

    public void Clear() => Winds.Clear();

    public void ClearStack() => Winds.Clear();

    public int GetStackLen() => Winds.Count;

    public void SetStackParam(string wnd_name, object?[]? new_show_param)
    {
        foreach (var entry in Winds)
            if (entry.wndName == wnd_name)
                entry.param = new_show_param;
    }

    /// <summary>Opens a window in place of the open ones in its layer.</summary>
    public void Push(string name, bool isSysWin, object?[]? param)
    {
        var forgets = UIHelper.IsBanBackLastPanelByWindowName(name);
        if (forgets)
            Clear();
        foreach (var window in FindWindowsToClose(name))
        {
            Remember(window);
            if (!IsMercenaryPanel(window))
                Windows.CloseWindow(window.mWndName);
        }
        if (forgets)
            Clear();

        var subWindows = UIHelper.GetWindowInitOpenSubWin(name);
        if (UIHelper.GetSupportBack(name))
        {
            Add(new WindowStackInfo { wndName = name, param = param });
            if (Winds.Count > StackMaxCount)
                Winds.RemoveRange(0, Winds.Count - StackMaxCount);
        }
        Windows.ShowWindow(name, param ?? []);
        foreach (var sub in subWindows)
            Windows.ShowWindow(sub);
        SwitchCamera(name);
    }

    /// <summary>Closes a window and reopens the one below it.</summary>
    /// <returns>True if the reopened window had been opened as a system.</returns>
    public bool Pop(string name)
    {
        if (UIHelper.GetUIOpenTypeByWindowName(name) == UIOpenType.CLOSE_MAIN_CAMERA)
            Game.Instance.SetMainCameraActive(true);
        Windows.CloseWindow(name);
        if (UIHelper.IsIndependentSysWindow(name) || Winds.Count == 0)
            return false;
        if (Winds[^1].wndName == name)
            Winds.RemoveAt(Winds.Count - 1);
        if (Winds.Count == 0)
            return false;

        var target = Winds[^1];
        var isSystem = Windows.IsOpenedSysWindow(target.wndName);
        UIManager.IsPopBackWin = true;
        try
        {
            Reopen(target, isSystem);
        }
        finally
        {
            UIManager.IsPopBackWin = false;
        }
        if (Winds.Count > 0)
            Winds.RemoveAt(Winds.Count - 1);
        return isSystem;
    }

    private static void Reopen(WindowStackInfo target, bool isSystem)
    {
        if (Windows.GetWindow(target.wndName) is null)
        {
            if (isSystem)
                Windows.ShowSysWindow(target.wndName, target.param ?? []);
            else
                Windows.ShowWindow(target.wndName, target.param ?? []);
        }
        if (UIHelper.IsBanSubWindowWhenBack(target.wndName))
            return;
        foreach (var sub in target.BackupOpenSubWindow)
            Windows.ShowWindow(sub.WinName, sub.ShowParam ?? []);
    }

    /// <summary>The open windows in the new window's layer, except independent ones and sub windows, which close with their parents.</summary>
    private static List<UIBaseWindow> FindWindowsToClose(string name)
    {
        if (UIHelper.IsIndependentSysWindow(name))
            return [];
        var open = Windows.GetNeedCloseSystemWindowsByType(UIHelper.GetUITypeByWindowName(name));
        var closing = open.FindAll(window => !UIHelper.IsIndependentSysWindow(window.mWndName));
        foreach (var sub in open.SelectMany(window => window.SubWindow))
        {
            var at = closing.FindIndex(window => window.mWndName == sub);
            if (at >= 0)
                closing.RemoveAt(at);
        }
        return closing;
    }

    private static bool IsMercenaryPanel(UIBaseWindow window) =>
        window.mWndName == GlobalConfig.MercenaryMainPanel
        && InstanceManager.Instance.InstanceInfo?.mWarSubType == GameConst.WAR_SUBTYPE_MERCENARY;

    /// <summary>Switches the world's camera off for a window that covers the world, and on for any other that is not independent.</summary>
    private static void SwitchCamera(string name)
    {
        if (UIHelper.GetUIOpenTypeByWindowName(name) == UIOpenType.CLOSE_MAIN_CAMERA)
            Game.Instance.SetMainCameraActive(false);
        else if (!UIHelper.IsIndependentSysWindow(name) && Game.Instance.MainCamera is not { Enabled: true })
            Game.Instance.SetMainCameraActive(true);
    }

    /// <summary>Adds an entry for a window that gives way to another, if it has none yet. A unique window's entry on top is replaced.</summary>
    private void Remember(UIBaseWindow window)
    {
        if (!UIHelper.GetSupportBack(window.mWndName))
            return;
        var replaces = IsOnTop(window.mWndName) && UIHelper.IsUniqueWin(window.mWndName);
        if (replaces || !Winds.Exists(entry => entry.wndName == window.mWndName))
            Add(new WindowStackInfo
            {
                wndName = window.mWndName,
                param = window.ShowParam,
                BackupOpenSubWindow = [.. window.BackupOpenSubWindows],
            });
    }

    private void Add(WindowStackInfo entry)
    {
        if (IsOnTop(entry.wndName) && UIHelper.IsUniqueWin(entry.wndName))
            Winds.RemoveAt(Winds.Count - 1);
        Winds.Add(entry);
    }

    private bool IsOnTop(string name) => Winds.Count > 0 && Winds[^1].wndName == name;
}
