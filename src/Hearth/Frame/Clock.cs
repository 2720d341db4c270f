namespace Hearth;

/// <summary>The clocks of one application, in seconds; all can be set in tests.</summary>
public sealed class Clock
{
    /// <summary>At most this much of a frame counts, before scaling.</summary>
    public const float LongestFrame = 0.16f;

    public const float FixedDelta = 0.1f;

    /// <summary>Scaled and capped length of this frame.</summary>
    public float Delta { get; internal set; }

    /// <summary>Sum of <see cref="Delta"/>.</summary>
    public float Time { get; set; }

    /// <summary>Neither scaled nor capped.</summary>
    public float UnscaledDelta { get; internal set; }

    public float UnscaledTime { get; set; }

    /// <summary>Runs on within a frame, untouched by scale and pause.</summary>
    public float RealTime => throw new NotImplementedException();

    public float FixedTime { get; set; }

    /// <summary>Running mean of the last frames' <see cref="Delta"/>.</summary>
    public float SmoothDelta { get; internal set; }

    /// <summary>At 0 game time, physics, waits in seconds, animators and particles stand still.</summary>
    public float Scale { get; set; } = 1;

    public int FrameCount { get; internal set; }

    /// <summary>Frames a second that the window loop aims at.</summary>
    public int TargetFrameRate { get; set; } = 60;
}
