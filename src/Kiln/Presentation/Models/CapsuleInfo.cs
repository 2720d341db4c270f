using System.Numerics;
using Hearth;

/// <summary>The capsule that an actor takes from its model.</summary>
public class CapsuleInfo : Behaviour
{
    [Stored] public Vector3 Center;
    [Stored] public float Radius = 1;
    [Stored] public float Height = 2;

    /// <summary>Added to the height.</summary>
    [Stored] public float HeightShifting;
}
