/*
 * Asks or tells the player something, with texts, buttons and callbacks taken from a positional
 * parameter array. InitUI finds the widgets and wires the clicks, ResetUI reads the array and
 * starts the countdowns, and HideUI and UnInitUI stop them. A click and a countdown that runs out
 * both end in OnOk or OnCancel, which close the box, store the answer in UIWidgetHelp and then
 * call back. The static countdown times and alignment in UIWidgetHelp hold for one showing and are
 * shared with the derived boxes.
 */
using Hearth;
using Timer = Utils.Timer;

namespace zr.ui.wui;

/// <summary>The game's message box: a text with up to three buttons, a check box and countdowns.</summary>
/// <remarks><see cref="UIWidgetHelp"/> assembles the show parameters, which the box reads each time it is shown.</remarks>
[ScriptVisible]
public partial class UINoticeWindow : UIBaseWindow
{
    /// <summary>Distance of each of two buttons from the middle.</summary>
    private const float ButtonX = 130;

    private Button? _ok;
    private Button? _cancel;
    private Button? _close;
    private Button? _mask;
    private Label? _title;
    private Label? _content;
    private Image? _titleBg;
    private Toggle? _toggle;
    private Label? _toggleText;
    private Countdown? _okCountdown;
    private Countdown? _cancelCountdown;
    /// <summary>
    /// Type, title and content are kept beside their widgets, so values set before the widgets are
    /// found are not lost: InitUI assigns them again.
    /// </summary>
    private EWindowType _type;
    private string _titleString = "";
    private string _contentString = "";

    public OkBtnClickedDelegate? OKCallback { get; set; }
    public object? OKCallbackParam { get; set; }
    public CancelBtnClickedDelegate? CancelCallback { get; set; }
    public object? CancelCallbackParam { get; set; }
    public OkBtnWithToggleClickedDelegate? OKWithToggleCallback { get; set; }
    public OnClickToggleDelegate? OnClickToggleCallback { get; set; }

    public string TitleText
    {
        get => _title?.Text ?? "";
        set
        {
            _titleString = value ?? "";
            if (_title.IsAlive())
            {
                _title.Text = _titleString;
                // An empty title takes up no space in the box.
                _title.SceneObject.SetActive(_titleString.Length > 0);
            }
            if (_titleBg.IsAlive())
                _titleBg.Enabled = _titleString.Length > 0;
        }
    }

    public string ContentText
    {
        get => _content?.Text ?? "";
        set
        {
            _contentString = value ?? "";
            if (_content.IsAlive())
                _content.Text = _contentString;
        }
    }

    public string OKButtonText
    {
        // Not remembered, unlike the title: without a live button the value is dropped.
        set => SetLabel(_ok, value, TextHelper.BtnConfirm);
    }

    public string CancelButtonText
    {
        set => SetLabel(_cancel, value, TextHelper.BtnCancel);
    }

    public string ToggleText
    {
        set
        {
            if (_toggleText.IsAlive())
                _toggleText.Text = string.IsNullOrEmpty(value) ? TextHelper.GetConstText("NO_LONGER_SHOW_REMIND") : value;
        }
    }

    public bool ToggleIsOn
    {
        set
        {
            if (_toggle.IsAlive())
                _toggle.IsOn = value;
        }
    }

    /// <summary>Which buttons the box has, and whether it can be closed without an answer.</summary>
    public EWindowType NoticeWindowType
    {
        get => _type;
        set
        {
            _type = value;
            // The type is already stored, so an early call takes effect when InitUI repeats it. If
            // one of the five widgets is missing, none is changed.
            if (!_ok.IsAlive() || !_cancel.IsAlive() || !_close.IsAlive() || !_mask.IsAlive() || !_toggle.IsAlive())
                return;
            _close.SceneObject.SetActive(value.HasFlag(EWindowType.SH_CloseBtn));
            // WT_No_Button is compared directly because HasFlag with a zero value is always true.
            // WT_OK (3) leaves both clickable; WT_OK_DisableCloseBtn (10) disables both.
            _close.Enabled = _mask.Enabled = value != EWindowType.WT_No_Button && !value.HasFlag(EWindowType.SH_DisableClose);
            _toggle.SceneObject.SetActive(value.HasFlag(EWindowType.SH_Toggle));
            PlaceButtons(_ok, _cancel, value.HasFlag(EWindowType.SH_OKBtn), value.HasFlag(EWindowType.SH_CancelBtn));
        }
    }

