/*
 * Compares where the pointer went down and came up, and calls one of two handlers if it moved far
 * enough sideways.
 */
using Hearth;

/// <summary>Reports sideways swipes that begin and end inside its rectangle.</summary>
[ScriptVisible]
public class UITargetWindowPage : Behaviour
{
    private const float ShortestSwipe = 10;

    public Action? OnTurnLeft;
    public Action? OnTurnRight;

    private Camera? _camera;
    private float _pressX;
    private bool _pressedInside;

    protected override void OnCreated() => _camera = AssemblyBridge.Instance.ComponentEmployer?.GetUICamera();

    /// <summary>
    /// A press from before the object was disabled must not count towards a swipe afterwards.
    /// </summary>
    protected override void OnDisabled() => (_pressedInside, _pressX) = (false, 0);

    protected override void OnLateUpdate()
    {
        var pointer = Application.Input.PointerPosition;
        // Pressed at x = 300 and released at 280, the pointer moved left, which calls OnTurnRight.
        if (Application.Input.PointerWentDown)
            (_pressedInside, _pressX) = (HasPointer(), pointer.X);
        else if (Application.Input.PointerWentUp && _pressedInside && HasPointer() && MathF.Abs(pointer.X - _pressX) >= ShortestSwipe)
            (pointer.X < _pressX ? OnTurnRight : OnTurnLeft)?.Invoke();
    }

    /// <summary>
    /// Without a camera no press counts as inside, so no swipe is reported.
    /// </summary>
    private bool HasPointer() => _camera.IsAlive() && DragTurn.IsIn(Transform.Rect, _camera);
}
