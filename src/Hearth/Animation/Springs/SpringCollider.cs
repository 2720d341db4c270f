using System.Numerics;

namespace Hearth;

/// <summary>A shape that spring bones cannot enter, or cannot leave.</summary>
public abstract class SpringColliderBase : Component
{
    /// <summary>Axis of a capsule, or normal of a plane: 0 x, 1 y, 2 z.</summary>
    [Stored] public int Direction { get; set; } = 1;

    [Stored] public Vector3 Center { get; set; }

    /// <summary>0 keeps bones outside, 1 inside.</summary>
    [Stored] public int Bound { get; set; }

    private protected bool KeepsInside => Bound != 0;

    private protected Vector3 Axis => Direction switch { 0 => Vector3.UnitX, 2 => Vector3.UnitZ, _ => Vector3.UnitY };

    /// <summary>Moves a ball in world space to its allowed side.</summary>
    /// <returns>Whether the ball had to move.</returns>
    internal abstract bool Push(ref Vector3 place, float radius);
}

/// <summary>A sphere, or a capsule when its height is larger than its width.</summary>
public sealed class SpringCollider : SpringColliderBase
{
    [Stored] public float Radius { get; set; } = 0.5f;

    [Stored] public float Height { get; set; }

    internal override bool Push(ref Vector3 place, float radius)
    {
        var pose = Transform.LocalToWorld;
        var (center, axis) = (Vector3.Transform(Center, pose), Vector3.TransformNormal(Axis, pose));
        var half = Math.Max(0, Height / 2 - Radius);
        var along = Vector3.Dot(place - center, axis) / Math.Max(axis.LengthSquared(), float.Epsilon);
        var nearest = center + axis * Math.Clamp(along, -half, half);
        var limit = Radius * pose.X.Length() + (KeepsInside ? -radius : radius);
        if (Vector3.Distance(place, nearest) > limit != KeepsInside)
            return false;
        place = nearest + Vectors.Normalize(place - nearest) * limit;
        return true;
    }
}

/// <summary>An endless plane.</summary>
public sealed class SpringPlane : SpringColliderBase
{
    internal override bool Push(ref Vector3 place, float radius)
    {
        var outwards = Transform.DirectionToWorld(KeepsInside ? -Axis : Axis);
        var depth = radius - Vector3.Dot(place - Transform.PointToWorld(Center), outwards);
        if (depth > 0)
            place += outwards * depth;
        return depth > 0;
    }
}
