using System.Numerics;

namespace Hearth;

/// <summary>What the game needs of vectors beyond System.Numerics.</summary>
public static partial class Vectors
{
    /// <summary>By components; a division by zero gives zero.</summary>
    public static Vector3 Divide(Vector3 value, Vector3 by) => new(
        by.X == 0 ? 0 : value.X / by.X,
        by.Y == 0 ? 0 : value.Y / by.Y,
        by.Z == 0 ? 0 : value.Z / by.Z);

    /// <summary>Length 1, or zero for a vector shorter than 1e-5.</summary>
    public static Vector3 Normalize(Vector3 value)
    {
        var length = value.Length();
        return length < 1e-5f ? Vector3.Zero : value / length;
    }
}
