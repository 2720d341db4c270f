using System.Numerics;

namespace Hearth;

/// <summary>Places an object as a rectangle relative to its parent's.</summary>
/// <remarks>A parent without a rectangle counts as one of size zero. The object's local position follows from the
/// rectangle, and setting that position sets <see cref="AnchoredPosition"/>.</remarks>
public sealed partial class RectTransform : Component
{
    private Vector2 _anchorMin = new(0.5f, 0.5f);
    private Vector2 _anchorMax = new(0.5f, 0.5f);
    private Vector2 _pivot = new(0.5f, 0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100, 100);
    private Rect _rect;
    private bool _placing;

    /// <summary>Lower left anchor, as fractions of the parent's rectangle from its lower left.</summary>
    [Stored]
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Write(ref _anchorMin, value);
    }

    [Stored]
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Write(ref _anchorMax, value);
    }

    [Stored]
    public Vector2 Pivot
    {
        get => _pivot;
        set => Write(ref _pivot, value);
    }

    /// <summary>Position of the pivot, relative to the point at the same fractions between the anchors.</summary>
    [Stored]
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Write(ref _anchoredPosition, value);
    }

    /// <summary>The size minus the distance between the anchors.</summary>
    [Stored]
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Write(ref _sizeDelta, value);
    }

    public Vector3 AnchoredPosition3D
    {
        get => new(_anchoredPosition, Transform.LocalPosition.Z);
        set
        {
            Transform.LocalPosition = Transform.LocalPosition with { Z = value.Z };
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>Offset from the lower left anchor to the rectangle's lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            _sizeDelta -= change;
            _anchoredPosition += change * (Vector2.One - _pivot);
            Place();
        }
    }

    /// <summary>Offset from the upper right anchor to the rectangle's upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - OffsetMax;
            _sizeDelta += change;
            _anchoredPosition += change * _pivot;
            Place();
        }
    }

    /// <summary>The rectangle in its own coordinates, with the pivot at (0, 0).</summary>
    public Rect Rect => _rect;

    private Rect ParentRect => Transform.Parent?.Rect?.Rect ?? default;

    /// <summary>Sets the size and keeps the anchors.</summary>
    public void SetSize(Vector2 size) => SizeDelta = size - ParentRect.Size * (_anchorMax - _anchorMin);

    /// <param name="axis">0 = width, 1 = height.</param>
    public void SetSize(int axis, float size)
    {
        var delta = _sizeDelta;
        delta[axis] = size - ParentRect.Size[axis] * (_anchorMax - _anchorMin)[axis];
        SizeDelta = delta;
    }

    /// <summary>Anchors one axis to the parent's left or top edge.</summary>
    /// <param name="axis">0 = from the left, 1 = from the top.</param>
    /// <param name="distance">Distance from the parent's edge to this rectangle's.</param>
    /// <param name="size">Width or height.</param>
    public void PlaceFromEdge(int axis, float distance, float size)
    {
        _anchorMin[axis] = _anchorMax[axis] = axis;
        _sizeDelta[axis] = size;
        _anchoredPosition[axis] = axis == 0 ? distance + size * _pivot.X : -distance - size * (1 - _pivot.Y);
        Place();
    }

    /// <summary>A new rectangle leaves its object where it was.</summary>
    internal override void OnAdded()
    {
        OnPoseWritten();
        Place();
    }

    /// <summary>Called when the transform's local position, rotation or scale has changed.</summary>
    internal void OnPoseWritten()
    {
        TellMoved();
        if (_placing)
            return;
        var position = Transform.LocalPosition;
        _anchoredPosition = new Vector2(position.X, position.Y) - AnchorPoint(ParentRect);
    }

    /// <summary>Called when the object has a new parent. Keeps the rectangle's own values, unless the world pose is to stay.</summary>
    internal void OnParentChanged(bool keepsWorldPose)
    {
        if (keepsWorldPose)
            OnPoseWritten();
        Place();
    }

    private void Write(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Place();
    }

    private Vector2 AnchorPoint(Rect parent) =>
        parent.Min + parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);

    /// <summary>Updates position and size, and those of the children if the rectangle has changed.</summary>
    private void Place()
    {
        var parent = ParentRect;
        var position = AnchorPoint(parent) + _anchoredPosition;
        var old = Transform.LocalPosition;
        if (position.X != old.X || position.Y != old.Y)
        {
            _placing = true;
            Transform.LocalPosition = new Vector3(position, old.Z);
            _placing = false;
        }

        var size = parent.Size * (_anchorMax - _anchorMin) + _sizeDelta;
        var corner = -size * _pivot;
        var rect = new Rect(corner.X, corner.Y, size.X, size.Y);
        if (rect == _rect)
            return;
        var resized = size != _rect.Size;
        _rect = rect;
        TellReshaped();
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).Rect?.Place();
        if (resized)
            TellResized();
    }
}
