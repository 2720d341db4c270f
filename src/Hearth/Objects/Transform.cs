using System.Numerics;

namespace Hearth;

/// <summary>Pose and place in the tree of a scene object: y is up, x right, z forward, left-handed.</summary>
/// <remarks>Every object keeps the one transform that it was made with; a rectangle is a component beside it.</remarks>
public sealed partial class Transform : Component
{
    internal Transform()
    {
    }

    public RectTransform? Rect => throw new NotImplementedException();

    public Vector3 Position
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector3 LocalPosition
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Quaternion Rotation
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Quaternion LocalRotation
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>Degrees about x, y and z, each in [0, 360) when read.</summary>
    public Vector3 EulerAngles
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector3 LocalEulerAngles
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector3 LocalScale
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>Product of all scales from the root down; exact only without turned uneven scales.</summary>
    public Vector3 WorldScale => throw new NotImplementedException();

    public Vector3 Right
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector3 Up
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector3 Forward
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Matrix4x4 LocalToWorld => throw new NotImplementedException();

    public Matrix4x4 WorldToLocal => throw new NotImplementedException();

    /// <summary>Set by any change of the world pose, also through a parent; cleared by whoever reads it.</summary>
    public bool HasChanged { get; set; } = true;

    public Vector3 PointToWorld(Vector3 local) => throw new NotImplementedException();

    public Vector3 PointToLocal(Vector3 world) => throw new NotImplementedException();

    /// <summary>Turned and scaled, not moved.</summary>
    public Vector3 VectorToWorld(Vector3 local) => throw new NotImplementedException();

    public Vector3 VectorToLocal(Vector3 world) => throw new NotImplementedException();

    /// <summary>Turned only.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => throw new NotImplementedException();

    public Vector3 DirectionToLocal(Vector3 world) => throw new NotImplementedException();

    public void SetPose(Vector3 position, Quaternion rotation) => throw new NotImplementedException();

    /// <summary>Turns by Euler degrees about the own axes, or about those of the world.</summary>
    public void Turn(Vector3 eulerDegrees, bool worldAxes = false) => throw new NotImplementedException();

    public void TurnAround(Vector3 worldPoint, Vector3 worldAxis, float degrees) => throw new NotImplementedException();

    public void LookAt(Vector3 worldPoint) => throw new NotImplementedException();
}
