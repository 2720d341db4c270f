/*
 * Drives the gallery's list page with the base class's helpers and compares what a player could
 * read there. Drags, wheel turns and clicks act on screen points; Seen and Report then read back
 * the visible labels and the card's report line. xUnit builds a new instance, and so enters a new
 * game, for each test, but within a test the steps on one card start from the state that the step
 * before has left.
 */
using Hearth;
using Kiln.Gallery;
using Kiln.Harness;
using zr.ui.wui;

namespace Kiln.Play.Tests.Widgets;

/// <summary>Scrolling and folding rows under a real finger.</summary>
public sealed class ListTests() : WidgetPageTest(WidgetPages.Lists)
{
    [Fact]
    public void Lists_that_reuse_rows_follow_drags_and_jumps_and_may_shrink_under_the_finger()
    {
        Drag("Wrapping", 0, 140);
        Assert.Equal("Pot 3, Pot 4, Pot 5, Pot 6", Seen("Wrapping"));
        Game.Wheel(PointOf("Wrapping"), -10_000);
        Assert.Equal("Pot 9996, Pot 9997, Pot 9998, Pot 9999", Seen("Wrapping"));
        // The finger stays down while the count falls from thousands to two, so on release the
        // list must bring a far position back into range.
        Drag("Wrapping", 0, -100, letsGo: false);
        Get<UIWrapContent>("Wrapping/List").itemCount = 2;
        LetGo();
        Assert.Equal("Pot 0, Pot 1", Seen("Wrapping"));

        var heights = Get<DynamicScorll>("Heights/List");
        Game.Wheel(PointOf("Heights"), -100);
        Assert.Equal(("Pot 96, Pot 97, Pot 98, Pot 99", "At the bottom"), (Seen("Heights"), Report("Heights")));
        // Pots 0 to 99 exist so far; three more add 100 to 102, and a further drag upwards brings
        // 101 into view.
        heights.AddItems(3);
        Drag("Heights", 0, 100);
        Assert.Contains("Pot 101", Seen("Heights"));
        Drag("Heights", 0, -100, letsGo: false);
        Assert.Equal("At the bottom", Report("Heights"));
        heights.totalCount = 2;
        LetGo();
        Assert.Equal("Pot 0, Pot 1", Seen("Heights"));
        heights.totalCount = 0;
        Drag("Heights", 0, 100);
        Assert.Equal("", Seen("Heights"));
    }

    [Fact]
    public void Folding_lists_open_one_branch_at_a_time()
    {
        Game.Click("TwoLevels/2/Head");
        Game.Step(0.5f);
        Assert.Equal("– Lids, Size 1, Size 2, Size 3", Seen("TwoLevels"));
        // Children count from 0, so child 1 of the branch is Size 2. A second click takes the
        // choice back, and the report names the branch alone.
        Game.Click("TwoLevels/2/1");
        Assert.Equal(("Lids of size 2", "Size 2, chosen"), (Report("TwoLevels"), Game.Read("TwoLevels/2/1")));
        Game.Click("TwoLevels/2/1");
        Assert.Equal("Lids", Report("TwoLevels"));

        Drag("TwoLevels", 0, 100, letsGo: false);
        Get<HierarchicalList>("TwoLevels/List").SetData(1, [1]);
        LetGo();
        Assert.Equal("+ Cups", Seen("TwoLevels"));
        var spares = WorldGame.Shown<Transform>().Single(root => root.Name == "HierarchicalListCacheRoot");
        Assert.Equal(4 + 10, spares.ChildCount);

        // The order matters, as each click starts from the folds left by the last: Cups opens,
        // Plain opens inside it, Large has no children and changes just the report, Plain folds,
        // Jars opens in place of Cups, and Jars folds again.
        foreach (var (node, seen) in new[]
        {
            ("Cups", "Cups, Plain, Glazed, Jars"), ("Plain", "Cups, Plain, Small, Large"), ("Large", "Cups, Plain, Small, Large"),
            ("Plain", "Cups, Plain, Glazed, Jars"), ("Jars", "Cups, Jars, Plain, Glazed"), ("Jars", "Cups, Jars, Lids, Bowls"),
        })
        {
            Game.Click("ThreeLevels/" + node);
            Assert.Equal((node, seen), (Report("ThreeLevels"), Seen("ThreeLevels")));
        }

        // Choosing a node that has children leaves it open.
        Get<UIExpandScrollView>("ThreeLevels/List").Expand(0, 0);
        Assert.Equal(("Plain", "Cups, Plain, Small, Large"), (Report("ThreeLevels"), Seen("ThreeLevels")));
    }

    [Fact]
    public void Lists_bend_centre_and_open_at_their_choice()
    {
        Drag("Ellipse", 0, 110);
        // Rows are numbered from 1, and MinBy returns the number of the row whose middle lies
        // farthest left.
        Assert.Equal(5, Enumerable.Range(1, 12).MinBy(row => PointOf($"Ellipse/Row{row}").X));
        Drag("Curve", -140, 0);
        Assert.Equal(5, Enumerable.Range(1, 12).MaxBy(tile => PointOf($"Curve/Tile{tile}").Y));

        Game.Click("Centring/Row2");
        Game.Step(2);
        Assert.Equal("Centred Row2", Report("Centring"));
        Assert.Equal(PointOf("Centring").Y, PointOf("Centring/Row2").Y, 0.5f);

        Game.Click("Choice/List");
        Assert.Equal("Opened", Report("Choice"));
        var page = Get<Canvas>(WidgetPages.Lists).SortingOrder;
        // The blocker has to sort above the page and below the open list, or it would either miss
        // clicks beside the list or cover its items.
        Assert.Equal((page + 1, page + 2), (Get<Canvas>("Blocker").SortingOrder, Get<Canvas>("Dropdown List").SortingOrder));
        Assert.Equal(PointOf("Dropdown List").Y - 40, PointOf("Item 3: Bowls").Y, 0.5f);
        Game.Shot("lists");
        Game.Click("Item 1: Jars");
        Assert.Equal("Jars", Report("Choice"));
    }
}
