using System.Numerics;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>The triangles of a mesh as ground or walls; rays hit only their front.</summary>
/// <remarks>Uses the triangles that the mesh had when a collider first got it, even after the mesh has changed or is destroyed.</remarks>
public sealed class MeshCollider : Collider
{
    private static readonly ConditionalWeakTable<Mesh, TriangleTree> _trees = [];

    private Mesh? _mesh;
    private TriangleTree? _tree;
    private Matrix4x4 _toWorld;
    private Matrix4x4 _toLocal;
    private Matrix4x4 _normalsToWorld;
    private bool _isFlat;

    [Stored]
    public Mesh? Mesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            _tree = value is { Triangles.Length: >= 3 }
                ? _trees.GetValue(value, static mesh => new TriangleTree(mesh.Positions, mesh.Triangles))
                : null;
            NoteChange();
        }
    }

    internal override Bounds PlacedBounds => _tree is null ? default : _tree.Bounds.Transformed(_toWorld);

    internal override void Place()
    {
        _toWorld = Transform.LocalToWorld;
        _isFlat = !Matrix4x4.Invert(_toWorld, out _toLocal);
        _normalsToWorld = Matrix4x4.Transpose(_toLocal);
    }

    internal override bool Meets(in Ray ray, float limit, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        if (_tree is null || _isFlat)
            return false;
        // The direction keeps its scaled length, so that distances remain in world units.
        var local = new Ray(Vector3.Transform(ray.Origin, _toLocal), Vector3.TransformNormal(ray.Direction, _toLocal));
        if (!_tree.Meets(local, limit, out distance, out normal))
            return false;
        normal = Vector3.Normalize(Vector3.TransformNormal(normal, _normalsToWorld));
        return true;
    }

    internal override bool Overlaps(Collider other) =>
        _tree is not null && !_isFlat && other is ConvexCollider convex &&
        _tree.Overlaps(convex.Shape, convex.PlacedBounds.Transformed(_toLocal), _toWorld);
}
