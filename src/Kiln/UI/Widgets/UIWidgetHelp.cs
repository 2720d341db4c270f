using Hearth;

namespace zr.ui;

/// <summary>Opens message boxes and other small helpers of the windows.</summary>
[ScriptVisible]
public partial class UIWidgetHelp : Singleton<UIWidgetHelp>
{
    public const string NoticeWindow = "UINoticeWindow";

    public delegate void OkBtnClickedDelegate(object? param);

    /// <summary>While set, no message box opens.</summary>
    public static bool BlockOtherNoticeDlg { get; set; }

    /// <returns>False when the box was refused.</returns>
    public bool ShowNoticeDlg(
        EWindowType window_type, string text, OkBtnClickedDelegate? ok_callback, object? ok_callback_param,
        string wnd_name = NoticeWindow) => false;
}
