using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Finds shortest paths on one mesh. Its lists are reused, so that queries allocate nothing.</summary>
/// <remarks>The search goes from bend to bend, not from polygon to polygon. Each step holds the last bend and the part
/// of an edge that is visible from it, and continues into the polygon beyond. Bends are only at borders and where areas meet. So the
/// first path to arrive is the shortest, and needs no straightening. Lengths ignore heights.</remarks>
internal sealed class NavPathFinder
{
    private const int None = NavMesh.None;

    /// <summary>Parts of edges narrower than this are not followed.</summary>
    private const float Narrow = 1e-4f;

    /// <summary>A point in the plane.</summary>
    /// <param name="Vertex">Index of the vertex there, if a path may bend at it; else -1.</param>
    /// <param name="Limit">At an end of the view, the vertex that hides everything beyond;
    /// the line of sight goes exactly through it, however far away it is by now. -1 if the
    /// view ends only because the rest was already seen.</param>
    private readonly record struct Point(Vector2 Place, int Vertex, int Limit);

    /// <param name="Bend">The path's last turn, or its start.</param>
    /// <param name="Length">Length of the path up to the bend.</param>
    /// <param name="Left">Left end of the visible part of the edge, seen when entering the polygon.</param>
    /// <param name="Edge">The edge over which the polygon is entered.</param>
    /// <param name="Before">The step that found this one.</param>
    private readonly record struct Step(
        Point Bend, float Length, Point Left, Point Right, int Polygon, int Edge, int Before);

    /// <summary>Limit for damaged meshes, far above what any path needs.</summary>
    private readonly int _mostSteps;

    private readonly NavMesh _mesh;
    private readonly NavComponents _components;
    private readonly List<Step> _steps = [];
    private readonly PriorityQueue<int, float> _open = new();
    private readonly List<Vector3> _corners = [];

    /// <summary>Shortest known length to each vertex as a bend, valid only for the query that stored it.</summary>
    private readonly (int Query, float Length)[] _bends;
    private int _query;
    private int _excludedAreas;
    private Vector2 _end;

    public NavPathFinder(NavMesh mesh)
    {
        _mesh = mesh;
        _components = new NavComponents(mesh);
        _bends = new (int, float)[mesh.Vertices.Length];
        _mostSteps = 1000 + 100 * mesh.PolygonCount;
    }

    /// <param name="corners">Receives the path with both ends, as far as the buffer goes.</param>
    public NavPathStatus Find(Vector3 from, Vector3 to, int excludedAreas, Span<Vector3> corners, out int count)
    {
        count = 0;
        var first = _mesh.Locate(from, excludedAreas, out var start);
        var last = _mesh.Locate(to, excludedAreas, out var end);
        if (first == None || last == None)
            return NavPathStatus.Invalid;
        var status = NavPathStatus.Complete;
        if (!_components.AreJoined(first, last, excludedAreas))
        {
            status = NavPathStatus.Partial;
            last = _components.FindNearest(first, end, out end);
        }

        _corners.Clear();
        _corners.Add(end);
        if (first != last)
        {
            var step = Search(first, last, start, end, excludedAreas);
            if (step == None)
                return NavPathStatus.Invalid;
            CollectBends(step);
        }
        if (_corners.Count == 1 || _corners[^1] != start)
            _corners.Add(start);
        _corners.Reverse();
        count = Math.Min(_corners.Count, corners.Length);
        CollectionsMarshal.AsSpan(_corners)[..count].CopyTo(corners);
        return status;
    }

