using System.Numerics;

namespace Hearth;

/// <summary>Builds and takes apart rotations. Angles are degrees; +90 about up turns forward into right.</summary>
public static partial class Rotations
{
    private const float ToRadians = MathF.PI / 180;
    private const float ToDegrees = 180 / MathF.PI;

    /// <summary>Length 1; a zero quaternion gives identity. One that is normal already comes back unchanged.</summary>
    public static Quaternion Normalize(Quaternion value)
    {
        var square = value.LengthSquared();
        if (MathF.Abs(square - 1) < 1e-6f)
            return value;
        return square > 0 ? value * (1 / MathF.Sqrt(square)) : Quaternion.Identity;
    }

    /// <summary>Turns about z first, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Each angle in [0, 360).</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinX = 2 * (q.W * q.X - q.Y * q.Z);
        var forwardX = 2 * (q.X * q.Z + q.W * q.Y);
        var forwardZ = 1 - 2 * (q.X * q.X + q.Y * q.Y);
        var cosX = MathF.Sqrt(forwardX * forwardX + forwardZ * forwardZ);
        var x = MathF.Atan2(sinX, cosX);
        if (cosX < 1e-4f)
        {
            // Looking straight up or down, y and z turn about the same axis: all of it goes to y.
            var turn = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            return new Vector3(Positive(x), Positive(turn), 0);
        }
        var y = MathF.Atan2(forwardX, forwardZ);
        var z = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(Positive(x), Positive(y), Positive(z));
    }

    /// <summary>About an axis of any length; a zero axis gives identity.</summary>
    public static Quaternion About(Vector3 axis, float degrees)
    {
        var unit = Vectors.Normalize(axis);
        return unit == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(unit, degrees * ToRadians);
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Vectors.Normalize(from);
        to = Vectors.Normalize(to);
        if (from == Vector3.Zero || to == Vector3.Zero)
            return Quaternion.Identity;
        var dot = Vector3.Dot(from, to);
        if (dot < -0.999999f)
            return Quaternion.CreateFromAxisAngle(Vectors.Normalize(AnyNormal(from)), MathF.PI);
        return Normalize(new Quaternion(Vector3.Cross(from, to), 1 + dot));
    }

    /// <summary>Forward along a direction, up as near to the given up as possible.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        var forward = Vectors.Normalize(direction);
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var right = Vectors.Normalize(Vector3.Cross(up, forward));
        if (right == Vector3.Zero)
            return Between(Vector3.UnitZ, forward);
        up = Vector3.Cross(forward, right);
        return Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1)));
    }

    /// <summary>About up where that turns the direction at all, else about x.</summary>
    private static Vector3 AnyNormal(Vector3 direction)
    {
        var level = Vector3.Cross(direction, Vector3.UnitY).LengthSquared();
        return level < 1e-6f ? Vector3.UnitX : Vector3.Cross(direction, Vector3.Cross(Vector3.UnitY, direction));
    }

    private static float Positive(float radians)
    {
        var degrees = radians * ToDegrees;
        if (degrees < 0)
            degrees += 360;
        return degrees is >= 360 or 0 ? 0 : degrees;
    }
}
