/*
 * Checks how UIManager arranges several windows at once: going back, sorting orders, modal
 * blocking and clearing the display. The rows given to AddWindow set the rule under test and must
 * be there before the windows are shown. IsShown, Shown and ByOrder read the outcome back from the
 * manager, so the tests need no record of their own.
 */
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>Windows that make room for each other, lie over each other and block each other.</summary>
public sealed class WindowStackTests : WindowTest
{
    [Fact]
    public void The_player_goes_back_through_the_windows_of_systems()
    {
        foreach (var name in (string[])["UIBag", "UIItem", "UIShop"])
            AddWindow(name, row => (row.ui_type, row.support_back) = (0, true));
        StartWindows();
        ShowSystem("UIBag", "page 2");
        ShowSystem("UIItem", 7);
        ShowSystem("UIShop");
        // Opening a system window hid the one before it, although nothing closed that one
        // explicitly.
        Assert.Equal(["UIShop"], Shown("UIBag", "UIItem", "UIShop"));

        Windows.CloseSysWindow("UIShop");
        Settle();
        Assert.Equal(["UIItem"], Shown("UIBag", "UIItem", "UIShop"));
        // The returning window gets the parameters of its first opening back, here 7, without the
        // test passing them again.
        Assert.Equal(7, Windows.GetWindow("UIItem")!.ShowParam![0]);
        // Drops the older events. Last throws if nothing matches, so going back to UIBag must
        // itself announce the main display as hidden.
        TakeEvents();
        Windows.CloseSysWindow("UIItem");
        Settle();
        Assert.Equal("page 2", Windows.GetWindow("UIBag")!.ShowParam![0]);
        Assert.Equal("main display False", Events.Last(line => line.StartsWith("main")));
        Windows.CloseSysWindow("UIBag");
        Settle();
        Assert.Empty(Shown("UIBag", "UIItem", "UIShop"));
        Assert.Equal("main display True", Events.Last(line => line.StartsWith("main")));
    }

    [Fact]
    public void The_window_that_opened_last_lies_on_top_and_fixed_ones_keep_their_places()
    {
        AddWindow("UIBack", row => row.static_layer_index = 10);
        AddWindow("UIFront", row => row.static_layer_index = 900);
        AddWindow("UIA");
        AddWindow("UIB");
        StartWindows();
        // UIFront opens first and UIBack last, so the order of opening alone would give the wrong
        // result for both.
        foreach (var name in (string[])["UIFront", "UIA", "UIB", "UIBack"])
            Show(name);
        Assert.Equal(["UIBack", "UIA", "UIB", "UIFront"], ByOrder());
        Windows.CloseWindow("UIA");
        Show("UIA");
        Assert.Equal(["UIBack", "UIB", "UIA", "UIFront"], ByOrder());

        // Far more openings than there are orders in the layer.
        for (var i = 0; i < 100; i++)
        {
            // UIA is on top when the loop starts, so i = 0 reopens UIB, i = 1 UIA, and so on: it
            // is the lower of the two that has to rise.
            var lower = i % 2 == 0 ? "UIB" : "UIA";
            Windows.CloseWindow(lower);
            Windows.ShowWindow(lower);
            Assert.Equal(lower, ByOrder().Last(name => name != "UIFront"));
        }
        // After a hundred reopenings the orders must still lie in the layer's band of 2000 to
        // 2999, or windows would slip into another layer.
        var orders = Windows.AllWindow.Values.Select(window => window.GetCanvas()!.SortingOrder);
        Assert.All(orders, order => Assert.InRange(order, 2000, 2999));
    }

    /// <summary>Places come from the window table. A number that is not a place puts the window on the stack.</summary>
    [Theory]
    [InlineData(1, 4051)]
    [InlineData(100, 4150)]
    [InlineData(800, 4601)]
    [InlineData(1000, 4801)]
    [InlineData(-1, -1)]
    [InlineData(0, -1)]
    [InlineData(101, -1)]
    public void Fixed_places_lie_below_and_above_the_stack(int place, int order) =>
        Assert.Equal(order, Windows.GetLayerInfo(UIType.Pop)!.GetStaticLayerIndex(place));

    [Fact]
    public void While_a_modal_window_is_up_no_other_appears()
    {
        AddWindow("UIOath", row => row.is_modal = true);
        AddWindow("UIPot");
        StartWindows();
        Show("UIOath");
        Show("UIPot");
        Assert.Null(Windows.GetWindow("UIPot"));
        // The blocked window was loaded all the same; it exists, but its canvas is off.
        Assert.False(Windows.GetExistingWindow("UIPot")!.GetCanvas()!.Enabled);
        Windows.CloseWindow("UIOath");
        // Asks for the window again, so the test does not claim that a blocked window appears by
        // itself.
        Show("UIPot");
        Assert.True(Windows.GetWindow("UIPot")!.GetCanvas()!.Enabled);
    }

    /// <summary>Each row has a way of clearing the display, and which of three windows it leaves open.</summary>
    [Theory]
    [InlineData("plane", false, true, true)]
    [InlineData("back key", true, true, false)]
    [InlineData("reconnect", true, true, false)]
    [InlineData("clear", false, false, false)]
    public void Clearing_the_display_spares_the_windows_that_may_stay(string way, bool plain, bool staying, bool closing)
    {
        AddWindow("UIPlain");
        AddWindow("UIStaying", row => row.stay_when_switch_plane_instance = true);
        // Has the staying flag as well as both handles, so "plane" spares it while "back key" and
        // "reconnect" close it.
        AddWindow("UIClosing", row => (row.reconnect_handle, row.return_handle, row.stay_when_switch_plane_instance) = (1, 1, true));
        StartWindows();
        foreach (var name in (string[])["UIPlain", "UIStaying", "UIClosing"])
            Show(name);
        switch (way)
        {
            case "plane": Windows.CloseWindowsWhenSwitchPlaneInstance(); break;
            case "back key": Assert.True(Windows.TryCloseAllWindow()); break;
            case "reconnect": Windows.CloseAllWindowExcept(false); break;
            default: Windows.ClearUI(false); break;
        }
        // No frame runs after the clearing, so the windows must be gone as soon as the call
        // returns.
        Assert.Equal((plain, staying, closing), (IsShown("UIPlain"), IsShown("UIStaying"), IsShown("UIClosing")));
    }

    private static bool IsShown(string name) => Windows.GetWindow(name) is not null;

    /// <summary>
    /// Keeps the order of the arguments, not that of the display.
    /// </summary>
    private static string[] Shown(params string[] names) => [.. names.Where(IsShown)];

    /// <summary>
    /// Reads the canvas of every window in AllWindow, so use it only once their loads are done.
    /// </summary>
    private static string[] ByOrder() =>
        [.. Windows.AllWindow.Values.OrderBy(window => window.GetCanvas()!.SortingOrder).Select(window => window.mWndName)];
}
