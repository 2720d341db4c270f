using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Dims the screen except for a hole around one control. Presses pass only through the hole, which shrinks onto the control.</summary>
[ScriptVisible]
public class HollowOutMask : Graphic, IRaycastFilter
{
    /// <summary>Canvas units by which the hole shrinks per frame.</summary>
    [Stored] public float MoveOffset = 6;

    private RectTransform? _target;
    private Vector2 _holeMin;
    private Vector2 _holeMax;
    private Vector2 _size;
    private Vector2 _lastSize;
    private bool _isShrinking;

    /// <param name="target">The control, which is resized; null removes the hole.</param>
    /// <param name="animationBorder">Initial size of the hole.</param>
    /// <param name="sizeLimit">Final size of the hole.</param>
    public void SetTarget(RectTransform? target, Vector2 animationBorder, Vector2 sizeLimit)
    {
        _target = target;
        _isShrinking = target.IsAlive();
        if (!target.IsAlive())
        {
            (_holeMin, _holeMax) = (Vector2.Zero, Vector2.Zero);
            MarkAllDirty();
            return;
        }
        (_size, _lastSize) = (animationBorder, sizeLimit);
        target.SizeDelta = _size;
        PlaceHole(target);
    }

    public bool AcceptsPoint(Vector2 screenPoint, Camera? camera) =>
        !_target.IsAlive() || !_target.ContainsScreenPoint(screenPoint, camera);

    protected override void OnUpdate()
    {
        if (!_isShrinking || !_target.IsAlive())
            return;
        var now = _target.Rect.Size;
        _isShrinking = now.X > _lastSize.X || now.Y > _lastSize.Y;
        if (_isShrinking)
        {
            _size = Vector2.Max(_size - new Vector2(MoveOffset), _lastSize);
            _target.SizeDelta = _size;
        }
        PlaceHole(_target);
    }

    protected override void FillMesh(UiMesh mesh)
    {
        if (_holeMin == Vector2.Zero && _holeMax == Vector2.Zero)
        {
            base.FillMesh(mesh);
            return;
        }
        AddCorners(mesh, Rect.Rect.Min, Rect.Rect.Max);
        AddCorners(mesh, _holeMin, _holeMax);
        for (var side = 0; side < 4; side++)
        {
            var next = (side + 1) % 4;
            mesh.AddTriangle(4 + side, side, next);
            mesh.AddTriangle(4 + side, next, 4 + next);
        }
    }

    /// <summary>Adds the corners clockwise from the upper left.</summary>
    private void AddCorners(UiMesh mesh, Vector2 min, Vector2 max)
    {
        mesh.AddVertex(new Vector3(min.X, max.Y, 0), Color, default);
        mesh.AddVertex(new Vector3(max, 0), Color, default);
        mesh.AddVertex(new Vector3(max.X, min.Y, 0), Color, default);
        mesh.AddVertex(new Vector3(min, 0), Color, default);
    }

    private void PlaceHole(RectTransform target)
    {
        var bounds = target.BoundsIn(Transform);
        var (min, max) = (new Vector2(bounds.Min.X, bounds.Min.Y), new Vector2(bounds.Max.X, bounds.Max.Y));
        if (min == _holeMin && max == _holeMax)
            return;
        (_holeMin, _holeMax) = (min, max);
        MarkAllDirty();
    }
}
