/*
 * Configures a jump button from text parameters and decides when it is visible. SetParams stores
 * the ids, fills the label and icon found in OnCreated, and then either shows the button for good
 * or ties it to a range of days. In the second case CheckShowQuickJump runs at once and again on
 * each CE_SYS_OPEN event, until new parameters or destruction end the subscription. A click goes
 * to the target system through RouterManager, unless SetNewClickFun has replaced that handler.
 */
using System.Globalization;
using Hearth;

namespace zr.ui.wui;

/// <summary>A button that leads from a window straight to another system, always or only on certain days.</summary>
[ScriptVisible]
public class UIQuickJump : Behaviour
{
    private string _windowParameter = "";
    private uint _origin;
    private uint _target;

    /// <summary>First and last day of use, counted from the server's opening.</summary>
    private (int First, int Last) _days;
    private bool _followsDays;

    private Button? _button;
    private Image? _icon;
    private Label? _label;
    private CanvasInfo? _sprites;

    public void SetParams(string source_img, string show_text, string win_param, string origin_id, string jump_id, string open_day)
    {
        _windowParameter = win_param;
        _origin = Number(origin_id);
        _target = Number(jump_id);
        SetQuickText(show_text);
        if (source_img.Length > 0 && _icon.IsAlive() && _sprites?.LoadSprite(source_img) is { } sprite)
            _icon.Sprite = sprite;

        // Must run before _followsDays is overwritten: the old value tells whether a subscription
        // from an earlier call exists. Without this step, a repeated call would subscribe the same
        // handler again.
        StopFollowing();
        _followsDays = open_day.Length > 0;
        if (!_followsDays)
        {
            SceneObject.SetActive(true);
            return;
        }
        _days = ReadDays(open_day);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_OPEN, CheckShowQuickJump);
        // The event may not come again for a system that is already open, so the first check is
        // made here; the handler ignores its argument, hence null.
        CheckShowQuickJump(null);
    }

    /// <summary>Shows the button if the system that it leads to is open and today is one of the button's days.</summary>
    public void CheckShowQuickJump(CEventBaseArgs? args)
    {
        var day = Game.Instance.GetOpenDay();
        // Both ends count: with days 3 and 7 the button can show on day 3 and on day 7, but not on
        // day 8.
        SceneObject.SetActive(
            SysConfigManager.Instance.CheckSysHasOpened(_target) && _days.First <= day && day <= _days.Last);
    }

    public void ClickQuickJumpBtn()
    {
        if (!SysConfigManager.Instance.CheckSysHasOpened(_target, true))
            return;
        // An empty parameter selects the call without one; a parameter that is not a number is
        // still passed on, as 0.
        if (_windowParameter.Length == 0)
            RouterManager.Instance.GenericGoToSysWindow(_target);
        else
            RouterManager.Instance.GenericGoToSysWindow(_target, Number(_windowParameter));
    }

    /// <summary>Replaces everything that a click does.</summary>
    public void SetNewClickFun(Action action)
    {
        if (!_button.IsAlive())
            return;
        _button.Clicked.RemoveAll();
        _button.Clicked.Add(action);
    }

    public uint GetOriginID() => _origin;

    public uint getJumpID() => _target;

    /// <summary>
    /// Clicks use the new target from now on, but visibility stays as it is until the next check.
    /// </summary>
    public void setJumpID(uint id) => _target = id;

    public string GetWinParam() => _windowParameter;

    public void SetWinParam(string param) => _windowParameter = param;

    public string GetQuickText() => _label?.Text ?? "";

    public void SetQuickText(string text)
    {
        if (_label.IsAlive())
            _label.Text = text;
    }

    protected override void OnCreated()
    {
        _button = UIHelper.FindChild(SceneObject, "QuickBtn")?.GetComponent<Button>();
        _icon = UIHelper.FindChild(SceneObject, "QuickImg")?.GetComponent<Image>();
        _label = UIHelper.FindChild(SceneObject, "QuickText")?.GetComponent<Label>();
        _sprites = GetComponent<CanvasInfo>();
        _button?.Clicked.Add(ClickQuickJumpBtn);
    }

    protected override void OnDestroyed() => StopFollowing();

    private void StopFollowing()
    {
        if (_followsDays)
            ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SYS_OPEN, CheckShowQuickJump);
    }

    /// <summary>Text without a pair of numbers gives days that never come.</summary>
    private static (int First, int Last) ReadDays(string text)
    {
        if (TextHelper.GetTupleFromString(text) is [var first, var last, ..] && int.TryParse(first, out var from) && int.TryParse(last, out var to))
            return (from, to);
        GameDebug.LogError("no first and last day: " + text);
        // No day can be at least int.MaxValue and at most 0, so the range test fails for every
        // day.
        return (int.MaxValue, 0);
    }

    /// <summary>0 if the text is not a number.</summary>
    private static uint Number(string text) => uint.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