    public override void InitUI()
    {
        base.InitUI();
        _ok = FindButton("OKButton", OnOk);
        _cancel = FindButton("CancelButton", OnCancel);
        _close = FindButton("CloseButton", Close);
        _mask = FindButton("mask", Close);
        _title = FindChild<Label>("TitleText");
        _content = FindChild<Label>("ContentText");
        _titleBg = FindChild<Image>("TitleBg");
        _toggle = FindChild<Toggle>("Toggle");
        _toggleText = FindChild<Label>("ToggleText");
        _okCountdown = new Countdown(FindChild<Label>("OKCountDownText"), OnOk);
        _cancelCountdown = new Countdown(FindChild<Label>("CancelCountDownText"), OnCancel);
        NoticeWindowType = _type;
        TitleText = _titleString;
        ContentText = _contentString;
    }

    public override void ResetUI()
    {
        base.ResetUI();
        // Without parameters the box keeps the texts, buttons and callbacks of its last showing,
        // and no countdown starts.
        if (ShowParam is null)
            return;
        // The index is the contract with whoever fills the array: moving an entry there means
        // changing its number here.
        NoticeWindowType = Param(0, EWindowType.WT_No_Button);
        TitleText = Param(1, "");
        ContentText = Param(2, "");
        OKCallback = Param<OkBtnClickedDelegate?>(3, null);
        OKCallbackParam = Param<object?>(4, null);
        CancelCallback = Param<CancelBtnClickedDelegate?>(5, null);
        CancelCallbackParam = Param<object?>(6, null);
        OKButtonText = Param(7, "");
        CancelButtonText = Param(8, "");
        ToggleText = Param(9, "");
        ToggleIsOn = Param(10, false);
        OKWithToggleCallback = Param<OkBtnWithToggleClickedDelegate?>(11, null);
        OnClickToggleCallback = Param<OnClickToggleDelegate?>(12, null);

        _okCountdown?.Start(UIWidgetHelp.NoticeDlgAutoOKTime);
        _cancelCountdown?.Start(UIWidgetHelp.NoticeDlgAutoCancelTime);
        // Cleared only after both countdowns have read them, so that the next box does not press
        // its own buttons.
        UIWidgetHelp.NoticeDlgAutoOKTime = UIWidgetHelp.NoticeDlgAutoCancelTime = 0;
        if (_content.IsAlive())
            _content.Anchor = UIWidgetHelp.NoticeDlgAlignment;
        UIWidgetHelp.NoticeDlgAlignment = TextAnchor.MiddleLeft;
    }

    public override void HideUI()
    {
        base.HideUI();
        // Also clears the static times, so a time set before hiding does not reach a later
        // showing.
        StopCountdowns();
    }

    public override void UnInitUI()
    {
        base.UnInitUI();
        // InitUI adds a handler to each button it finds; one left behind would answer a second
        // time if the same button were set up again.
        foreach (var button in (Button?[])[_ok, _cancel, _close, _mask])
            button?.Clicked.RemoveAll();
        StopCountdowns();
    }

    /// <summary>Escape answers a question with no, and closes a box that needs no answer. Any other box stays, with all windows below it.</summary>
    public override bool TakeEscape()
    {
        // WT_OK_Cancel (7) answers no, WT_OK (3) closes without a callback, and
        // WT_OK_DisableCloseBtn (10) does neither.
        if (_cancel is { SceneObject.ActiveSelf: true })
            OnCancel();
        else if (_mask is { Enabled: true })
            Close();
        return true;
    }

    private static void SetLabel(Button? button, string value, string usual)
    {
        if (button.IsAlive() && button.Transform.Find("Text")?.GetComponent<Label>() is { } label)
            label.Text = string.IsNullOrEmpty(value) ? usual : value;
    }

