/*
 * Keeps the preview button in step with the system that SysPreviewManager names as current.
 * CheckDisplaySysConfig loads that system and its preview into fields, and SetUI draws from these
 * fields, so the two must run in this order. Enabling the display and the subscribed events both
 * run the pair. A click opens the forecast window. Between a disconnect and the reconnect, event
 * refreshes are held back.
 */
using Hearth;

namespace zr.ui.wui;

/// <summary>The main display's button for the next system: it shows first what opens the system, then its reward.</summary>
[ScriptVisible]
public class UIMainMapSysPreviewBehaviour : IUIBehaviour
{
    private const string ForecastWindow = "UIForecastWindow";

    private readonly Subscriptions _events = new();
    private Button? _button;
    private DBSysConfig.SysConfig? _system;
    private DBSysPreview.DBSysPreviewInfo? _preview;
    private bool _isReconnecting;

    private static bool IsForecastShown => UIManager.Instance.GetWindow(ForecastWindow) is not null;

    public override void InitBehaviour()
    {
        base.InitBehaviour();
        _button = Window?.FindChild<Button>("SysPreviewBtn");
        _button?.Clicked.Add(OnClickSysPreviewBtn);
        _events.Add(
            CheckAndSetUI, ClientEvent.CE_SYS_OPEN, ClientEvent.CE_SYS_CONFIG_INIT, ClientEvent.CE_SYS_PREVIEW_REWARDED_LISTS,
            ClientEvent.CE_SYS_PREVIEW_REWARD);
        _events.Add(OnNetMainDisconnect, ClientEvent.CE_NET_MAIN_DISCONNECT);
        _events.Add(OnNetReconnect, ClientEvent.CE_NET_RECONNECT);
    }

    public override void EnableBehaviour(bool isEnable)
    {
        base.EnableBehaviour(isEnable);
        if (!isEnable)
            return;
        CheckDisplaySysConfig();
        SetUI();
    }

    public override void DestroyBehaviour()
    {
        (_system, _preview) = (null, null);
        _events.Clear();
        base.DestroyBehaviour();
    }

    /// <summary>
    /// Id 0 means that there is no current system. Both fields then become null, so nothing of the
    /// previous system remains for SetUI.
    /// </summary>
    public void CheckDisplaySysConfig()
    {
        var id = SysPreviewManager.Instance.GetCurrentSysId();
        _system = id == 0 ? null : DBSysConfig.Instance?.GetConfigById(id);
        _preview = id == 0 ? null : DBManager.Instance.GetDB<DBSysPreview>()?.GetData(id);
    }

    public void SetUI()
    {
        if (Window is null)
            return;
        _button.SetShown(_system is not null);
        if (_system is null)
        {
            // The window belongs to the current system, so it closes along with the button.
            if (IsForecastShown)
                UIManager.Instance.CloseWindow(ForecastWindow);
            return;
        }
        _button.FindPart<Image>("SysIcon").SetPicture(Window.LoadSprite(_system.BtnSprite), atOwnSize: true);
        _button.FindPart<Label>("NameLabel")?.Text = _system.BtnText;
        var condition = _button.FindPart<Label>("LevelLabel");
        condition?.Text = _preview?.Notice ?? "";
        // Exactly one of the two shows: the condition before the system is open, the panel
        // afterwards.
        condition.SetShown(!_system.IsOpened);
        _button.FindPart("Panel").SetShown(_system.IsOpened);
    }

    public void CheckAndSetUI(CEventBaseArgs? args)
    {
        // Refreshes dropped here are not queued. EnableBehaviour or OnNetReconnect catches up by
        // reading the current state.
        if (!IsEnable || _isReconnecting)
            return;
        CheckDisplaySysConfig();
        SetUI();
        // Tested after SetUI, which closes the window when no system is left; an earlier test
        // would bring it back.
        if (IsForecastShown)
            OnClickSysPreviewBtn();
    }

    public void OnClickSysPreviewBtn() => UIManager.Instance.ShowWindow(ForecastWindow);

    public void OnNetMainDisconnect(CEventBaseArgs? args) => _isReconnecting = true;

    public void OnNetReconnect(CEventBaseArgs? args)
    {
        // Must be cleared first, or CheckAndSetUI would return at once.
        _isReconnecting = false;
        CheckAndSetUI(args);
    }
}
