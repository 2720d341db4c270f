/*
 * Collects four shifted copies and the unshifted mesh in two reused lists, then replaces the mesh
 * with them. Graphic calls Modify after filling its mesh and before measuring it, so the copies
 * enlarge its box. A second outline on the object copies the first one's result, giving 25 meshes
 * in all.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Draws the mesh four more times behind itself, so that texts are readable on any background.</summary>
public class Outline : MeshEffect
{
    private readonly List<UiVertex> _vertices = [];
    private readonly List<int> _indices = [];
    private Color _color = new(0, 0, 0, 0.5f);
    private Vector2 _distance = new(1, 1);

    [Stored]
    public Color Color
    {
        get => _color;
        set
        {
            _color = value;
            MarkMeshDirty();
        }
    }

    /// <summary>Offset of the copies, in canvas units.</summary>
    [Stored]
    public Vector2 Distance
    {
        get => _distance;
        set
        {
            _distance = value;
            MarkMeshDirty();
        }
    }

    public override void Modify(UiMesh mesh)
    {
        _vertices.Clear();
        _indices.Clear();
        AddCopy(mesh, new Vector2(_distance.X, _distance.Y), true);
        AddCopy(mesh, new Vector2(_distance.X, -_distance.Y), true);
        AddCopy(mesh, new Vector2(-_distance.X, _distance.Y), true);
        AddCopy(mesh, new Vector2(-_distance.X, -_distance.Y), true);
        // Comes last so that the mesh, with its own colours, is drawn over the copies.
        AddCopy(mesh, Vector2.Zero, false);
        mesh.Replace(
            CollectionsMarshal.AsSpan(_vertices),
            CollectionsMarshal.AsSpan(_indices));
    }

    private void AddCopy(UiMesh mesh, Vector2 shift, bool isOutline)
    {
        var first = _vertices.Count;
        Color32 color = _color;
        foreach (var vertex in mesh.Vertices)
        {
            var copy = vertex;
            copy.Position += new Vector3(shift, 0);
            // Multiplying the alphas fades the outline with its vertex: 128 and 128 give 64.
            if (isOutline)
                copy.Color = color with { A = (byte)(color.A * vertex.Color.A / 255) };
            _vertices.Add(copy);
        }
        // Indices must point into this copy: in a quad's second copy, index 2 becomes 6.
        foreach (var index in mesh.Indices)
            _indices.Add(first + index);
    }
}
