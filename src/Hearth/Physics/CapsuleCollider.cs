using System.Numerics;

namespace Hearth;

/// <summary>A capsule along the object's y axis, as used for actors.</summary>
public sealed class CapsuleCollider : ConvexCollider
{
    private float _radius = 0.5f;
    private float _height = 2;

    [Stored]
    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            NoteChange();
        }
    }

    /// <summary>Height including both round ends. Values below twice the radius give a ball.</summary>
    [Stored]
    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            NoteChange();
        }
    }

    private protected override ConvexShape ShapeAt(Vector3 center, in Matrix4x4 pose)
    {
        var up = pose.Y.AsVector3();
        var radius = _radius * MathF.Max(pose.X.Length(), pose.Z.Length());
        var straight = MathF.Max(_height * 0.5f * up.Length() - radius, 0);
        return ConvexShape.Capsule(center, Vectors.Normalize(up) * straight, radius);
    }
}
