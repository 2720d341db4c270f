/*
 * Slows the loading of windows through MainCtrl.Delay and acts in the gap. Each test sets 0.3,
 * steps 0.1 so that the window is still loading, then closes a window, ends the talk or changes
 * the map, and steps on past the delay. What counts is the state left behind: which window is
 * there, and whether the player can still act.
 */
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>Windows that open and close while one of them still loads.</summary>
public sealed class SlowWindowTests
{
    private const uint FirstTalk = 1012;
    private const string Bag = "UIBagWindow", Talk = DialogManager.WindowName;

    [Fact]
    public void A_talk_that_loads_is_seen_once_the_window_over_it_has_closed_and_never_if_it_ends_before()
    {
        using var game = WorldGame.Enter();
        var (windows, talks) = (UIManager.Instance, DialogManager.Instance);
        windows.ShowSysWindow(Bag);
        game.StepUntil(() => windows.GetWindow(Bag) is not null, "opens the bag");
        windows.MainCtrl!.Delay = 0.3f;
        talks.TriggerDialog(FirstTalk);
        game.Step(0.1f);
        windows.CloseSysWindow(Bag);
        game.Step(1);
        Assert.Equal(1, windows.GetWindow(Talk)?.GetCanvasAlpha());

        talks.FinishDialog();
        // Without the loaded window the second talk has to load again, which gives SkipDialog
        // something to interrupt.
        windows.DestroyWindow(Talk);
        talks.TriggerDialog(FirstTalk);
        game.Step(0.1f);
        talks.SkipDialog();
        game.Step(1);
        Assert.Null(windows.GetWindow(Talk));
        Assert.NotNull(game.Find("TaskBar/TaskName"));
        Assert.True(GameInput.Instance.AcceptInput);
    }

    [Fact]
    public void A_window_that_still_loads_when_the_map_changes_gives_the_display_back()
    {
        const uint lake = 1002;
        using var game = WorldGame.Enter();
        UIManager.Instance.MainCtrl!.Delay = 0.3f;
        UIManager.Instance.ShowSysWindow("UIPlayerPropertyWindow");
        game.Step(0.1f);
        game.GoTo(lake);
        game.Step(0.5f);
        // The map opens only if this click gets through, which proves that the abandoned window no
        // longer holds the display.
        game.Click("SmallMap");
        game.StepUntil(() => UIManager.Instance.GetWindow("UIMapWindow") is not null, "opens the map");
    }
}
