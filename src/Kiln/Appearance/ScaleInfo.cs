using System.Numerics;
using Hearth;

/// <summary>The scale of a part when it is attached to an actor's link point.</summary>
public class ScaleInfo : Behaviour
{
    [Stored] public Vector3 Scale = Vector3.One;
}
