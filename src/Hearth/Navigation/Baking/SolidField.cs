using System.Numerics;

namespace Hearth;

/// <summary>The map's triangles as solid pieces of vertical columns.</summary>
internal sealed class SolidField
{
    /// <summary>A solid piece of a column.</summary>
    /// <param name="IsFloor">Whether its upper side is flat enough to walk on.</param>
    public record struct Piece(float Bottom, float Top, bool IsFloor);

    private readonly float _cellSize;
    private readonly float _stepHeight;
    private readonly Vector3 _origin;
    private readonly List<Piece>?[] _columns;

    /// <summary>Heights at which a column's middle line crosses surfaces; seen from above, +1 leads into a body and -1 out of it.</summary>
    private readonly ILookup<int, (float Height, int Way)> _crossings;

    public SolidField(NavMeshSource source, NavMeshSettings settings)
    {
        (_cellSize, _stepHeight) = (settings.CellSize, settings.StepHeight);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var position in source.Positions)
            (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
        _origin = min;
        Width = (int)((max.X - min.X) / _cellSize) + 1;
        Depth = (int)((max.Z - min.Z) / _cellSize) + 1;
        _columns = new List<Piece>?[Width * Depth];

        var flattest = MathF.Cos(float.DegreesToRadians(settings.LargestSlope));
        var crossings = new List<(int Column, float Height, int Way)>();
        for (var i = 0; i < source.Triangles.Count; i += 3)
        {
            var (a, b, c) = (At(source, i), At(source, i + 1), At(source, i + 2));
            var normal = Vectors.Normalize(Vector3.Cross(b - a, c - a));
            AddTriangle(a - _origin, b - _origin, c - _origin, normal, normal.Y >= flattest, crossings);
        }
        _crossings = crossings.ToLookup(crossing => crossing.Column, crossing => (crossing.Height, crossing.Way));
    }

    /// <summary>Number of columns along x.</summary>
    public int Width { get; }

    /// <summary>Number of columns along z.</summary>
    public int Depth { get; }

    /// <summary>The pieces of a column, lowest first. They never touch.</summary>
    public IReadOnlyList<Piece> ColumnAt(int x, int z) => _columns[z * Width + x] ?? [];

    /// <summary>Whether a place is inside a body, such as the ground below a house without a floor.</summary>
    public bool IsInside(int x, int z, float height)
    {
        var depth = 0;
        foreach (var crossing in _crossings[z * Width + x])
        {
            if (crossing.Height > height + 0.01f)
                depth += crossing.Way;
        }
        return depth > 0;
    }

    /// <summary>World position of a place in the field, whose x and z are counted in columns.</summary>
    public Vector3 PlaceOf(float x, float z, float height) => new(_origin.X + x * _cellSize, height, _origin.Z + z * _cellSize);

    private static Vector3 At(NavMeshSource source, int corner) => source.Positions[source.Triangles[corner]];

    /// <summary>Cuts a triangle into rows, then each row into columns.</summary>
    private void AddTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, bool isFloor, List<(int, float, int)> crossings)
    {
        Span<Vector3> rest = [a, b, c, default, default, default, default, default, default, default];
        Span<Vector3> row = stackalloc Vector3[10];
        Span<Vector3> strip = stackalloc Vector3[10];
        Span<Vector3> cell = stackalloc Vector3[10];
        Span<Vector3> beyond = stackalloc Vector3[10];
        var restCount = 3;
        for (var z = CellAt(MathF.Min(a.Z, MathF.Min(b.Z, c.Z)), Depth); z < Depth && restCount > 2; z++)
        {
            restCount = Cut(rest[..restCount], 2, (z + 1) * _cellSize, row, out var rowCount, beyond);
            beyond.CopyTo(rest);
            if (rowCount < 3)
                continue;
            row.CopyTo(strip);
            var lowest = float.MaxValue;
            foreach (var corner in row[..rowCount])
                lowest = MathF.Min(lowest, corner.X);
            for (var x = CellAt(lowest, Width); x < Width && rowCount > 2; x++)
            {
                rowCount = Cut(strip[..rowCount], 0, (x + 1) * _cellSize, cell, out var cellCount, beyond);
                beyond.CopyTo(strip);
                if (cellCount < 3)
                    continue;
                AddPiece(z * Width + x, cell[..cellCount], isFloor);
                // Not exactly the middle, where triangles often meet.
                var middle = new Vector2(x + 0.4987f, z + 0.5019f) * _cellSize;
                if (Covers(a, b, c, middle))
                {
                    var height = a.Y - (normal.X * (middle.X - a.X) + normal.Z * (middle.Y - a.Z)) / normal.Y;
                    crossings.Add((z * Width + x, height + _origin.Y, MathF.Sign(normal.Y)));
                }
            }
        }
    }

    private static bool Covers(Vector3 a, Vector3 b, Vector3 c, Vector2 point)
    {
        var ab = NavMesh.Side(NavMesh.Flat(b - a), point - NavMesh.Flat(a));
        var bc = NavMesh.Side(NavMesh.Flat(c - b), point - NavMesh.Flat(b));
        var ca = NavMesh.Side(NavMesh.Flat(a - c), point - NavMesh.Flat(c));
        return (ab < 0 && bc < 0 && ca < 0) || (ab > 0 && bc > 0 && ca > 0);
    }

    private int CellAt(float value, int count) => Math.Clamp((int)(value / _cellSize), 0, count - 1);

    /// <summary>Divides a convex polygon at a plane perpendicular to an axis.</summary>
    /// <returns>Number of corners beyond the plane.</returns>
    private static int Cut(
        ReadOnlySpan<Vector3> polygon, int axis, float at, Span<Vector3> below, out int belowCount, Span<Vector3> beyond)
    {
        belowCount = 0;
        var beyondCount = 0;
        var last = polygon[^1];
        foreach (var corner in polygon)
        {
            var (from, to) = (last[axis] - at, corner[axis] - at);
            if (from * to < 0)
                below[belowCount++] = beyond[beyondCount++] = Vector3.Lerp(last, corner, from / (from - to));
            if (to <= 0)
                below[belowCount++] = corner;
            if (to >= 0)
                beyond[beyondCount++] = corner;
            last = corner;
        }
        return beyondCount;
    }

    /// <summary>Inserts a piece by height, joined with those that it touches.</summary>
    private void AddPiece(int column, ReadOnlySpan<Vector3> surface, bool isFloor)
    {
        var (bottom, top) = (float.MaxValue, float.MinValue);
        foreach (var corner in surface)
            (bottom, top) = (MathF.Min(bottom, corner.Y), MathF.Max(top, corner.Y));
        var piece = new Piece(bottom + _origin.Y, top + _origin.Y, isFloor);
        var pieces = _columns[column] ??= [];
        var place = 0;
        while (place < pieces.Count && pieces[place].Top < piece.Bottom)
            place++;
        while (place < pieces.Count && pieces[place].Bottom <= piece.Top)
        {
            piece = Join(piece, pieces[place]);
            pieces.RemoveAt(place);
        }
        pieces.Insert(place, piece);
    }

    /// <summary>The higher piece decides whether one can stand there, but actors can step onto a low obstacle.</summary>
    private Piece Join(Piece a, Piece b)
    {
        var (high, low) = a.Top >= b.Top ? (a, b) : (b, a);
        var isFloor = high.IsFloor || (low.IsFloor && high.Top - low.Top <= _stepHeight);
        return new Piece(MathF.Min(a.Bottom, b.Bottom), high.Top, isFloor);
    }
}
