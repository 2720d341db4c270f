using Hearth;

namespace Kiln;

/// <summary>Keeps a flat picture in the world facing the main camera.</summary>
public class FacesCamera : Behaviour
{
    protected override void OnLateUpdate()
    {
        if (Camera.Main is { } camera)
            Transform.Rotation = camera.Transform.Rotation;
    }
}
