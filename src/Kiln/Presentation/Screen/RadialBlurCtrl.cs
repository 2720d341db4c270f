using Hearth;
using MobilePostProcessing;

/// <summary>Briefly blurs the main camera's picture outwards, with a strength that follows a curve.</summary>
[ScriptVisible]
public class RadialBlurCtrl : Behaviour
{
    /// <summary>Length in seconds.</summary>
    [Stored] public float Duration = 2;

    /// <summary>Seconds before the blur starts.</summary>
    [Stored] public float Delay;

    [Stored] public float Intensity = 0.015f;

    /// <summary>Factor for the intensity, over a time from 0 to 1.</summary>
    [Stored] public Curve Curve = new();

    /// <summary>The blur starts whenever the component is enabled.</summary>
    [Stored] public bool is_test;

    private MobilePostProcessingBehaviour? _effects;
    private bool _isRunning;
    private bool _isDelayed;
    private float _time;

    /// <summary>Looked up once per camera, which a pooled effect may outlive; null without post-processing.</summary>
    public BlurModel? Model
    {
        get
        {
            if (!_effects.IsAlive())
                _effects = Camera.Main?.GetComponent<MobilePostProcessingBehaviour>();
            return _effects?.profile?.blur;
        }
    }

    public void StartBlur()
    {
        (_isRunning, _time, _isDelayed) = (true, 0, Delay > 0);
        if (!_isDelayed)
            StartAtOnce();
    }

    public void StopBlur()
    {
        _isRunning = false;
        SetIntensity(0);
        Model?.enabled = false;
    }

    protected override void OnCreated()
    {
        if (Model is null)
            Enabled = false;
    }

    protected override void OnEnabled()
    {
        if (is_test)
            StartBlur();
    }

    protected override void OnDisabled() => StopBlur();

    protected override void OnUpdate()
    {
        if (!_isRunning)
            return;
        if (!_isDelayed)
        {
            SetIntensity(Curve.Evaluate(Duration > 0 ? Math.Clamp(_time / Duration, 0, 1) : 1) * Intensity);
            if (_time > Duration)
                StopBlur();
        }
        else if (_time > Delay)
        {
            (_time, _isDelayed) = (0, false);
            StartAtOnce();
        }
        _time += Application.Clock.Delta;
    }

    private void StartAtOnce()
    {
        Model?.enabled = true;
        SetIntensity(Intensity);
    }

    private void SetIntensity(float intensity)
    {
        if (Model is { } model)
            model.settings = model.settings with { RadialBlur = model.settings.RadialBlur with { curIntensity = intensity } };
    }
}
