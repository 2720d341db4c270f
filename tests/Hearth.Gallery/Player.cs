/*
 * Turns input into movement and keeps the main camera behind the Warden. Each update reads the
 * steering axes first and takes a click as a goal only when nobody steers; walking to that goal is
 * left to Walker. The camera moves in the late update, from the position that the update has left.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Makes the Warden run where the player clicks or steers, followed by the camera.</summary>
internal sealed class Player : Walker
{
    private const float Speed = 4.5f;

    private float _distance = 9;

    protected override void OnUpdate()
    {
        var input = Application.Input;
        var steered = new Vector3(input.Axis("Horizontal"), 0, input.Axis("Vertical"));
        _distance = Math.Clamp(_distance - input.Axis("Mouse ScrollWheel") * 1.5f, 4, 18);
        if (steered != Vector3.Zero)
        {
            // Drops a goal clicked earlier, or he would go on towards it as soon as the steering
            // ends.
            Stop();
            Step(steered, Speed * Application.Clock.Delta);
        }
        else if (input.PointerWentDown && IsOnGround(input.PointerPosition, out var place))
        {
            GoTo(place);
        }
        if (IsWalking)
            Follow(Speed);
        Show(IsWalking || steered != Vector3.Zero ? "run" : "idle");
    }

    protected override void OnLateUpdate()
    {
        // While a CameraBrain has an active camera, that one decides the view and this code leaves
        // it alone.
        if (Camera.Main is not { } camera || camera.GetComponent<CameraBrain>()?.ActiveCamera is not null)
            return;
        var target = Transform.Position + new Vector3(0, 1.3f, 0);
        // At the starting distance of 9, the camera is 3.78 above the target and 8.1 behind it.
        // The wheel scales both alike, so the angle stays the same.
        camera.Transform.Position = target + new Vector3(0, 0.42f, -0.9f) * _distance;
        camera.Transform.LookAt(target);
    }

    /// <summary>Finds the point on the ground under the pointer; false if something of the interface is in the way.</summary>
    private static bool IsOnGround(Vector2 pointer, out Vector3 place)
    {
        var hits = new List<UiHit>();
        EventSystem.Current?.Raycast(new PointerEvent { Position = pointer }, hits);
        place = default;
        // Any hit on the interface swallows the click. Without an event system the list stays
        // empty and the ground is tested.
        if (hits.Count > 0 || Camera.Main is not { } camera)
            return false;
        var found = Application.Physics.Raycast(camera.ScreenRay(pointer), 200, Layers.MaskOf("Collision"), out var hit);
        place = hit.Point;
        return found;
    }
}
