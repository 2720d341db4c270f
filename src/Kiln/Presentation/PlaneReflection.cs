using Hearth;

/// <summary>A surface that mirrors the scene.</summary>
public partial class PlaneReflection : Behaviour
{
    [Stored] public float clipPlaneOffset;
    [Stored] public int reflectLayers;
    [Stored] public int textureSize;
}
