/*
 * Checks which objects lie under a point and which pointer events reach them, in which order. Hits
 * asks the event system directly, without running a frame, and lists names from front to back. The
 * other tests inject presses and moves, and small recording components write "name:event" into the
 * test's one Notes list, so the order between objects shows as well. Watch and Drags create these
 * components and connect them to that list.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>What a finger or a mouse hits, and which events follow.</summary>
public sealed class EventTests : UiTest
{
    [Fact]
    public void Hits_come_from_the_front_and_see_what_was_changed_in_the_line_before()
    {
        var back = Add<Image>(Canvas, "Back", 0, 0, 100, 100);
        var group = Add<CanvasGroup>(Canvas, "Group", 0, 0, 100, 100);
        var front = Add<Image>(group, "Front", 0, 0, 100, 100);
        var above = Add<Canvas>(Canvas, "Above", 50, 0, 100, 100);
        (above.OverrideSorting, above.SortingOrder) = (true, 5);
        var top = Add<Image>(above, "Top", 0, 0, 100, 100);
        Assert.Equal("Front Back", Hits(20, 20));
        Assert.Equal("Front Back", Hits(60, 20));
        // The nested canvas sorts on its own and takes no hits until it has a raycaster of its
        // own, though its image lies in front.
        above.SceneObject.AddComponent<GraphicRaycaster>();
        Assert.Equal("Top Front Back", Hits(60, 20));

        // Only the group's alpha keeps Front from being hit. Once it is 1 again Front is found,
        // although its own colour is still clear.
        group.Alpha = 0;
        front.Color = Color.Clear;
        Assert.Equal("Top Back", Hits(60, 20));
        group.Alpha = 1;
        top.RaycastTarget = false;
        Assert.Equal("Front Back", Hits(60, 20));
        top.RaycastTarget = true;
        Assert.Equal("Top Front Back", Hits(60, 20));
        // The graphics of a disabled canvas do not pass to the parent for hits: Top is gone. Back,
        // now the last sibling, comes first.
        above.Enabled = false;
        back.Transform.SetAsLastSibling();
        Assert.Equal("Back Front", Hits(60, 20));
        Canvas.Enabled = false;
        Assert.Equal("", Hits(60, 20));
    }

    [Fact]
    public void Masks_and_filters_refuse_points()
    {
        Add<Image>(Canvas, "Back", 0, 0, 200, 200);
        var mask = Add<RectMask>(Canvas, "Mask", 0, 0, 50, 50);
        var inner = Add<Image>(mask, "Inner", 0, 0, 200, 200);
        Assert.Equal("Inner Back", Hits(40, 40));
        Assert.Equal("Back", Hits(60, 40));
        // The filter sits on the mask, yet it also refuses points for the image below it: 20
        // passes, 30 does not.
        mask.SceneObject.AddComponent<LeftOnly>();
        Assert.Equal(("Inner Back", "Back"), (Hits(20, 20), Hits(30, 20)));
        // Turned by 90 degrees about its lower left corner, the image extends to the left of the
        // screen edge and no longer covers the point.
        inner.Transform.LocalEulerAngles = new Vector3(0, 0, 90);
        Assert.Equal("Back", Hits(20, 20));
    }

    [Fact]
    public void A_press_goes_up_to_the_nearest_handler_and_ends_there()
    {
        var (outer, inner) = (Watch("outer", Canvas, 0), Watch("inner", Add<RectTransform>(Canvas, "Holder", 0, 0, 300, 300), 0));
        outer.Enabled = false;
        // The picture takes the hit but handles no events, so they go up to its parent "inner".
        Add<Image>(inner, "Picture", 0, 0, 50, 50);
        Press(10, 10);
        Assert.Equal("inner:Enter inner:Down", TakeNotes());
        MoveTo(400, 400);
        Assert.Equal("inner:Exit", TakeNotes());
        // Released outside: Up still goes to the object that was pressed, but no Click follows.
        Release(400, 400);
        Assert.Equal("inner:Up", TakeNotes());
        Click(20, 20);
        Assert.Equal("inner:Enter inner:Down inner:Up inner:Click inner:Exit", TakeNotes());

        Press(20, 20);
        // Disabling the event system ends the open press at once, with Up and Exit but no Click,
        // so no object is left in a pressed state.
        Events.Enabled = false;
        Assert.Equal("inner:Enter inner:Down inner:Up inner:Exit", TakeNotes());
        Assert.Null(EventSystem.Current);

        Release(20, 20);
        Events.Enabled = true;
        // The event system is disabled from inside the Down callback. The press must still be
        // closed with Up and Exit.
        inner.Pressed = () => Events.Enabled = false;
        Press(20, 20);
        Assert.Equal("inner:Enter inner:Down inner:Up inner:Exit", TakeNotes());
    }

    [Fact]
    public void What_no_camera_sees_takes_no_hits()
    {
        Add<Image>(Canvas, "Image", 0, 0, 50, 50);
        Assert.Equal("Image", Hits(20, 20));
        // A canvas whose camera is gone shows nothing, so its image must not be hit either.
        EngineObject.DestroyNow(Camera.SceneObject);
        Step();
        Assert.Equal("", Hits(20, 20));
    }

    [Fact]
    public void A_drag_takes_the_press_from_the_object_below_it()
    {
        var list = Drags("list", Canvas);
        var cell = Watch("cell", list, 0);
        Press(10, 10);
        // 8 pixels from the press is still no drag; 11 pixels, in the next move, is one. That move
        // gives BeginDrag, and the cell gets its Up without a Click. Drag itself comes only with
        // the move after it.
        MoveTo(18, 10);
        MoveTo(21, 10);
        MoveTo(30, 10);
        Release(30, 10);
        Assert.Equal("cell:Enter cell:Down list:BeginDrag cell:Up list:Drag list:EndDrag cell:Exit", TakeNotes());

        // A trigger without entries must not take the drag away from the list above it.
        cell.SceneObject.AddComponent<EventTrigger>();
        Press(10, 10);
        MoveTo(40, 10);
        Assert.Contains("list:BeginDrag", TakeNotes());
        // Losing the focus ends the drag as a release would, so the list does not wait for a
        // release that may never come.
        Application.Input.InjectFocusLost();
        Step();
        Assert.Equal("list:EndDrag cell:Exit", TakeNotes());
    }

    [Fact]
    public void A_mouse_that_is_followed_enters_and_leaves_without_a_press()
    {
        Watch("button", Canvas, 0);
        MoveTo(10, 10);
        Assert.Equal("", TakeNotes());
        // From here on, the resting mouse enters in the next frame without having moved. After the
        // click it stays inside, so Exit waits for the move away.
        Events.FollowsMouse = true;
        Step();
        Click(10, 10);
        MoveTo(100, 10);
        Assert.Equal("button:Enter button:Down button:Up button:Click button:Exit", TakeNotes());
        MoveTo(10, 10);
        Events.Enabled = false;
        Assert.Equal("button:Enter button:Exit", TakeNotes());
    }

    [Fact]
    public void Releases_come_after_the_frames_own_callbacks()
    {
        Watch("button", Canvas, 0);
        var frame = new SceneObject("Frame").AddComponent<FrameNote>();
        frame.Notes = Notes;
        Press(10, 10);
        Release(10, 10);
        // Press and release take one frame each. Down comes before the first frame's OnUpdate, but
        // Up and Click come after the second's.
        Assert.Equal("button:Enter button:Down frame frame button:Up button:Click button:Exit", TakeNotes());
    }

    [Fact]
    public void Stored_listeners_are_copied_with_the_object_and_call_its_own_parts()
    {
        var button = Add<Button>(Canvas, "Button", 0, 0, 50, 50);
        button.SceneObject.AddComponent<Image>();
        var target = Add<Label>(button, "Target", 0, 0, 50, 50);
        // A stored listener names its target and method as data, so it can be cloned; the one
        // added from code below is not, and "code" never shows up.
        button.Clicked.Listeners.Add(new StoredListener { Target = target.SceneObject, Method = "SetActive", Constant = false });
        button.Clicked.Add(() => Notes.Add("code"));

        var copy = EngineObject.Clone(button, Canvas.Transform);
        copy.Clicked.Add(() => throw new InvalidOperationException("broken"));
        copy.Clicked.Add(() => Notes.Add("copy"));
        // The copy covers the original and takes the click. Its throwing listener is logged, and
        // the next one still runs.
        Click(10, 10);
        Assert.Equal("copy", TakeNotes());
        Assert.Contains("broken", Assert.Single(TakeErrors()));
        // The copied listener points to the copy's own child, so only that one was deactivated.
        Assert.Equal((true, false), (target.SceneObject.ActiveSelf, copy.Transform.GetChild(0).SceneObject.ActiveSelf));

        copy.Clicked.RemoveAll();
        copy.Clicked.Invoke();
        Assert.Equal("", TakeNotes());
    }

    /// <summary>
    /// Runs no frame first, so the result must reflect changes made in the line before.
    /// </summary>
    private string Hits(float x, float y)
    {
        var hits = new List<UiHit>();
        Events.Raycast(new PointerEvent { Position = new Vector2(x, y) }, hits);
        return string.Join(' ', hits.Select(hit => hit.SceneObject.Name));
    }

    private Watcher Watch(string name, SceneMember parent, float x)
    {
        var watcher = Add<Watcher>(parent, name, x, 0, 50, 50);
        watcher.Notes = Notes;
        // Gives the watcher an area that can be hit without drawing a picture.
        watcher.SceneObject.AddComponent<TouchArea>();
        return watcher;
    }

    private Dragger Drags(string name, SceneMember parent)
    {
        // Has nothing to hit of its own here: drags reach it from a child that was pressed.
        var dragger = Add<Dragger>(parent, name, 0, 0, 200, 200);
        dragger.Notes = Notes;
        return dragger;
    }

    /// <summary>Records everything that a pointer does on it except drags.</summary>
    private sealed class Watcher : UiBehaviour, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler,
        IPointerClickHandler
    {
        public List<string> Notes { get; set; } = [];

        public Action? Pressed { get; set; }

        public void OnPointerEnter(PointerEvent pointer) => Notes.Add(Name + ":Enter");

        public void OnPointerExit(PointerEvent pointer) => Notes.Add(Name + ":Exit");

        public void OnPointerDown(PointerEvent pointer)
        {
            // Noted before the callback runs, so that events which the callback causes come after
            // Down.
            Notes.Add(Name + ":Down");
            Pressed?.Invoke();
        }

        public void OnPointerUp(PointerEvent pointer) => Notes.Add(Name + ":Up");

        public void OnPointerClick(PointerEvent pointer) => Notes.Add(Name + ":Click");
    }

    /// <summary>Records drags.</summary>
    private sealed class Dragger : UiBehaviour, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public List<string> Notes { get; set; } = [];

        public void OnBeginDrag(PointerEvent pointer) => Notes.Add(Name + ":BeginDrag");

        public void OnDrag(PointerEvent pointer) => Notes.Add(Name + ":Drag");

        public void OnEndDrag(PointerEvent pointer) => Notes.Add(Name + ":EndDrag");
    }

    /// <summary>Accepts only points less than 25 pixels from the screen's left edge.</summary>
    private sealed class LeftOnly : UiBehaviour, IRaycastFilter
    {
        public bool AcceptsPoint(Vector2 screenPoint, Camera? camera) => screenPoint.X < 25;
    }

    /// <summary>
    /// Marks in the shared notes when a frame's OnUpdate runs, for comparison with the pointer
    /// events around it.
    /// </summary>
    private sealed class FrameNote : Behaviour
    {
        public List<string> Notes { get; set; } = [];

        protected internal override void OnUpdate() => Notes.Add("frame");
    }
}
