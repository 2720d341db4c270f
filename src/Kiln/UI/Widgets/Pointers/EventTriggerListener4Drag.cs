using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Tells callbacks what a pointer does on its object, drags included. It may follow the pointer.</summary>
[ScriptVisible]
public class EventTriggerListener4Drag : Behaviour,
    IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler, IPointerEnterHandler,
    IDragHandler, IEndDragHandler, IBeginDragHandler
{
    public delegate void UIDelegate(SceneObject go);
    public delegate void UIDelegate4Data(SceneObject go, PointerEvent eventData);

    /// <summary>The pointer's place is found on this one.</summary>
    [Stored] public RectTransform? transTargetGo;
    [Stored] public bool dragSelf;

    /// <summary>Lies below its siblings during a drag, and above them after it.</summary>
    [Stored] public bool whenStarAndEndDragSetSibling;

    /// <summary>Also scrolls with the drag.</summary>
    [Stored] public ScrollView? parentScrollRect;

    public event UIDelegate? onPointerClick;
    public event UIDelegate? onPointerDown;
    public event UIDelegate? onPointerUp;
    public event UIDelegate? onPointerExit;
    public event UIDelegate? onPointerEnter;

#pragma warning disable CS0067 // The one below tells more.
    public event UIDelegate? onDrag;
#pragma warning restore CS0067
    public event UIDelegate4Data? onDrag4Data;
    public event UIDelegate? onEndDrag;
    public event UIDelegate? onBeginDrag;

    /// <summary>The plain listener of an object, as everybody shares it.</summary>
    public static EventTriggerListener? GetListener(SceneObject? go) => EventTriggerListener.GetListener(go);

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
        if (parentScrollRect.IsAlive())
            parentScrollRect.OnBeginDrag(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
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
