using System.Numerics;
using Hearth;

/// <summary>Turns sideways drags into degrees, for whatever players turn by dragging.</summary>
internal struct DragTurn
{
    private const float DegreesPerPixel = 0.6f;

    private float? _lastX;

    public readonly bool IsRunning => _lastX is not null;

    public static Vector2 Pointer => Application.Input.PointerPosition;

    /// <summary>Whether the pointer is held and the object is the topmost below it.</summary>
    public static bool IsHeldOn(SceneObject? area) =>
        Application.Input.PointerIsHeld && UIInputEvent.TouchedUI(UIInputEvent.AnyFinger) && UIInputEvent.TouchedUI(area);

    /// <summary>Whether the pointer is strictly inside the area.</summary>
    public static bool IsIn(RectTransform? area, Camera camera)
    {
        var bounds = WUIMathf.calculateWorldBounds(area);
        var (min, max, at) = (camera.WorldToScreen(bounds.Min), camera.WorldToScreen(bounds.Max), Pointer);
        return at.X > min.X && at.X < max.X && at.Y > min.Y && at.Y < max.Y;
    }

    /// <summary>Returns the turn since the last step, in degrees; the first step begins the drag.</summary>
    public float Step()
    {
        var x = Pointer.X;
        var degrees = ((_lastX ?? x) - x) * DegreesPerPixel;
        _lastX = x;
        return degrees;
    }

    public void End() => _lastX = null;
}
