using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>The triangles of one graphic while they are filled, and the result afterwards.</summary>
public sealed class UiMesh
{
    private readonly List<UiVertex> _vertices = [];
    private readonly List<int> _indices = [];

    public int VertexCount => _vertices.Count;

    public int IndexCount => _indices.Count;

    /// <summary>For effects that change vertices in place.</summary>
    public Span<UiVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
    }

    public UiVertex GetVertex(int index) => _vertices[index];

    public void SetVertex(int index, in UiVertex vertex) => _vertices[index] = vertex;

    public void AddVertex(in UiVertex vertex) => _vertices.Add(vertex);

    public void AddVertex(Vector3 position, Color32 color, Vector2 uv) => _vertices.Add(new UiVertex
    {
        Position = position,
        Normal = -Vector3.UnitZ,
        Tangent = new Vector4(1, 0, 0, -1),
        Color = color,
        Uv0 = new Vector4(uv, 0, 0),
    });

    public void AddTriangle(int a, int b, int c)
    {
        _indices.Add(a);
        _indices.Add(b);
        _indices.Add(c);
    }

    /// <summary>Four vertices in a round and their two triangles.</summary>
    public void AddQuad(ReadOnlySpan<UiVertex> corners)
    {
        _vertices.AddRange(corners[..4]);
        JoinLastFour();
    }

    /// <summary>An upright rectangle: bottom-left, top-left, top-right, bottom-right.</summary>
    public void AddQuad(Rect place, Color32 color, Rect uv)
    {
        AddVertex(new Vector3(place.X, place.Y, 0), color, uv.Min);
        AddVertex(new Vector3(place.X, place.YMax, 0), color, new Vector2(uv.X, uv.YMax));
        AddVertex(new Vector3(place.XMax, place.YMax, 0), color, uv.Max);
        AddVertex(new Vector3(place.XMax, place.Y, 0), color, new Vector2(uv.XMax, uv.Y));
        JoinLastFour();
    }

    /// <summary>Takes over other vertices and indices, as effects do that build the mesh anew.</summary>
    public void Replace(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<int> indices)
    {
        Clear();
        _vertices.AddRange(vertices);
        _indices.AddRange(indices);
    }

    private void JoinLastFour()
    {
        var first = _vertices.Count - 4;
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }
}
