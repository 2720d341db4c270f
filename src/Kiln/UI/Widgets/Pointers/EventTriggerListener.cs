using Hearth;

namespace zr.ui.wui;

/// <summary>Calls back for pointer events on its object.</summary>
/// <remarks>It has the same callback lists as the listener for drags, but never receives a drag.</remarks>
[ScriptVisible]
public class EventTriggerListener : Behaviour,
    IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler
{
    public delegate void UIDelegate(SceneObject go);
    public delegate void UIDelegate4Data(SceneObject go, PointerEvent eventData);

    public event UIDelegate? onPointerClick;
    public event UIDelegate? onPointerDown;
    public event UIDelegate? onPointerUp;
    public event UIDelegate? onPointerExit;
    public event UIDelegate? onPointerEnter;

#pragma warning disable CS0067, CS0414 // Scripts may add callbacks to all of these.
    public event UIDelegate? onDrag;
    public event UIDelegate4Data? onDrag4Data;
    public event UIDelegate? onEndDrag;
    public event UIDelegate? onBeginDrag;
#pragma warning restore CS0067, CS0414

    /// <summary>Returns the object's only listener, which all callers share.</summary>
    public static EventTriggerListener? GetListener(SceneObject? go) => go.IsAlive() ? go.GetOrAddComponent<EventTriggerListener>() : null;

    /// <param name="pointer">Null if code acts for the player.</param>
    public virtual void OnPointerClick(PointerEvent? pointer) => onPointerClick?.Invoke(SceneObject);

    public virtual void OnPointerDown(PointerEvent? pointer) => onPointerDown?.Invoke(SceneObject);

    public virtual void OnPointerUp(PointerEvent? pointer) => onPointerUp?.Invoke(SceneObject);

    public virtual void OnPointerExit(PointerEvent? pointer) => onPointerExit?.Invoke(SceneObject);

    public virtual void OnPointerEnter(PointerEvent? pointer) => onPointerEnter?.Invoke(SceneObject);

    protected override void OnDestroyed()
    {
        onPointerClick = onPointerDown = onPointerUp = onPointerExit = onPointerEnter = null;
        onDrag = onEndDrag = onBeginDrag = null;
        onDrag4Data = null;
    }
}
