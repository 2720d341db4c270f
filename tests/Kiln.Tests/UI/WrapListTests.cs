/*
 * Scrolls a UIWrapContent of 100 entries from top to bottom and follows its reused rows through
 * onItemRefresh. The list, its content and its row are set up before the first Step, which lets
 * the list react to each new scroll position.
 */
using Hearth;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>A list that reuses a few rows, which may have any height and pivot.</summary>
public sealed class WrapListTests : WidgetTest
{
    [Theory]
    [InlineData(57.6f, 0.5f)]
    [InlineData(33.3f, 1)]
    [InlineData(40, 0)]
    public void Every_entry_is_shown_and_none_twice_at_a_time(float height, float pivot)
    {
        const int count = 100;
        var view = Add<ScrollView>(400, 320);
        (view.Horizontal, view.Content) = (false, Add<RectTransform>(400, 64, view));
        view.Content.PinAt(ScrollViewTools.TopLeft);
        var row = Add<Image>(400, height, view.Content).Rect;
        row.PinAt(new(0, 1));
        row.Pivot = new(0, pivot);
        var list = view.SceneObject.AddComponent<UIWrapContent>();
        (list.Content, list.m_ItemCount) = (view.Content, count);
        var seen = new Dictionary<SceneObject, int>();
        var all = new HashSet<int>();
        list.onItemRefresh = (item, _, index) =>
        {
            // Overwrites the row's former index, so the dictionary holds what each row shows now,
            // while the set keeps all indices ever shown.
            seen[item] = index;
            all.Add(index);
        };
        for (var step = 0; step <= 200; step++)
        {
            view.VerticalPosition = 1 - step / 200f;
            Step(0.02f);
            Assert.Equal(seen.Count, seen.Values.Distinct().Count());
        }
        Assert.Equal(Enumerable.Range(0, count), all.Order());

        // The window has grown.
        view.Rect.SizeDelta *= 2;
        Step(0.02f);
        // The view is now 640 high: at 57.6 a row, 11 fit, so entries 89 to 99 must be among those
        // shown.
        Assert.Superset(Enumerable.Range(count - (int)(640 / height), (int)(640 / height)).ToHashSet(), seen.Values.ToHashSet());
    }
}
