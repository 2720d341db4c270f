/*
 * Shows how much of GAME_OFFLINE_TIMEOUT is left, worked out from the clock at each tick instead
 * of by counting ticks, so a late tick causes no drift. Reaching zero triggers nothing here; only
 * the cancel button acts.
 */
using System.Globalization;
using Hearth;

namespace zr.ui.wui;

/// <summary>Counts down the seconds in which a lost connection may return. The reconnect itself decides when to give up.</summary>
public class UIAutoConnectWindow : UIBaseWindow
{
    private Button _cancelButton = null!;
    private Label _timeText = null!;
    private Utils.Timer? _countdown;
    private int _seconds;
    private float _start;

    public override void InitUI()
    {
        base.InitUI();
        _timeText = FindChild<Label>("TimeText")!;
        _cancelButton = FindChild<Button>("CancelButton")!;
        _cancelButton.Clicked.Add(OnClickCancelButton);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        // The window can be reset while a countdown runs; the old timer would go on ticking beside
        // the new one.
        _countdown?.Destroy();
        _seconds = (int)GameConstHelper.GetUint("GAME_OFFLINE_TIMEOUT");
        _start = Application.Clock.UnscaledTime;
        _countdown = new Utils.Timer(_seconds * 1000, false, 1000, OnTimeUpddate);
        Game.Instance.ManualCancelReconnect = false;
        ShowRemaining();
    }

    public override void HideUI() => _countdown?.Destroy();

    public override void UnInitUI()
    {
        base.UnInitUI();
        _cancelButton.Clicked.RemoveAll();
    }

    public void OnTimeUpddate(float remainTime) => ShowRemaining();

    public void OnClickCancelButton()
    {
        UIManager.Instance.CloseWindow(mWndName);
        // Outside Korea the SDK's logout is all that is done. In Korea the flag is set and the
        // game restarts with the SDK still logged in.
        if (Const.Region != RegionType.KOREA)
        {
            PQOSManager.getOSBridge().logout();
            return;
        }

        Game.Instance.ManualCancelReconnect = true;
        Game.Instance.RebotWithoutSdkLogout();
    }

    private void ShowRemaining()
    {
        var passed = (int)(Application.Clock.UnscaledTime - _start);
        // With 60 seconds allowed and 12.7 passed, this shows 48. Past the end it stays at 0.
        _timeText.Text = Math.Max(_seconds - passed, 0).ToString(CultureInfo.InvariantCulture);
    }
}
