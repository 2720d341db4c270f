namespace Hearth;

/// <summary>A control for a number between two limits; also used as progress bar.</summary>
public class Slider : Selectable, IDragHandler
{
    private float _minValue;
    private float _maxValue = 1;
    private bool _wholeNumbers;
    private float _value;
    private ControlDirection _direction;
    private RectTransform? _fill;
    private RectTransform? _handle;

    [Stored]
    public float MinValue
    {
        get => _minValue;
        set => WriteLimit(ref _minValue, value);
    }

    [Stored]
    public float MaxValue
    {
        get => _maxValue;
        set => WriteLimit(ref _maxValue, value);
    }

    [Stored]
    public bool WholeNumbers
    {
        get => _wholeNumbers;
        set => WriteLimit(ref _wholeNumbers, value);
    }

    /// <summary>The value, limited before it is compared with the old one, so that only real changes raise <see cref="Changed"/>.</summary>
    [Stored]
    public virtual float Value
    {
        get => Limit(_value);
        set
        {
            // A template may set the value before its limits.
            var old = Value;
            _value = SceneObject.IsInScene ? Limit(value) : value;
            if (Value == old || !SceneObject.IsInScene)
                return;
            ShowValue();
            Changed.Invoke(Value);
        }
    }

    /// <summary>The value as a fraction: 0 at the minimum, 1 at the maximum.</summary>
    public float NormalizedValue
    {
        get => _maxValue == _minValue ? 0 : Math.Clamp((Value - _minValue) / (_maxValue - _minValue), 0, 1);
        set => Value = _minValue + (_maxValue - _minValue) * value;
    }

    [Stored]
    public ControlDirection Direction
    {
        get => _direction;
        set
        {
            _direction = value;
            ShowValue();
        }
    }

    /// <summary>Rectangle that is stretched from the start to the value; a filled image gets the fraction as its fill amount.</summary>
    [Stored]
    public RectTransform? Fill
    {
        get => _fill;
        set
        {
            _fill = value;
            ShowValue();
        }
    }

    /// <summary>Rectangle that is placed at the value.</summary>
    [Stored]
    public RectTransform? Handle
    {
        get => _handle;
        set
        {
            _handle = value;
            ShowValue();
        }
    }

    [Stored] public UiEvent<float> Changed { get; private set; } = new();

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowValue();
    }

    private float Limit(float value)
    {
        value = Math.Max(Math.Min(value, _maxValue), _minValue);
        return _wholeNumbers ? MathF.Round(value) : value;
    }

    private void WriteLimit<T>(ref T field, T value)
    {
        var old = Value;
        field = value;
        if (!SceneObject.IsInScene)
            return;
        ShowValue();
        if (Value != old)
            Changed.Invoke(Value);
    }

    private void Follow(PointerEvent pointer)
    {
        var track = _handle.IsAlive() ? _handle.Transform.Parent?.Rect : _fill.IsAlive() ? _fill.Transform.Parent?.Rect : Rect;
        if (Interactable && _direction.TryRead(track, pointer, out var fraction))
            NormalizedValue = fraction;
    }

    private void ShowValue()
    {
        if (!SceneObject.IsInScene)
            return;
        var fraction = NormalizedValue;
        if (_handle.IsAlive())
            _direction.Stretch(_handle, fraction, fraction);
        if (!_fill.IsAlive())
            return;
        if (_fill.GetComponent<Image>() is { Kind: ImageKind.Filled } image)
            image.FillAmount = fraction;
        else
            _direction.Stretch(_fill, 0, fraction);
    }
}
