using System.Numerics;

namespace Hearth;

/// <summary>A scene object's pose and place in the tree. Axes are left-handed: x right, y up, z forward.</summary>
/// <remarks>Every object keeps the transform it was created with; a rectangle is a separate component. World values are
/// computed when read, and kept until this object or an ancestor moves.</remarks>
public sealed partial class Transform : Component
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;

    private Matrix4x4 _localToWorld = Matrix4x4.Identity;
    private Quaternion _worldRotation = Quaternion.Identity;
    private bool _worldIsOld;
    private bool _hasChanged = true;

    /// <summary>The only child whose world values may be up to date; this object itself stands for several, null for none.</summary>
    private Transform? _readChild;

    internal Transform()
    {
    }

    /// <summary>The rectangle that places this object, if it has one.</summary>
    public RectTransform? Rect { get; internal set; }

    public Vector3 Position
    {
        get
        {
            UpdateWorld();
            return _localToWorld.Translation;
        }
        set => LocalPosition = _parent is null ? value : _parent.PointToLocal(value);
    }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            FollowPose();
        }
    }

    public Quaternion Rotation
    {
        get
        {
            UpdateWorld();
            return _worldRotation;
        }
        set => LocalRotation = _parent is null ? value : Quaternion.Conjugate(_parent.Rotation) * Rotations.Normalize(value);
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = Rotations.Normalize(value);
            FollowPose();
        }
    }

    /// <summary>Degrees about x, y and z, each in [0, 360) when read.</summary>
    public Vector3 EulerAngles
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.FromEuler(value);
    }

    public Vector3 LocalEulerAngles
    {
        get => Rotations.ToEuler(_localRotation);
        set => LocalRotation = Rotations.FromEuler(value);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            FollowPose();
        }
    }

    /// <summary>Product of all scales from the root down; inexact if unevenly scaled objects have rotated children.</summary>
    public Vector3 WorldScale => _parent is null ? _localScale : _parent.WorldScale * _localScale;

    public Vector3 Right
    {
        get => Vector3.Transform(Vector3.UnitX, Rotation);
        set => Rotation = Rotations.Between(Vector3.UnitX, value);
    }

    public Vector3 Up
    {
        get => Vector3.Transform(Vector3.UnitY, Rotation);
        set => Rotation = Rotations.Between(Vector3.UnitY, value);
    }

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => LookAlong(value);
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            UpdateWorld();
            return _localToWorld;
        }
    }

    /// <summary>For the engine's own components: raised by the first change of the world pose since it was last read.</summary>
    internal event Action? Moved;

    /// <summary>Set by any change of the world pose, even through a parent. The code that reads it must clear it.</summary>
    public bool HasChanged
    {
        get => _hasChanged;
        set
        {
            // Later moves are only noticed if the world values are up to date.
            UpdateWorld();
            _hasChanged = value;
        }
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Rotation = rotation;
        Position = position;
    }

    /// <summary>Rotates by Euler degrees about the object's own axes or the world's.</summary>
    public void Turn(Vector3 eulerDegrees, bool worldAxes = false)
    {
        var turn = Rotations.FromEuler(eulerDegrees);
        if (worldAxes)
            Rotation = turn * Rotation;
        else
            LocalRotation *= turn;
    }

    public void TurnAround(Vector3 worldPoint, Vector3 worldAxis, float degrees)
    {
        var turn = Rotations.About(worldAxis, degrees);
        SetPose(worldPoint + Vector3.Transform(Position - worldPoint, turn), turn * Rotation);
    }

    public void LookAt(Vector3 worldPoint) => LookAlong(worldPoint - Position);

    /// <summary>Rotates to face a direction, with the up axis upwards; a zero direction changes nothing.</summary>
    public void LookAlong(Vector3 worldDirection)
    {
        if (Vectors.Normalize(worldDirection) != Vector3.Zero)
            Rotation = Rotations.Look(worldDirection, Vector3.UnitY);
    }

    /// <summary>Sets the whole local pose at once, for animations; the rotation must have length 1.</summary>
    internal void SetLocalPose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        _localPosition = position;
        _localRotation = rotation;
        _localScale = scale;
        FollowPose();
    }

    internal void TakeLocalPose(Transform other)
    {
        _localPosition = other._localPosition;
        _localRotation = other._localRotation;
        _localScale = other._localScale;
        FollowPose();
    }

    private void FollowPose()
    {
        MarkMoved();
        Rect?.OnPoseWritten();
    }

    private void SetWorldPose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        SetPose(position, rotation);
        if (_parent is null)
        {
            LocalScale = scale;
            return;
        }
        var above = _parent.WorldScale;
        LocalScale = new Vector3(
            above.X == 0 ? _localScale.X : scale.X / above.X,
            above.Y == 0 ? _localScale.Y : scale.Y / above.Y,
            above.Z == 0 ? _localScale.Z : scale.Z / above.Z);
    }

    /// <summary>Marks this transform and its tree as outdated. If this transform is outdated already, so is its whole tree.</summary>
    private void MarkMoved()
    {
        if (_worldIsOld)
            return;
        _worldIsOld = true;
        _hasChanged = true;
        Moved?.Invoke();
        var read = _readChild;
        _readChild = null;
        if (read != this)
        {
            read?.MarkMoved();
            return;
        }
        foreach (var child in Children)
            child.MarkMoved();
    }

    /// <summary>Remembers whose world values are up to date, so that a move need not visit a whole skeleton.</summary>
    private void NoteRead(Transform child)
    {
        if (_readChild != child && _readChild != this)
            _readChild = _readChild is null ? child : this;
    }

    private void UpdateWorld()
    {
        if (!_worldIsOld)
            return;
        _worldIsOld = false;
        var local = Matrices.FromPose(_localPosition, _localRotation, _localScale);
        if (_parent is null)
        {
            _localToWorld = local;
            _worldRotation = _localRotation;
            return;
        }
        _parent.UpdateWorld();
        _parent.NoteRead(this);
        _localToWorld = local * _parent._localToWorld;
        _worldRotation = Rotations.Normalize(_parent._worldRotation * _localRotation);
    }
}
