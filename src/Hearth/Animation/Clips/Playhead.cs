namespace Hearth;

/// <summary>The playing position in a clip; collects the events it passes.</summary>
internal struct Playhead
{
    /// <summary>Shortest pass of a looping clip, in seconds. A shorter one would loop too many times per frame.</summary>
    private const float ShortestPass = 1e-3f;

    /// <summary>If true, events exactly at the current time are still due.</summary>
    private bool _fresh;

    private int _passes;

    public AnimationClip? Clip { get; private set; }

    /// <summary>Seconds into the clip.</summary>
    public float Time { get; private set; }

    /// <summary>Whether a clip without a loop has reached its end.</summary>
    public readonly bool HasEnded => Clip is { Loop: false } && Time >= Clip.Length;

    /// <summary>Time in clip lengths; goes on counting when the clip loops.</summary>
    public readonly float NormalizedTime => Clip is null ? 0 : _passes + Part;

    /// <summary>Position in the current pass, 0 to 1.</summary>
    public readonly float Part => Clip is { Length: > 0 } ? Time / Clip.Length : HasEnded ? 1 : 0;

    /// <summary>Starts a clip at a normalised time; earlier events are skipped.</summary>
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

    /// <summary>Advances the time and lists the events that become due, in order.</summary>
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
        var times = Clip!.EventTimes;
        for (var i = 0; i < times.Length; i++)
        {
            var time = Math.Clamp(times[i], 0, Clip.Length);
            if (time > to)
                break;
            if (time > Time || (_fresh && time == Time))
                due.Add(Clip.Events[i]);
        }
        Time = to;
        _fresh = false;
    }
}
