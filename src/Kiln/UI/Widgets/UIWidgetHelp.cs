using Hearth;
using zr.ui.wui;

namespace zr.ui;

/// <summary>Small services of the interface that many features need, such as message boxes, window decorations and numbers as text.</summary>
[ScriptVisible]
public partial class UIWidgetHelp : Singleton<UIWidgetHelp>
{
    public const string NoticeWindow = "UINoticeWindow";

    private const string PatchWindow = "UIPatchWindow";

    static UIWidgetHelp() => Kiln.Singletons.Register(() =>
    {
        BlockOtherNoticeDlg = ToggleValue = false;
        NoticeDlgAutoCancelTime = NoticeDlgAutoOKTime = 0;
        NoticeDlgAlignment = TextAnchor.MiddleLeft;
    });

    /// <summary>Groups of widgets that can be dragged onto each other, for scripts.</summary>
    [ScriptVisible]
    public enum DragDropGroup
    {
        Player = 1,
        Bag = 2,
        WareHouse = 3,
        TempBag = 4,
    }

    /// <summary>While set, no message box opens. Answering a box clears it.</summary>
    public static bool BlockOtherNoticeDlg { get; set; }

    /// <summary>Seconds after which the next message box presses Cancel by itself; 0 for never.</summary>
    public static int NoticeDlgAutoCancelTime { get; set; }

    /// <summary>Seconds after which the next message box presses OK by itself; 0 for never.</summary>
    public static int NoticeDlgAutoOKTime { get; set; }

    /// <summary>Alignment of the text in the next message box.</summary>
    public static TextAnchor NoticeDlgAlignment { get; set; } = TextAnchor.MiddleLeft;

    /// <summary>The check box's state in the last answered message box.</summary>
    public static bool ToggleValue { get; set; }

    public static void SetBlockNoticeDlg(bool block) => BlockOtherNoticeDlg = block;

    /// <summary>Shows a message box; empty button texts are replaced by the usual ones.</summary>
    /// <returns>False if the box was refused.</returns>
    public bool ShowNoticeDlg(
        EWindowType window_type = EWindowType.WT_OK, string title = "", string content = "",
        UINoticeWindow.OkBtnClickedDelegate? ok_callback = null, object? ok_callback_param = null,
        UINoticeWindow.CancelBtnClickedDelegate? cancel_callback = null, object? cancel_callback_param = null,
        string ok_btn_text = "", string cancel_btn_text = "", string toggle_text = "", bool toggle_isOn = false,
        UINoticeWindow.OkBtnWithToggleClickedDelegate? ok_with_toggle_callback = null, string wnd_name = NoticeWindow,
        UINoticeWindow.OnClickToggleDelegate? on_click_toggle_delegate = null)
    {
        if (BlockOtherNoticeDlg)
            return false;
        if (string.IsNullOrEmpty(ok_btn_text))
            ok_btn_text = TextHelper.BtnConfirm;
        if (string.IsNullOrEmpty(cancel_btn_text))
            cancel_btn_text = TextHelper.BtnCancel;
        UIManager.Instance.ShowWindow(
            wnd_name, window_type, title, content, ok_callback, ok_callback_param, cancel_callback, cancel_callback_param,
            ok_btn_text, cancel_btn_text, toggle_text, toggle_isOn, ok_with_toggle_callback, on_click_toggle_delegate);
        return true;
    }

    public bool ShowNoticeDlg(
        EWindowType window_type, string text, UINoticeWindow.OkBtnClickedDelegate? ok_callback, object? ok_callback_param) =>
        ShowNoticeDlg(window_type, text, ok_callback, ok_callback_param, NoticeWindow);

    public bool ShowNoticeDlg(
        EWindowType window_type, string text, UINoticeWindow.OkBtnClickedDelegate? ok_callback, object? ok_callback_param,
        string wnd_name) =>
        ShowNoticeDlg(window_type, "", text, ok_callback, ok_callback_param, wnd_name: wnd_name);

    /// <summary>Shows a message box with an OK button.</summary>
    public void ShowNoticeDlg(string text, UINoticeWindow.OkBtnClickedDelegate? ok_callback = null, object? ok_callback_param = null) =>
        ShowNoticeDlg(EWindowType.WT_OK, text, ok_callback, ok_callback_param);

    public void HideNoticeDlg(string wnd_name = NoticeWindow) => UIManager.Instance.CloseWindow(wnd_name);

    public void Reset()
    {
    }

    /// <summary>Does nothing: bubbles belong to the head-up display.</summary>
    public void ShowBubbleDlg(Transform target, string content)
    {
    }

    /// <summary>Tells the player that a part of the game must be downloaded first, and opens the download.</summary>
    /// <returns>The text that the player was shown.</returns>
    internal static string OfferPatch(int patch)
    {
        var text = TextHelper.GetConstText("DOWNLOAD_PATCH_TIPS");
        Instance.ShowNoticeDlg(
            EWindowType.WT_OK_DisableCloseBtn, text, _ => UIManager.Instance.ShowSysWindow(PatchWindow, patch), null);
        return text;
    }
}
