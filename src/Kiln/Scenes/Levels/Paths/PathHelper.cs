using System.Numerics;

namespace Tessel.Path;

/// <summary>Calculates the geometry of paths.</summary>
public static partial class PathHelper
{
    private const int SamplesPerControlPoint = 10;

    /// <summary>Positions on a smooth curve through all points, from first to last. Fewer than two points are returned unchanged.</summary>
    public static List<Vector3> GetCurved(IReadOnlyList<PathNode> points)
    {
        List<Vector3> places = [.. points.Select(point => point.Position)];
        if (places.Count < 2)
            return places;

        Vector3[] controls = [places[0], .. places, places[^1]];
        var steps = SamplesPerControlPoint * controls.Length;
        return [.. Enumerable.Range(0, steps + 1).Select(i => GetPoint(controls, (float)i / steps))];
    }

    /// <summary>A point on the uniform Catmull-Rom spline over four or more control points; the curve does not reach the outer two.</summary>
    /// <param name="ratio">From 0 to 1.</param>
    public static Vector3 GetPoint(IReadOnlyList<Vector3> controls, float ratio)
    {
        var along = (controls.Count - 3) * ratio;
        var first = Math.Clamp((int)MathF.Floor(along), 0, controls.Count - 4);
        var (a, b, c, d, part) = (controls[first], controls[first + 1], controls[first + 2], controls[first + 3], along - first);
        return 0.5f * ((-a + 3 * b - 3 * c + d) * (part * part * part) + (2 * a - 5 * b + 4 * c - d) * (part * part) + (c - a) * part + 2 * b);
    }

    /// <summary>Measured along straight lines, even for a smooth path.</summary>
    public static float GetPathLength(IReadOnlyList<PathNode> points) =>
        points.Zip(points.Skip(1), (from, to) => Vector3.Distance(from.Position, to.Position)).Sum();
}
