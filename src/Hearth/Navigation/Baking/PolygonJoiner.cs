/*
 * Merges neighbouring polygons of the same area, changing the list it is given in place. The
 * constructor maps each directed edge to its polygon, so the other side of an edge is found by
 * swapping its ends. Run gathers the edges owned in both directions and hands them to TryOpen
 * until a whole pass joins nothing. Each join rewrites one list entry, empties the other and
 * updates the map, which must match the list before the next edge is tried.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Joins triangles into larger convex polygons, as long as these stay nearly flat.</summary>
internal sealed class PolygonJoiner
{
    private const int MostCorners = 12;

    private readonly IReadOnlyList<Vector3> _vertices;
    private readonly float _heightError;
    private readonly List<(int[] Corners, int Area)> _polygons;

    /// <summary>The polygon that each edge belongs to.</summary>
    private readonly Dictionary<(int From, int To), int> _owners = [];

    public PolygonJoiner(IReadOnlyList<Vector3> vertices, List<(int[] Corners, int Area)> polygons, float heightError)
    {
        (_vertices, _polygons, _heightError) = (vertices, polygons, heightError);
        for (var i = 0; i < polygons.Count; i++)
            Own(i);
    }

    /// <summary>Removes inner edges, longest first. Each joined pair leaves one empty polygon behind.</summary>
    public void Run()
    {
        // An inner edge is in the map in both directions; From < To picks one of them. The last
        // sort key settles ties in length, so equal input gives equal polygons.
        var edges = _owners.Keys.Where(edge => edge.From < edge.To && _owners.ContainsKey((edge.To, edge.From)))
            .OrderByDescending(edge => Vector3.DistanceSquared(_vertices[edge.From], _vertices[edge.To]))
            .ThenBy(edge => edge).ToList();
        // A refused edge stays in the list, because a later join can change the polygons beside
        // it.
        while (edges.RemoveAll(TryOpen) > 0)
        {
        }
    }

    private bool TryOpen((int From, int To) edge)
    {
        if (!_owners.TryGetValue(edge, out var a) || !_owners.TryGetValue((edge.To, edge.From), out var b) || a == b)
            return false;
        if (_polygons[a].Area != _polygons[b].Area)
            return false;
        var joined = Join(_polygons[a].Corners, _polygons[b].Corners, edge);
        if (joined.Length > MostCorners || !IsConvex(joined) || !IsFlat(joined))
            return false;
        // The old edges go first, since those inside the joined outline would otherwise keep an
        // owner. The emptied entry stays in the list so that the other indices in the map remain
        // valid.
        foreach (var old in Edges(_polygons[a].Corners).Concat(Edges(_polygons[b].Corners)))
            _owners.Remove(old);
        _polygons[a] = (joined, _polygons[a].Area);
        _polygons[b] = ([], 0);
        Own(a);
        return true;
    }

    private void Own(int polygon)
    {
        foreach (var edge in Edges(_polygons[polygon].Corners))
            _owners[edge] = polygon;
    }

    private static IEnumerable<(int From, int To)> Edges(int[] corners)
    {
        for (var i = 0; i < corners.Length; i++)
            yield return (corners[i], corners[(i + 1) % corners.Length]);
    }

    /// <summary>Goes round the first polygon from the edge's end to its start, then round the second.</summary>
    private static int[] Join(int[] a, int[] b, (int From, int To) edge)
    {
        // With edge (1, 3), a = [1, 3, 4] and b = [1, 2, 3], this takes 3, 4 from a and 1, 2 from
        // b, giving [3, 4, 1, 2].
        var fromA = Array.IndexOf(a, edge.To);
        var fromB = Array.IndexOf(b, edge.From);
        var joined = new List<int>();
        for (var i = 0; i < a.Length - 1; i++)
            joined.Add(a[(fromA + i) % a.Length]);
        for (var i = 0; i < b.Length - 1; i++)
            joined.Add(b[(fromB + i) % b.Length]);
        RemoveSpikes(joined);
        return joined.ToArray();
    }

    /// <summary>If two polygons share several edges, the outline runs to the corner
    /// between these and back; this removes such spikes.</summary>
    private static void RemoveSpikes(List<int> corners)
    {
        for (var i = 0; i < corners.Count && corners.Count > 2;)
        {
            var next = (i + 1) % corners.Count;
            if (corners[i] != corners[(i + 2) % corners.Count])
            {
                i++;
                continue;
            }
            // In [1, 2, 3, 2, 4] this removes the first 2 and the 3, leaving [1, 2, 4]. The higher
            // index goes first so that the lower one stays valid, and the search restarts because
            // a removal can expose another spike.
            corners.RemoveAt(Math.Max(i, next));
            corners.RemoveAt(Math.Min(i, next));
            i = 0;
        }
    }

    private bool IsConvex(int[] corners)
    {
        for (var i = 0; i < corners.Length; i++)
        {
            var a = NavMesh.Flat(_vertices[corners[i]]);
            var b = NavMesh.Flat(_vertices[corners[(i + 1) % corners.Length]]);
            var c = NavMesh.Flat(_vertices[corners[(i + 2) % corners.Length]]);
            // Outlines run clockwise seen from above, so a left turn is a dent. Straight corners
            // pass.
            if (NavMesh.Side(b - a, c - b) > 1e-5f)
                return false;
        }
        return true;
    }

    private bool IsFlat(int[] corners)
    {
        var (normal, middle) = (Vector3.Zero, Vector3.Zero);
        foreach (var (from, to) in Edges(corners))
        {
            // Summed round a closed outline, these products give its average normal even if the
            // corners are not in one plane.
            normal += Vector3.Cross(_vertices[from], _vertices[to]);
            middle += _vertices[from] / corners.Length;
        }
        normal = Vector3.Normalize(normal);
        return corners.All(corner => MathF.Abs(Vector3.Dot(_vertices[corner] - middle, normal)) <= _heightError);
    }
}
