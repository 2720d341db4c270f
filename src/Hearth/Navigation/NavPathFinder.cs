using System.Numerics;

namespace Hearth;

/// <summary>Searches paths on one mesh; it keeps its lists, so that a query allocates nothing.</summary>
/// <remarks>The best corridor of polygons comes first, then the shortest way through it.</remarks>
internal sealed class NavPathFinder(NavMesh mesh)
{
    private struct Visit
    {
        public int Query;
        public int From;

        /// <summary>Of the polygon before, over which this one was entered.</summary>
        public int Edge;
        public float Length;
        public Vector3 Point;
    }

    private readonly Visit[] _visits = new Visit[mesh.PolygonCount];
    private readonly PriorityQueue<(int Polygon, float Length), float> _open = new();
    private readonly List<(Vector3 Left, Vector3 Right)> _portals = [];
    private readonly List<Vector3> _corners = [];
    private int _query;

    /// <param name="corners">Gets the path with both ends, cut where the buffer is full.</param>
    public NavPathStatus Find(Vector3 from, Vector3 to, int excludedAreas, Span<Vector3> corners, out int count)
    {
        count = 0;
        var first = mesh.Locate(from, excludedAreas, out var start);
        var last = mesh.Locate(to, excludedAreas, out var end);
        if (first == NavMesh.None || last == NavMesh.None)
            return NavPathStatus.Invalid;

        var reached = Search(first, last, start, end, excludedAreas);
        if (reached != last)
            end = mesh.NearestOn(reached, end);
        CollectPortals(first, reached, end);
        PullTight(start);
        Straighten(excludedAreas);
        count = Math.Min(_corners.Count, corners.Length);
        for (var i = 0; i < count; i++)
            corners[i] = _corners[i];
        return reached == last ? NavPathStatus.Complete : NavPathStatus.Partial;
    }

    /// <returns>The last polygon, or the one that comes nearest to the end.</returns>
    private int Search(int first, int last, Vector3 start, Vector3 end, int excludedAreas)
    {
        _query++;
        _open.Clear();
        _visits[first] = new Visit { Query = _query, From = NavMesh.None, Point = start };
        _open.Enqueue((first, 0), 0);
        var (nearest, rest) = (first, float.MaxValue);
        while (_open.TryDequeue(out var next, out _))
        {
            var (polygon, length) = next;
            if (polygon == last)
                return last;
            var visit = _visits[polygon];
            if (length > visit.Length)
                continue;
            var distance = Vector3.Distance(mesh.NearestOn(polygon, end), end);
            if (distance < rest)
                (nearest, rest) = (polygon, distance);
            for (var edge = 0; edge < mesh.CornersOf(polygon).Length; edge++)
            {
                var neighbour = mesh.NeighbourOf(polygon, edge);
                if (neighbour != visit.From && mesh.Exists(neighbour, excludedAreas))
                    Open(neighbour, polygon, edge, end);
            }
        }
        return nearest;
    }

    private void Open(int polygon, int from, int edge, Vector3 end)
    {
        var before = _visits[from];
        var point = Crossing(mesh.Edge(from, edge), before.Point, end);
        var length = before.Length + Vector3.Distance(before.Point, point);
        ref var visit = ref _visits[polygon];
        if (visit.Query == _query && visit.Length <= length)
            return;
        visit = new Visit { Query = _query, From = from, Edge = edge, Length = length, Point = point };
        _open.Enqueue((polygon, length), length + Vector3.Distance(point, end));
    }

    /// <summary>The point of a portal nearest to the straight way to the end.</summary>
    private static Vector3 Crossing((Vector3 Left, Vector3 Right) opening, Vector3 start, Vector3 end)
    {
        var (left, right) = opening;
        var (portal, way) = (NavMesh.Flat(right - left), NavMesh.Flat(end - start));
        var turn = NavMesh.Side(way, portal);
        var part = MathF.Abs(turn) < 1e-9f
            ? Vector2.Dot(NavMesh.Flat(start - left), portal) / MathF.Max(portal.LengthSquared(), 1e-12f)
            : NavMesh.Side(NavMesh.Flat(start - left), way) / NavMesh.Side(portal, way);
        return left + (right - left) * Math.Clamp(part, 0f, 1f);
    }

    /// <summary>The openings between the corridor's polygons from start to end, which is the last.</summary>
    private void CollectPortals(int first, int last, Vector3 end)
    {
        _portals.Clear();
        _portals.Add((end, end));
        for (var polygon = last; polygon != first; polygon = _visits[polygon].From)
            _portals.Add(mesh.Edge(_visits[polygon].From, _visits[polygon].Edge));
        _portals.Reverse();
    }

    /// <summary>Opens a funnel from the last corner through the portals, and sets a corner wherever it closes.</summary>
    private void PullTight(Vector3 start)
    {
        _corners.Clear();
        _corners.Add(start);
        var (tip, left, right) = (start, start, start);
        var (leftPortal, rightPortal) = (-1, -1);
        for (var i = 0; i < _portals.Count; i++)
        {
            var (nextLeft, nextRight) = _portals[i];
            if (Turn(tip, right, nextRight) >= 0)
            {
                if (tip != right && Turn(tip, left, nextRight) >= 0)
                {
                    // The right side has crossed the left one: the way bends there, and the search goes on behind it.
                    i = leftPortal;
                    rightPortal = leftPortal;
                    tip = right = left;
                    AddCorner(tip);
                    continue;
                }
                (right, rightPortal) = (nextRight, i);
            }
            if (Turn(tip, left, nextLeft) <= 0)
            {
                if (tip != left && Turn(tip, right, nextLeft) <= 0)
                {
                    i = rightPortal;
                    leftPortal = rightPortal;
                    tip = left = right;
                    AddCorner(tip);
                    continue;
                }
                (left, leftPortal) = (nextLeft, i);
            }
        }
        var end = _portals[^1].Left;
        if (_corners.Count == 1)
            _corners.Add(end);
        else
            AddCorner(end);
    }

    /// <summary>The corridor may lead past a corner in the open; whatever can be walked straight is.</summary>
    private void Straighten(int excludedAreas)
    {
        for (var i = 1; i < _corners.Count - 1;)
        {
            if (mesh.Raycast(_corners[i - 1], _corners[i + 1], excludedAreas, out _))
            {
                i++;
                continue;
            }
            _corners.RemoveAt(i);
            i = Math.Max(i - 1, 1);
        }
    }

    private void AddCorner(Vector3 corner)
    {
        if (!Vectors.Near(_corners[^1], corner))
            _corners.Add(corner);
    }

    /// <summary>Positive when the way from the tip to b lies to the left of that to a.</summary>
    private static float Turn(Vector3 tip, Vector3 a, Vector3 b) =>
        NavMesh.Side(NavMesh.Flat(a - tip), NavMesh.Flat(b - tip));
}
