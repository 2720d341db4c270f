/*
 * Builds a world-space box from the size and the object's pose each time the base class places the
 * collider.
 */
using System.Numerics;

namespace Hearth;

/// <summary>A box aligned with the object's axes.</summary>
public sealed class BoxCollider : ConvexCollider
{
    private Vector3 _size = Vector3.One;

    [Stored]
    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
            NoteChange();
        }
    }

    private protected override ConvexShape ShapeAt(Vector3 center, in Matrix4x4 pose)
    {
        // The pose's rows carry scale: size 2 under scale 3 gives half axes of length 3.
        var half = _size * 0.5f;
        return ConvexShape.Box(
            center, pose.X.AsVector3() * half.X, pose.Y.AsVector3() * half.Y, pose.Z.AsVector3() * half.Z);
    }
}
