/*
 * Finds the components of a scene object that implement the handler interface for an event's kind,
 * and calls them. Send looks at a single object and does not climb, so a caller that wants an
 * ancestor to answer, as with a press on a label inside a button, calls FindHandler first and
 * sends to its result. Both rest on the same test of one component.
 */
namespace Hearth;

/// <summary>Delivers interface events to the components that handle them.</summary>
public static class PointerEvents
{
    /// <summary>Calls all enabled handlers for an event on one object only.</summary>
    /// <returns>False if there is no handler.</returns>
    public static bool Send(SceneObject? target, PointerEventKind kind, PointerEvent pointer)
    {
        if (!target.IsAlive())
            return false;
        // Handlers are gathered before the first one runs, because a handler may add or remove
        // components of this object.
        using var handlers = new Snapshot<Component>();
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
            if (Handles(components[i], kind))
                handlers.Items.Add(components[i]);
        foreach (var handler in handlers.Items)
        {
            // Tested again, since an earlier handler may have disabled or destroyed this one.
            if (handler.IsUsable)
                Guard.Run(static call => Call(call.handler, call.kind, call.pointer), (handler, kind, pointer));
        }
        // Counts the handlers found, so the result is true even if one was skipped above.
        return handlers.Items.Count > 0;
    }

    /// <summary>Finds the object itself or its nearest ancestor that handles an event; null if there is none.</summary>
    public static SceneObject? FindHandler(SceneObject? target, PointerEventKind kind)
    {
        if (!target.IsAlive())
            return null;
        for (var at = target.Transform; at is not null; at = at.Parent)
            if (Handles(at.SceneObject, kind))
                return at.SceneObject;
        return null;
    }

    internal static bool Handles(SceneObject target, PointerEventKind kind)
    {
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
            if (Handles(components[i], kind))
                return true;
        return false;
    }

    private static bool Handles(Component component, PointerEventKind kind) => component.IsUsable && kind switch
    {
        PointerEventKind.Enter => component is IPointerEnterHandler,
        PointerEventKind.Exit => component is IPointerExitHandler,
        PointerEventKind.Down => component is IPointerDownHandler,
        PointerEventKind.Up => component is IPointerUpHandler,
        PointerEventKind.Click => component is IPointerClickHandler,
        PointerEventKind.BeginDrag => component is IBeginDragHandler && TakesDrags(component, kind),
        PointerEventKind.Drag => component is IDragHandler && TakesDrags(component, kind),
        PointerEventKind.EndDrag => component is IEndDragHandler && TakesDrags(component, kind),
        PointerEventKind.Select => component is ISelectHandler,
        PointerEventKind.Deselect => component is IDeselectHandler,
        _ => false,
    };

    /// <summary>
    /// EventTrigger implements the drag interfaces even without listeners, so the interface test
    /// alone would end the search for a drag target there. A trigger with only a Drag entry takes
    /// Drag but not BeginDrag.
    /// </summary>
    private static bool TakesDrags(Component component, PointerEventKind kind) =>
        component is not EventTrigger trigger || trigger.Takes(kind);

    /// <summary>
    /// The casts hold because Send has matched the same kind through Handles. A new kind needs a
    /// case in both switches; without one here it would count as handled but call nothing.
    /// </summary>
    private static void Call(Component handler, PointerEventKind kind, PointerEvent pointer)
    {
        switch (kind)
        {
            case PointerEventKind.Enter: ((IPointerEnterHandler)handler).OnPointerEnter(pointer); break;
            case PointerEventKind.Exit: ((IPointerExitHandler)handler).OnPointerExit(pointer); break;
            case PointerEventKind.Down: ((IPointerDownHandler)handler).OnPointerDown(pointer); break;
            case PointerEventKind.Up: ((IPointerUpHandler)handler).OnPointerUp(pointer); break;
            case PointerEventKind.Click: ((IPointerClickHandler)handler).OnPointerClick(pointer); break;
            case PointerEventKind.BeginDrag: ((IBeginDragHandler)handler).OnBeginDrag(pointer); break;
            case PointerEventKind.Drag: ((IDragHandler)handler).OnDrag(pointer); break;
            case PointerEventKind.EndDrag: ((IEndDragHandler)handler).OnEndDrag(pointer); break;
            case PointerEventKind.Select: ((ISelectHandler)handler).OnSelect(pointer); break;
            case PointerEventKind.Deselect: ((IDeselectHandler)handler).OnDeselect(pointer); break;
        }
    }
}
