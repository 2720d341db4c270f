using System.Numerics;

namespace Hearth;

/// <summary>Kinds of interface events; the numbers are those of templates.</summary>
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

/// <summary>Hears when the pointer comes over its object while pressed.</summary>
public interface IPointerEnterHandler
{
    void OnPointerEnter(PointerEvent pointer);
}

/// <summary>Hears when the pointer leaves its object, or is lifted from it.</summary>
public interface IPointerExitHandler
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>Hears presses.</summary>
public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Hears the end of a press that it got, wherever the pointer is by then.</summary>
public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Hears presses that also end on its object.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Hears when a press turns into a drag.</summary>
public interface IBeginDragHandler
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Hears every movement of a drag.</summary>
public interface IDragHandler
{
    void OnDrag(PointerEvent pointer);
}

/// <summary>Hears the end of a drag.</summary>
public interface IEndDragHandler
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Hears when its object becomes the selected one.</summary>
public interface ISelectHandler
{
    void OnSelect(PointerEvent? pointer);
}

/// <summary>Hears when its object is no longer the selected one.</summary>
public interface IDeselectHandler
{
    void OnDeselect(PointerEvent? pointer);
}

/// <summary>May refuse screen points for its object and all below, which then fall to what lies behind.</summary>
public interface IRaycastFilter
{
    bool AcceptsPoint(Vector2 screenPoint, Camera? camera);
}
