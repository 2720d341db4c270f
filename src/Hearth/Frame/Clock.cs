using System.Diagnostics;

namespace Hearth;

/// <summary>The clocks of one application, in seconds; all can be set in tests.</summary>
/// <remarks>Sums are kept in double precision, so that they do not drift over hours of play.</remarks>
public sealed class Clock
{
    /// <summary>At most this much of a frame counts, before scaling.</summary>
    public const float LongestFrame = 0.16f;

    public const float FixedDelta = 0.1f;

    /// <summary>A time counts as reached when it is this near: three frames of 0.1 s do end a wait of 0.3 s.</summary>
    internal const double Tolerance = 1e-5;

    private const float SmoothingShare = 0.1f;

    private double _unscaledTime;
    private double _fixedTime;
    private double _untilFixedStep = FixedDelta;
    private double _realOffset;
    private Stopwatch? _watch;

    /// <summary>Scaled and capped length of this frame.</summary>
    public float Delta { get; internal set; }

    /// <summary>Sum of <see cref="Delta"/>.</summary>
    public float Time
    {
        get => (float)ExactTime;
        set => ExactTime = value;
    }

    internal double ExactTime { get; private set; }

    /// <summary>Neither scaled nor capped.</summary>
    public float UnscaledDelta { get; internal set; }

    public float UnscaledTime
    {
        get => (float)_unscaledTime;
        set => _unscaledTime = value;
    }

    /// <summary>Runs on within a frame, untouched by scale and pause. Follows the steps when these are made by hand.</summary>
    public float RealTime
    {
        get => (float)ExactRealTime;
        set => _realOffset = value - RealSource;
    }

    /// <summary>The same, still good for milliseconds after days.</summary>
    public double ExactRealTime => RealSource + _realOffset;

    private double RealSource => _watch?.Elapsed.TotalSeconds ?? _unscaledTime;

    public float FixedTime
    {
        get => (float)_fixedTime;
        set => _fixedTime = value;
    }

    /// <summary>Running mean of the last frames' <see cref="Delta"/>.</summary>
    public float SmoothDelta { get; internal set; }

    /// <summary>At 0 game time, physics, waits in seconds, animators and particles stand still.</summary>
    public float Scale { get; set; } = 1;

    public int FrameCount { get; internal set; }

    /// <summary>Frames a second that the window loop aims at.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>From now on real time is the device's, as the window loop needs it.</summary>
    internal void FollowDevice()
    {
        var now = RealTime;
        _watch ??= Stopwatch.StartNew();
        RealTime = now;
    }

    internal void Advance(float seconds)
    {
        FrameCount++;
        UnscaledDelta = seconds;
        _unscaledTime += seconds;
        Delta = Math.Min(seconds, LongestFrame) * Scale;
        ExactTime += Delta;
        SmoothDelta = FrameCount == 1 ? Delta : SmoothDelta + (Delta - SmoothDelta) * SmoothingShare;
        _untilFixedStep -= Delta;
    }

    /// <summary>True as often as a physics step has become due since the last frame.</summary>
    internal bool TakeFixedStep()
    {
        if (_untilFixedStep > Tolerance)
            return false;
        _untilFixedStep += FixedDelta;
        _fixedTime += FixedDelta;
        return true;
    }
}
