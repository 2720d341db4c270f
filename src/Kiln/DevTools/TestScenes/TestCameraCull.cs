using Hearth;

/// <summary>Tries out how far the main camera should see small things on a map.</summary>
public class TestCameraCull : Behaviour
{
    [Stored] public float CullDistance = 15;
    [Stored] public float LastDistance;

    protected override void OnUpdate()
    {
        if (CullDistance == LastDistance)
            return;
        LastDistance = CullDistance;
        if (Camera.Main is not { } camera)
            return;

        var distances = new float[32];
        distances[Layers.SplitScene] = distances[Layers.SplitSceneFar] = CullDistance;
        (camera.CullDistances, camera.SphericalCulling) = (distances, false);
    }
}
