using System.Numerics;

namespace Hearth;

/// <summary>Looks at the scene and puts a picture on the screen or into a texture.</summary>
public sealed partial class Camera : Component
{
    /// <summary>First usable camera whose object has the tag "MainCamera".</summary>
    public static Camera? Main => throw new NotImplementedException();

    /// <summary>Vertical angle in degrees.</summary>
    [Stored] public float FieldOfView { get; set; } = 60;

    [Stored] public float Near { get; set; } = 0.3f;

    [Stored] public float Far { get; set; } = 1000;

    /// <summary>Cameras draw in ascending order.</summary>
    [Stored] public float Depth { get; set; }

    [Stored] public int CullingMask { get; set; } = -1;

    /// <summary>Pixels from the lower left, z = distance in front of the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point) => throw new NotImplementedException();

    public Vector3 ScreenToWorld(Vector3 point) => throw new NotImplementedException();

    public Ray ScreenRay(Vector2 point) => throw new NotImplementedException();
}
