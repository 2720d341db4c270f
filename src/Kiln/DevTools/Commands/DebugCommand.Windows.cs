/*
 * Supplies the rules for words that open and close windows and for those that show notices. Window
 * words reach the UIManager through Windows, and several of them take the window's name as first
 * parameter. Notices go to UINotice or UIWidgetHelp. ShowWindow, DelayWindows and Route check
 * their parameters before they act.
 */
using Kiln;
using zr.ui;
using zr.ui.wui;

namespace zr;

// Commands that open and close windows, and show notices.
public static partial class DebugCommand
{
    private static UIManager Windows => UIManager.Instance;

    private static CommandRule[] WindowRules() =>
    [
        new("show_win", ShowWindow) { Needs = 1 },
        new("show_sys_win", call => Windows.ShowSysWindow(call[0])) { Needs = 1 },
        new("close_win", call => Windows.CloseWindow(call[0])) { Needs = 1 },
        new("close_sys_win", call => Windows.CloseSysWindow(call[0], true)) { Needs = 1 },
        new("reloadui", call =>
        {
            // Closed first, so that the next call opens the window anew and does not find it still
            // open.
            Windows.CloseWindow(call[0]);
            Windows.ShowWindow(call[0]);
        }) { IsPrefix = true, Needs = 1, EndingWithout = CommandEnding.NotHandled },
        new("ui_delay", DelayWindows) { Needs = 1, EndingWithout = CommandEnding.NotHandled },
        new("router", Route) { Ending = CommandEnding.GoesOn },
        new("show_chip", call => Windows.ShowWindow("UIBossFragmentsWindow", call.Number<uint>(), call.Number<uint>(1))) { Needs = 2 },
        new("show_pet", call => Windows.ShowWindow("UIGetNewPetWindow", call.Number<uint>())) { Needs = 1 },
        new("show_mount", call => Windows.ShowWindow("UIGetNewMountWindow", call.Number<uint>())) { Needs = 1, Ending = CommandEnding.GoesOn },
    ];

    /// <summary>
    /// "notice_dlg" uses its first parameter as content with a blank title; without one it shows a
    /// fixed title and no content. The second parameter of "large_num_float_tips" is 1 if left out.
    /// </summary>
    private static CommandRule[] NoticeRules() =>
    [
        new("float_tips", call => UINotice.Instance.ShowMessage(call[0])) { IsPrefix = true },
        new("rolling_notice", call => UINotice.Instance.ShowRollingNotice(call[0])) { IsPrefix = true },
        new("warnning", call => UINotice.Instance.ShowWarnning(call[0])) { IsPrefix = true },
        new("danmu", call => UINotice.Instance.ShowDanmaku(call[0])) { IsPrefix = true },
        new("bottom_message", call => UINotice.Instance.ShowBottomMessage(call[0])) { IsPrefix = true },
        new("large_num_float_tips", call =>
            UINotice.Instance.ShowMessage(
                UIWidgetHelp.GetLargeNumberString(call.Number<ulong>(), call.Count > 1 ? call.Number<uint>(1) : 1))) { Needs = 1 },
        new("notice_dlg", call => UIWidgetHelp.Instance.ShowNoticeDlg(
            UINoticeWindow.EWindowType.WT_OK_DisableCloseBtn, title: call.Count > 0 ? "" : "teset", content: call.Count > 0 ? call[0] : "")),
        new("toggle_notice_dlg", _ =>
            UIWidgetHelp.Instance.ShowNoticeDlg(UINoticeWindow.EWindowType.WT_OK_Cancel_Toggle, "title", "content", toggle_text: "toggle_text")),
    ];

    /// <summary>Opens a window with up to two whole numbers as arguments. If one of them is malformed, nothing happens.</summary>
    private static void ShowWindow(CommandCall call)
    {
        // The name alone gives no arguments, and a name with three numbers passes the first two.
        // The rule's Needs = 1 matters here, because a count of 0 would ask Range for -1 items,
        // which throws. The cast turns an unreadable number into a plain null for the check below.
        var arguments = Enumerable.Range(1, Math.Min(call.Count - 1, 2)).Select(i => (object?)call.Lenient<int>(i)).ToArray();
        if (!arguments.Contains(null))
            Windows.ShowWindow(call[0], arguments);
    }

    private static void DelayWindows(CommandCall call)
    {
        // A missing or malformed number counts as 0 and so removes the delay, while a negative one
        // leaves the present delay alone.
        if ((call.Lenient<float>() ?? 0) is >= 0 and var seconds)
            Windows.MainCtrl?.Delay = seconds;
    }

    private static void Route(CommandCall call)
    {
        // With no parameters, or more than two, nothing opens here; as the rule's Ending is
        // GoesOn, the scripts receive the word in each case.
        if (call.Count == 1)
            RouterManager.Instance.GenericGoToSysWindow(call.Number<uint>());
        else if (call.Count == 2)
            RouterManager.Instance.GenericGoToSysWindow(call.Number<uint>(), call.Number<uint>(1));
    }
}
