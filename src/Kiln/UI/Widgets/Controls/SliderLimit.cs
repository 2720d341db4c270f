/*
 * Checks the slider after each value change and also when the pointer is pressed or released on
 * the object, and lowers a value above the limit to the limit; there is no lower bound.
 */
using Hearth;
using zr.ui.wui;

/// <summary>Keeps its object's slider from exceeding a limit.</summary>
[ScriptVisible]
public class SliderLimit : Behaviour
{
    [Stored] public float LimitValue;

    private Slider? _slider;

    protected override void OnCreated() => _slider = GetComponent<Slider>();

    protected override void OnStart()
    {
        _slider?.Changed.Add(OnChanged);
        var listener = EventTriggerListener.GetListener(SceneObject)!;
        listener.onPointerDown += OnPointer;
        listener.onPointerUp += OnPointer;
    }

    protected override void OnDestroyed()
    {
        if (_slider.IsAlive())
            _slider.Changed.RemoveAll();
        if (GetComponent<EventTriggerListener>() is not { } listener)
            return;
        listener.onPointerDown -= OnPointer;
        listener.onPointerUp -= OnPointer;
    }

    private void OnChanged(float value) => Check();

    private void OnPointer(SceneObject go) => Check();

    private void Check()
    {
        // The strict comparison lets a value equal to the limit pass, so a change event raised by
        // this correction does not cause another one.
        if (_slider.IsAlive() && _slider.Value > LimitValue)
            _slider.Value = LimitValue;
    }
}
