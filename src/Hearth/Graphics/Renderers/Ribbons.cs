using System.Numerics;

namespace Hearth;

/// <summary>What lines and trails share.</summary>
internal static class Ribbons
{
    /// <summary>The box around points that a ribbon runs through; without points the fallback.</summary>
    public static Bounds Bounds(ReadOnlySpan<Vector3> points, float width, Vector3 fallback)
    {
        if (points.IsEmpty)
            return new Bounds(fallback, default);
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        var half = new Vector3(width * 0.5f);
        return Hearth.Bounds.FromMinMax(min - half, max + half);
    }
}
