using System.Numerics;
using Hearth;

/// <summary>The direction of the shadow of anything on this node.</summary>
public partial class ShadowLightInfo : Behaviour
{
    [Stored] public Vector3 LightDir;
}
