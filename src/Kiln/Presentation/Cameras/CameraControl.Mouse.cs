/*
 * Zooms and turns the rig around its target with the mouse, as long as mIs3DPerspective is on and
 * a target exists. The wheel only sets the wanted FollowDistance, whereas a drag turns the
 * transform at once.
 */
using System.Numerics;
using Hearth;

public partial class CameraControl
{
    private const float LeastScroll = 0.001f;

    /// <summary>Lets <see cref="MoveCamera"/> and <see cref="RotateCamera"/> work, and ignores taps on the scene. The game never sets it.</summary>
    internal static bool mIs3DPerspective;

    [Stored] public float speedX = 1;
    [Stored] public float speedY = 1;
    [Stored] public float speedScrol = 1.5f;
    [Stored] public float[] angleRange = [-30, 30];
    [Stored] public float[] distanceRange = [6, 12];

    // Kept for scripts.
    [Stored] public float rotationDamping = 1;
    [Stored] public float zoomSpeed = 4;

    private float _draggedPitch;
    private float _wheelDistance;

    public void MoveCamera(float scroll)
    {
        // With the default values, a scroll of 1 takes the distance from 9 to 10.5, but from 11
        // only to the limit of 12.
        if (Target != null && mIs3DPerspective && Math.Abs(scroll) >= LeastScroll)
            FollowDistance = _wheelDistance = Math.Clamp(_wheelDistance + speedScrol * scroll, distanceRange[0], distanceRange[1]);
    }

    public void RotateCamera(float mouseX, float mouseY)
    {
        if (!Application.Input.PointerIsHeld || Target == null || !mIs3DPerspective)
            return;

        // The sideways turn comes first, because the tilt below uses the right axis that this turn
        // leaves behind.
        Transform.TurnAround(Target.Position, Vector3.UnitY, speedX * mouseX);
        _draggedPitch += speedY * mouseY;
        if (_draggedPitch >= angleRange[0] && _draggedPitch <= angleRange[1])
            Transform.TurnAround(Target.Position, Transform.Right, speedY * mouseY);
    }
}
