using Hearth;

/// <summary>How far a scene's camera sees the small things of the map.</summary>
public class CameraCull : Behaviour
{
    [Stored] public float CullDistance = zr.Game.CAMERA_CULL_DISTANCE;
}
