/*
 * Presses Escape in different situations and compares which windows remain. Open brings up a
 * system window and lets it settle; Escape presses the key, waits, and hands the expected names to
 * AssertOpen. The game runs in a 1600 by 900 window while it draws 1280 by 720, which lets the
 * settings test tell the two sizes apart.
 */
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui;
using zr.ui.wui;
using EWindowType = zr.ui.wui.UINoticeWindow.EWindowType;

namespace Kiln.Play.Tests.Windows;

/// <summary>In a large window, Escape closes what lies on top and only that, and the settings name the window's size.</summary>
public sealed class EscapeTests : IDisposable
{
    /// <summary>The game in a window with more pixels than its graphics level draws.</summary>
    private readonly WorldGame _game = WorldGame.Enter(new() { Size = (1600, 900) });

    /// <summary>
    /// Looked up at each use, so this class holds no manager from an earlier test's game.
    /// </summary>
    private static UIManager Windows => UIManager.Instance;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Windows_close_one_after_the_other_and_a_question_above_them_is_answered_with_no()
    {
        var answers = new List<string>();
        Open("UIBagWindow");
        LuaScriptMgr.Instance.DoString("zr.GoodsHelper.ShowGoodsTips(require('Goods.Goods').Of(1001))", "test");
        Ask(EWindowType.WT_OK_Cancel);
        AssertOpen("UINoticeWindow UIGoodsTipsWindow UIBagWindow");
        // Escape on the question closes it alone and runs the cancel callback; the next press
        // reaches the tips below it.
        Escape("UIGoodsTipsWindow UIBagWindow");
        Assert.Equal(["no"], answers);
        Escape("UIBagWindow");
        // A question with just an OK button also closes on Escape, but adds no answer: the count
        // at the end of the test is still 1.
        Ask(EWindowType.WT_OK);
        Escape("UIBagWindow");
        Escape("");

        var moves = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_MAINMAP_SWITCH_ANIMATION, _ => moves++);
        // With no window left, Escape must not set off the main map's switch animation.
        Escape("");
        Ask(EWindowType.WT_OK_DisableCloseBtn);
        // With its close button disabled, the question stays open and unanswered.
        Escape("UINoticeWindow");
        Assert.Equal((0, 1), (moves, answers.Count));

        void Ask(EWindowType type)
        {
            UIWidgetHelp.Instance.ShowNoticeDlg(
                type, "", "Shall the kiln be lit?", _ => answers.Add("yes"), cancel_callback: _ => answers.Add("no"));
            _game.Step(0.5f);
        }
    }

    [Fact]
    public void An_open_list_folds_in_first_and_is_closed_with_its_window()
    {
        const string settings = "UISettingMainWindow";
        Open(settings);
        _game.Click("SizeChoice");
        Assert.NotNull(_game.Find("Dropdown List"));
        Escape(settings);
        Assert.Null(_game.Find("Dropdown List"));

        // This time the list is open when its window closes in code; it must not reappear with the
        // reopened window.
        _game.Click("SizeChoice");
        Windows.CloseSysWindow(settings);
        Open(settings);
        Assert.Null(_game.Find("Dropdown List"));
    }

    [Fact]
    public void Escape_skips_a_talk_and_the_display_comes_back_only_after_it()
    {
        _game.Click(Story.Newcomer.Card);
        _game.StepUntil(() => Story.Newcomer.IsInDialog, "talks to Luma");
        _game.Step(1);
        // The empty list also covers UIDialogWindow, so the talk's own window must be gone. The
        // newcomer's card returns later, which the next wait checks.
        Escape("");
        _game.StepUntil(() => !Story.Newcomer.IsInDialog && _game.Find(Story.Newcomer.Card) is not null, "is back in the village");
        _game.Shot("escape-after-talk");
    }

    [Fact]
    public void The_settings_show_the_size_that_the_window_has_and_restart_for_another_language()
    {
        const string settings = "UISettingMainWindow";
        Open(settings);
        // Screen gives the drawn size, whereas the choice below must show the window's size.
        Assert.Equal((1280, 720), (Application.Screen.Width, Application.Screen.Height));
        Assert.Equal("1600 × 900", _game.Read("SizeChoice"));
        _game.Click("SizeChoice");
        _game.Click("Item 0: 1280 × 720");
        Assert.Equal((1280, 720), Application.Screen.WantedWindow);

        _game.Click("LanguageChoice");
        _game.Click("Item 1: 한국어");
        _game.StepUntil(() => _game.Sees("restart to switch to 한국어"), "asks first");
        // Until OK is clicked, the choice still reads English and no successor program is set.
        Assert.Equal(("English", null), (_game.Read("LanguageChoice"), Application.Program.Successor));
        _game.Click("OKButton");
        Assert.Equal("KOREAN", PlayerOptions.Language);
        Assert.NotNull(Application.Program.Successor);
    }

    private void Open(string window)
    {
        Windows.ShowSysWindow(window);
        _game.StepUntil(() => Windows.GetWindow(window) is not null, "opens " + window);
        _game.Step(0.5f);
    }

    private void Escape(string leaves)
    {
        _game.Press(KeyCode.Escape);
        _game.Step(0.3f);
        AssertOpen(leaves);
    }

    /// <summary>
    /// Names follow the order of the known array, not the order on screen. Windows outside these
    /// five go unnoticed, and an empty string means that none of them is open.
    /// </summary>
    private static void AssertOpen(string expected)
    {
        string[] known = ["UINoticeWindow", "UIGoodsTipsWindow", "UIBagWindow", "UISettingMainWindow", "UIDialogWindow"];
        Assert.Equal(expected, string.Join(' ', known.Where(name => Windows.GetWindow(name) is not null)));
    }
}
