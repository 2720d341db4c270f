using System.Numerics;

namespace Workshop;

/// <summary>A soft line over the land, seen from above: the middle of a path, a river or a sandbank.</summary>
internal sealed class Trail
{
    private const int Roundings = 2;

    /// <param name="corners">The trail begins at the first corner and ends at the last; it cuts the others short.</param>
    public Trail(float width, params (float X, float Z)[] corners)
    {
        Width = width;
        Points = [.. corners.Select(corner => new Vector2(corner.X, corner.Z))];
        for (var i = 0; i < Roundings; i++)
            Points = Rounded(Points);
    }

    public float Width { get; }

    public Vector2[] Points { get; }

    /// <summary>Distance of a place from the trail's edge; less than 0 on the trail.</summary>
    public float Beside(float x, float z)
    {
        var nearest = float.MaxValue;
        for (var i = 1; i < Points.Length; i++)
            nearest = Math.Min(nearest, SquaredDistance(new Vector2(x, z), Points[i - 1], Points[i]));
        return MathF.Sqrt(nearest) - Width / 2;
    }

    /// <summary>Places at even distances along the trail, each with the trail's direction in degrees.</summary>
    /// <param name="aside">Distance to the right of the middle; less than 0 for the left.</param>
    public IEnumerable<(float X, float Z, float Turn)> Every(float distance, float aside = 0)
    {
        var next = distance / 2;
        for (var i = 1; i < Points.Length; i++)
        {
            var length = Vector2.Distance(Points[i - 1], Points[i]);
            var way = (Points[i] - Points[i - 1]) / length;
            for (; next < length; next += distance)
            {
                var place = Points[i - 1] + way * next + new Vector2(way.Y, -way.X) * aside;
                yield return (place.X, place.Y, float.RadiansToDegrees(MathF.Atan2(way.X, way.Y)));
            }
            next -= length;
        }
    }

    public static float SquaredDistance(Vector2 place, Vector2 from, Vector2 to)
    {
        var way = to - from;
        var part = Math.Clamp(Vector2.Dot(place - from, way) / Math.Max(way.LengthSquared(), 1e-6f), 0, 1);
        return Vector2.DistanceSquared(place, from + way * part);
    }

    private static Vector2[] Rounded(Vector2[] points) => points.Length < 3
        ? points
        : [points[0], .. points.Zip(points[1..])
            .SelectMany(pair => new[] { 0.25f, 0.75f }.Select(part => Vector2.Lerp(pair.First, pair.Second, part))), points[^1]];
}
