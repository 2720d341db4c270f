/*
 * Gives its base class a ball sized by the current pose, and calls NoteChange when the radius is
 * set.
 */
using System.Numerics;

namespace Hearth;

/// <summary>A ball, scaled by the object's largest scale.</summary>
public sealed class SphereCollider : ConvexCollider
{
    private float _radius = 0.5f;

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

    private protected override ConvexShape ShapeAt(Vector3 center, in Matrix4x4 pose)
    {
        // With axis lengths 1, 2 and 3, a radius of 0.5 becomes 1.5.
        var scale = MathF.Max(pose.X.Length(), MathF.Max(pose.Y.Length(), pose.Z.Length()));
        return ConvexShape.Ball(center, _radius * scale);
    }
}
