using System.Numerics;

namespace Hearth;

/// <summary>The walkable surface of a map: convex polygons that know their neighbours.</summary>
/// <remarks>Corners run clockwise, seen from above. Each polygon has an area from 0 to 15. Every query has a 16-bit
/// mask of excluded areas, which is how doors open and close.</remarks>
public sealed partial class NavMesh
{
    /// <summary>Means "no polygon"; as a neighbour, a border.</summary>
    internal const int None = -1;

    private readonly Vector3[] _vertices;

    /// <summary>Index of each polygon's first corner, then the number of all corners.</summary>
    private readonly int[] _first;
    private readonly int[] _corners;

    /// <summary>The polygon beyond the edge from each corner to the next.</summary>
    private readonly int[] _neighbours;
    private readonly byte[] _areas;

    /// <summary>Index of each edge in the polygon beyond it.</summary>
    private readonly int[] _edgeBeyond;

    /// <summary>Vertices at borders, or at edges between areas, which may become borders. Paths bend only there.</summary>
    private readonly bool[] _mayBend;
    private readonly BoxHierarchy _boxes;

    internal NavMesh(Vector3[] vertices, int[] first, int[] corners, int[] neighbours, byte[] areas)
    {
        (_vertices, _first, _corners, _neighbours, _areas) = (vertices, first, corners, neighbours, areas);
        var boxes = new Bounds[PolygonCount];
        for (var polygon = 0; polygon < boxes.Length; polygon++)
        {
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var corner in CornersOf(polygon))
                (min, max) = (Vector3.Min(min, _vertices[corner]), Vector3.Max(max, _vertices[corner]));
            boxes[polygon] = Bounds.FromMinMax(min, max);
        }
        _boxes = new BoxHierarchy(boxes);
        _edgeBeyond = new int[corners.Length];
        _mayBend = new bool[vertices.Length];
        for (var polygon = 0; polygon < PolygonCount; polygon++)
        {
            for (var edge = 0; edge < CornersOf(polygon).Length; edge++)
                JoinEdge(polygon, edge);
        }
    }

    public int PolygonCount => _areas.Length;

    /// <summary>All vertices, for code that draws or examines the mesh.</summary>
    public ReadOnlySpan<Vector3> Vertices => _vertices;

    public ReadOnlySpan<int> CornersOf(int polygon) => _corners.AsSpan(_first[polygon].._first[polygon + 1]);

    public int AreaOf(int polygon) => _areas[polygon];

    internal bool Exists(int polygon, int excludedAreas) =>
        polygon != None && (excludedAreas >> _areas[polygon] & 1) == 0;

    /// <summary>The polygon beyond an edge, or <see cref="None"/>.</summary>
    internal int NeighbourOf(int polygon, int edge) => _neighbours[_first[polygon] + edge];

    internal int EdgeBeyond(int polygon, int edge) => _edgeBeyond[_first[polygon] + edge];

    internal bool MayBend(int vertex) => _mayBend[vertex];

    internal (Vector3 From, Vector3 To) Edge(int polygon, int edge)
    {
        var (from, to) = VerticesOf(polygon, edge);
        return (_vertices[from], _vertices[to]);
    }

    private (int From, int To) VerticesOf(int polygon, int edge)
    {
        var corners = CornersOf(polygon);
        return (corners[edge], corners[edge + 1 == corners.Length ? 0 : edge + 1]);
    }

    /// <summary>Finds the same edge in the neighbour; if it is missing there, the edge becomes a border.</summary>
    private void JoinEdge(int polygon, int edge)
    {
        ref var neighbour = ref _neighbours[_first[polygon] + edge];
        var (from, to) = VerticesOf(polygon, edge);
        var beyond = neighbour == None ? 0 : CornersOf(neighbour).Length;
        while (--beyond >= 0 && VerticesOf(neighbour, beyond) != (to, from))
        {
        }
        if (beyond < 0)
            neighbour = None;
        _edgeBeyond[_first[polygon] + edge] = beyond;
        if (neighbour == None || _areas[neighbour] != _areas[polygon])
            _mayBend[from] = _mayBend[to] = true;
    }
}
