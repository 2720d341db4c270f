namespace zr.ui.wui;

/// <summary>Windows that represent a system of the game: the main display makes room for them, and returns after the last.</summary>
public partial class UIManager
{
    private const string ChatWindow = "UIChatWindow";

    /// <summary>Seconds of the sound's transition between the world and a window.</summary>
    private const float SoundChangeTime = 0.5f;

    /// <summary>Open system windows, in the order of opening.</summary>
    private readonly List<string> _openingSysWin = [];

    /// <summary>Whether each window was last opened as a system. The chat never counts as one.</summary>
    private readonly Dictionary<string, bool> _openedSysWindow = [];

    /// <summary>The window that opens next in place of the main display; set by scripts.</summary>
    public string IsBackMainMapShowWin { get; set; } = "";

    /// <summary>Whether the mercenary's panel replaces the main display in this instance.</summary>
    private static bool IsMercenaryInstance =>
        InstanceManager.Instance.InstanceInfo?.mWarSubType == GameConst.WAR_SUBTYPE_MERCENARY;

    public void ShowSysWindow(string winName, params object?[] param) => ShowSysWindowEx(winName, true, param);

    /// <param name="mainmap_switch">Whether the main display moves away for the window.</param>
    public void ShowSysWindowEx(string winName, bool mainmap_switch, params object?[] param)
    {
        if (!CheckWindowDownloaded(winName))
            return;
        WarnOfModalWindow(winName);
        UIHelper.UpdateIndependentSysWndCanvasAlpha(0, winName);
        UINavgationCtrl.Instance.Push(winName, true, param);
        ClientEventMgr.FireWith(ClientEvent.OPEN_SYS_WIN, winName);
        if (!_openingSysWin.Contains(winName))
            _openingSysWin.Add(winName);
        if (GetExistingWindow(winName) is not { } window)
        {
            ReturnFrom(winName);
            return;
        }

        window.IsSystemWindow = true;
        window.IsMainmapSwitch = mainmap_switch;
        if (winName != ChatWindow)
            _openedSysWindow[winName] = true;
        if (winName == GlobalConfig.MainPanel)
            ReturnToMainMap();
        else if (mainmap_switch)
            AnimHideMainMapWindow();
    }

    /// <param name="needCheckAnimShowMainmapWin">Whether to close the window as well, and return to the previous one or to the main display.</param>
    public void CloseSysWindow(string winName, bool needCheckAnimShowMainmapWin = true)
    {
        if (needCheckAnimShowMainmapWin && _loadingWindows.Contains(winName))
        {
            ReturnFrom(winName);
            return;
        }

        var isShown = GetWindow(winName) is not null;
        _openingSysWin.Remove(winName);
        if (!isShown)
            return;
        ClientEventMgr.FireWith(ClientEvent.CLOSE_SYS_WIN, winName);
        UIHelper.UpdateIndependentSysWndCanvasAlpha(1, winName);
        if (needCheckAnimShowMainmapWin && CheckNeedReShowMainmapWin(winName))
            AnimShowMainMapWindow();
        ClientEventMgr.FireWith(ClientEvent.CLOSE_WIN, winName);
    }

    public bool IsOpenedSysWindow(string wnd_name) =>
        !(IsMercenaryInstance && wnd_name == GlobalConfig.MercenaryMainPanel) && _openedSysWindow.GetValueOrDefault(wnd_name);

    /// <summary>Whether any system window except the main display and the chat is shown. Always false in a mercenary's instance.</summary>
    public bool IsOpeningSysWinExceptMainmapWin() =>
        !IsMercenaryInstance && IsAnyShown(name => name != ChatWindow);

    /// <summary>Whether any system window except the main display and the independent windows is shown.</summary>
    public bool ExistenceOnDisplaySysWnd() => IsAnyShown(name => !UIHelper.IsIndependentSysWindow(name));

    /// <summary>Whether the window opens invisibly, since another system window is shown.</summary>
    public bool IsFalseShowSysWnd(string name) => UIHelper.IsIndependentSysWindow(name) && IsAnyShown(other => other != name);

    /// <summary>Undoes the opening of a system window that has failed, or is no longer wanted while it loads: whatever made room for it returns.</summary>
    private void ReturnFrom(string winName)
    {
        if (!_openingSysWin.Remove(winName))
            return;
        UIHelper.UpdateIndependentSysWndCanvasAlpha(1, winName);
        if (CheckNeedReShowMainmapWin(winName))
            AnimShowMainMapWindow();
    }

    private bool IsAnyShown(Func<string, bool> counts)
    {
        foreach (var name in _openingSysWin)
            if (name != GlobalConfig.MainPanel && counts(name) && GetWindow(name) is not null)
                return true;
        return false;
    }

    private void ReturnToMainMap()
    {
        if (IsBackMainMapShowWin.Length == 0 || SceneHelp.Instance.IsInInstance)
            AnimShowMainMapWindow();
        else
            ShowSysWindowEx(IsBackMainMapShowWin, true);
    }

    /// <summary>Closes the window and goes back; true if that leads to the main display.</summary>
    private bool CheckNeedReShowMainmapWin(string will_close_win_name)
    {
        var stack = UINavgationCtrl.Instance;
        return !stack.Pop(will_close_win_name)
            && will_close_win_name != GlobalConfig.MainPanel
            && stack.GetStackLen() == 0
            && !IsOpeningSysWinExceptMainmapWin();
    }

    private static void AnimHideMainMapWindow() => SwitchMainMap("normal", "UI_widnow_mix", false);

    private static void AnimShowMainMapWindow() => SwitchMainMap("UI_widnow_mix", "normal", true);

    /// <summary>Changes the sound; the main display's scripts play the animation.</summary>
    private static void SwitchMainMap(string fromSound, string toSound, bool shows)
    {
        var audio = AudioManager.Instance;
        audio.TransitionSnapshots(audio.GetAudioMixerSnapshot(fromSound), audio.GetAudioMixerSnapshot(toSound), SoundChangeTime);
        ClientEventMgr.FireWith(ClientEvent.CE_MAINMAP_SWITCH_ANIMATION, shows);
    }
}
