using Hearth;

/// <summary>How far a scene's camera sees the small things of the map.</summary>
public partial class CameraCull : Behaviour
{
    [Stored] public float CullDistance;
}
