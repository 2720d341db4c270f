using System.Numerics;

namespace Kiln.Sample.Server;

/// <summary>The walkable ground of a map, in cells of half a unit. Points are (x, z); the server knows no heights.</summary>
public sealed class WalkGrid
{
    private const float CellSize = 0.5f;
    private const byte Blocked = 255;

    /// <summary>Steps to the neighbours, in cells.</summary>
    private static readonly (int X, int Y)[] _neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly Vector2 _corner;
    private readonly int _columns;
    private readonly int _rows;
    private readonly byte[] _cells;

    /// <summary>The file holds the lowest corner, the numbers of columns and rows, and one byte per cell.</summary>
    public WalkGrid(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        _corner = new Vector2(reader.ReadSingle(), reader.ReadSingle());
        (_columns, _rows) = (reader.ReadInt32(), reader.ReadInt32());
        if (_columns < 0 || (long)_columns * _rows != reader.BaseStream.Length - reader.BaseStream.Position)
            throw new InvalidDataException($"{file} is damaged");
        _cells = reader.ReadBytes(_columns * _rows);
    }

    public bool IsFree(Vector2 point)
    {
        var cell = (point - _corner) / CellSize;
        return cell.X >= 0 && cell.Y >= 0 && cell.X < _columns && cell.Y < _rows && _cells[(int)cell.Y * _columns + (int)cell.X] != Blocked;
    }

    /// <summary>Whether the point and the cells around it are free.</summary>
    public bool IsOpen(Vector2 point) =>
        IsFree(point) && Array.TrueForAll(_neighbours, step => IsFree(point + new Vector2(step.X, step.Y) * CellSize));

    /// <summary>Allows one cell of error: clients walk on a mesh, whose edges cut through cells.</summary>
    public bool IsNearlyFree(Vector2 point) => FreeNear(point, CellSize) is not null;

    /// <summary>The ends are not checked, since somebody may stand there at the very edge.</summary>
    public bool IsLineFree(Vector2 from, Vector2 to)
    {
        var length = Vector2.Distance(from, to);
        for (var done = CellSize; done < length - CellSize; done += CellSize / 2)
        {
            if (!IsFree(Vector2.Lerp(from, to, done / length)))
                return false;
        }
        return true;
    }

    /// <summary>Whether a free straight line, or a way of at most that length around the obstacles, leads from one point to the other.</summary>
    /// <remarks>It errs in the walker's favour: a diagonal step counts as a straight one, and walls of up to two cells do not stop him.</remarks>
    public bool HasWay(Vector2 from, Vector2 to, float longest)
    {
        if (IsLineFree(from, to))
            return true;

        var (seen, open) = (new HashSet<(int, int)> { (0, 0) }, new Queue<(int X, int Y, float Left)>([(0, 0, longest + CellSize)]));
        while (open.TryDequeue(out var cell))
        {
            var point = from + new Vector2(cell.X, cell.Y) * CellSize;
            var rest = Vector2.Abs(to - point);
            var least = Math.Max(rest.X, rest.Y);
            if (least <= CellSize)
                return true;
            if (least > cell.Left || !IsNearlyFree(point))
                continue;

            foreach (var (x, y) in _neighbours)
            {
                if (seen.Add((cell.X + x, cell.Y + y)))
                    open.Enqueue((cell.X + x, cell.Y + y, cell.Left - CellSize));
            }
        }
        return false;
    }

    /// <summary>The point itself, or a free point near it; null if there is none within reach.</summary>
    public Vector2? FreeNear(Vector2 point, float reach)
    {
        for (var ring = 0; ring * CellSize <= reach; ring++)
        {
            for (var row = -ring; row <= ring; row++)
            {
                var stride = Math.Abs(row) == ring ? 1 : 2 * ring;
                for (var column = -ring; column <= ring; column += stride)
                {
                    var candidate = point + new Vector2(column, row) * CellSize;
                    if (IsFree(candidate))
                        return candidate;
                }
            }
        }
        return null;
    }

    /// <summary>A random point in the circle that can be reached straight from its middle; the middle if none is found.</summary>
    public Vector2 AnyAround(Vector2 middle, float radius, Random dice)
    {
        const int Tries = 8;
        for (var i = 0; i < Tries; i++)
        {
            var point = middle + Ground.Heading(dice.NextSingle() * MathF.Tau) * radius * MathF.Sqrt(dice.NextSingle());
            if (IsFree(point) && IsLineFree(middle, point))
                return point;
        }
        return middle;
    }
}
