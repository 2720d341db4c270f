using System.Numerics;

namespace Hearth;

/// <summary>Finds the polygon under a point, and the nearest point on the mesh.</summary>
public sealed partial class NavMesh
{
    /// <summary>Points this far beside the mesh still count as on it.</summary>
    private const float SideTolerance = 0.1f;

    /// <summary>Points this far above or below the mesh still count as on it, because callers take heights from the ground.</summary>
    private const float HeightTolerance = 4;

    /// <summary>Differences in height up to this are ignored.</summary>
    private const float RoughHeight = 0.5f;

    /// <summary>For squares of one unit, the polygon found there last; several squares share an entry.</summary>
    private readonly int[] _knownUnder = CreateKnown();

    /// <summary>Finds the point on the mesh nearest to a place; false if there is none within reach.</summary>
    /// <param name="distance">Reach to the side. Up and down it is 4 units more.</param>
    public bool Sample(Vector3 point, float distance, int excludedAreas, out Vector3 nearest) =>
        FindNearest(point, distance, distance + HeightTolerance, excludedAreas, out nearest) != None;

    /// <summary>Finds a point's polygon and its place there; <see cref="None"/> if it is off the mesh.</summary>
    /// <remarks>Most points are directly above or below a polygon, which is quicker to find than the nearest one.</remarks>
    internal int Locate(Vector3 point, int excludedAreas, out Vector3 place)
    {
        // Walkers ask again and again from nearly the same place.
        ref var known = ref _knownUnder[((int)point.X * 31 + (int)point.Z) & (_knownUnder.Length - 1)];
        if (Exists(known, excludedAreas) && Holds(known, Flat(point)))
        {
            place = OnPolygon(known, point);
            if (MathF.Abs(place.Y - point.Y) <= RoughHeight)
                return known;
        }
        if (FindNearest(point, 0, RoughHeight, excludedAreas, out place) is var under and not None)
            return known = under;
        return FindNearest(point, SideTolerance, HeightTolerance, excludedAreas, out place);
    }

    private static int[] CreateKnown()
    {
        var known = new int[1024];
        Array.Fill(known, None);
        return known;
    }

    private int FindNearest(Vector3 point, float side, float height, int excludedAreas, out Vector3 nearest)
    {
        var search = new BoxSearch(stackalloc int[BoxHierarchy.StackSize]);
        var found = None;
        nearest = default;
        var best = float.MaxValue;
        while (best > 0 && search.Next(out var index))
        {
            ref readonly var node = ref _boxes.Nodes[index];
            var reach = new Vector3(side, height, side);
            if (!node.Touches(point - reach, point + reach) || search.Open(index, node))
                continue;
            foreach (var polygon in _boxes.Order.AsSpan(node.First, node.Count))
            {
                if (!Exists(polygon, excludedAreas))
                    continue;
                var isWithin = Holds(polygon, Flat(point));
                if (!isWithin && side == 0)
                    continue;
                var place = isWithin ? OnPolygon(polygon, point) : NearestOnBorder(polygon, point);
                var (aside, above) = (Flat(place - point).Length(), MathF.Abs(place.Y - point.Y));
                var cost = Cost(aside, above);
                if (aside > side || above > height || cost >= best)
                    continue;
                (found, nearest, best) = (polygon, place, cost);
                side = MathF.Min(side, cost);
            }
        }
        return found;
    }

    /// <summary>Horizontal distance counts most, because the mesh follows the ground's height only roughly.</summary>
    private static float Cost(float aside, float above) => aside + 0.1f * MathF.Max(above - RoughHeight, 0);

    /// <summary>Whether a polygon contains a point, seen from above; edges count.</summary>
    private bool Holds(int polygon, Vector2 point)
    {
        var corners = CornersOf(polygon);
        var from = Flat(_vertices[corners[^1]]);
        foreach (var corner in corners)
        {
            var to = Flat(_vertices[corner]);
            if (Side(to - from, point - from) > 0)
                return false;
            from = to;
        }
        return true;
    }

    internal Vector3 NearestOn(int polygon, Vector3 point) =>
        Holds(polygon, Flat(point)) ? OnPolygon(polygon, point) : NearestOnBorder(polygon, point);

    /// <summary>The place on a polygon directly above or below a point.</summary>
    private Vector3 OnPolygon(int polygon, Vector3 point) => point with { Y = HeightAt(polygon, Flat(point)) };

    private Vector3 NearestOnBorder(int polygon, Vector3 point)
    {
        var flat = Flat(point);
        var best = float.MaxValue;
        var nearest = point;
        for (var edge = 0; edge < CornersOf(polygon).Length; edge++)
        {
            var (from, to) = Edge(polygon, edge);
            if (Side(Flat(to - from), flat - Flat(from)) <= 0)
                continue;
            var place = NearestOnEdge(polygon, edge, flat);
            var distance = Vector2.DistanceSquared(flat, Flat(place));
            if (distance < best)
                (best, nearest) = (distance, place);
        }
        return nearest;
    }

    private Vector3 NearestOnEdge(int polygon, int edge, Vector2 point)
    {
        var (from, to) = Edge(polygon, edge);
        var way = Flat(to - from);
        var part = Vector2.Dot(point - Flat(from), way) / MathF.Max(way.LengthSquared(), 1e-12f);
        return from + (to - from) * Math.Clamp(part, 0f, 1f);
    }

    /// <summary>Height on the polygon, divided into triangles that share its first corner.</summary>
    private float HeightAt(int polygon, Vector2 point)
    {
        var corners = CornersOf(polygon);
        var a = _vertices[corners[0]];
        var height = a.Y;
        for (var i = 1; i < corners.Length - 1; i++)
        {
            var (b, c) = (_vertices[corners[i]], _vertices[corners[i + 1]]);
            var (ab, ac, ap) = (Flat(b - a), Flat(c - a), point - Flat(a));
            var size = Side(ab, ac);
            // Three corners in line make no triangle.
            if (size > -1e-4f)
                continue;
            height = a.Y + Side(ap, ac) / size * (b.Y - a.Y) + Side(ab, ap) / size * (c.Y - a.Y);
            if (Side(ac, ap) >= 0)
                break;
        }
        return height;
    }

    /// <summary>Positive if the second direction points to the left of the first, seen from above.</summary>
    internal static float Side(Vector2 way, Vector2 other) => way.X * other.Y - way.Y * other.X;

    internal static Vector2 Flat(Vector3 value) => new(value.X, value.Z);
}
