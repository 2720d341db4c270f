using System.Diagnostics;

namespace Hearth;

/// <summary>The clocks of an application, in seconds. Tests can set them.</summary>
/// <remarks>Sums are kept in double precision, so that they do not drift over hours of play.</remarks>
public sealed class Clock
{
    /// <summary>The most seconds that one frame adds to game time, before scaling.</summary>
    public const float LongestFrame = 0.16f;

    public const float FixedDelta = 0.1f;

    /// <summary>Times this close count as reached, so that three frames of 0.1 s end a wait of 0.3 s.</summary>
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

    /// <summary>Length of this frame, neither scaled nor capped.</summary>
    public float UnscaledDelta { get; internal set; }

    public float UnscaledTime
    {
        get => (float)_unscaledTime;
        set => _unscaledTime = value;
    }

    /// <summary>Advances even within a frame, whatever the <see cref="Scale"/>. Without a window, it follows the frames' lengths.</summary>
    public float RealTime
    {
        get => (float)ExactRealTime;
        set => _realOffset = value - RealSource;
    }

    /// <summary><see cref="RealTime"/> in double precision, which keeps milliseconds exact for days.</summary>
    public double ExactRealTime => RealSource + _realOffset;

    private double RealSource => _watch?.Elapsed.TotalSeconds ?? _unscaledTime;

    public float FixedTime
    {
        get => (float)_fixedTime;
        set => _fixedTime = value;
    }

    /// <summary>Running mean of the last frames' <see cref="Delta"/>.</summary>
    public float SmoothDelta { get; internal set; }

    /// <summary>Speed of game time. At 0, all that follows it stands still, such as physics, waits in seconds and animators.</summary>
    public float Scale { get; set; } = 1;

    public int FrameCount { get; internal set; }

    /// <summary>Frames per second that the window loop aims for.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Switches real time to the device's clock, as the window loop needs it.</summary>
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

    /// <summary>True once for each physics step due since the last frame.</summary>
    internal bool TakeFixedStep()
    {
        if (_untilFixedStep > Tolerance)
            return false;
        _untilFixedStep += FixedDelta;
        _fixedTime += FixedDelta;
        return true;
    }
}
