using System.Numerics;

namespace Hearth;

/// <summary>Vector functions missing in System.Numerics. Parameters called t are clamped to 0..1.</summary>
public static class Vectors
{
    private const float NearSquared = 1e-10f;

    /// <summary>Whether two points are less than 1e-5 apart.</summary>
    public static bool Near(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < NearSquared;

    public static bool Near(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < NearSquared;

    /// <summary>Scales a vector to length 1; zero if it is shorter than 1e-5.</summary>
    public static Vector3 Normalize(Vector3 value)
    {
        var length = value.Length();
        return length < 1e-5f ? Vector3.Zero : value / length;
    }

    public static Vector2 Normalize(Vector2 value)
    {
        var length = value.Length();
        return length < 1e-5f ? Vector2.Zero : value / length;
    }

    /// <summary>Divides by components; a division by zero gives zero.</summary>
    public static Vector3 Divide(Vector3 value, Vector3 by) => new(
        by.X == 0 ? 0 : value.X / by.X,
        by.Y == 0 ? 0 : value.Y / by.Y,
        by.Z == 0 ? 0 : value.Z / by.Z);

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => a + (b - a) * Math.Clamp(t, 0f, 1f);

    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => a + (b - a) * Math.Clamp(t, 0f, 1f);

    /// <summary>Blends direction and length separately, turning at an even speed.</summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        var direction = TurnTowards(Normalize(a), b, Radians(a, b) * t);
        return direction == Vector3.Zero ? Lerp(a, b, t) : direction * Numbers.Lerp(a.Length(), b.Length(), t);
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most)
    {
        var way = to - from;
        var length = way.Length();
        return length <= most || length == 0 ? to : from + way * (most / length);
    }

    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float most)
    {
        var way = to - from;
        var length = way.Length();
        return length <= most || length == 0 ? to : from + way * (most / length);
    }

    /// <summary>Turns a direction towards another by at most this many radians, and keeps its length.</summary>
    /// <remarks>Between opposite directions it turns about the up axis, or about x if they are vertical.</remarks>
    public static Vector3 TurnTowards(Vector3 from, Vector3 to, float mostRadians)
    {
        var angle = Radians(from, to);
        if (angle == 0)
            return from;
        if (angle <= mostRadians)
            return Normalize(to) * from.Length();
        return Vector3.Transform(from, Quaternion.CreateFromAxisAngle(TurningAxis(from, to), mostRadians));
    }

    /// <summary>Angle between two directions in degrees; 0 if one of them is zero.</summary>
    public static float Angle(Vector3 a, Vector3 b) => float.RadiansToDegrees(Radians(a, b));

    private static float Radians(Vector3 a, Vector3 b)
    {
        (a, b) = (Normalize(a), Normalize(b));
        return MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b));
    }

    /// <summary>The unit axis about which the first direction turns to the second, the shorter way round.</summary>
    internal static Vector3 TurningAxis(Vector3 from, Vector3 to)
    {
        from = Normalize(from);
        var axis = Normalize(Vector3.Cross(from, Normalize(to)));
        if (axis != Vector3.Zero)
            return axis;
        // Opposite directions: uses the part of the up axis perpendicular to them.
        axis = Normalize(Vector3.UnitY - from * from.Y);
        return axis == Vector3.Zero ? Vector3.UnitX : axis;
    }
}
