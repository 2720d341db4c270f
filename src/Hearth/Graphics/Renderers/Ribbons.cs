using System.Numerics;

namespace Hearth;

/// <summary>What lines and trails share.</summary>
internal static class Ribbons
{
    /// <summary>The box around points that a ribbon runs through; without points the fallback.</summary>
    public static Bounds Bounds(ReadOnlySpan<Vector3> points, float width, Vector3 fallback) =>
        points.IsEmpty ? new Bounds(fallback, default) : Hearth.Bounds.Around(points).Grown(width * 0.5f);
}
