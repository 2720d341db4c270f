using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes the lines that are turned into pots: X is the radius, Y the height, from the foot up.</summary>
public static class Line
{
    /// <summary>A soft curve through all points.</summary>
    /// <param name="pieces">Number of pieces between two points.</param>
    public static Vector2[] Curve(int pieces, params ReadOnlySpan<(float Radius, float Height)> points)
    {
        var line = new List<Vector2>();
        for (var i = 0; i + 1 < points.Length; i++)
        {
            var (a, b) = (At(points, i), At(points, i + 1));
            var (before, after) = (i > 0 ? At(points, i - 1) : a - (b - a), i + 2 < points.Length ? At(points, i + 2) : b + (b - a));
            for (var piece = 0; piece < pieces; piece++)
            {
                var point = Between(before, a, b, after, piece / (float)pieces);
                line.Add(point with { X = Math.Max(0, point.X) });
            }
        }
        line.Add(At(points, points.Length - 1));
        return [.. line];
    }

    /// <summary>Straight pieces whose corners are cut off, so that light catches them.</summary>
    public static Vector2[] Edges(float bevel, params ReadOnlySpan<(float Radius, float Height)> points)
    {
        var line = new List<Vector2> { At(points, 0) };
        for (var i = 1; i + 1 < points.Length; i++)
        {
            var corner = At(points, i);
            line.Add(corner + Cut(At(points, i - 1) - corner, bevel));
            line.Add(corner + Cut(At(points, i + 1) - corner, bevel));
        }
        line.Add(At(points, points.Length - 1));
        return [.. line];
    }

    /// <summary>A ball, flattened or drawn out by its height.</summary>
    public static Vector2[] Ball(float radius, float height, int rings = 6) =>
    [
        .. Enumerable.Range(0, rings + 1).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / rings);
            return new Vector2(i == rings ? 0 : radius * sin, -height * 0.5f * cos);
        }),
    ];

    private static Vector2 At(ReadOnlySpan<(float Radius, float Height)> points, int index) => new(points[index].Radius, points[index].Height);

    private static Vector2 Cut(Vector2 way, float bevel) => Vectors.Normalize(way) * Math.Min(bevel, way.Length() * 0.45f);

    private static Vector2 Between(Vector2 before, Vector2 a, Vector2 b, Vector2 after, float part)
    {
        var (start, end) = ((b - before) * 0.5f, (after - a) * 0.5f);
        var (t2, t3) = (part * part, part * part * part);
        return (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + part) * start + (3 * t2 - 2 * t3) * b + (t3 - t2) * end;
    }
}
