/*
 * Opens, closes and destroys windows through UIManager and checks what their scripts, events and
 * error log report. A test first adds its rows, then calls StartWindows, which loads the interface
 * root, empties the error log and subscribes to the events. Show also lets loads finish, whereas a
 * bare ShowWindow leaves the window loading, which the overlap tests rely on. TakeSteps empties
 * the script log, so a later check sees only newer steps.
 */
using ClientEventType.wui;
using Hearth;
using zr;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>A window's life from loading to destruction, even if opening and closing overlap.</summary>
public sealed class WindowLifeTests : WindowTest
{
    [Fact]
    public void A_window_is_loaded_once_shown_again_and_destroyed_after_a_while()
    {
        AddWindow("UIPot", row => row.destroy_delay_time = 10);
        StartWindows();
        Show("UIPot", "first");
        Assert.Equal("UIPot ctor, UIPot InitUI, UIPot ResetUI", TakeSteps());
        var window = Windows.GetWindow("UIPot")!;
        Assert.True(window.GetCanvas()!.Enabled);

        // No frame runs between this call and the checks, so closing must hide the window at once.
        Windows.CloseWindow("UIPot");
        Assert.Null(Windows.GetWindow("UIPot"));
        Assert.False(window.GetCanvas()!.Enabled);
        Show("UIPot", "second");
        Assert.Same(window, Windows.GetWindow("UIPot"));
        Assert.Equal("second", window.ShowParam![0]);
        // No second ctor or InitUI: the closed window was kept and is reused, with only ResetUI
        // run for the new opening.
        Assert.Equal("UIPot HideUI, UIPot Close, UIPot ResetUI", TakeSteps());

        Windows.CloseWindow("UIPot");
        // 8 s is short of the 10 s delay, so the hidden window still exists; 10 s more make 18 and
        // it is gone.
        Settle(8);
        Assert.NotNull(Windows.GetExistingWindow("UIPot"));
        Settle(10);
        Assert.Null(Windows.GetExistingWindow("UIPot"));
        Assert.False(window.mUIObject.IsAlive());
        Assert.Equal("UIPot HideUI, UIPot Close, UIPot UnInitUI, UIPot Destroy", TakeSteps());
        Assert.Equal(["shown UIPot", "closed UIPot", "shown UIPot", "closed UIPot"], Events);
        Assert.DoesNotContain(Errors, error => error.Contains("UIPot"));
    }

