using System.Numerics;

namespace Hearth;

/// <summary>A rotated box whose floor gets its own area, such as a doorway.</summary>
public readonly record struct NavMeshVolume(Vector3 Center, Quaternion Rotation, Vector3 Size, int Area)
{
    public bool Contains(Vector3 point)
    {
        var offset = Vector3.Abs(Vector3.Transform(point - Center, Quaternion.Conjugate(Rotation)));
        return Vector3.LessThanOrEqualAll(offset, Size * 0.5f);
    }
}

/// <summary>The input for a navigation mesh: the solid triangles of a map, areas and starting points.</summary>
/// <remarks>Bodies above the ground need an underside. The space below an upper side without one counts as the inside
/// of a body, where nobody can walk.</remarks>
public sealed class NavMeshSource
{
    private static readonly int[] _boxTriangles =
    [
        2, 6, 7, 2, 7, 3, 0, 1, 5, 0, 5, 4, 0, 4, 6, 0, 6, 2,
        1, 3, 7, 1, 7, 5, 0, 2, 3, 0, 3, 1, 4, 5, 7, 4, 7, 6,
    ];

    internal List<Vector3> Positions { get; } = [];

    internal List<int> Triangles { get; } = [];

    public List<NavMeshVolume> Volumes { get; } = [];

    /// <summary>If there are any, only ground that can be reached from these points is kept: no roofs, no hilltops.</summary>
    public List<Vector3> Starts { get; } = [];

    public void Add(ReadOnlySpan<Vector3> positions, ReadOnlySpan<int> triangles, in Matrix4x4 toWorld)
    {
        var first = Positions.Count;
        foreach (var position in positions)
            Positions.Add(Vector3.Transform(position, toWorld));
        foreach (var corner in triangles)
            Triangles.Add(first + corner);
    }

    public void Add(Bounds box, in Matrix4x4 toWorld) =>
        Add(Enumerable.Range(0, 8).Select(index => box.Corner(index)).ToArray(), _boxTriangles, toWorld);

    /// <summary>A tree of all added triangles, for rays.</summary>
    public TriangleTree ToTree() => new([.. Positions], [.. Triangles]);

    /// <summary>Adds the active mesh and box colliders of a layer, except triggers. The objects need not be in a scene.</summary>
    public void Add(SceneObject top, int layer)
    {
        foreach (var collider in top.GetComponentsInChildren<Collider>())
        {
            if (collider.SceneObject.Layer != layer || !collider.Enabled || collider.IsTrigger)
                continue;
            var toWorld = collider.Transform.LocalToWorld;
            if (collider is MeshCollider { Mesh: { } mesh })
                Add(mesh.Positions, mesh.Triangles, toWorld);
            else if (collider is BoxCollider box)
                Add(new Bounds(box.Center, box.Size), toWorld);
        }
    }
}
