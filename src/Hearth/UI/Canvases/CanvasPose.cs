using System.Numerics;

namespace Hearth;

/// <summary>Pose of an object in its canvas. Most objects are only shifted, which is very cheap.</summary>
internal struct CanvasPose
{
    private Vector3 _localPosition;
    private bool _isLocalShift;

    /// <summary>Whether the object is neither rotated nor scaled.</summary>
    public bool IsShift { get; private set; }

    public Vector3 Origin { get; private set; }

    private Matrix4x4 _matrix;

    /// <summary>Scale relative to the canvas; 0 if the object is rotated or stretched.</summary>
    public readonly float EvenScale
    {
        get
        {
            if (IsShift)
                return 1;
            var turned = _matrix.M12 != 0 || _matrix.M21 != 0 || _matrix.M13 != 0 || _matrix.M23 != 0;
            return turned || MathF.Abs(_matrix.M11 - _matrix.M22) > 1e-4f ? 0 : _matrix.M11;
        }
    }

    public readonly Matrix4x4 Matrix => IsShift ? Matrix4x4.CreateTranslation(Origin) : _matrix;

    public void SetIdentity() => (IsShift, Origin) = (true, Vector3.Zero);

    /// <summary>Notes the object's pose relative to its parent; needed once after each move.</summary>
    public void TakeLocal(Transform transform)
    {
        _localPosition = transform.LocalPosition;
        _isLocalShift = transform.LocalScale == Vector3.One && transform.LocalRotation.IsIdentity;
    }

    /// <summary>Follows the parent. The object is read again only if it or its parent is rotated or scaled.</summary>
    public void SetBelow(in CanvasPose parent, Transform transform)
    {
        IsShift = parent.IsShift && _isLocalShift;
        if (IsShift)
        {
            Origin = parent.Origin + _localPosition;
            return;
        }
        _matrix = Matrix4x4.CreateScale(transform.LocalScale) * Matrix4x4.CreateFromQuaternion(transform.LocalRotation);
        _matrix.Translation = transform.LocalPosition;
        _matrix *= parent.Matrix;
        Origin = _matrix.Translation;
    }

    /// <summary>The upright box around a rectangle of the object, in canvas space.</summary>
    public readonly Rect BoxOf(Rect rect) =>
        IsShift ? rect with { X = rect.X + Origin.X, Y = rect.Y + Origin.Y } : BoxOf(rect, _matrix);

    public static Rect BoxOf(Rect rect, in Matrix4x4 matrix)
    {
        var a = Vector2.Transform(rect.Min, matrix);
        var b = Vector2.Transform(rect.Max, matrix);
        var c = Vector2.Transform(new Vector2(rect.X, rect.YMax), matrix);
        var d = Vector2.Transform(new Vector2(rect.XMax, rect.Y), matrix);
        return Rect.FromMinMax(
            Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    public readonly bool Holds(Rect rect, Vector2 point)
    {
        if (IsShift)
            return rect.Contains(point - new Vector2(Origin.X, Origin.Y));
        // A rotated graphic is hit where its outline is visible, so only the canvas's plane counts.
        var flat = new Matrix3x2(_matrix.M11, _matrix.M12, _matrix.M21, _matrix.M22, _matrix.M41, _matrix.M42);
        return Matrix3x2.Invert(flat, out var inverse) && rect.Contains(Vector2.Transform(point, inverse));
    }
}
