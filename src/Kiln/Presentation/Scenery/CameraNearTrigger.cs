using System.Numerics;
using Hearth;

/// <summary>Base of components that react to the main camera's distance from a point, whose position is read once.</summary>
public abstract class CameraNearTrigger : Behaviour
{
    [Stored] public SceneObject? Point;
    [Stored] public float Radius;

    private Vector3? _place;

    protected abstract void Apply(Camera camera, bool isNear);

    protected override void OnStart()
    {
        if (Point.IsAlive())
            _place = Point.Transform.Position;
        else
            Log.Error("Point is null");
    }

    protected override void OnUpdate()
    {
        if (Camera.Main is { } camera && Point.IsAlive())
            Apply(camera, Vector3.Distance(camera.Transform.Position, _place ??= Point.Transform.Position) < Radius);
    }
}

/// <summary>Draws some layers only while the camera is near a point.</summary>
public class SceneLayerTrigger : CameraNearTrigger
{
    [Stored] public int Layer;

    protected override void Apply(Camera camera, bool isNear) =>
        camera.CullingMask = isNear ? camera.CullingMask | Layer : camera.CullingMask & ~Layer;
}

/// <summary>Changes the sky when the camera comes near a point; moving away does not change it back.</summary>
public class SkyboxTrigger : CameraNearTrigger
{
    [Stored] public Material? SkyboxMat;

    protected override void Apply(Camera camera, bool isNear)
    {
        if (isNear)
            Application.Scenes.Active.Surroundings.SkyMaterial = SkyboxMat;
    }
}
