using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A point on the navigation mesh, with the normal of the border hit there.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct NavHit(Vector3 Position, Vector3 Normal);

/// <summary>Whether a path reaches its end.</summary>
public enum NavPathStatus
{
    Complete = 0,

    /// <summary>The end cannot be reached; the path leads to the nearest point that can.</summary>
    Partial = 1,

    /// <summary>Start or end is off the mesh.</summary>
    Invalid = 2,
}
