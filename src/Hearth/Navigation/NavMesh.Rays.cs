using System.Numerics;

namespace Hearth;

/// <summary>Straight walks along the surface, and what stops them.</summary>
public sealed partial class NavMesh
{
    /// <summary>Walks may cross a border by this much, because actors stand on corners and slide along borders.</summary>
    private const float BorderTolerance = 1e-3f;

    /// <summary>At a sharp corner the tolerance reaches farther than its width.</summary>
    private const float CornerReach = 10 * BorderTolerance;

    /// <summary>Polygons this much higher or lower are on another storey.</summary>
    private const float StoreyHeight = 1;

    /// <summary>The part of a straight walk that is on one polygon, as shares of the walk.</summary>
    /// <param name="Edge">The edge over which the walk leaves the polygon.</param>
    private readonly record struct Stretch(float Begin, float End, int Edge)
    {
        /// <summary>Whether this part continues the walk from a share reached before, without a gap.</summary>
        public bool LeadsOn(float reached) => End > reached && Begin <= reached + 1e-6f;
    }

    /// <summary>Walks straight from one point to another; true if the walk was stopped.</summary>
    /// <param name="hit">The blocking point with the border's horizontal normal, which points back to the walkable
    /// side. If the start is off the mesh, it is the start without a normal; if the way is free, all is zero.</param>
    public bool Raycast(Vector3 from, Vector3 to, int excludedAreas, out NavHit hit)
    {
        hit = default;
        var polygon = Locate(from, excludedAreas, out var start);
        if (polygon == None)
        {
            hit = new NavHit(from, default);
            return true;
        }
        if (Holds(polygon, Flat(to)))
            return false;
        // Whoever stands just beside the mesh walks beside its border, not away from it.
        var way = Flat(to - from);
        var reached = 0f;
        while (true)
        {
            var stretch = Cross(polygon, Flat(start), way);
            if (stretch.End >= 1)
                return false;
            reached = MathF.Max(reached, stretch.End);
            var next = NeighbourOf(polygon, stretch.Edge);
            if (!Exists(next, excludedAreas) || !Cross(next, Flat(start), way).LeadsOn(reached))
                next = FindBeyond(polygon, Flat(start), way, reached, excludedAreas);
            if (next == None)
                break;
            polygon = next;
        }
        var point = Flat(start) + way * reached;
        hit = Describe(new Vector3(point.X, HeightAt(polygon, point), point.Y), way, excludedAreas);
        return true;
    }

    /// <summary>Clips a walk to a polygon, widened by the tolerance on all sides.</summary>
    private Stretch Cross(int polygon, Vector2 start, Vector2 way)
    {
        var (begin, end, last) = (0f, float.MaxValue, 0);
        var count = CornersOf(polygon).Length;
        for (var edge = 0; edge < count; edge++)
        {
            var inward = InwardNormal(polygon, edge, out var corner);
            var distance = Vector2.Dot(start - corner, inward) + BorderTolerance;
            var speed = Vector2.Dot(way, inward);
            if (MathF.Abs(speed) < 1e-9f)
            {
                if (distance < 0)
                    return new Stretch(0, -1, edge);
                continue;
            }
            var share = -distance / speed;
            if (speed > 0)
                begin = MathF.Max(begin, share);
            else if (share < end)
                (end, last) = (share, edge);
        }
        return begin <= end ? new Stretch(begin, end, last) : new Stretch(begin, -1, last);
    }

    /// <summary>Finds where a walk that leaves a polygon through a corner continues: perhaps in one that only touches that corner.</summary>
    private int FindBeyond(int polygon, Vector2 start, Vector2 way, float reached, int excludedAreas)
    {
        var point = start + way * reached;
        Span<int> near = stackalloc int[32];
        var count = FindNear(new Vector3(point.X, HeightAt(polygon, point), point.Y), near);
        var (best, farthest) = (None, reached);
        foreach (var other in near[..count])
        {
            if (!Exists(other, excludedAreas))
                continue;
            var stretch = Cross(other, start, way);
            if (stretch.End > farthest && stretch.LeadsOn(reached))
                (best, farthest) = (other, stretch.End);
        }
        return best;
    }

    /// <summary>Finds the border that stopped a walk, and moves the point exactly onto it.</summary>
    private NavHit Describe(Vector3 point, Vector2 way, int excludedAreas)
    {
        Span<int> near = stackalloc int[32];
        var count = FindNear(point, near);
        var hit = new NavHit(point, default);
        var steepest = 0f;
        foreach (var polygon in near[..count])
        {
            if (!Exists(polygon, excludedAreas))
                continue;
            for (var edge = 0; edge < CornersOf(polygon).Length; edge++)
            {
                if (Exists(NeighbourOf(polygon, edge), excludedAreas))
                    continue;
                var inward = InwardNormal(polygon, edge, out _);
                var against = Vector2.Dot(way, inward);
                var onEdge = NearestOnEdge(polygon, edge, Flat(point));
                if (against >= steepest || Vector2.Distance(Flat(onEdge), Flat(point)) > CornerReach)
                    continue;
                steepest = against;
                hit = new NavHit(onEdge, new Vector3(inward.X, 0, inward.Y));
            }
        }
        return hit;
    }

    private Vector2 InwardNormal(int polygon, int edge, out Vector2 corner)
    {
        var (from, to) = Edge(polygon, edge);
        corner = Flat(from);
        var way = Flat(to - from);
        return Vectors.Normalize(new Vector2(way.Y, -way.X));
    }

    /// <summary>Lists polygons on the same storey that touch a point.</summary>
    private int FindNear(Vector3 point, Span<int> found)
    {
        var reach = new Vector3(CornerReach, StoreyHeight, CornerReach);
        var search = new BoxSearch(stackalloc int[BoxHierarchy.StackSize]);
        var total = 0;
        while (total < found.Length && search.Next(out var index))
        {
            ref readonly var node = ref _boxes.Nodes[index];
            if (!node.Touches(point - reach, point + reach) || search.Open(index, node))
                continue;
            foreach (var polygon in _boxes.Order.AsSpan(node.First, node.Count))
            {
                // A leaf of the search may hold polygons of several storeys.
                var offset = Vector3.Abs(NearestOn(polygon, point) - point);
                if (total < found.Length && Flat(offset).Length() <= CornerReach && offset.Y <= StoreyHeight)
                    found[total++] = polygon;
            }
        }
        return total;
    }
}
