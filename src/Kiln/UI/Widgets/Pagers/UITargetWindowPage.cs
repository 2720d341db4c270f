using System.Numerics;
using Hearth;

/// <summary>Tells of sideways swipes that begin and end inside its rectangle.</summary>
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

    protected override void OnDisabled() => (_pressedInside, _pressX) = (false, 0);

    protected override void OnLateUpdate()
    {
        var pointer = Application.Input.PointerPosition;
        if (Application.Input.PointerWentDown)
            (_pressedInside, _pressX) = (Contains(pointer), pointer.X);
        else if (Application.Input.PointerWentUp && _pressedInside && Contains(pointer) && MathF.Abs(pointer.X - _pressX) >= ShortestSwipe)
            (pointer.X < _pressX ? OnTurnRight : OnTurnLeft)?.Invoke();
    }

    private bool Contains(Vector2 point)
    {
        if (!_camera.IsAlive())
            return false;
        var bounds = WUIMathf.calculateWorldBounds(Transform.Rect);
        var (min, max) = (_camera.WorldToScreen(bounds.Min), _camera.WorldToScreen(bounds.Max));
        return min.X < point.X && point.X < max.X && min.Y < point.Y && point.Y < max.Y;
    }
}
