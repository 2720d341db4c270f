using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>The triangles of one graphic.</summary>
public sealed class UiMesh
{
    private readonly List<UiVertex> _vertices = [];
    private readonly List<int> _indices = [];

    public int VertexCount => _vertices.Count;

    public int IndexCount => _indices.Count;

    /// <summary>All vertices; effects may change them in place.</summary>
    public Span<UiVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    /// <summary>The box around all vertices of the finished mesh.</summary>
    internal Rect Box { get; private set; }

    /// <summary>Whether any vertex of the finished mesh has a second texture coordinate.</summary>
    internal bool HasUv1 { get; private set; }

    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
    }

    public UiVertex GetVertex(int index) => _vertices[index];

    public void AddVertex(in UiVertex vertex) => _vertices.Add(vertex);

    public void AddVertex(Vector3 position, Color32 color, Vector2 uv) => _vertices.Add(new UiVertex
    {
        Position = position,
        Color = color,
        Uv0 = new Vector4(uv, 0, 0),
    });

    public void AddTriangle(int a, int b, int c)
    {
        _indices.Add(a);
        _indices.Add(b);
        _indices.Add(c);
    }

    /// <summary>Adds a quad with these four corners, given in order around it.</summary>
    public void AddQuad(ReadOnlySpan<UiVertex> corners)
    {
        _vertices.AddRange(corners[..4]);
        JoinLastFour();
    }

    /// <summary>Adds many quads at once, for texts, and scales their positions.</summary>
    public void AddQuads(ReadOnlySpan<UiVertex> corners, float scale)
    {
        var (firstVertex, firstIndex) = (_vertices.Count, _indices.Count);
        CollectionsMarshal.SetCount(_vertices, firstVertex + corners.Length);
        CollectionsMarshal.SetCount(_indices, firstIndex + corners.Length / 4 * 6);
        var vertices = CollectionsMarshal.AsSpan(_vertices)[firstVertex..];
        corners.CopyTo(vertices);
        if (scale != 1)
            foreach (ref var vertex in vertices)
                vertex.Position *= scale;
        var indices = CollectionsMarshal.AsSpan(_indices)[firstIndex..];
        for (var i = 0; i < indices.Length; i += 6)
        {
            var corner = firstVertex + i / 6 * 4;
            (indices[i], indices[i + 1], indices[i + 2]) = (corner, corner + 1, corner + 2);
            (indices[i + 3], indices[i + 4], indices[i + 5]) = (corner, corner + 2, corner + 3);
        }
    }

    /// <summary>Adds an upright rectangle, with vertices bottom-left, top-left, top-right, bottom-right.</summary>
    public void AddQuad(Rect place, Color32 color, Rect uv)
    {
        AddVertex(new Vector3(place.X, place.Y, 0), color, uv.Min);
        AddVertex(new Vector3(place.X, place.YMax, 0), color, new Vector2(uv.X, uv.YMax));
        AddVertex(new Vector3(place.XMax, place.YMax, 0), color, uv.Max);
        AddVertex(new Vector3(place.XMax, place.Y, 0), color, new Vector2(uv.XMax, uv.Y));
        JoinLastFour();
    }

    /// <summary>Replaces all vertices and indices, for effects that rebuild the mesh.</summary>
    public void Replace(ReadOnlySpan<UiVertex> vertices, ReadOnlySpan<int> indices)
    {
        Clear();
        _vertices.AddRange(vertices);
        _indices.AddRange(indices);
    }

    internal void Finish()
    {
        HasUv1 = false;
        if (_vertices.Count == 0)
        {
            Box = default;
            return;
        }
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (ref readonly var vertex in Vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
            HasUv1 |= vertex.Uv1 != default;
        }
        Box = Rect.FromMinMax(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
    }

    private void JoinLastFour()
    {
        var first = _vertices.Count - 4;
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }
}
