using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>The point at which a straight walk was stopped, with the normal of the border there.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct NavHit(Vector3 Position, Vector3 Normal);

/// <summary>Whether a path reaches its end.</summary>
public enum NavPathStatus
{
    Complete = 0,

    /// <summary>The end cannot be reached; the path leads to the nearest point that can.</summary>
    Partial = 1,

    /// <summary>There is no path, for example because the start or the end is off the mesh.</summary>
    Invalid = 2,
}
