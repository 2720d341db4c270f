using System.Numerics;
using Hearth;

/// <summary>Turns a figure on the stage while the player drags it.</summary>
internal sealed class DragTurner
{
    private const float Reach = 100;
    private const float DegreesPerPixel = 0.6f;

    private float? _lastX;

    /// <summary>Once a frame. A drag counts only from a hit on the figure on.</summary>
    public void Update(Transform figure)
    {
        var input = Application.Input;
        if (!input.PointerIsHeld || Camera.Main is not { } camera)
        {
            _lastX = null;
            return;
        }

        var pointer = input.PointerPosition;
        if (_lastX is null && !Application.Physics.Raycast(camera.ScreenRay(pointer), Reach, Layers.MaskOf(Layers.UIPreview), out _))
            return;
        figure.Turn(Vector3.UnitY * (((_lastX ?? pointer.X) - pointer.X) * DegreesPerPixel));
        _lastX = pointer.X;
    }
}
