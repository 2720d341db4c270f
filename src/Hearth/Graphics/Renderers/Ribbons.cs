using System.Numerics;

namespace Hearth;

/// <summary>Functions shared by lines and trails.</summary>
internal static class Ribbons
{
    /// <summary>The box around a ribbon's points; without points, an empty box at the fallback.</summary>
    public static Bounds Bounds(ReadOnlySpan<Vector3> points, float width, Vector3 fallback) =>
        points.IsEmpty ? new Bounds(fallback, default) : Hearth.Bounds.Around(points).Grown(width * 0.5f);
}
