using Hearth;
using Kiln;

namespace Utils;

/// <summary>Steps all timers once per frame. A callback that fails is logged and holds up no other timer.</summary>
public class TimerManager
{
    private static TimerManager? _instance;

    private readonly Dictionary<uint, Timer> _timers = [];
    private readonly List<uint> _expired = [];
    private readonly List<uint> _dead = [];
    private float _lastFrameTime;

    static TimerManager() => Singletons.Register(() => _instance = null);

    public static TimerManager GetInstance() => _instance ??= new TimerManager();

    public void RegisterTimer(Timer timer) => _timers[timer.ID] = timer;

    /// <summary>Removes all timers. Timers created before the next update lose the whole time since the program's start.</summary>
    public void Reset()
    {
        _timers.Clear();
        _expired.Clear();
        _dead.Clear();
        _lastFrameTime = 0;
    }

    public void Update()
    {
        var now = Application.Clock.RealTime;
        Step(now - _lastFrameTime);
        CallExpired();

        foreach (var id in _dead)
            _timers.Remove(id);
        _dead.Clear();
        _lastFrameTime = now;
    }

    /// <summary>Uses a copy of the ids, since callbacks create timers and may reset the manager.</summary>
    private void Step(float deltaTime)
    {
        var ids = KilnEngine.Pool<uint>.List.New(_timers.Count);
        ids.AddRange(_timers.Keys);
        foreach (var id in ids)
        {
            if (!_timers.TryGetValue(id, out var timer))
                continue;
            if (timer.Update(deltaTime))
                _expired.Add(id);
            if (timer.IsDead)
                _dead.Add(id);
        }

        KilnEngine.Pool<uint>.List.Free(ids);
    }

    private void CallExpired()
    {
        for (var i = 0; i < _expired.Count; i++)
        {
            if (_timers.TryGetValue(_expired[i], out var timer))
                Guard.Run(static timer => timer.CallExpired(), timer);
            else
                Log.Error("Error!!!Can not find timer by id: " + _expired[i]);
        }

        _expired.Clear();
    }
}
