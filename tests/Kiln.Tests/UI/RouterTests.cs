/*
 * Checks how RouterManager opens a system by its id. The constructor registers the settings window
 * and the race window, then records each id that the go-to event carries. The tests look at the
 * windows, this record and the logged errors to tell whether a route was taken.
 */
using zr;

namespace Kiln.Tests.UI;

/// <summary>Opening the game's systems by their ids.</summary>
public sealed class RouterTests : WindowTest
{
    private const uint Settings = 12;

    private readonly List<object?> _went = [];

    public RouterTests()
    {
        AddWindow("UISettingMainWindow", row => row.ui_type = 0);
        AddWindow("UIBoatRaceWindow");
        StartWindows();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_GOTO_SYS, args => _went.Add(args?.arg));
    }

    [Fact]
    public void A_system_opens_unless_a_race_is_on()
    {
        Show("UIBoatRaceWindow");
        // The call returns true even though the race blocks it, so the result does not tell
        // whether a window opened. The missing event does.
        Assert.True(RouterManager.Instance.GenericGoToSysWindow(Settings));
        Assert.Empty(_went);

        Windows.CloseWindow("UIBoatRaceWindow");
        RouterManager.Instance.GenericGoToSysWindow(Settings);
        // The window needs some frames to open before it can be found.
        Settle();
        Assert.NotNull(Windows.GetWindow("UISettingMainWindow"));
        Assert.Equal([Settings], _went);
    }

    [Fact]
    public void The_first_route_to_a_system_counts()
    {
        var ways = new List<string>();
        RouterManager.Instance.RegisterRouterById(9999, _ => Note("first"));
        // A second route for the same id is ignored and does not replace the first.
        RouterManager.Instance.RegisterRouterById(9999, _ => Note("second"));
        RouterManager.Instance.GenericGoToSysWindow(9999);
        Assert.Equal(["first"], ways);

        // A system without a route is reported.
        RouterManager.Instance.GenericGoToSysWindow(9998);
        Assert.Contains(Errors, error => error.Contains("9998"));

        bool Note(string way)
        {
            ways.Add(way);
            return true;
        }
    }
}
