/*
 * Holds the registered timers and, on each Update, steps them by the real time since the previous
 * one, then drops the dead.
 */
using Hearth;

namespace Utils;

/// <summary>Steps the decimal timers once per frame; the game itself starts none.</summary>
public class DecimalTimerManager : zr.Singleton<DecimalTimerManager>
{
    private readonly List<DecimalTimer> _timers = [];
    private float _lastFrameTime;

    public void RegisterTimer(DecimalTimer timer) => _timers.Add(timer);

    public void Reset()
    {
        _timers.Clear();
        _lastFrameTime = 0;
    }

    public void Update()
    {
        var seconds = (decimal)(Application.Clock.RealTime - _lastFrameTime);
        _lastFrameTime = Application.Clock.RealTime;
        // Indexing instead of foreach lets a callback register a timer meanwhile; that one is
        // stepped in the same pass.
        for (var i = 0; i < _timers.Count; i++)
            Guard.Run(static step => step.Timer.Update(step.seconds), (Timer: _timers[i], seconds));
        _timers.RemoveAll(static timer => timer.IsDead);
    }
}
