/*
 * Checks a list that shows many entries with few objects by filling the same objects again as it
 * scrolls. The constructor builds the view, its content and one entry to copy, then adds the list
 * with its fill callback. Setting dataCount lays out the list, so options such as colNum come
 * before it. The tests compare what the callback recorded with the objects' names, places and
 * order.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.UI;

/// <summary>A scrolling list of 400 x 320 with entries of 64 and gaps of 8, so that a little more than four are visible.</summary>
public sealed class ScrollListTests : WidgetTest
{
    private readonly ScrollView _view;
    private readonly ScrollViewEx _list;
    /// <summary>
    /// Maps each object to the entry it was last filled with, so its count is the number of
    /// different objects seen so far.
    /// </summary>
    private readonly Dictionary<SceneObject, int> _filled = [];

    public ScrollListTests()
    {
        _view = Add<ScrollView>(400, 320);
        (_view.Horizontal, _view.Content) = (false, Add<RectTransform>(400, 64, _view));
        Add<Image>(400, 64, _view.Content);
        _list = _view.SceneObject.AddComponent<ScrollViewEx>();
        _list.spacing = new Vector2(0, 8);
        _list.LoopItemRefreshData = (cell, index) =>
        {
            _filled[cell] = index;
            return true;
        };
    }

    [Fact]
    public void Few_objects_show_many_entries()
    {
        _list.dataCount = 10_000;
        Assert.InRange(_list.GetCellsNum(), 5, 12);
        var objects = _filled.Count;
        foreach (var entry in (int[])[3, 50, 7_000, 9_999, 20, 0])
        {
            _list.ScrollToItem(entry);
            Step(0.1f);
            // GetCellByIdx counts from one, while the callback and ScrollToItem count from zero.
            var cell = _list.GetCellByIdx(entry + 1)!;
            Assert.Equal((entry, entry.ToString()), (_filled[cell], cell.Name));
            var top = cell.Transform.Rect!.AnchoredPosition.Y + _view.Content!.AnchoredPosition.Y;
            // Zero is the view's upper edge and -320 its lower one. An entry of 64 is wholly
            // visible if its top is at -256 or above; 0.5 is left for rounding.
            Assert.InRange(top, -320 + 64, 0.5f);
        }
        // Jumps over thousands of entries must not have created more objects.
        Assert.Equal(objects, _filled.Count);
    }

    [Fact]
    public void Lines_of_several_entries_and_short_lists_fit()
    {
        _list.colNum = 2;
        _list.dataCount = 5;
        // Five entries in two columns make three lines: 3 * 72 - 8 = 208, as no gap follows the
        // last. That is less than 320, so scrolling is switched off.
        Assert.Equal(3 * 72 - 8, _view.Content!.SizeDelta.Y);
        _list.EnabledScroll(false, true);
        Assert.False(_view.Enabled);
        _list.dataCount = 100;
        _list.dataCount = 0;
        _list.EnabledScroll(false, true);
        Assert.Equal((0, false), (_list.GetCellsNum(), _view.Enabled));
    }

    /// <summary>Scripts fill the entries, and a script may fail.</summary>
    [Fact]
    public void An_entry_that_fails_to_fill_leaves_no_hole()
    {
        _list.LoopItemRefreshData = (_, index) => index == 1 ? throw new InvalidOperationException("no such pot") : true;
        _list.dataCount = 100;
        foreach (var entry in (int[])[8, 0])
            _list.ScrollToItem(entry);
        Assert.All([0, 1, 2, 3, 4], entry => Assert.NotNull(_list.GetCellByIdx(entry + 1)));
        // Entry 1 fails when the list is first shown and again on the way back from 8, once each
        // time.
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public void Objects_keep_the_order_of_their_entries_and_fill_whole_lines()
    {
        (_list.colNum, _list.poolSize) = (3, 35);
        _list.SetAtOrderValue(true);
        _list.dataCount = 500;
        foreach (var entry in (int[])[30, 200, 499, 460, 100, 95, 0])
        {
            _list.ScrollToItem(entry);
            var order = _filled.Keys.OrderBy(cell => cell.Transform.SiblingIndex).Select(cell => _filled[cell]).ToArray();
            // The pool of 35 is rounded up to 36, twelve whole lines of three. Read in sibling
            // order, the entries must follow one another without a gap.
            Assert.Equal(Enumerable.Range(order[0], 36), order);
            Assert.Contains(entry, order);
        }
    }

    [Fact]
    public void Changed_entries_are_filled_again()
    {
        _list.dataCount = 100;
        _list.ScrollToItem(50);
        // Emptying the record leaves only what ReloadData fills: each present cell, with the list
        // still at entry 50.
        _filled.Clear();
        _list.ReloadData();
        Assert.Contains(50, _filled.Values);
        Assert.Equal(_list.GetCellsNum(), _filled.Count);
    }
}
