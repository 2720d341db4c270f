using System.Numerics;
using Hearth;

/// <summary>The size that a part takes when it is hung on an actor's link point.</summary>
public class ScaleInfo : Behaviour
{
    [Stored] public Vector3 Scale = Vector3.One;
}
