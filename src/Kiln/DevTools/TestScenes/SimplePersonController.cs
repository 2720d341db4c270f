/*
 * Moves its object by the input axes and sets it on the collision ground below by a ray cast in
 * each frame; the start puts it on the navigation mesh and makes the camera follow it.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>Lets the keys walk its object over the ground, to look at a map without the game.</summary>
public class SimplePersonController : Behaviour
{
    private const float MeshReach = 1000, RayHeight = 200, RayLength = 400, HeightOfNowhere = -20;

    /// <summary>In units per frame.</summary>
    [Stored] public float MoveSpeed = 0.2f;

    protected override void OnStart()
    {
        if (Application.Navigation.Sample(Transform.Position, MeshReach, 0, out var nearest))
            Transform.Position = nearest;
        Application.Clock.TargetFrameRate = MainGame.PlayFrameRate;
        Camera.Main?.GetComponent<CameraControl>()?.Target = Transform;
    }

    protected override void OnUpdate()
    {
        var step = new Vector3(Application.Input.Axis("Horizontal"), 0, Application.Input.Axis("Vertical")) * MoveSpeed;
        // Starts at height 200 and ends at -200, whatever the object's own height; where nothing
        // is hit, the object goes to -20.
        var down = new Ray(Transform.Position with { Y = RayHeight }, -Vector3.UnitY);
        var height = Application.Physics.Raycast(down, RayLength, Layers.MaskOf(Layers.Collision), out var hit) ? hit.Point.Y : HeightOfNowhere;
        Transform.Position = Transform.Position with { Y = height } + step;
        // A zero step has no direction to face.
        if (step != Vector3.Zero)
            Transform.LookAlong(step);
    }
}
