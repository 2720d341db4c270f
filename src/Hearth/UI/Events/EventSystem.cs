namespace Hearth;

/// <summary>Turns what fingers and mouse do into interface events, and stores the selected object.</summary>
public sealed class EventSystem : Behaviour
{
    /// <summary>Finger id of the mouse.</summary>
    private const int Mouse = 0;

    private readonly List<PointerTracker> _pointers = [];
    private readonly List<UiHit> _hits = [];
    private SceneObject? _selected;

    /// <summary>Whether the mouse enters and leaves objects even without a press, as fingers cannot.</summary>
    public bool FollowsMouse { get; set; }

    /// <summary>The enabled event system that was created last, or null.</summary>
    public static EventSystem? Current => Application.UI.EventSystem;

    /// <summary>The selected object. A press selects the interactable control below it, or else clears the selection.</summary>
    public SceneObject? Selected
    {
        get => _selected.IsAlive() ? _selected : null;
        set => Select(value, null);
    }

    /// <summary>Adds the graphics below the pointer that take hits, topmost first.</summary>
    public void Raycast(PointerEvent pointer, List<UiHit> hits) => UiRaycast.FindAll(pointer.Position, hits);

    internal void Select(SceneObject? target, PointerEvent? pointer)
    {
        if (target == _selected)
            return;
        var old = _selected;
        _selected = target;
        PointerEvents.Send(old, PointerEventKind.Deselect, pointer ?? new PointerEvent());
        if (_selected == target)
            PointerEvents.Send(target, PointerEventKind.Select, pointer ?? new PointerEvent());
    }

    internal void PressesAndMoves()
    {
        if (Application.Input.Axis("Mouse ScrollWheel") != 0)
            Scroll();
        var touches = Application.Input.Touches;
        for (var i = 0; i < touches.Count && IsRunning; i++)
        {
            var touch = touches[i];
            if (touch.Phase == TouchPhase.Began)
                TrackerFor(touch.FingerId).Press(touch.Position);
            else if (Find(touch.FingerId) is { IsPressed: true } pointer)
                pointer.Move(touch.Position);
        }
        if (FollowsMouse && IsRunning && TrackerFor(Mouse) is { IsPressed: false } mouse)
            mouse.MoveOver(Application.Input.PointerPosition);
    }

    internal void Releases()
    {
        var touches = Application.Input.Touches;
        for (var i = 0; i < touches.Count && IsRunning; i++)
        {
            if (!touches[i].IsOver || Find(touches[i].FingerId) is not { IsPressed: true } pointer)
                continue;
            pointer.Release(mayClick: touches[i].Phase == TouchPhase.Ended);
            if (!FollowsMouse || touches[i].FingerId != Mouse)
                pointer.Leave();
        }
    }

    protected internal override void OnEnabled() => Application.UI.Add(this);

    protected internal override void OnDisabled()
    {
        Application.UI.Remove(this);
        EndPresses();
    }

    /// <summary>Ends all current presses without a click.</summary>
    internal void EndPresses()
    {
        foreach (var pointer in _pointers)
        {
            if (pointer.IsPressed)
                pointer.Release(mayClick: false);
            pointer.Leave();
        }
    }

    /// <summary>Scrolls the scroll view below the mouse, if there is one.</summary>
    private void Scroll()
    {
        _hits.Clear();
        UiRaycast.FindAll(Application.Input.PointerPosition, _hits);
        if (_hits.Count > 0 && _hits[0].Graphic.GetComponentInParent<ScrollView>() is { IsUsable: true } view)
            view.Scroll(Application.Input.TakeWheel());
    }

    private PointerTracker? Find(int fingerId)
    {
        foreach (var pointer in _pointers)
            if (pointer.Event.PointerId == fingerId)
                return pointer;
        return null;
    }

    private PointerTracker TrackerFor(int fingerId)
    {
        if (Find(fingerId) is { } known)
            return known;
        var pointer = new PointerTracker(this, fingerId);
        _pointers.Add(pointer);
        return pointer;
    }
}

/// <summary>Accompanies an event system in templates; does nothing itself.</summary>
public sealed class InputModule : Behaviour
{
}