    [Fact]
    public void A_script_may_use_its_window_from_the_start_and_its_closing_is_announced_once()
    {
        AddWindow("UIPot");
        StartWindows();
        var closings = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.NOTICE_UISCENE_CLOSE_WIN, _ => closings++);
        Show("UIPot");
        // The script's ctor writes this text, so it proves that mLuaTable was set before ctor ran.
        Assert.Equal("knows its module: true", Windows.GetWindow("UIPot")!.UpdateParam);
        Windows.CloseWindow("UIPot");
        // Runs past the 10 s delay, so that a second announcement at destruction would be counted
        // too.
        Settle(20);
        Assert.Equal((1, null), (closings, Windows.GetExistingWindow("UIPot")));
    }

    [Fact]
    public void Closing_a_window_that_is_still_loading_counts_unless_it_is_opened_again()
    {
        AddWindow("UIPot");
        StartWindows();
        // Show would finish the load first, and there would be no overlap left to test.
        Windows.ShowWindow("UIPot");
        Windows.CloseWindow("UIPot");
        Settle();
        Assert.Null(Windows.GetWindow("UIPot"));

        // Drops what the first half left behind, so that the second half begins with a load again.
        Windows.DestroyWindow("UIPot");
        Windows.ShowWindow("UIPot");
        Windows.CloseWindow("UIPot");
        Windows.ShowWindow("UIPot");
        Settle();
        Assert.NotNull(Windows.GetWindow("UIPot"));
    }

    /// <summary>A scene switch drops the first window while it is still loading.</summary>
    [Fact]
    public void A_late_window_does_not_disturb_the_next_one_of_its_name()
    {
        AddWindow("UIPot");
        StartWindows();
        Windows.ShowWindow("UIPot");
        var late = Windows.GetExistingWindow("UIPot");
        Windows.ClearUI(false);
        Windows.ShowWindow("UIPot");
        // Reports the dropped window as loaded while its successor of the same name is still
        // loading.
        ClientEventManager<UICoreEvent>.Instance.FireEvent(UICoreEvent.UILOADDONE, new ClientEventBaseArgs(late));
        Windows.CloseWindow("UIPot");
        Settle();
        Assert.Null(Windows.GetWindow("UIPot"));
        // The second window finished loading although closed, and waits hidden for its delay to
        // pass.
        Assert.NotNull(Windows.GetExistingWindow("UIPot"));
    }

    /// <summary>If a window fails to open, the fault is logged, nothing of the window stays, and the main display returns.</summary>
    [Theory]
    [InlineData("none", false, "UIPot")]
    [InlineData("InitUI", true, "broken")]
    [InlineData("ResetUI", true, "broken")]
    public void A_broken_window_does_not_open(string brokenStep, bool hasTemplate, string reason)
    {
        AddWindow("UIPot", row => row.ui_type = (byte)UIType.Normal, hasTemplate ? EmptyWindow : null);
        StartWindows();
        // "none" matches no step of the script, so in that case the missing template is the only
        // fault.
        Break("UIPot", brokenStep);
        ShowSystem("UIPot");
        Assert.Null(Windows.GetExistingWindow("UIPot"));
        Assert.Equal(0, Windows.MainCtrl!.NormalRoot!.ChildCount);
        Assert.Contains(Errors, error => error.Contains(reason));
        Assert.Equal("main display True", Events[^1]);
        Assert.Empty(Windows.GetLayerInfo(UIType.Normal)!.dynLayerStack);

        if (!hasTemplate)
            return;
        // Replaces the whole table of failing steps. The second try then shows that the failure
        // left nothing that blocks the name.
        Break("UIPot", "none");
        ShowSystem("UIPot");
        Assert.NotNull(Windows.GetWindow("UIPot"));
    }

    [Fact]
    public void A_window_whose_end_fails_still_ends_as_a_whole()
    {
        AddWindow("UIPot");
        StartWindows();
        Show("UIPot");
        Break("UIPot", "UnInitUI");
        Windows.DestroyWindow("UIPot");
        // The script notes a step before it raises the error, so the failed UnInitUI is listed
        // too, and Destroy must still follow.
        Assert.EndsWith("UIPot UnInitUI, UIPot Destroy", TakeSteps());
        Assert.Null(Windows.GetExistingWindow("UIPot"));
    }

    [Fact]
    public void An_unknown_window_leaves_the_display_as_it_is()
    {
        StartWindows();
        ShowSystem("UINobody");
        Assert.Contains(Errors, error => error.Contains("UINobody"));
        Assert.DoesNotContain("main display False", Events);
    }

    [Fact]
    public void Sub_windows_open_and_close_with_their_window()
    {
        AddWindow("UIHouse", row => (row.sub_panels, row.init_open_panels, row.ui_type) = ("[UIDoor,UIRoof]", "[UIDoor]", 0));
        AddWindow("UIDoor");
        AddWindow("UIRoof");
        StartWindows();
        ShowSystem("UIHouse");
        Assert.NotNull(Windows.GetWindow("UIDoor"));
        Assert.Null(Windows.GetWindow("UIRoof"));
        // UIRoof is not in init_open_panels and is opened by hand, yet it has to close with
        // UIHouse as well.
        Show("UIRoof");
        Windows.CloseWindow("UIHouse");
        Assert.Null(Windows.GetWindow("UIDoor"));
        Assert.Null(Windows.GetWindow("UIRoof"));
    }
}
