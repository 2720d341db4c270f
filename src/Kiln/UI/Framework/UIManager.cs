using Hearth;

namespace zr.ui.wui;

/// <summary>Owns every window of the game: opens and closes them by name.</summary>
[ScriptVisible]
public partial class UIManager : Singleton<UIManager>
{
    /// <summary>None until the UI root has started.</summary>
    public UIMainCtrl? MainCtrl { get; set; }

    public UICacheManager UICache { get; } = new();

    /// <summary>None until the UI root has started.</summary>
    public UILoadingWindow? LoadingWindow { get; set; }

    public bool LoadingBKIsShow => false;

    public void Update()
    {
    }

    public void Reset()
    {
    }

    public void ShowWindow(string winName, params object?[] param)
    {
    }

    public void ShowSysWindow(string winName, params object?[] param)
    {
    }

    public void CloseWindow(string name)
    {
    }

    /// <summary>The window while it is shown.</summary>
    public UIBaseWindow? GetWindow(string name) => null;

    /// <summary>Closes the windows, the main head-up display only when asked.</summary>
    public void ClearUI(bool is_clear_main_ui)
    {
    }

    /// <summary>True when at least one window closed.</summary>
    public bool TryCloseAllWindow() => false;

    public void CloseAllWindowExcept(bool record)
    {
    }

    public void CloseWindowsWhenSwitchPlaneInstance()
    {
    }

    public void ShowWaitScreen(bool isShow, int wait_time)
    {
    }

    public void ShowLoadingBK(bool isShow)
    {
    }

    public void SetLoadingTip(string text)
    {
    }

    public void UpdateLoadingBar(float value)
    {
    }
}
