/*
 * Turns the engine's pointer and drag calls into events that carry the SceneObject, with the
 * PointerEvent added for onDrag4Data. Each drag phase keeps the same order: first the object's own
 * sibling order or position changes, then the callbacks run, and finally the pointer event goes on
 * to parentScrollRect if that is alive. GetListener returns a plain EventTriggerListener, which
 * receives no drags, so code that wants them must get this component itself.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Calls back for pointer events on its object, including drags. The object may follow the pointer.</summary>
[ScriptVisible]
public class EventTriggerListener4Drag : Behaviour,
    IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler, IPointerEnterHandler,
    IDragHandler, IEndDragHandler, IBeginDragHandler
{
    public delegate void UIDelegate(SceneObject go);
    public delegate void UIDelegate4Data(SceneObject go, PointerEvent eventData);

    /// <summary>The rectangle in which the pointer's position is measured.</summary>
    [Stored] public RectTransform? transTargetGo;
    /// <summary>
    /// Needs a live transTargetGo; without one the object stays put, while the callbacks still run.
    /// </summary>
    [Stored] public bool dragSelf;

    /// <summary>Whether the object moves below its siblings during a drag, and above them afterwards.</summary>
    [Stored] public bool whenStarAndEndDragSetSibling;

    /// <summary>A scroll view that also scrolls with the drag.</summary>
    [Stored] public ScrollView? parentScrollRect;

    public event UIDelegate? onPointerClick;
    public event UIDelegate? onPointerDown;
    public event UIDelegate? onPointerUp;
    public event UIDelegate? onPointerExit;
    public event UIDelegate? onPointerEnter;

#pragma warning disable CS0067 // Never raised; onDrag4Data takes its place.
    public event UIDelegate? onDrag;
#pragma warning restore CS0067
    public event UIDelegate4Data? onDrag4Data;
    public event UIDelegate? onEndDrag;
    public event UIDelegate? onBeginDrag;

    /// <summary>Returns the object's plain listener, which all callers share.</summary>
    public static EventTriggerListener? GetListener(SceneObject? go) => EventTriggerListener.GetListener(go);

    /// <summary>
    /// The pointer is not read here, so null will do; the drag methods need a real one.
    /// </summary>
    public virtual void OnPointerClick(PointerEvent? pointer) => onPointerClick?.Invoke(SceneObject);

    public virtual void OnPointerDown(PointerEvent? pointer) => onPointerDown?.Invoke(SceneObject);

    public virtual void OnPointerUp(PointerEvent? pointer) => onPointerUp?.Invoke(SceneObject);

    public virtual void OnPointerExit(PointerEvent? pointer) => onPointerExit?.Invoke(SceneObject);

    public virtual void OnPointerEnter(PointerEvent? pointer) => onPointerEnter?.Invoke(SceneObject);

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (whenStarAndEndDragSetSibling)
            Transform.SetAsFirstSibling();
        onBeginDrag?.Invoke(SceneObject);
        // The scroll view is given the beginning, the moves and the end of a drag, so a change
        // here concerns OnDrag and OnEndDrag too.
        if (parentScrollRect.IsAlive())
            parentScrollRect.OnBeginDrag(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        // The point is local to transTargetGo but is assigned relative to the object's parent, so
        // the object meets the pointer only if both share a coordinate frame. No grab offset is
        // kept, and z becomes 0.
        if (dragSelf && transTargetGo.IsAlive() && transTargetGo.ScreenToLocal(pointer.Position, pointer.EnterCamera, out var point))
            Transform.LocalPosition = new Vector3(point, 0);
        onDrag4Data?.Invoke(SceneObject, pointer);
        if (parentScrollRect.IsAlive())
            parentScrollRect.OnDrag(pointer);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (whenStarAndEndDragSetSibling)
            Transform.SetAsLastSibling();
        onEndDrag?.Invoke(SceneObject);
        if (parentScrollRect.IsAlive())
            parentScrollRect.OnEndDrag(pointer);
    }

    protected override void OnDestroyed()
    {
        onPointerClick = onPointerDown = onPointerUp = onPointerExit = onPointerEnter = null;
        onDrag = onEndDrag = onBeginDrag = null;
        onDrag4Data = null;
    }
}
