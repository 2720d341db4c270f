using System.Numerics;
using Hearth;

/// <summary>The capsule from which an actor takes its size.</summary>
public class CapsuleInfo : Behaviour
{
    [Stored] public Vector3 Center;
    [Stored] public float Radius = 1;
    [Stored] public float Height = 2;

    /// <summary>Extra height.</summary>
    [Stored] public float HeightShifting;
}