    /// <returns>The step into the last polygon; None only on a damaged mesh.</returns>
    private int Search(int first, int last, Vector3 start, Vector3 end, int excludedAreas)
    {
        _query++;
        _steps.Clear();
        _open.Clear();
        (_end, _excludedAreas) = (NavMesh.Flat(end), excludedAreas);
        var bend = new Point(Inside(first, NavMesh.Flat(start)), None, None);
        for (var edge = 0; edge < _mesh.CornersOf(first).Length; edge++)
            Enter(bend, 0, CornerAt(first, edge), CornerAt(first, edge + 1), first, edge, None);
        while (_open.TryDequeue(out var index, out _) && _steps.Count < _mostSteps)
        {
            var step = _steps[index];
            if (step.Polygon == last)
                return index;
            if (!IsBeaten(step.Bend, step.Length))
                Widen(step, index);
        }
        return None;
    }

    /// <summary>Moves a start off the polygon's edges by less than the border tolerance: seen from a point on an edge,
    /// the two sides of its line cannot be told apart.</summary>
    private Vector2 Inside(int polygon, Vector2 start)
    {
        var middle = Vector2.Zero;
        foreach (var corner in _mesh.CornersOf(polygon))
            middle += PlaceOf(corner) / _mesh.CornersOf(polygon).Length;
        return Vectors.MoveTowards(start, middle, 5e-4f);
    }

    /// <summary>Continues the view from the bend to the polygon's other edges, and adds turns at the view's ends.</summary>
    private void Widen(in Step step, int index)
    {
        var (bend, left, right) = (step.Bend.Place, step.Left, step.Right);
        var toLeft = SightThrough(left) - bend;
        var toRight = SightThrough(right) - bend;
        var leftLength = step.Length + Vector2.Distance(bend, left.Place);
        var rightLength = step.Length + Vector2.Distance(bend, right.Place);
        var count = _mesh.CornersOf(step.Polygon).Length;
        var cameFrom = _mesh.NeighbourOf(step.Polygon, step.Edge);

        // Goes round from the left end of the entered edge to its right end.
        for (var i = 1; i < count; i++)
        {
            var edge = (step.Edge + i) % count;
            if (_mesh.NeighbourOf(step.Polygon, edge) == cameFrom)
                continue;
            var (from, to) = (CornerAt(step.Polygon, edge), CornerAt(step.Polygon, edge + 1));
            var viewBegins = toLeft == Vector2.Zero ? 0 : ShareToTheLeft(bend, toLeft, from, to);
            var viewEnds = toRight == Vector2.Zero ? 1 : ShareToTheLeft(bend, toRight, from, to);
            var begin = Between(from, to, viewBegins, left.Limit);
            var end = Between(from, to, viewEnds, right.Limit);
            if (viewBegins > 0 && left.Vertex != None)
                Enter(left, leftLength, from, Unlimited(begin), step.Polygon, edge, index);
            if (viewEnds > viewBegins)
                Enter(step.Bend, step.Length, begin, end, step.Polygon, edge, index);
            if (viewEnds < 1 && right.Vertex != None)
                Enter(right, rightLength, Unlimited(end), to, step.Polygon, edge, index);
        }
    }

    /// <summary>Adds a step over part of an edge into the polygon beyond.</summary>
    private void Enter(Point bend, float length, Point from, Point to, int polygon, int edge, int before)
    {
        var beyond = _mesh.NeighbourOf(polygon, edge);
        if (!_mesh.Exists(beyond, _excludedAreas) || Vector2.DistanceSquared(from.Place, to.Place) < Narrow * Narrow)
            return;
        if (IsBeaten(bend, length))
            return;
        Remember(bend, length);
        // Seen from here, the edge starts on the left; the neighbour has the same edge in reverse.
        _steps.Add(new Step(bend, length, from, to, beyond, _mesh.EdgeBeyond(polygon, edge), before));
        _open.Enqueue(_steps.Count - 1, length + RestLength(bend.Place, from.Place, to.Place));
    }

    /// <summary>Whether a shorter path to the same bend is known.</summary>
    private bool IsBeaten(Point bend, float length) =>
        bend.Vertex != None && _bends[bend.Vertex].Query == _query && _bends[bend.Vertex].Length < length - 1e-4f;

