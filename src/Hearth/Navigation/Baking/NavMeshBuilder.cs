using System.Numerics;

namespace Hearth;

/// <summary>Collects polygons and links those that share an edge.</summary>
internal sealed class NavMeshBuilder
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<int> _first = [0];
    private readonly List<int> _corners = [];
    private readonly List<byte> _areas = [];

    public int AddVertex(Vector3 position)
    {
        _vertices.Add(position);
        return _vertices.Count - 1;
    }

    /// <param name="corners">Corners of a convex polygon, clockwise seen from above.</param>
    public void AddPolygon(ReadOnlySpan<int> corners, int area)
    {
        _corners.AddRange(corners);
        _first.Add(_corners.Count);
        _areas.Add((byte)area);
    }

    /// <summary>Builds the mesh; null if there is nothing to walk on.</summary>
    public NavMesh? Build() => _areas.Count == 0
        ? null
        : new NavMesh([.. _vertices], [.. _first], [.. _corners], FindNeighbours(), [.. _areas]);

    private int[] FindNeighbours()
    {
        // The neighbour has the shared edge in reverse.
        var owners = new Dictionary<(int From, int To), int>();
        foreach (var (polygon, _, from, to) in Edges())
            owners[(from, to)] = polygon;
        var neighbours = new int[_corners.Count];
        foreach (var (_, corner, from, to) in Edges())
            neighbours[corner] = owners.GetValueOrDefault((to, from), NavMesh.None);
        return neighbours;
    }

    private IEnumerable<(int Polygon, int Corner, int From, int To)> Edges()
    {
        for (var polygon = 0; polygon < _areas.Count; polygon++)
        {
            var (first, end) = (_first[polygon], _first[polygon + 1]);
            for (var corner = first; corner < end; corner++)
                yield return (polygon, corner, _corners[corner], _corners[corner + 1 == end ? first : corner + 1]);
        }
    }
}
