using System.Numerics;
using Hearth;

/// <summary>The direction in which the shadow of what stands on this node falls.</summary>
public partial class ShadowLightInfo : Behaviour
{
    [Stored] public Vector3 LightDir;
}
