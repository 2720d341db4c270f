/*
 * Checks the floating tips of UINotice: how many are seen, where they stand and how they are
 * reused. The constructor adds the template and a window, then resets UINotice, which is shared by
 * the tests. Messages only take effect while Run advances the frames, and Seen reads the tips from
 * the scene. With no animation here, a test calls OnFinish itself to end a tip.
 */
using zr;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>Floating tips, here without the animation that ends them.</summary>
public sealed class TipTests : WindowTest
{
    public TipTests()
    {
        AddTemplate("Assets/Res/L_UI/Widget/Preset/UICommonTips.template",
            """
            { "layer": "UI", "rect": {}, "Canvas": {}, "CanvasScaler": {}, "children": [
              { "name": "TipsParent", "rect": {}, "children": [{ "rect": {}, "children": [{ "EmojiText": {} }] }] } ] }
            """);
        AddWindow("UIBag", row => row.ui_type = 0);
        StartWindows();
        UINotice.Instance.Reset();
        Settle();
    }

    [Fact]
    public void Only_the_three_newest_tips_are_seen_one_above_the_other()
    {
        for (var i = 1; i <= 7; i++)
            UINotice.Instance.ShowMessage("tip " + i);
        Run(0.5f);
        Assert.Equal(["tip 7", "tip 6", "tip 5"], Seen().Select(tip => tip.Message));
        var heights = Seen().Select(tip => tip.Transform.LocalPosition.Y).ToArray();
        // Seen lists the lowest tip first, so each older one must stand at least 40 above the next
        // newer.
        Assert.True(heights[1] >= heights[0] + 40 && heights[2] >= heights[1] + 40);

        // The newest tip is over, and takes the older ones with it.
        Seen()[0].OnFinish();
        Run(0.5f);
        Assert.Empty(Seen());
        UINotice.Instance.ShowMessage("again");
        // The reused tip had faded out, so its label must be opaque again.
        Assert.Equal(1, Seen().Single().mLabel!.Color.A);
    }

    [Fact]
    public void Tips_that_have_faded_together_are_opaque_when_reused()
    {
        // The second round gets the objects that faded in the first and would show them
        // transparent if their colour were kept.
        for (var round = 0; round < 2; round++)
        {
            for (var i = 1; i <= 3; i++)
                UINotice.Instance.ShowMessage("tip " + i);
            Run(0.5f);
            Assert.Equal([1, 1, 1], Seen().Select(tip => tip.mLabel!.Color.A));
            Seen()[0].OnFinish();
            Run(0.5f);
        }
    }

    [Fact]
    public void A_crowd_of_unimportant_tips_is_cut_short()
    {
        UINotice.Instance.ShowMessage("first");
        UINotice.Instance.ShowMessage_showMaxOne("first");
        for (var i = 0; i < 40; i++)
            UINotice.Instance.ShowMessage("crowd");
        // The second argument marks this tip as important, so it must appear in spite of the crowd
        // before it.
        UINotice.Instance.ShowMessage("last", true);
        // An empty message is logged and not shown.
        UINotice.Instance.ShowMessage("");
        Assert.Contains(Errors, error => error.Contains("ShowMessage"));
        var messages = new HashSet<string>();
        // Only a few tips are visible at a time, so the messages are gathered after each of 60
        // frames, 1.2 seconds in all. This is too short to wait for a crowd of 40 shown one by
        // one.
        for (var i = 0; i < 60; i++)
        {
            Run(0.02f);
            messages.UnionWith(Seen().Select(tip => tip.Message));
        }
        Assert.Equal(["crowd", "first", "last"], messages.Order());
    }

    [Fact]
    public void After_a_reset_the_next_tip_appears_where_the_first_one_does()
    {
        UINotice.Instance.ShowMessage("first");
        Run(0.5f);
        var place = Seen().Single().Transform.LocalPosition;
        UINotice.Instance.ShowMessage("second");
        Run(0.5f);

        // The first tip begins to fade.
        Seen()[0].OnFinish();
        Run(0.02f);
        // The reset comes in the middle of the fade, with two tips on the screen. Neither may push
        // the next one up or leave it half faded.
        UINotice.Instance.Reset();
        UINotice.Instance.ShowMessage("next");
        Run(0.5f);
        Assert.Equal(place, Seen().Single().Transform.LocalPosition);
    }

    [Fact]
    public void A_tip_moves_below_a_window_that_opens_and_back_when_it_closes()
    {
        UINotice.Instance.ShowMessage("here");
        Run(0.1f);
        var place = Height();
        ShowSystem("UIBag");
        Run(0.1f);
        Assert.True(Height() < place - 400);

        Windows.CloseSysWindow("UIBag");
        Run(0.1f);
        // The place must be exactly the old one, so that opening and closing windows does not make
        // the tips drift.
        Assert.Equal(place, Height());

        // Measures the parent of the tips, which moves as a whole, and not the tip within it.
        static float Height() => Seen().Single().Transform.Parent!.LocalPosition.Y;
    }

    /// <summary>Visible tips, the newest first.</summary>
    private static UICommonTips[] Seen() =>
    [
        .. UIMainCtrl.MainCam!.SceneObject.GetComponentsInChildren<UICommonTips>().OrderBy(tip => tip.Transform.LocalPosition.Y),
    ];

    private void Run(float seconds)
    {
        // Plays frames of 0.02 seconds. Timers and tips are not driven by the application here, so
        // both are updated by hand after each step.
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            App.Step(0.02f);
            Utils.TimerManager.GetInstance().Update();
            UINotice.Instance.Update();
        }
    }
}
