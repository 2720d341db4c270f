using Hearth;

/// <summary>A surface that mirrors the scene. Not built yet.</summary>
public partial class PlaneReflection : Behaviour
{
    [Stored] public float clipPlaneOffset;
    [Stored] public int reflectLayers;
    [Stored] public int textureSize;
}
