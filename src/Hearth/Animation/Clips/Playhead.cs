namespace Hearth;

/// <summary>Where a clip is played, and which of its events are passed on the way.</summary>
internal struct Playhead
{
    /// <summary>Shorter clips would pass more often than a frame can bear.</summary>
    private const float ShortestPass = 1e-3f;

    /// <summary>Events exactly at the present time are still ahead.</summary>
    private bool _fresh;

    private int _passes;

    public AnimationClip? Clip { get; private set; }

    /// <summary>Seconds into the clip.</summary>
    public float Time { get; private set; }

    /// <summary>A clip that does not loop has reached its end.</summary>
    public readonly bool HasEnded => Clip is { Loop: false } && Time >= Clip.Length;

    /// <summary>1 = the whole clip; goes on counting when it loops.</summary>
    public readonly float NormalizedTime => Clip is null ? 0 : _passes + Part;

    /// <summary>0 to 1 through the present pass.</summary>
    public readonly float Part => Clip is { Length: > 0 } ? Time / Clip.Length : HasEnded ? 1 : 0;

    /// <summary>Events before the normalised time are skipped.</summary>
    public void Start(AnimationClip clip, float normalizedTime)
    {
        Clip = clip;
        _fresh = true;
        _passes = 0;
        if (clip.Loop && normalizedTime > 1)
            normalizedTime -= MathF.Floor(normalizedTime);
        Time = Math.Clamp(normalizedTime, 0, 1) * clip.Length;
    }

    public void Stop() => this = default;

    /// <summary>Moves on and adds the events that are due, in order, each once in every pass.</summary>
    public void Advance(float seconds, List<ClipEvent> due)
    {
        if (Clip is null || seconds <= 0)
            return;
        if (Clip.Loop)
        {
            var length = Math.Max(Clip.Length, ShortestPass);
            while (Time + seconds > length)
            {
                seconds -= length - Time;
                Pass(length, due);
                Time = 0;
                _fresh = true;
                _passes++;
            }
        }
        Pass(Math.Min(Time + seconds, Clip.Length), due);
    }

    private void Pass(float to, List<ClipEvent> due)
    {
        foreach (var next in Clip!.EventSpan)
        {
            var time = Math.Clamp(next.Time, 0, Clip.Length);
            if (time <= to && (time > Time || (_fresh && time == Time)))
                due.Add(next);
        }
        Time = to;
        _fresh = false;
    }
}
