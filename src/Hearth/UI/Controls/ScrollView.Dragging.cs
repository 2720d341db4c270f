using System.Numerics;

namespace Hearth;

/// <summary>Moves the content with the finger or the mouse wheel, and lets it glide after a drag.</summary>
public partial class ScrollView
{
    /// <summary>Shorter moves, in canvas units, are ignored.</summary>
    private const float SmallestMove = 0.01f;

    /// <summary>Share of the speed left after one second.</summary>
    private const float SpeedKept = 0.135f;

    /// <summary>Units per second below which the content stops.</summary>
    private const float SlowestSpeed = 4;

    /// <summary>Seconds to cover two thirds of the way back after overscrolling.</summary>
    private const float ReturnTime = 0.08f;

    /// <summary>Canvas units per notch of the mouse wheel.</summary>
    private const float WheelStep = 60;

    private Vector2 _speed;
    private Vector2 _pointerStart;
    private Vector2 _contentStart;
    private Vector2 _lastPosition;
    private bool _isDragged;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (!IsUsable || !Content.IsAlive() || !ReadPointer(pointer, out _pointerStart))
            return;
        _isDragged = true;
        _contentStart = _lastPosition = Content.AnchoredPosition;
        _speed = Vector2.Zero;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!_isDragged || !Content.IsAlive() || !ReadPointer(pointer, out var point))
            return;
        var target = _contentStart + point - _pointerStart;
        var now = Content.AnchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis))
                continue;
            var distance = target[axis] - now[axis];
            var beyond = Beyond(axis, distance);
            MoveContent(axis, Elastic ? distance - beyond + Resist(beyond, Viewport.Rect.Size[axis]) : distance - beyond);
        }
    }

    public virtual void OnEndDrag(PointerEvent pointer) => _isDragged = false;

    /// <summary>Ends a drag and any movement after it.</summary>
    public void StopMovement()
    {
        _isDragged = false;
        _speed = Vector2.Zero;
    }

    /// <summary>Moves the content by notches of the mouse wheel, but not past an end.</summary>
    internal void Scroll(float notches)
    {
        if (!Content.IsAlive())
            return;
        StopMovement();
        var axis = Vertical ? 1 : 0;
        var distance = Vertical ? -notches * WheelStep : notches * WheelStep;
        if (Scrolls(axis))
            MoveContent(axis, distance - Beyond(axis, distance));
    }

    private bool Scrolls(int axis) => axis == 0 ? Horizontal : Vertical;

    private bool ReadPointer(PointerEvent pointer, out Vector2 point) =>
        pointer.FindOn(Viewport, out point);

    private void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        if (_isDragged)
        {
            var moved = (Content!.AnchoredPosition - _lastPosition) / seconds;
            _speed = Vector2.Lerp(_speed, moved, Math.Min(seconds * 10, 1));
            _lastPosition = Content.AnchoredPosition;
            return;
        }
        for (var axis = 0; axis < 2; axis++)
        {
            if (Scrolls(axis))
                Glide(axis, seconds);
            else
                _speed[axis] = 0;
        }
    }

    private void Glide(int axis, float seconds)
    {
        var beyond = Beyond(axis, 0);
        if (MathF.Abs(beyond) > SmallestMove)
        {
            _speed[axis] = 0;
            var part = 1 - MathF.Exp(-seconds / ReturnTime);
            MoveContent(axis, MathF.Abs(beyond) < 0.5f || !Elastic ? -beyond : -beyond * part);
            return;
        }
        if (!Inertia || _speed[axis] == 0)
            return;
        _speed[axis] *= MathF.Pow(SpeedKept, seconds);
        if (MathF.Abs(_speed[axis]) < SlowestSpeed)
            _speed[axis] = 0;
        var distance = _speed[axis] * seconds;
        MoveContent(axis, Elastic ? distance : distance - Beyond(axis, distance));
    }

    /// <summary>Distance by which the content would be past an end of the viewport after a move; positive = too far right or up.</summary>
    private float Beyond(int axis, float distance)
    {
        var (view, box) = (Viewport.Rect, ContentBox);
        var low = box.Min[axis] + distance - view.Min[axis];
        var high = box.Max[axis] + distance - view.Max[axis];
        var spare = view.Size[axis] - box.Size[axis];
        if (spare >= 0)
            return low - spare * Content!.Pivot[axis];
        return low > 0 ? low : high < 0 ? high : 0;
    }

    /// <summary>Reduces a drag past an end: the further it goes, the less the content follows.</summary>
    private static float Resist(float beyond, float length) =>
        length <= 0 ? 0 : MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * 0.55f / length + 1)) * length;
}
