using System.Numerics;

namespace Hearth;

/// <summary>Data about a pointer for event handlers. Code may create and reuse its own.</summary>
public sealed class PointerEvent
{
    /// <summary>Finger id; the left mouse button is 0.</summary>
    public int PointerId { get; set; }

    /// <summary>Position in drawing pixels from the lower left.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>Movement since the previous frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>The camera of the canvas that was pressed.</summary>
    public Camera? PressCamera { get; set; }

    /// <summary>The camera of the canvas that was last below the pointer.</summary>
    public Camera? EnterCamera { get; set; }

    /// <summary>The object below the pointer, then its ancestors.</summary>
    public List<SceneObject> Hovered { get; } = [];

    /// <summary>The object that got the press.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>The object that gets the drag, set even before the drag begins.</summary>
    public SceneObject? Dragged { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>Finds the pointer on a rectangle. If the event has no camera, uses the canvas's.</summary>
    internal bool FindOn(RectTransform rect, out Vector2 point) =>
        rect.ScreenToLocal(Position, PressCamera ?? rect.Canvas?.EventCamera, out point);
}
