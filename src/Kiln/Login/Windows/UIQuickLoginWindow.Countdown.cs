/*
 * Counts down in the login window and, when no time remains, closes the server list and the
 * notices and runs the same handler as a click on the login button. Starting a countdown destroys
 * the previous one, so the window holds one timer at most.
 */
namespace zr.ui.wui;

/// <remarks>An automatic login that presses the button after some seconds; scripts start it.</remarks>
public partial class UIQuickLoginWindow
{
    /// <summary>Seconds before the automatic login.</summary>
    private int _autoLoginTime;
    private Utils.Timer? _autoLogin;

    public void StartLoginTimer()
    {
        DestroyTimer();
        _autoLogin = new Utils.Timer(_autoLoginTime * 1000, false, 1000, OnAutoLogin);
        _countdown.SceneObject.SetActive(true);
    }

    public void PauseTime() => Pause(true);

    public void ResumeTime() => Pause(false);

    public void DestroyTimer()
    {
        _autoLogin?.Destroy();
        _autoLogin = null;
    }

    private void Pause(bool isPaused)
    {
        if (_autoLogin != null)
            _autoLogin.Pause = isPaused;
    }

    private void OnAutoLogin(float remainTime)
    {
        // The cast comes before the division, so 2999 milliseconds left show as (2).
        _countdown.Text = $"({Number((int)remainTime / 1000)})";
        if (remainTime > 0)
            return;

        UIManager.Instance.CloseWindow(ServerListWindow);
        UIManager.Instance.CloseWindow("UILoginNoticeWindow");
        DestroyTimer();
        _countdown.SceneObject.SetActive(false);
        OnClickLoginButton();
    }
}