    private void Remember(Point bend, float length)
    {
        if (bend.Vertex != None && (_bends[bend.Vertex].Query != _query || _bends[bend.Vertex].Length > length))
            _bends[bend.Vertex] = (_query, length);
    }

    /// <summary>Shortest possible length from the bend, through part of an edge, to the end.</summary>
    private float RestLength(Vector2 bend, Vector2 left, Vector2 right)
    {
        var end = _end;
        var way = right - left;
        if (NavMesh.Side(way, bend - left) * NavMesh.Side(way, end - left) > 0)
        {
            // End on the bend's side: measures to its mirror image.
            var normal = Vectors.Normalize(new Vector2(way.Y, -way.X));
            end -= 2 * Vector2.Dot(end - left, normal) * normal;
        }
        var turn = Turn(bend, left, right, end);
        return Vector2.Distance(bend, turn) + Vector2.Distance(turn, end);
    }

    /// <summary>Where a path through an opening must turn: at one of the opening's ends,
    /// or at the path's own end if it needs no turn.</summary>
    private static Vector2 Turn(Vector2 bend, Vector2 left, Vector2 right, Vector2 end)
    {
        if (NavMesh.Side(left - bend, end - bend) > 0)
            return left;
        return NavMesh.Side(right - bend, end - bend) < 0 ? right : end;
    }

    /// <summary>Share of an edge, from its start, to the left of a line of sight.</summary>
    /// <remarks>An edge may touch the line with one end, especially if it continues the entered edge.</remarks>
    private static float ShareToTheLeft(Vector2 bend, Vector2 sight, Point from, Point to)
    {
        var (a, b) = (NavMesh.Side(sight, from.Place - bend), NavMesh.Side(sight, to.Place - bend));
        if (a <= 0 || b >= 0)
            return a + b < 0 ? 0 : 1;
        // A line that nearly meets a corner counts as meeting it, since the path may have to bend there.
        var share = a / (a - b);
        var nearly = Narrow / MathF.Max(Vector2.Distance(from.Place, to.Place), Narrow);
        return share < nearly ? 0 : share > 1 - nearly ? 1 : share;
    }

    private static Point Between(Point from, Point to, float share, int limit) =>
        share <= 0 ? from : share >= 1 ? to : new Point(Vector2.Lerp(from.Place, to.Place, share), None, limit);

    private Point CornerAt(int polygon, int index)
    {
        var corners = _mesh.CornersOf(polygon);
        var vertex = corners[index == corners.Length ? 0 : index];
        return new Point(PlaceOf(vertex), _mesh.MayBend(vertex) ? vertex : None, vertex);
    }

    private static Point Unlimited(Point end) => end.Vertex == None ? end with { Limit = None } : end;

    private Vector2 SightThrough(Point end) => end.Limit == None ? end.Place : PlaceOf(end.Limit);

    private Vector2 PlaceOf(int vertex) => NavMesh.Flat(_mesh.Vertices[vertex]);

    /// <summary>Lists the bends, last one first.</summary>
    private void CollectBends(int last)
    {
        var step = _steps[last];
        var (left, right) = (SightThrough(step.Left), SightThrough(step.Right));
        var turn = Turn(step.Bend.Place, left, right, _end);
        var bend = turn == _end ? None : turn == left ? step.Left.Limit : step.Right.Limit;
        AddCorner(bend);
        for (var index = last; index != None; index = _steps[index].Before)
        {
            if (_steps[index].Bend.Vertex == bend)
                continue;
            bend = _steps[index].Bend.Vertex;
            AddCorner(bend);
        }
    }

    /// <summary>Skips a repeated corner, since paths may start and end at a bend.</summary>
    private void AddCorner(int vertex)
    {
        if (vertex != None && _mesh.Vertices[vertex] != _corners[^1])
            _corners.Add(_mesh.Vertices[vertex]);
    }
}
