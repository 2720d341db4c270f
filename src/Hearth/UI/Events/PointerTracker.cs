/*
 * Turns the positions of one pointer into hover, press, click and drag events, all sent with a
 * single Event object that is changed in place. Press fixes who may get the click and the drag,
 * Move starts or continues the drag, and Release settles the click and clears these targets.
 * Release leaves the chain of hovered objects alone, so a lifted finger also needs Leave.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Follows one finger or the mouse, and sends its events.</summary>
internal sealed class PointerTracker(EventSystem system, int fingerId)
{
    /// <summary>Pixels that a finger moves before the press becomes a drag.</summary>
    private const float DragThreshold = 10;

    private readonly List<UiHit> _hits = [];
    private SceneObject? _clickable;

    public PointerEvent Event { get; } = new() { PointerId = fingerId };

    public bool IsPressed { get; private set; }

    public void Press(Vector2 position)
    {
        IsPressed = true;
        Event.Position = Event.PressPosition = position;
        Event.Delta = Vector2.Zero;
        Event.IsDragging = false;
        var target = Hover();
        Event.PressCamera = _hits.Count > 0 ? _hits[0].Camera : null;
        SelectFor(target);
        _clickable = PointerEvents.FindHandler(target, PointerEventKind.Click);
        // Click-only objects also count as pressed, so that dragging another object cancels the click.
        Event.Pressed = PointerEvents.FindHandler(target, PointerEventKind.Down) ?? _clickable;
        PointerEvents.Send(Event.Pressed, PointerEventKind.Down, Event);
        // A Down handler can disable the event system, which releases this press; going on would
        // set a drag target for a press that has ended.
        if (!IsPressed)
            return;
        Event.Dragged = FindDragTarget(target);
        Event.Dragged?.GetComponent<ScrollView>()?.StopMovement();
    }

    public void Move(Vector2 position)
    {
        MoveOver(position);
        if (Event.Delta == Vector2.Zero || Event.Dragged is null)
            return;
        // Distance counts from the press. Pressed at (100, 100), a move to (106, 108) is exactly
        // 10 and starts nothing; (107, 108) is about 10.6 and sends BeginDrag, and Drag follows
        // with the next movement.
        if (Event.IsDragging)
            PointerEvents.Send(Event.Dragged, PointerEventKind.Drag, Event);
        else if (Vector2.Distance(position, Event.PressPosition) > DragThreshold)
            BeginDrag();
    }

    public void Release(bool mayClick)
    {
        IsPressed = false;
        PointerEvents.Send(Event.Pressed, PointerEventKind.Up, Event);
        var below = Event.Hovered.Count > 0 ? Event.Hovered[0] : null;
        // The search from the object now below must end where it ended at the press, so a release
        // over another child of the same button still clicks.
        if (mayClick && _clickable.IsAlive() && PointerEvents.FindHandler(below, PointerEventKind.Click) == _clickable)
            PointerEvents.Send(_clickable, PointerEventKind.Click, Event);
        if (Event.IsDragging)
            PointerEvents.Send(Event.Dragged, PointerEventKind.EndDrag, Event);
        Event.IsDragging = false;
        Event.Pressed = Event.Dragged = _clickable = null;
    }

    /// <summary>Moves the pointer and sends the enter and exit events, with or without a press.</summary>
    public void MoveOver(Vector2 position)
    {
        Event.Delta = position - Event.Position;
        Event.Position = position;
        Hover();
    }

    public void Leave() => Enter(null);

    private void BeginDrag()
    {
        Event.IsDragging = true;
        PointerEvents.Send(Event.Dragged, PointerEventKind.BeginDrag, Event);
        if (Event.Dragged == Event.Pressed)
            return;
        // Another object takes the drag, such as a scroll view around a button, so the button gets
        // its Up now. Clearing both fields keeps Release from sending a second Up or a click.
        PointerEvents.Send(Event.Pressed, PointerEventKind.Up, Event);
        Event.Pressed = _clickable = null;
    }

    /// <summary>A press on an interactable control selects it; any other press clears the selection.</summary>
    private void SelectFor(SceneObject? target)
    {
        var control = target?.GetComponentInParent<Selectable>();
        system.Select(control is { IsUsable: true, Interactable: true } ? control.SceneObject : null, Event);
    }

    /// <summary>
    /// One drag kind is enough: an object that handles only Drag is found too, which a search for
    /// BeginDrag would pass by.
    /// </summary>
    private static SceneObject? FindDragTarget(SceneObject? target)
    {
        if (!target.IsAlive())
            return null;
        for (var at = target.Transform; at is not null; at = at.Parent)
        {
            if (PointerEvents.Handles(at.SceneObject, PointerEventKind.BeginDrag) ||
                PointerEvents.Handles(at.SceneObject, PointerEventKind.Drag) ||
                PointerEvents.Handles(at.SceneObject, PointerEventKind.EndDrag))
                return at.SceneObject;
        }
        return null;
    }

    /// <summary>Finds the object below the pointer, and sends the enter and exit events.</summary>
    private SceneObject? Hover()
    {
        _hits.Clear();
        UiRaycast.FindAll(Event.Position, _hits);
        var target = _hits.Count > 0 ? _hits[0].SceneObject : null;
        if (_hits.Count > 0)
            Event.EnterCamera = _hits[0].Camera;
        Enter(target);
        return target;
    }

    private void Enter(SceneObject? target)
    {
        var hovered = Event.Hovered;
        if (hovered.Count > 0 ? hovered[0] == target : target is null)
            return;
        // The new chain is complete before any event goes out, so handlers see the new state.
        // Between A and B in one panel, the panel is in both chains and gets neither event.
        using var left = new Snapshot<SceneObject>();
        left.Items.AddRange(hovered);
        hovered.Clear();
        for (var at = target?.Transform; at is not null; at = at.Parent)
            hovered.Add(at.SceneObject);
        foreach (var old in left.Items)
            if (!hovered.Contains(old))
                PointerEvents.Send(old, PointerEventKind.Exit, Event);
        // Goes by index, since an Enter handler may disable the event system, which empties this
        // list through Leave; a foreach would then throw.
        for (var i = 0; i < hovered.Count; i++)
            if (!left.Items.Contains(hovered[i]))
                PointerEvents.Send(hovered[i], PointerEventKind.Enter, Event);
    }
}
