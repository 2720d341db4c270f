using System.Numerics;

namespace Hearth;

/// <summary>Kinds of interface events; templates store the numbers.</summary>
public enum PointerEventKind
{
    Enter,
    Exit,
    Down,
    Up,
    Click,
    BeginDrag,
    Drag,
    EndDrag,
    Select,
    Deselect,
}

/// <summary>Called when a pressed pointer comes onto its object; with <see cref="EventSystem.FollowsMouse"/>, also a free mouse.</summary>
public interface IPointerEnterHandler
{
    void OnPointerEnter(PointerEvent pointer);
}

/// <summary>Called when the pointer leaves its object. A finger that is lifted leaves it too.</summary>
public interface IPointerExitHandler
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>Called when its object is pressed.</summary>
public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Called when a press on its object ends, wherever the pointer is by then.</summary>
public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Called when a press starts and ends on its object, without dragging another one.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Called when a press turns into a drag.</summary>
public interface IBeginDragHandler
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Called for every movement of a drag.</summary>
public interface IDragHandler
{
    void OnDrag(PointerEvent pointer);
}

/// <summary>Called when a drag ends.</summary>
public interface IEndDragHandler
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Called when its object is selected.</summary>
public interface ISelectHandler
{
    void OnSelect(PointerEvent? pointer);
}

/// <summary>Called when its object is no longer selected.</summary>
public interface IDeselectHandler
{
    void OnDeselect(PointerEvent? pointer);
}

/// <summary>May reject screen points for its object and everything below it. Rejected points hit the objects behind.</summary>
public interface IRaycastFilter
{
    bool AcceptsPoint(Vector2 screenPoint, Camera? camera);
}
