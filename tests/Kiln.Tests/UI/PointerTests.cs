/*
 * Checks components that react to clicks, drags and focus. Events reach them either through
 * PointerEvents.Send, which addresses a scene object, or by calling a handler with an event that
 * At builds from a position on the canvas. Callbacks write to the shared list of calls, so a test
 * can compare both the number and the order of reactions. Steps between the actions give
 * components the frames they need to set up or move.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace Kiln.Tests.UI;

/// <summary>Controls and adapters that react to presses and drags.</summary>
public sealed class PointerTests : WidgetTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void A_listener_is_shared_and_never_receives_drags()
    {
        var button = Add<Image>(40, 40).SceneObject;
        var listener = EventTriggerListener.GetListener(button)!;
        Assert.Same(listener, EventTriggerListener.GetListener(button));
        listener.onPointerClick += go => _calls.Add("click " + go.Name);
        listener.onDrag += _ => _calls.Add("drag");
        PointerEvents.Send(button, PointerEventKind.Click, new PointerEvent());
        PointerEvents.Send(button, PointerEventKind.Drag, new PointerEvent());
        // A click without event data still reports the listener's own object, which accounts for
        // the second entry.
        listener.OnPointerClick(null);
        Assert.Equal(["click Image", "click Image"], _calls);
    }

    [Fact]
    public void Clicks_are_passed_on_to_children_that_want_them()
    {
        var parent = Add<Image>(100, 40);
        for (var i = 0; i < 3; i++)
        {
            var name = i.ToString();
            var child = Add<Image>(20, 20, parent).SceneObject;
            EventTriggerListener.GetListener(child)!.onPointerClick += _ => _calls.Add(name);
            // The middle child has a listener like its siblings, but this component takes it out
            // of the passing on, so its name must be missing below.
            if (i == 1)
                child.AddComponent<EventReceiverIgnore>();
        }
        parent.SceneObject.AddComponent<EventTransmit>();
        Step(0.1f);
        PointerEvents.Send(parent.SceneObject, PointerEventKind.Click, new PointerEvent());
        Assert.Equal(["0", "2"], _calls);
    }

    [Fact]
    public void The_hole_of_a_guide_closes_in_and_lets_presses_through()
    {
        var mask = Add<HollowOutMask>(1280, 720);
        var target = Add<RectTransform>(100, 50);
        mask.SetTarget(target, new Vector2(300, 250), new Vector2(100, 50));
        Step(0.1f, 3);
        // The hole starts at 300 x 250 and both sides have lost the same 18 after three frames. It
        // stops at the size given last, 100 x 50, however long it runs.
        Assert.Equal(new Vector2(282, 232), target.SizeDelta);
        Step(1, 60);
        Assert.Equal(new Vector2(100, 50), target.SizeDelta);
        // A point that the mask does not accept goes through to what lies below. The hole is
        // centred on (640, 360) and reaches 25 up and down, so a point 40 above the centre is
        // caught again.
        Assert.False(mask.AcceptsPoint(new Vector2(640, 360), Camera));
        Assert.True(mask.AcceptsPoint(new Vector2(640, 400), Camera));
        mask.SetTarget(null, default, default);
        // Without a target there is no hole, and the mask catches the centre too.
        Assert.True(mask.AcceptsPoint(new Vector2(640, 360), Camera));
    }

    /// <summary>Each row has the toggle's state after one click and after two.</summary>
    [Theory]
    [InlineData("plain", true, false)]
    [InlineData("only on", true, true)]
    [InlineData("dead", false, false)]
    public void Toggles_follow_clicks(string kind, bool afterOne, bool afterTwo)
    {
        // Three set-ups share one test. "plain" flips with each click. "only on" uses a disabled
        // Toggle with ToggleClick, which switches it on and leaves it on at the second click.
        var toggle = kind == "only on" ? Add<Toggle>(20, 20) : Add<ToggleEx>(20, 20);
        toggle.Interactable = kind != "dead";
        if (toggle is ToggleEx own)
            own.onClick += () => _calls.Add("click");
        else
            toggle.Enabled = false;
        if (kind == "only on")
            toggle.SceneObject.AddComponent<ToggleClick>();
        var states = new List<bool>();
        for (var i = 0; i < 2; i++)
        {
            PointerEvents.Send(toggle.SceneObject, PointerEventKind.Click, new PointerEvent());
            states.Add(toggle.IsOn);
        }
        Assert.Equal([afterOne, afterTwo], states);
        // A ToggleEx that is not interactable keeps its state but still reports both clicks. The
        // "only on" case has no click callback, so its count is zero.
        Assert.Equal(kind == "only on" ? 0 : 2, _calls.Count);
    }

    [Fact]
    public void One_button_of_a_group_is_marked_and_sliders_keep_to_their_limit()
    {
        var group = Add<Image>(10, 10).SceneObject;
        var buttons = Enumerable.Range(0, 2).Select(_ => Add<ButtonToggle>(20, 20)).ToArray();
        // Buttons belong together by pointing to the same group object; each has a check mark of
        // its own.
        foreach (var button in buttons)
            (button.m_TogglGroup, button.m_CheckMask) = (group, Add<Image>(5, 5, button).SceneObject);
        var slider = Add<Slider>(100, 10);
        slider.SceneObject.AddComponent<SliderLimit>().LimitValue = 0.6f;
        Step(0.1f);
        foreach (var button in buttons)
            PointerEvents.Send(button.SceneObject, PointerEventKind.Click, new PointerEvent());
        // Both buttons were clicked in turn, so only the last one may keep its mark.
        Assert.Equal([false, true], buttons.Select(button => button.m_CheckMask!.ActiveSelf));
        slider.Value = 0.9f;
        // The limit applies as soon as the value is set, with no frame in between.
        Assert.Equal(0.6f, slider.Value);
    }

    [Fact]
    public void A_field_hidden_while_the_player_types_comes_back_with_its_hint()
    {
        // The field gets an event system before it is focused, since focus is kept there.
        new SceneObject("Events").AddComponent<EventSystem>();
        var field = Add<InputFieldEx>(100, 20);
        field.Placeholder = Add<Label>(100, 20, field);
        field.Focus();
        // Focus alone hides the hint, although nothing has been typed yet.
        Assert.False(field.Placeholder.SceneObject.ActiveSelf);
        // Hiding the object interrupts the typing. The hint must not stay hidden when the field
        // returns.
        field.SceneObject.SetActive(false);
        field.SceneObject.SetActive(true);
        Assert.True(field.Placeholder.SceneObject.ActiveSelf);
    }

    [Fact]
    public void A_dropped_object_arrives_once_even_if_its_script_fails()
    {
        var tool = Add<Image>(400, 200).SceneObject.AddComponent<DragUITools>();
        var (home, shelf, pot) = (Add<Image>(10, 10, tool).SceneObject, Add<Image>(10, 10, tool).SceneObject, Add<Image>(10, 10, tool).SceneObject);
        (shelf.Transform.LocalPosition, tool.m_maxlength) = (new Vector3(100, 0, 0), 30);
        // The last argument is the same for both places and the pot, so the pot may go to either.
        tool.AddPlacePoint(home, 1);
        tool.AddPlacePoint(shelf, 1);
        tool.AddDragPoint(pot, home, 1);
        // The callback fails every time, yet the pot must still reach its place and the next drag
        // must work.
        tool.CallBackFun = place =>
        {
            _calls.Add(place == shelf ? "shelf" : "home");
            throw new InvalidOperationException("no such shelf");
        };
        // The second drop misses every place, so the pot returns to where it was put.
        foreach (var (from, to) in new[] { (0, 90), (100, 180) })
        {
            // A drop at 90 is 10 away from the shelf and lands there. One at 180 is 80 away, too
            // far, and the pot goes back to the shelf.
            tool.OnBeginDrag(At(from));
            tool.OnEndDrag(At(to));
            // The pot gets a second, in 50 frames, to arrive before its position is compared.
            Step(1, 50);
            Assert.Equal(shelf.Transform.Position, pot.Transform.Position);
        }
        // The return to the shelf is reported as well, so there is one call for each drop.
        Assert.Equal(["shelf", "shelf"], _calls);
    }

    [Fact]
    public void A_click_on_a_picture_finds_the_object_that_it_shows_there()
    {
        var preview = new SceneObject("Preview").AddComponent<Camera>();
        var figure = new SceneObject("Figure") { Layer = Layers.UIPreview }.AddComponent<BoxCollider>();
        figure.Transform.Position = new Vector3(0, 0, 10);
        var picture = Add<UIClickableRawImage>(100, 100);
        (picture.PreviewCamera, picture.UvRect) = (preview, new Rect(0.5f, 0, 0.5f, 1));
        picture.ClickCallback = (hit, _) =>
        {
            _calls.Add(hit.Name);
            return true;
        };
        Step(0.1f);
        // On a picture from -50 to 50, a click at 0 is at 0.5 + 0.5 * 0.5 = 0.75 across the
        // preview and misses. A click at -49 is at 0.505 and hits the figure.
        picture.OnPointerClick(At(0));
        Assert.Empty(_calls);
        picture.OnPointerClick(At(-49));
        Assert.Equal(["Figure"], _calls);
    }

    private PointerEvent At(float x)
    {
        // Goes from canvas units through the world to the screen. The event also carries the
        // camera, which handlers need to turn the screen point back.
        var point = Camera.WorldToScreen(Canvas.Transform.PointToWorld(new Vector3(x, 0, 0)));
        return new PointerEvent { Position = new Vector2(point.X, point.Y), PressCamera = Camera };
    }
}
