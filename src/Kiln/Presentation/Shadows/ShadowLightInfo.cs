using System.Numerics;
using Hearth;

/// <summary>Direction of the light that casts the shadows of the figures on its node.</summary>
public class ShadowLightInfo : Behaviour
{
    [Stored] public Vector3 LightDir;
}