    /// <summary>Puts OK and Cancel on one line, and a single one of them in the middle.</summary>
    private static void PlaceButtons(Button ok, Button cancel, bool hasOk, bool hasCancel)
    {
        // OK gives the height for both. With two buttons OK goes to 130 and Cancel to -130; a
        // single one goes to 0.
        var line = ok.Transform.LocalPosition;
        if (hasOk)
            ok.Transform.LocalPosition = line with { X = hasCancel ? ButtonX : 0 };
        if (!hasOk || hasCancel)
        {
            var place = hasOk ? line : cancel.Transform.LocalPosition;
            cancel.Transform.LocalPosition = place with { X = hasCancel && !hasOk ? 0 : -ButtonX };
        }
        ok.SceneObject.SetActive(hasOk);
        cancel.SceneObject.SetActive(hasCancel);
    }

    private Button? FindButton(string name, Action onClick)
    {
        var button = FindChild<Button>(name);
        button?.Clicked.Add(onClick);
        return button;
    }

    /// <summary>
    /// A short array, a null entry and an entry of another type all give the usual value. ShowParam
    /// must not be null, which ResetUI checks first.
    /// </summary>
    private T Param<T>(int index, T usual) => index < ShowParam!.Length && ShowParam[index] is T value ? value : usual;

    private void OnOk()
    {
        // Reads the callbacks before closing, since one may ask the next question in this same window.
        var (onToggle, onOk, onOkWithToggle, param) = (OnClickToggleCallback, OKCallback, OKWithToggleCallback, OKCallbackParam);
        Close();
        var isOn = _toggle is { IsOn: true };
        // Comes before the callbacks, so they can read ToggleValue, and a block that one of them
        // sets for its own question is not lifted again.
        Answer(isOn);
        onToggle?.Invoke(isOn);
        onOk?.Invoke(param);
        if (_toggle.IsAlive())
            onOkWithToggle?.Invoke(isOn, param);
    }

    private void OnCancel()
    {
        Close();
        Answer(_toggle is { IsOn: true });
        CancelCallback?.Invoke(CancelCallbackParam);
    }

    private void Answer(bool isOn)
    {
        // Without a check box, ToggleValue keeps its earlier value.
        if (_toggle.IsAlive())
            UIWidgetHelp.ToggleValue = isOn;
        UIWidgetHelp.BlockOtherNoticeDlg = false;
    }

    private void StopCountdowns()
    {
        _okCountdown?.Stop();
        _cancelCountdown?.Stop();
        UIWidgetHelp.NoticeDlgAutoOKTime = UIWidgetHelp.NoticeDlgAutoCancelTime = 0;
    }

    /// <summary>Presses a button after some seconds, and shows the time left.</summary>
    private sealed class Countdown(Label? label, Action press)
    {
        private Timer? _timer;

        public void Start(int seconds)
        {
            // A timer left from the last showing would press the button too early.
            Stop();
            if (seconds <= 0)
                return;
            Show(seconds);
            _timer = new Timer(seconds * 1000, false, 1000, OnTick);
        }

        public void Stop()
        {
            _timer?.Destroy();
            // Must precede Show(0), which writes "(0)" while a timer exists and an empty text
            // otherwise.
            _timer = null;
            Show(0);
        }

        private void OnTick(float remaining)
        {
            if (remaining > 0)
            {
                // Rounds down: 3500 left shows "(3)", and the last second shows "(0)".
                Show((int)(remaining / 1000));
                return;
            }
            // Stops before pressing, since a callback may show this box again and start a new
            // countdown, which a later stop would end.
            Stop();
            press();
        }

        private void Show(int seconds)
        {
            if (label.IsAlive())
                label.Text = seconds > 0 || _timer is not null ? $"({seconds})" : "";
        }
    }
}

/// <summary>A second message box, for questions asked while an ordinary box is open.</summary>
[ScriptVisible]
public class UINotice2Window : UINoticeWindow;

/// <summary>A third message box, for the time limits of young players.</summary>
[ScriptVisible]
public class UINotice3Window : UINoticeWindow;
