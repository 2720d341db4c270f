using System.Numerics;

namespace Hearth;

/// <summary>The walkable surface of a map: convex polygons that know their neighbours.</summary>
/// <remarks>Corners run clockwise as seen from above. Each polygon has an area from 0 to 15; every query names in a
/// 16-bit mask the areas that do not exist for it, which is how doors open and close.</remarks>
public sealed partial class NavMesh
{
    /// <summary>Stands for "no neighbour": a border.</summary>
    internal const int None = -1;

    private readonly Vector3[] _vertices;

    /// <summary>Where each polygon's corners begin, and where the last one's end.</summary>
    private readonly int[] _first;
    private readonly int[] _corners;

    /// <summary>The polygon beyond the edge from each corner to the next.</summary>
    private readonly int[] _neighbours;
    private readonly byte[] _areas;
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
    }

    public int PolygonCount => _areas.Length;

    /// <summary>All vertices, for those who draw or examine the mesh.</summary>
    public ReadOnlySpan<Vector3> Vertices => _vertices;

    public ReadOnlySpan<int> CornersOf(int polygon) => _corners.AsSpan(_first[polygon].._first[polygon + 1]);

    public int AreaOf(int polygon) => _areas[polygon];

    internal bool Exists(int polygon, int excludedAreas) =>
        polygon != None && (excludedAreas >> _areas[polygon] & 1) == 0;

    /// <summary>The polygon beyond an edge, or <see cref="None"/>.</summary>
    internal int NeighbourOf(int polygon, int edge) => _neighbours[_first[polygon] + edge];

    internal (Vector3 From, Vector3 To) Edge(int polygon, int edge)
    {
        var corners = CornersOf(polygon);
        return (_vertices[corners[edge]], _vertices[corners[edge + 1 == corners.Length ? 0 : edge + 1]]);
    }
}
