/*
 * Checks a scroll view moved by code, drag, wheel and scroll bar, and the cost of a very long
 * list. The constructor builds a view 300 high with content 1300 high, which leaves 1000 to
 * scroll. xUnit creates an instance for each test, so each starts at the top. The content's
 * vertical position is the distance scrolled, while the normalized position runs from 1 at the top
 * to 0 at the bottom.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Everything that moves a scroll view, and a long list in it.</summary>
public sealed class ScrollViewTests : UiTest
{
    private readonly ScrollView _view;
    private readonly RectTransform _content;

    public ScrollViewTests()
    {
        _view = Add<ScrollView>(Canvas, "View", 0, 0, 200, 300);
        _view.SceneObject.AddComponent<RectMask>();
        _view.SceneObject.AddComponent<TouchArea>();
        _content = Add<RectTransform>(_view, "Content", 0, 0, 200, 1300);
        // With anchor and pivot at the upper left, the content grows downwards and a vertical
        // position of 0 shows its top.
        _content.AnchorMin = _content.AnchorMax = _content.Pivot = new Vector2(0, 1);
        _content.AnchoredPosition = Vector2.Zero;
        (_view.Content, _view.Horizontal) = (_content, false);
        _view.Changed.Add(position => Notes.Add(position.Y.ToString("0.###")));
    }

    [Fact]
    public void Positions_move_at_once_and_are_told_once_per_frame()
    {
        Assert.Equal(new Vector2(0, 1), _view.NormalizedPosition);
        Step();
        Assert.Equal("1", TakeNotes());
        _view.VerticalPosition = 0.25f;
        // (1 - 0.25) * 1000 = 750, without waiting for a frame.
        Assert.Equal(750, _content.AnchoredPosition.Y, 0.01f);
        _view.VerticalPosition = 0.5f;
        Step(3);
        // The passing value 0.25 is never reported, and the two further frames add no repeats.
        Assert.Equal("0.5", TakeNotes());
        _content.AnchoredPosition = new Vector2(0, 1100);
        // Content may be placed past its end: 1 - 1100 / 1000 = -0.1.
        Assert.Equal(-0.1f, _view.VerticalPosition, 0.001f);

        _content.SizeDelta = new Vector2(200, 100);
        _view.NormalizedPosition = new Vector2(0.5f, 0.5f);
        // Content of 100 fits into the view of 300, so there is nothing to scroll and the written
        // position has no effect.
        Assert.Equal(new Vector2(0, 1), _view.NormalizedPosition);
    }

    [Fact]
    public void A_drag_moves_the_content_which_runs_on_and_comes_back_from_its_ends()
    {
        Step();
        Press(50, 100);
        for (var y = 112; y <= 160; y += 12)
            MoveTo(50, y);
        // The pointer moves by 60, but the first 12 only start the drag.
        Assert.Equal(48, _content.AnchoredPosition.Y, 0.01f);
        Release(50, 160);
        Step(5);
        // After the release the content runs on past 48, until the next press stops it.
        Assert.True(_content.AnchoredPosition.Y > 50);
        Press(50, 100);
        var stopped = _content.AnchoredPosition.Y;
        Release(50, 100);
        Step(5);
        Assert.Equal(stopped, _content.AnchoredPosition.Y, 0.01f);

        Press(50, 290);
        MoveTo(50, 270);
        MoveTo(50, 20);
        // The long pull goes past the top but is held back. Once released, the content returns to
        // 0.
        Assert.InRange(_content.AnchoredPosition.Y, -150, -10);
        Release(50, 20);
        Step(30);
        Assert.Equal(0, _content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void The_wheel_belongs_to_the_list_below_the_mouse()
    {
        Application.Input.InjectPointer(new Vector2(50, 100));
        Application.Input.InjectWheel(-2);
        Step();
        // Two notches move the content by 60 each. The view uses up the wheel, so the axis reads 0
        // for everyone else.
        Assert.Equal((120, 0), (_content.AnchoredPosition.Y, Application.Input.Axis("Mouse ScrollWheel")));
        Application.Input.InjectWheel(5);
        Step();
        // Five notches back would reach 120 - 300 = -180, but the wheel stops at the end.
        Assert.Equal(0, _content.AnchoredPosition.Y);

        Application.Input.InjectPointer(new Vector2(500, 100));
        Application.Input.InjectWheel(1);
        Step();
        Assert.Equal(0.1f, Application.Input.Axis("Mouse ScrollWheel"));
    }

    [Fact]
    public void A_scroll_bar_follows_and_leads()
    {
        var bar = Add<Scrollbar>(Canvas, "Bar", 210, 0, 10, 300);
        (bar.Direction, bar.Handle) = (ControlDirection.BottomToTop, Add<RectTransform>(bar, "Handle", 0, 0, 10, 0));
        _view.VerticalScrollbar = bar;
        _view.VerticalPosition = 0.3f;
        Step();
        Assert.Equal((0.3f, 300 / 1300f), (MathF.Round(bar.Value, 3), bar.Size));
        bar.Value = 0.8f;
        Assert.Equal(0.8f, _view.VerticalPosition, 0.001f);
    }

    [Fact]
    public void Ten_thousand_entries_scroll_without_allocating()
    {
        _content.SizeDelta = new Vector2(200, 10_000 * 20);
        for (var i = 0; i < 10_000; i++)
        {
            var cell = Add<Image>(_content, "Cell", 0, 0, 200, 18);
            cell.Rect.PlaceFromEdge(1, i * 20, 18);
            Add<Label>(cell, "Name", 0, 0, 200, 18).Text = "Entry " + i;
        }
        // The constructor's listener builds strings and adds them to a list, which would count as
        // allocations.
        _view.Changed.RemoveAll();
        Step(2);
        Assert.Equal(0, Allocated(ScrollAway));
        // About 300 / 20 = 15 entries are in view. The upper bound allows 20 entries of 12 quads
        // each, far fewer than ten thousand would need.
        Assert.InRange(((ICanvasDrawing)Canvas).Vertices.Length, 15 * 4, 20 * 4 * 12);
    }

    private void ScrollAway()
    {
        // Starting at the top makes each run cover the same 20 * 77 = 1540 units.
        _content.AnchoredPosition = Vector2.Zero;
        for (var i = 0; i < 20; i++)
        {
            _content.AnchoredPosition += new Vector2(0, 77);
            Step();
        }
    }
}
