using Hearth;

namespace zr.ui.wui;

/// <summary>Base class for components that change a value over time: a factor runs from 0 to 1 or back, shaped by an easing curve.</summary>
[ScriptVisible]
public abstract partial class UITweener : Behaviour
{
    /// <summary>Factor per second for a tween without a duration.</summary>
    private const float AtOnce = 1000;

    [ScriptVisible]
    public enum Method
    {
        Linear,
        EaseIn,
        EaseOut,
        EaseInOut,
        BounceIn,
        BounceOut,
    }

    [ScriptVisible]
    public enum Style
    {
        Once,
        Loop,
        PingPong,
    }

    [ScriptVisible]
    public enum Direction
    {
        Reverse = -1,
        Toggle = 0,
        Forward = 1,
    }

    public delegate void OnFinished(UITweener tweener);

    /// <summary>The tween whose callbacks are running.</summary>
    public static UITweener? current { get; private set; }

    [Stored] public Method method;
    [Stored] public Style style;

    /// <summary>Shapes the eased factor; if null, the factor is not changed.</summary>
    [Stored] public Curve? animationCurve = Curve.Linear;
    [Stored] public bool ignoreTimeScale = true;

    /// <summary>Seconds before the value begins to change.</summary>
    [Stored] public float delay;

    /// <summary>Seconds that the factor takes from 0 to 1.</summary>
    [Stored] public float duration = 1;

    [Stored] public bool steeperCurves;

    /// <summary>Only tweens of group 0 are reused when another one begins.</summary>
    [Stored] public int tweenGroup;

    public OnFinished? onFinished;

    /// <summary>Receives a message by name when the tween is over.</summary>
    [Stored] public SceneObject? eventReceiver;
    [Stored] public string callWhenFinished = "";

    private bool _started;
    private float _startTime;

    /// <summary>The duration for which <see cref="_amountPerDelta"/> was calculated.</summary>
    private float _knownDuration;
    private float _amountPerDelta = AtOnce;
    private float _factor;

    /// <summary>Change of the factor per second; negative while it runs backwards.</summary>
    public float amountPerDelta
    {
        get
        {
            if (_knownDuration != duration && duration != 0)
                _amountPerDelta = MathF.CopySign(1 / duration, _amountPerDelta);
            _knownDuration = duration;
            return duration == 0 ? AtOnce : _amountPerDelta;
        }
    }

    public float tweenFactor
    {
        get => _factor;
        set => _factor = Math.Clamp(value, 0, 1);
    }

    public Direction direction => amountPerDelta < 0 ? Direction.Reverse : Direction.Forward;

    /// <summary>Starts a tween of one type, on an existing component or a new one.</summary>
    public static T Begin<T>(SceneObject go, float duration) where T : UITweener
    {
        var tween = FindFree<T>(go) ?? go.AddComponent<T>();
        tween._started = false;
        tween.duration = duration;
        tween._factor = 0;
        tween._amountPerDelta = MathF.Abs(tween.amountPerDelta);
        tween.style = Style.Once;
        tween.onFinished = null;
        tween.eventReceiver = null;
        tween.callWhenFinished = "";
        tween.Enabled = true;
        return tween;
    }

    public void Play(bool forward = true)
    {
        _amountPerDelta = MathF.Abs(amountPerDelta);
        if (!forward)
            _amountPerDelta = -_amountPerDelta;
        Enabled = true;
        Advance();
    }

    public void PlayForward() => Play(true);

    public void PlayReverse() => Play(false);

    public void ResetToBeginning()
    {
        _started = false;
        _factor = amountPerDelta < 0 ? 1 : 0;
        Sample(_factor, false);
    }

    /// <summary>Reverses a tween that has begun; starts any other one forwards.</summary>
    public void Toggle()
    {
        _amountPerDelta = _factor > 0 ? -amountPerDelta : MathF.Abs(amountPerDelta);
        Enabled = true;
    }

    /// <summary>Applies the value for a factor.</summary>
    public void Sample(float factor, bool isFinished)
    {
        var value = Easing.Apply(method, Math.Clamp(factor, 0, 1), steeperCurves);
        OnUpdate(animationCurve?.Evaluate(value) ?? value, isFinished);
    }

    public virtual void SetStartToCurrentValue()
    {
    }

    public virtual void SetEndToCurrentValue()
    {
    }

    protected abstract void OnUpdate(float factor, bool isFinished);

    protected override void OnStart() => Advance();

    protected override void OnUpdate() => Advance();

    protected override void OnDisabled() => _started = false;

    /// <summary>Finishes a tween without a duration before its first frame.</summary>
    private protected static T EndAtOnce<T>(T tween) where T : UITweener
    {
        if (tween.duration <= 0)
        {
            tween.Sample(1, true);
            tween.Enabled = false;
        }
        return tween;
    }

    private static T? FindFree<T>(SceneObject go) where T : UITweener
    {
        foreach (var component in go.Components)
            if (component is T { tweenGroup: 0 } tween)
                return tween;
        return null;
    }

    private void Advance()
    {
        var clock = Application.Clock;
        var (delta, now) = ignoreTimeScale ? (clock.UnscaledDelta, clock.UnscaledTime) : (clock.Delta, clock.Time);
        if (!_started)
        {
            _started = true;
            _startTime = now + delay;
            delta = 0;
        }
        if (now < _startTime)
            return;

        _factor += duration == 0 ? 1 : amountPerDelta * delta;
        if (style == Style.Once && (duration == 0 || _factor is > 1 or < 0))
        {
            Finish();
            return;
        }
        if (style == Style.Loop && _factor > 1)
            _factor -= MathF.Floor(_factor);
        else if (style == Style.PingPong && _factor is > 1 or < 0)
            TurnRound();
        Sample(_factor, false);
    }

    private void TurnRound()
    {
        var rest = MathF.Abs(_factor) - MathF.Floor(MathF.Abs(_factor));
        _factor = _factor > 1 ? 1 - rest : rest;
        _amountPerDelta = -_amountPerDelta;
    }

    private void Finish()
    {
        _factor = Math.Clamp(_factor, 0, 1);
        Sample(_factor, true);
        Enabled = false;
        if (current == this)
            return;
        var before = current;
        current = this;
        try
        {
            onFinished?.Invoke(this);
            if (eventReceiver.IsAlive() && callWhenFinished.Length > 0)
                eventReceiver.SendMessage(callWhenFinished, this);
        }
        finally
        {
            current = before;
        }
    }
}
