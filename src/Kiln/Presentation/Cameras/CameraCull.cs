using Hearth;

/// <summary>View distance of a scene's camera for small map objects.</summary>
public class CameraCull : Behaviour
{
    [Stored] public float CullDistance = zr.Game.CAMERA_CULL_DISTANCE;
}
