/*
 * Drives CommonSliderHelper until its bar is replaced, finished or broken off. The callbacks
 * passed to it add to _calls, while the subscription made in the constructor keeps the latest
 * event values in _shown. Run supplies the time by advancing both the app and the timer manager.
 */
using zr;

namespace Kiln.Tests.Scenes;

/// <summary>The progress bar that runs while the player uses something.</summary>
public class InteractionBarTests : GameTest
{
    private readonly List<string> _calls = [];
    /// <summary>
    /// The latest values of the slider event: whether the bar is shown, its progress and its title.
    /// </summary>
    private object?[] _shown = [];

    public InteractionBarTests() =>
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CONTROL_COMMON_SLIDER, args => _shown = ((CEventObjectArgs)args!).Value);

    [Fact]
    public void A_bar_replaces_an_earlier_one_runs_for_its_seconds_and_finishes_once()
    {
        Start("first", 1);
        Start("second", 2);
        Run(1);
        Assert.Equal((true, "second"), (_shown[0], _shown[2]));
        // One of two seconds has passed; 0.06 leaves room for two frames of 0.025 each.
        Assert.Equal(0.5f, (float)_shown[1]!, 0.06f);

        Run(3);
        ClientEventMgr.Fire(ClientEvent.CE_PLAYERCONTROLED);

        // The replaced bar calls neither of its callbacks, and an action after the end breaks
        // nothing off.
        Assert.Equal(["second finished"], _calls);
        Assert.Equal(false, _shown[0]);
    }

    [Theory]
    [InlineData(ClientEvent.CE_PLAYERCONTROLED)]
    [InlineData(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON)]
    [InlineData(ClientEvent.CE_CLICKCOLLISION)]
    [InlineData(ClientEvent.CE_LOCAL_PLAYER_EXIT_INTERACTION)]
    public void The_players_own_actions_break_it_off(ClientEvent doing)
    {
        Start("bar", 1);
        ClientEventMgr.Fire(doing);
        Run(2);

        Assert.Equal(["bar broken off"], _calls);
        Assert.Equal(false, _shown[0]);
    }

    [Fact]
    public void Standing_up_at_its_end_does_not_count_as_breaking_off()
    {
        // The finish callback itself fires an event that breaks off a running bar, so the bar must
        // count as ended before the callback is called.
        CommonSliderHelper.Start(
            0, "", "", () => _calls.Add("broken off"), () => ClientEventMgr.Fire(ClientEvent.CE_LOCAL_PLAYER_EXIT_INTERACTION));
        Run(0.1f);

        Assert.Empty(_calls);
        Assert.Equal(false, _shown[0]);
    }

    private void Start(string name, int seconds) =>
        CommonSliderHelper.Start(seconds, name, "", () => _calls.Add(name + " broken off"), () => _calls.Add(name + " finished"));

    private void Run(float seconds)
    {
        for (var frame = 0; frame < seconds * 20; frame++)
        {
            App.Step(0.05f);
            Utils.TimerManager.GetInstance().Update();
        }
    }
}
