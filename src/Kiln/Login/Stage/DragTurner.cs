using System.Numerics;
using Hearth;

/// <summary>Turns a figure on the stage while the player drags it.</summary>
internal sealed class DragTurner
{
    private const float Reach = 100;

    private DragTurn _drag;

    /// <summary>Called each frame. A drag must begin on the figure.</summary>
    public void Update(Transform figure)
    {
        if (!Application.Input.PointerIsHeld || Camera.Main is not { } camera)
            _drag.End();
        else if (_drag.IsRunning || Application.Physics.Raycast(camera.ScreenRay(DragTurn.Pointer), Reach, Layers.MaskOf(Layers.UIPreview), out _))
            figure.Turn(Vector3.UnitY * _drag.Step());
    }
}
