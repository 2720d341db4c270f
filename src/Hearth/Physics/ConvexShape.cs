using System.Numerics;

namespace Hearth;

/// <summary>A ball, capsule, box or triangle in world space, for rays and overlap tests.</summary>
/// <remarks>A box has three half axes and no radius, a capsule one half axis (y) and a radius, a ball only a radius.
/// A triangle keeps its corners, relative to the centre, in place of the axes.</remarks>
internal readonly struct ConvexShape
{
    private readonly Vector3 _x, _y, _z;
    private readonly float _radius;
    private readonly bool _isTriangle;

    private ConvexShape(Vector3 center, Vector3 x, Vector3 y, Vector3 z, float radius, bool isTriangle = false)
    {
        Center = center;
        (_x, _y, _z) = (x, y, z);
        _radius = radius;
        _isTriangle = isTriangle;
    }

    public Vector3 Center { get; }

    /// <summary>Whether the shape is scaled to nothing, and so hits nothing.</summary>
    public bool IsEmpty => _radius <= 0 && (_x == Vector3.Zero || _y == Vector3.Zero || _z == Vector3.Zero);

    public Bounds Bounds
    {
        get
        {
            var half = Vector3.Abs(_x) + Vector3.Abs(_y) + Vector3.Abs(_z) + new Vector3(_radius);
            return new Bounds(Center, half * 2);
        }
    }

    public static ConvexShape Ball(Vector3 center, float radius) => new(center, default, default, default, radius);

    public static ConvexShape Capsule(Vector3 center, Vector3 halfAxis, float radius) =>
        new(center, default, halfAxis, default, radius);

    public static ConvexShape Box(Vector3 center, Vector3 halfX, Vector3 halfY, Vector3 halfZ) =>
        new(center, halfX, halfY, halfZ, 0);

    public static ConvexShape Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        var center = (a + b + c) / 3;
        return new ConvexShape(center, a - center, b - center, c - center, 0, isTriangle: true);
    }

    /// <summary>The shape's farthest point in a direction.</summary>
    public Vector3 Farthest(Vector3 direction)
    {
        var (x, y, z) = (Vector3.Dot(_x, direction), Vector3.Dot(_y, direction), Vector3.Dot(_z, direction));
        if (_isTriangle)
            return Center + (x >= y && x >= z ? _x : y >= z ? _y : _z);
        var point = Center + (x < 0 ? -_x : _x) + (y < 0 ? -_y : _y) + (z < 0 ? -_z : _z);
        return _radius > 0 ? point + Vectors.Normalize(direction) * _radius : point;
    }

    /// <summary>Finds where a ray from outside enters the shape; not for triangles.</summary>
    public bool Meets(in Ray ray, out float distance, out Vector3 normal)
    {
        if (!IsEmpty)
            return _radius > 0 ? MeetsCapsule(ray, out distance, out normal) : MeetsBox(ray, out distance, out normal);
        (distance, normal) = (0, default);
        return false;
    }

    private bool MeetsBox(in Ray ray, out float distance, out Vector3 normal)
    {
        var toCenter = Center - ray.Origin;
        distance = float.NegativeInfinity;
        normal = default;
        var exit = float.PositiveInfinity;
        foreach (var axis in (ReadOnlySpan<Vector3>)[_x, _y, _z])
        {
            // Along each axis, the box is the space between two planes.
            var square = axis.LengthSquared();
            var offset = Vector3.Dot(axis, toCenter);
            var speed = Vector3.Dot(axis, ray.Direction);
            if (MathF.Abs(speed) < 1e-9f)
            {
                if (MathF.Abs(offset) > square)
                    return false;
                continue;
            }
            var (near, far) = ((offset - square) / speed, (offset + square) / speed);
            if (near > far)
                (near, far) = (far, near);
            if (near > distance)
            {
                distance = near;
                normal = Vector3.Normalize(speed > 0 ? -axis : axis);
            }
            exit = MathF.Min(exit, far);
        }
        return distance <= exit && distance > 0;
    }

    private bool MeetsCapsule(in Ray ray, out float distance, out Vector3 normal)
    {
        var (bottom, axis) = (Center - _y, _y * 2);
        var length = axis.LengthSquared();
        var start = ray.Origin - bottom;
        var along = Vector3.Dot(axis, start);
        var speed = Vector3.Dot(axis, ray.Direction);
        distance = 0;
        normal = default;
        if (Vector3.DistanceSquared(start, axis * Part(along, length)) <= _radius * _radius)
            return false;

        // Tests the endless cylinder first, and beyond its ends the ball at that end.
        var a = length - speed * speed;
        float entry;
        if (a > length * 1e-6f)
        {
            var b = length * Vector3.Dot(ray.Direction, start) - along * speed;
            var c = length * (start.LengthSquared() - _radius * _radius) - along * along;
            var root = b * b - a * c;
            if (root < 0)
                return false;
            distance = (-b - MathF.Sqrt(root)) / a;
            entry = along + distance * speed;
        }
        else
        {
            entry = speed > 0 ? 0 : length;
        }
        var part = Part(entry, length);
        if ((entry <= 0 || entry >= length) && !MeetsBall(ray, bottom + axis * part, out distance))
            return false;
        normal = (ray.At(distance) - bottom - axis * part) / _radius;
        return distance >= 0;
    }

    private bool MeetsBall(in Ray ray, Vector3 center, out float distance)
    {
        var start = ray.Origin - center;
        var b = Vector3.Dot(ray.Direction, start);
        var root = b * b - start.LengthSquared() + _radius * _radius;
        distance = root < 0 ? -1 : -b - MathF.Sqrt(root);
        return distance >= 0;
    }

    private static float Part(float along, float length) => length <= 0 ? 0 : Math.Clamp(along / length, 0f, 1f);
}
