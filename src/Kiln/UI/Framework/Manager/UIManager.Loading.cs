namespace zr.ui.wui;

/// <summary>Hands on to the loading window, as soon as there is one.</summary>
public partial class UIManager
{
    /// <summary>Not among the other windows: nothing ever closes it.</summary>
    public UILoadingWindow? LoadingWindow { get; set; }

    public bool LoadingBKIsShow => LoadingWindow?.LoadingBKIsShow ?? false;

    public void SetLoadingTip(string text) => LoadingWindow?.SetLoadingTip(text);

    public void ShowLoadingBK(bool isShow) => LoadingWindow?.ShowLoadingBK(isShow);

    /// <param name="process">0 to 1.</param>
    public void UpdateLoadingBar(double process) => LoadingWindow?.UpdateLoadingBar(Math.Min(process, 1));

    /// <param name="isShow">Shows the busy sign, or hides it.</param>
    /// <param name="wait_time">Seconds after which it goes at the latest.</param>
    public void ShowWaitScreen(bool isShow, float wait_time) => LoadingWindow?.ShowWaitScreen(isShow, wait_time);
}
