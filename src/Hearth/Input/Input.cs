using System.Numerics;

namespace Hearth;

/// <summary>Phase of a finger in this frame.</summary>
public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Cancelled,
}

/// <summary>One finger in this frame, in drawing pixels from the lower left.</summary>
public readonly record struct Touch(int FingerId, TouchPhase Phase, Vector2 Position, Vector2 Delta);

/// <summary>Touches, primary pointer, keys and axes of this frame; everything can be injected.</summary>
public sealed partial class Input
{
    /// <summary>In device order. The left mouse button is finger 0.</summary>
    public IReadOnlyList<Touch> Touches => throw new NotImplementedException();

    /// <summary>Of the mouse or finger 0; the mouse also without a press.</summary>
    public Vector2 PointerPosition => throw new NotImplementedException();

    public bool PointerWentDown => throw new NotImplementedException();

    public bool PointerIsHeld => throw new NotImplementedException();

    public bool PointerWentUp => throw new NotImplementedException();

    public bool KeyWentDown(KeyCode key) => throw new NotImplementedException();

    public bool KeyIsHeld(KeyCode key) => throw new NotImplementedException();

    public bool KeyWentUp(KeyCode key) => throw new NotImplementedException();

    /// <summary>"Horizontal", "Vertical" or "Mouse ScrollWheel", -1 to 1.</summary>
    public float Axis(string name) => throw new NotImplementedException();
}
