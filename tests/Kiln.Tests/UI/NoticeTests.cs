/*
 * Opens the message box from a small layout, presses its buttons and compares the answers that
 * come back. The constructor registers the window and then starts the window system. Ask shows a
 * box whose callbacks each write a line into the list of answers, and lets it settle so that Part
 * and Press can find its pieces. One box is open at a time, and both helpers act on that one.
 */
using Hearth;
using zr.ui;
using zr.ui.wui;
using EWindowType = zr.ui.wui.UINoticeWindow.EWindowType;

namespace Kiln.Tests.UI;

/// <summary>The message box, its buttons and its answers.</summary>
public sealed class NoticeTests : WindowTest
{
    /// <summary>
    /// Part and Press look the pieces up by these names, so renaming one here breaks the tests that
    /// use it.
    /// </summary>
    private const string Box =
        """
        { "layer": "UI", "rect": { "anchor": [0, 0, 1, 1] }, "Canvas": {}, "CanvasScaler": {}, "GraphicRaycaster": {}, "CanvasGroup": {},
          "children": [
            { "name": "mask", "Button": {} }, { "name": "CloseButton", "Button": {} }, { "name": "TitleBg", "Image": {} },
            { "name": "TitleText", "Label": {} }, { "name": "ContentText", "Label": {} },
            { "name": "OKButton", "Button": {}, "children": [{ "name": "Text", "Label": {} }, { "name": "OKCountDownText", "Label": {} }] },
            { "name": "CancelButton", "Button": {}, "children": [{ "name": "Text", "Label": {} }, { "name": "CancelCountDownText", "Label": {} }] },
            { "name": "Toggle", "Toggle": {}, "children": [{ "name": "ToggleText", "Label": {} }] } ] }
        """;

    private readonly List<string> _answers = [];

    public NoticeTests()
    {
        AddWindow("UINoticeWindow", row => row.ui_type = (byte)UIType.Pop, Box, isScript: false);
        StartWindows();
    }

    /// <summary>
    /// The last value says whether a press on the mask behind the box closes it.
    /// </summary>
    [Theory]
    [InlineData(EWindowType.WT_OK, "CloseButton OKButton", true)]
    [InlineData(EWindowType.WT_OK_Cancel, "CloseButton OKButton CancelButton", true)]
    [InlineData(EWindowType.WT_OK_Cancel_Toggle, "CloseButton OKButton CancelButton Toggle", true)]
    [InlineData(EWindowType.WT_OK_DisableCloseBtn, "OKButton", false)]
    [InlineData(EWindowType.WT_No_Button, "", false)]
    public void Each_kind_has_its_buttons(EWindowType type, string buttons, bool canBePutAway)
    {
        Ask(type);
        var parts = (string[])["CloseButton", "OKButton", "CancelButton", "Toggle"];
        // The names are joined in the order of the array, so the expected texts above have to keep
        // that order.
        Assert.Equal(buttons, string.Join(" ", parts.Where(part => Part(part).ActiveSelf)));
        Press("mask");
        Assert.Equal(canBePutAway, Windows.GetWindow(UIWidgetHelp.NoticeWindow) is null);
    }

    [Fact]
    public void Answers_reach_whoever_asked()
    {
        Ask(EWindowType.WT_OK_Cancel_Toggle);
        Part("Toggle").GetComponent<Toggle>()!.IsOn = true;
        Press("OKButton");
        Ask(EWindowType.WT_OK_Cancel);
        Press("CancelButton");
        // The 5 and 6 are the parameters that Ask hands over. OK reports its own answer before the
        // state of the toggle, and Cancel does not report the toggle at all.
        Assert.Equal(["ok 5", "toggle True", "cancel 6"], _answers);
    }

    [Fact]
    public void The_next_question_waits_for_its_own_answer()
    {
        // The answer to the first box opens the second while the first is still handling its
        // press. That press must not count for the new box, so the list is empty until OK is
        // pressed again.
        UIWidgetHelp.Instance.ShowNoticeDlg(EWindowType.WT_OK, "Buy?", _ => Ask(EWindowType.WT_OK_Cancel_Toggle), null);
        Settle();
        Press("OKButton");
        Assert.Empty(_answers);
        Press("OKButton");
        Assert.Equal(["ok 5", "toggle False"], _answers);
    }

    [Fact]
    public void A_box_answers_by_itself_if_nobody_does()
    {
        // Counts for one box only: the first is cancelled after 3 seconds, the one after it stays
        // open.
        UIWidgetHelp.NoticeDlgAutoCancelTime = 3;
        Ask(EWindowType.WT_OK_Cancel);
        // The first second is over with the first frame.
        Assert.Equal("(2)", Part("CancelCountDownText").GetComponent<Label>()!.Text);
        Settle(2);
        Assert.Empty(_answers);
        Settle(2);
        Assert.Equal(["cancel 6"], _answers);

        // The next box has no countdown.
        Ask(EWindowType.WT_OK_Cancel);
        Settle(10);
        // Ten seconds exceed the earlier countdown by far, so a time left over from the first box
        // would have added a second answer.
        Assert.Single(_answers);
    }

    /// <summary>
    /// Throws if the box is not open, which makes a test fail at the press instead of passing
    /// without one.
    /// </summary>
    private static SceneObject Part(string name) => Windows.GetExistingWindow(UIWidgetHelp.NoticeWindow)!.FindChild(name)!;

    private static void Press(string button)
    {
        // A disabled button ignores the press. Otherwise its handlers are called directly, without
        // a pointer or a hit test.
        if (Part(button).GetComponent<Button>() is { Enabled: true } control)
            control.Clicked.Invoke();
    }

    private void Ask(EWindowType type)
    {
        UIWidgetHelp.Instance.ShowNoticeDlg(
            type, "", "Shall the kiln be lit?", param => _answers.Add("ok " + param), 5, param => _answers.Add("cancel " + param), 6,
            ok_with_toggle_callback: (isOn, _) => _answers.Add("toggle " + isOn));
        // The box is ready only after some frames, so callers may use its parts as soon as this
        // returns.
        Settle();
    }
}
