namespace zr.ui.wui;

/// <summary>Forwards calls to the loading window, as soon as it exists.</summary>
public partial class UIManager
{
    /// <summary>Kept apart from the other windows, since nothing ever closes it.</summary>
    public UILoadingWindow? LoadingWindow { get; set; }

    public bool LoadingBKIsShow => LoadingWindow?.LoadingBKIsShow ?? false;

    public void SetLoadingTip(string text) => LoadingWindow?.SetLoadingTip(text);

    public void ShowLoadingBK(bool isShow) => LoadingWindow?.ShowLoadingBK(isShow);

    /// <param name="process">0 to 1.</param>
    public void UpdateLoadingBar(double process) => LoadingWindow?.UpdateLoadingBar(Math.Min(process, 1));

    /// <param name="isShow">Whether to show or hide the busy sign.</param>
    /// <param name="wait_time">Seconds after which a sign that is shown disappears at the latest.</param>
    public void ShowWaitScreen(bool isShow, float wait_time) => LoadingWindow?.ShowWaitScreen(isShow, wait_time);

    internal void HideWaitScreen() => LoadingWindow?.HideWaitScreen();
}
