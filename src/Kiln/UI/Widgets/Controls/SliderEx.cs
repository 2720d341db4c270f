using Hearth;
using Timer = Utils.Timer;

namespace zr.ui.wui;

/// <summary>A bar that moves by an amount over some time; at its end it starts over, as often as the amount requires.</summary>
[ScriptVisible]
public class SliderEx : Slider
{
    /// <summary>Milliseconds between two steps.</summary>
    private const float StepTime = 50;

    /// <param name="times">How often the bar has started over since the movement began.</param>
    public delegate void OnOneFinished(uint times);
    public delegate void OnFinished();

    public OnOneFinished? onOneFinished;
    public OnFinished? onFinished;

    private Timer? _timer;
    private float _last;

    /// <summary>The remaining amount, counted from the last value.</summary>
    private float _left;
    private float _time;
    private uint _rounds;
    private bool _falls;

    /// <summary>Seconds that the movement still takes.</summary>
    [Stored] public float duration { get; set; } = 1;

    /// <summary>Where the bar continues after it has run empty.</summary>
    private float Top => WholeNumbers ? MaxValue : 1;

    /// <param name="v">The amount; may be negative.</param>
    /// <param name="time">Seconds; 0 changes the bar at once, without callbacks.</param>
    public void SetValue(float v, float time)
    {
        if (v == 0)
            return;
        if (MaxValue <= 0)
            MaxValue = 1;
        if (time == 0)
        {
            Value = Wrap(Value + v);
            return;
        }
        Clear();
        (_last, _left, _falls) = (Value, v, v < 0);
        duration = _time = time;
        _timer = new Timer(time * 1000, false, StepTime, Step);
    }

    /// <summary>Stops the movement at the current value.</summary>
    public void Clear()
    {
        _timer?.Destroy();
        _timer = null;
        _last = _left = _time = 0;
        _rounds = 0;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    private float Wrap(float value) => WholeNumbers ? value % MaxValue : value % MaxValue / MaxValue;

    /// <param name="remaining">In milliseconds.</param>
    private void Step(float remaining)
    {
        var seconds = remaining / 1000;
        var part = _time <= 0 ? 1 : (_time - seconds) / _time;
        var amount = remaining <= 0 ? _left : _left * part;
        if (!MoveTo(_last + amount))
            return;
        _left -= amount;
        _time = duration = seconds;
        if (remaining > 0)
            return;
        var done = onFinished;
        Clear();
        done?.Invoke();
    }

    /// <returns>False if the bar has no length over which to start again.</returns>
    private bool MoveTo(float value)
    {
        while (_falls ? value <= 0 : value >= MaxValue)
        {
            if (MaxValue <= 0)
            {
                GameDebug.LogError("Invalid maxValue -> " + MaxValue);
                return false;
            }
            if (onOneFinished is not null)
                Guard.Run(onOneFinished.Invoke, ++_rounds);
            value += _falls ? MaxValue : -MaxValue;
            Value = _falls ? Top : 0;
        }
        Value = _last = Wrap(value);
        return true;
    }
}
