using Hearth;

/// <summary>The slide of the second bar behind a life bar: the life before the last change, and the time since then.</summary>
internal sealed class LifeTrail
{
    private const float SlideSeconds = 0.8f;

    private long _last;
    private float _seconds;

    public long From { get; set; }

    public void Reset(long life) => From = _last = life;

    public void Change(long life) => (From, _last, _seconds) = (_last, life, 0);

    /// <summary>Advances by a frame; returns the finished share of the slide, 0 to 1.</summary>
    public float Advance() => Math.Min((_seconds += Application.Clock.Delta) / SlideSeconds, 1);
}
