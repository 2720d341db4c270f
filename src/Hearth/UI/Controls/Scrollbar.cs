/*
 * Maps a value and a size, both 0 to 1, to a handle that covers the stretch from value * (1 -
 * size) to that start plus size. A press stores in _grip where the handle was caught, and MoveTo
 * uses it for the press and the drags after it to compute Value. Setting Value moves the handle
 * and raises Changed.
 */
namespace Hearth;

/// <summary>Shows which part of a longer content is visible, and lets the player move it.</summary>
public class Scrollbar : Selectable, IBeginDragHandler, IDragHandler
{
    private float _value;
    private float _size = 0.2f;
    private ControlDirection _direction;
    private RectTransform? _handle;
    private float _grip;

    /// <summary>Position of the visible part, 0 to 1.</summary>
    [Stored]
    public float Value
    {
        get => _value;
        set
        {
            // Limited before the comparison, so dragging on past an end raises no further events.
            value = Math.Clamp(value, 0, 1);
            if (_value == value)
                return;
            _value = value;
            ShowHandle();
            if (SceneObject.IsInScene)
                Changed.Invoke(value);
        }
    }

    /// <summary>Share of the content that is visible, 0 to 1.</summary>
    [Stored]
    public float Size
    {
        get => _size;
        set
        {
            _size = Math.Clamp(value, 0, 1);
            ShowHandle();
        }
    }

    [Stored]
    public ControlDirection Direction
    {
        get => _direction;
        set
        {
            _direction = value;
            ShowHandle();
        }
    }

    [Stored]
    public RectTransform? Handle
    {
        get => _handle;
        set
        {
            _handle = value;
            ShowHandle();
        }
    }

    /// <summary>
    /// Also raised when code sets Value, so a listener that itself writes to the bar must ignore
    /// its own changes, as ScrollView does with a flag.
    /// </summary>
    [Stored] public UiEvent<float> Changed { get; private set; } = new();

    /// <summary>A press beside the handle moves it there.</summary>
    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        _grip = 0;
        if (!Interactable || !TryRead(pointer, out var at))
            return;
        var start = _value * (1 - _size);
        // With value 0.5 and size 0.2 the handle covers 0.4 to 0.6. A press at 0.45 gives grip
        // 0.05 and leaves the value at 0.5; a press at 0.8 centres the handle there, with grip 0.1
        // and value 0.7 / 0.8 = 0.875.
        _grip = at >= start && at <= start + _size ? at - start : _size / 2;
        MoveTo(at);
    }

    public virtual void OnBeginDrag(PointerEvent pointer) => OnDrag(pointer);

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (Interactable && TryRead(pointer, out var at))
            MoveTo(at);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowHandle();
    }

    private void MoveTo(float at)
    {
        // A handle of size 1 fills the track and has no way to go; the division would be by zero.
        if (_size < 1)
            Value = (at - _grip) / (1 - _size);
    }

    private bool TryRead(PointerEvent pointer, out float at) =>
        _direction.TryRead(_handle.IsAlive() ? _handle.Transform.Parent?.Rect : null, pointer, out at);

    private void ShowHandle()
    {
        // Setters can run before the object is in a scene; OnEnabled calls this again.
        if (!_handle.IsAlive() || !SceneObject.IsInScene)
            return;
        var start = _value * (1 - _size);
        _direction.Stretch(_handle, start, start + _size);
    }
}
