using System.Numerics;

namespace Hearth;

/// <summary>Converts between local and world coordinates. An axis scaled to zero gives 0, never NaN.</summary>
public sealed partial class Transform
{
    /// <summary>Reverses the pose step by step, so that scales of zero do no harm.</summary>
    public Matrix4x4 WorldToLocal
    {
        get
        {
            var own = Matrix4x4.CreateTranslation(-_localPosition) *
                Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(_localRotation)) *
                Matrix4x4.CreateScale(Vectors.Divide(Vector3.One, _localScale));
            return _parent is null ? own : _parent.WorldToLocal * own;
        }
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 PointToLocal(Vector3 world)
    {
        var above = _parent is null ? world : _parent.PointToLocal(world);
        return Undo(above - _localPosition);
    }

    /// <summary>Rotates and scales a vector, without moving it.</summary>
    public Vector3 VectorToWorld(Vector3 local) => Vector3.TransformNormal(local, LocalToWorld);

    public Vector3 VectorToLocal(Vector3 world) => Undo(_parent is null ? world : _parent.VectorToLocal(world));

    /// <summary>Only rotates a direction.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 DirectionToLocal(Vector3 world) => Vector3.Transform(world, Quaternion.Conjugate(Rotation));

    private Vector3 Undo(Vector3 value) =>
        Vectors.Divide(Vector3.Transform(value, Quaternion.Conjugate(_localRotation)), _localScale);
}
