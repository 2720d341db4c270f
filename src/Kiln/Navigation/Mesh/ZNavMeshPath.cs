using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Whether a path reaches its target.</summary>
public enum ZNavMeshPathStatus
{
    PathComplete = NavPathStatus.Complete,
    PathPartial = NavPathStatus.Partial,
    PathInvalid = NavPathStatus.Invalid,
}

/// <summary>A point of the mesh, with the normal of the edge hit there.</summary>
[ScriptVisible]
public struct ZNavMeshHit
{
    public Vector3 position;
    public Vector3 normal;
}

/// <summary>The result of a path query; clear it before reuse.</summary>
[ScriptVisible]
public class ZNavMeshPath
{
    public ZNavMeshPathStatus status;
    public readonly List<Vector3> mCorners = [];

    /// <summary>A copy of the corners.</summary>
    public Vector3[] corners => [.. mCorners];

    public void ClearCorners() => mCorners.Clear();

    public void AddCorner(Vector3 point) => mCorners.Add(point);

    /// <summary>Kept for scripts; copies nothing.</summary>
    public int GetCornersNonAlloc(Vector3[] results) => 0;
}
