using System.Numerics;

namespace Hearth;

/// <summary>Functions for rotations. Angles are in degrees; +90 about up turns forward to the right.</summary>
public static class Rotations
{
    /// <summary>Whether two quaternions are equal except for rounding.</summary>
    public static bool Near(Quaternion a, Quaternion b) => Quaternion.Dot(a, b) > 0.999999f;

    /// <summary>Scales a quaternion to length 1. Zero gives identity; a normalised one is returned unchanged.</summary>
    public static Quaternion Normalize(Quaternion value)
    {
        var square = value.LengthSquared();
        if (MathF.Abs(square - 1) < 1e-6f)
            return value;
        return square > 0 ? value * (1 / MathF.Sqrt(square)) : Quaternion.Identity;
    }

    /// <summary>Builds a rotation about z first, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    /// <summary>Euler angles, each in [0, 360).</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinX = 2 * (q.W * q.X - q.Y * q.Z);
        var forwardX = 2 * (q.X * q.Z + q.W * q.Y);
        var forwardZ = 1 - 2 * (q.X * q.X + q.Y * q.Y);
        var cosX = MathF.Sqrt(forwardX * forwardX + forwardZ * forwardZ);
        var x = MathF.Atan2(sinX, cosX);
        if (cosX < 1e-4f)
        {
            // Looking straight up or down, y and z turn about the same axis, so y gets the whole angle.
            var turn = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            return new Vector3(Positive(x), Positive(turn), 0);
        }
        var y = MathF.Atan2(forwardX, forwardZ);
        var z = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(Positive(x), Positive(y), Positive(z));
    }

    /// <summary>A rotation about an axis of any length; a zero axis gives identity.</summary>
    public static Quaternion About(Vector3 axis, float degrees)
    {
        var unit = Vectors.Normalize(axis);
        return unit == Vector3.Zero
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(unit, float.DegreesToRadians(degrees));
    }

    /// <summary>The shortest turn from one direction to another; for opposite directions, about up, or about x if they are vertical.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        var (a, b) = (Vectors.Normalize(from), Vectors.Normalize(to));
        // Cross and dot product alone make a turn of twice the angle. Adding the identity (0, 0, 0, 1) halves it.
        var turn = new Quaternion(Vector3.Cross(a, b), 1 + Vector3.Dot(a, b));
        return turn.W > 1e-6f ? Quaternion.Normalize(turn) : About(Vectors.TurningAxis(a, b), 180);
    }

    /// <summary>A rotation that faces a direction, with its up axis as close to the given one as possible.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        var forward = Vectors.Normalize(direction);
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var right = Vectors.Normalize(Vector3.Cross(Vectors.Normalize(up), forward));
        if (right == Vector3.Zero)
            return Between(Vector3.UnitZ, forward);
        up = Vector3.Cross(forward, right);
        return Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1)));
    }

    public static Quaternion Look(Vector3 direction) => Look(direction, Vector3.UnitY);

    /// <summary>Blends rotations cheaply, by mixing and normalising their components, the shorter way round.</summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => Quaternion.Lerp(a, b, Math.Clamp(t, 0f, 1f));

    /// <summary>Blends rotations at an even speed, the shorter way round.</summary>
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Math.Clamp(t, 0f, 1f));

    /// <summary>Degrees between two rotations, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        var between = Quaternion.Conjugate(a) * b;
        var sine = new Vector3(between.X, between.Y, between.Z).Length();
        return float.RadiansToDegrees(2 * MathF.Atan2(sine, MathF.Abs(between.W)));
    }

    public static Quaternion TurnTowards(Quaternion from, Quaternion to, float mostDegrees)
    {
        var angle = Angle(from, to);
        return angle <= mostDegrees || angle == 0 ? to : Slerp(from, to, mostDegrees / angle);
    }

    private static float Positive(float radians)
    {
        var degrees = float.RadiansToDegrees(radians);
        if (degrees < 0)
            degrees += 360;
        return degrees is >= 360 or 0 ? 0 : degrees;
    }
}
