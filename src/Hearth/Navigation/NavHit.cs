using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>A point of the navigation mesh, with the normal of the border that was met there.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct NavHit(Vector3 Position, Vector3 Normal);

/// <summary>How far a path leads.</summary>
public enum NavPathStatus
{
    Complete = 0,

    /// <summary>The end cannot be reached; the path leads to the nearest point that can.</summary>
    Partial = 1,

    /// <summary>Start or end is off the mesh.</summary>
    Invalid = 2,
}
