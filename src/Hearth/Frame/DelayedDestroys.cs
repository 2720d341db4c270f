namespace Hearth;

/// <summary>Destroys objects at the end of a frame, after an optional delay.</summary>
internal sealed class DelayedDestroys(Clock clock)
{
    private readonly List<(EngineObject Target, double Due)> _waiting = [];

    public void Add(EngineObject target, float afterSeconds) =>
        _waiting.Add((target, clock.ExactTime + Math.Max(afterSeconds, 0)));

    /// <summary>Destroys all due objects, including those that callbacks add meanwhile.</summary>
    public void Run()
    {
        var kept = 0;
        for (var i = 0; i < _waiting.Count; i++)
        {
            var entry = _waiting[i];
            if (entry.Due <= clock.ExactTime + Clock.Tolerance)
                EngineObject.DestroyNow(entry.Target);
            else
                _waiting[kept++] = entry;
        }
        _waiting.RemoveRange(kept, _waiting.Count - kept);
    }
}
