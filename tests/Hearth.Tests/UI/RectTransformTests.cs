/*
 * Checks that offsets, anchored position, size and local position of a rectangle stay consistent
 * whichever of them is written. Most tests write one view and read the others at once, without
 * running a frame; frames are needed only where activation is involved. The later tests cover
 * changes of parent, resize callbacks and the way from screen points to local ones.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Rectangles, whose members are different views of the same values.</summary>
public sealed class RectTransformTests : UiTest
{
    [Fact]
    public void Every_view_agrees_right_after_a_write_also_below_an_inactive_parent()
    {
        var parent = Add<RectTransform>(Canvas, "Parent", 0, 0, 200, 100);
        parent.SceneObject.SetActive(false);
        var rect = Add<RectTransform>(parent, "Child", 0, 0, 0, 0);
        rect.AnchorMax = Vector2.One;
        rect.Pivot = new Vector2(0.5f);
        rect.OffsetMin = new Vector2(10, 20);
        rect.OffsetMax = new Vector2(-30, -5);
        // The anchors span the parent's 200 by 100, and the offsets take away 10 + 30 and 20 + 5,
        // which leaves 160 by 75 around a central pivot.
        Assert.Equal(new Rect(-80, -37.5f, 160, 75), rect.Rect);
        // The position is the middle of both offsets, (10 - 30) / 2 = -10 and (20 - 5) / 2 = 7.5.
        // The size delta is their difference, -30 - 10 = -40 and -5 - 20 = -25.
        Assert.Equal((new Vector2(-10, 7.5f), new Vector2(-40, -25)), (rect.AnchoredPosition, rect.SizeDelta));
        Assert.Equal(new Vector3(90, 57.5f, 0), rect.Transform.LocalPosition);

        rect.Transform.LocalPosition = new Vector3(100, 50, 3);
        Assert.Equal(new Vector3(0, 0, 3), rect.AnchoredPosition3D);
        parent.SizeDelta = new Vector2(300, 100);
        // The offsets survive the parent's growth: 300 - 40 = 260 wide, with the centre moving
        // from 100 to 150.
        Assert.Equal((260, new Vector3(150, 50, 3)), (rect.Rect.Width, rect.Transform.LocalPosition));
    }

    [Fact]
    public void An_object_has_one_rectangle_whoever_asks_for_it()
    {
        var image = new SceneObject("image").AddComponent<Image>();
        var rect = image.SceneObject.AddComponent<RectTransform>();
        // `Image` has already brought a rectangle, so adding one returns the existing component
        // instead of a second.
        Assert.Same(rect, image.Transform.Rect);
        Assert.Single(image.SceneObject.Components.OfType<RectTransform>());
    }

    [Fact]
    public void A_new_parent_keeps_the_written_values_or_the_world_pose()
    {
        var (left, right) = (Add<RectTransform>(Canvas, "L", 0, 0, 100, 100), Add<RectTransform>(Canvas, "R", 500, 0, 300, 100));
        var rect = Add<RectTransform>(left, "Child", 10, 10, 50, 50);
        rect.AnchorMin = rect.AnchorMax = Vector2.One;
        Assert.Equal(new Vector3(110, 110, 0), rect.Transform.LocalPosition);

        rect.Transform.SetParent(right.Transform);
        // The anchored position stays (10, 10), but the anchor is now the corner of a parent 300
        // wide, so the local x becomes 310.
        Assert.Equal((new Vector2(10, 10), new Vector3(310, 110, 0)), (rect.AnchoredPosition, rect.Transform.LocalPosition));

        var before = rect.Transform.Position;
        rect.Transform.SetParent(left.Transform, keepWorldPose: true);
        Assert.Equal(0, Vector3.Distance(before, rect.Transform.Position), 0.001f);
        // In the world the child was at 500 + 310 = 810. The left parent's anchor is at 100, which
        // leaves 710.
        Assert.Equal(710, rect.AnchoredPosition.X, 0.01f);
    }

    [Fact]
    public void An_interface_component_brings_a_rectangle_and_leaves_the_object_where_it_is()
    {
        var target = new SceneObject("Plain", Canvas.Transform);
        target.SetActive(false);
        target.Transform.LocalPosition = new Vector3(7, 8, 9);
        var child = Add<RectTransform>(target, "Child", 0, 0, 10, 10);
        // The parent has no rectangle yet, so there is no corner to anchor to and the child sits
        // at its origin.
        Assert.Equal(Vector3.Zero, child.Transform.LocalPosition);
        target.AddComponent<Image>();
        // The new rectangle is 100 by 100 around its pivot, so the child's lower left anchor moves
        // to (-50, -50).
        Assert.Equal(new Vector3(-50, -50, 0), child.Transform.LocalPosition);

        var rect = target.Transform.Rect!;
        Assert.Equal((new Vector2(0.5f), new Vector2(100, 100)), (rect.AnchorMin, rect.SizeDelta));
        Assert.Equal((new Vector3(7, 8, 9), new Vector2(7, 8)), (target.Transform.LocalPosition, rect.AnchoredPosition));
    }

    [Fact]
    public void Components_hear_of_a_new_size_inside_the_write_and_once_when_they_become_active()
    {
        var watcher = Add<ResizeWatcher>(Canvas, "Watcher", 0, 0, 50, 50);
        Step();
        Assert.True(watcher.Count >= 1);
        // The number of calls at the start is left open; counting begins here.
        watcher.Count = 0;
        watcher.Rect.SizeDelta = new Vector2(60, 50);
        Assert.Equal(1, watcher.Count);
        watcher.Rect.AnchoredPosition = new Vector2(5, 5);
        // Moving without a change of size must not call back.
        Assert.Equal(1, watcher.Count);

        watcher.SceneObject.SetActive(false);
        watcher.Rect.SizeDelta = new Vector2(70, 50);
        // While inactive the watcher hears nothing; the change is reported after activation.
        Assert.Equal(1, watcher.Count);
        watcher.SceneObject.SetActive(true);
        Step();
        Assert.Equal(2, watcher.Count);
    }

    [Fact]
    public void Screen_points_become_local_points_through_the_camera()
    {
        var rect = Add<RectTransform>(Canvas, "Rect", 100, 50, 80, 40);
        rect.Transform.LocalEulerAngles = new Vector3(0, 0, 90);

        Assert.True(rect.ScreenToLocal(new Vector2(90, 70), Camera, out var local));
        // Turned by 90 degrees about its lower left corner, local (20, 10) becomes (-10, 20), and
        // adding (100, 50) gives (90, 70).
        Assert.Equal(0, Vector2.Distance(new Vector2(20, 10), local), 0.01f);
        Assert.True(rect.ContainsScreenPoint(new Vector2(90, 70), Camera));
        // Without the rotation this point would lie inside, as the rectangle would then span x
        // from 100 to 180.
        Assert.False(rect.ContainsScreenPoint(new Vector2(110, 70), Camera));

        var bounds = rect.BoundsIn(Canvas.Transform);
        Assert.Equal(0, Vector3.Distance(new Vector3(40, 80, 0), bounds.Size), 0.01f);
    }

    /// <summary>Counts its resized callbacks.</summary>
    private sealed class ResizeWatcher : UiBehaviour
    {
        public int Count { get; set; }

        protected internal override void OnRectResized() => Count++;
    }
}
