using Hearth;

namespace Utils;

/// <summary>A countdown in milliseconds of real time, which starts when it is created.</summary>
/// <remarks>
/// The first periodic callback comes with the first step that leaves more than the interval,
/// each further one once the remaining time has changed by more than the interval.
/// </remarks>
[ScriptVisible]
public class Timer
{
    public delegate void DetalCallback(float remainTime);
    public delegate void DetalCallbackEx(float remainTime, Timer timer);
    public delegate void DetalCallbackEx2(float remainTime, float trueDeltaTime);

    private static uint _nextId;

    private readonly float _interval;
    private readonly bool _loop;
    private float _time;

    /// <summary>Remaining time at the last periodic callback, or at the start of a further round; 0 before the first callback.</summary>
    private float _lastCallback;

    public Timer(float time, bool loop)
    {
        ID = _nextId++;
        _time = Remain = time;
        _loop = loop;
        TimerManager.GetInstance().RegisterTimer(this);
    }

    public Timer(float time, bool loop, float detalTime, DetalCallback? callback) : this(time, loop)
    {
        _interval = detalTime;
        CallBackFunc = callback;
    }

    public Timer(float time, bool loop, float detalTime, DetalCallbackEx2? callback) : this(time, loop)
    {
        _interval = detalTime;
        CallBackFuncEx2 = callback;
    }

    public Timer(float time, bool loop, float detalTime, DetalCallbackEx? callback, object? userData) : this(time, loop)
    {
        _interval = detalTime;
        CallBackFuncEx = callback;
        UserData = userData;
    }

    public uint ID { get; }
    public float Remain { get; private set; }
    public bool IsDead { get; private set; }
    public bool Pause { get; set; }
    public object? UserData { get; set; }
    public DetalCallback? CallBackFunc { get; private set; }
    public DetalCallbackEx? CallBackFuncEx { get; private set; }
    public DetalCallbackEx2? CallBackFuncEx2 { get; }

    /// <summary>A timer that calls back only when it has run out.</summary>
    [ScriptHidden]
    public static Timer Once(float milliseconds, Action done) => new(milliseconds, false, float.MaxValue, (float _) => done());

    /// <summary>Restarts with another duration; a dead timer stays dead.</summary>
    public void Reset(float time)
    {
        Pause = false;
        _time = Remain = time;
        _lastCallback = 0;
    }

    public void Destroy()
    {
        IsDead = true;
        CallBackFunc = null;
        CallBackFuncEx = null;
    }

    /// <summary>Runs one step for the manager; true if the time has run out.</summary>
    public bool Update(float deltaTime)
    {
        if (Pause || IsDead)
            return false;

        Remain = Math.Max(0, Remain - deltaTime * 1000);
        if (_interval < Math.Abs(Remain - _lastCallback))
        {
            Guard.Run(static timer => timer.CallPeriodic(), this);
            _lastCallback = Remain;
        }
        if (Remain > 0)
            return false;

        if (_loop)
            Remain = _lastCallback = _time;
        else
            (IsDead, _lastCallback) = (true, 0);
        return true;
    }

    internal void CallExpired()
    {
        CallBackFunc?.Invoke(0);
        CallBackFuncEx?.Invoke(0, this);
    }

    private void CallPeriodic()
    {
        CallBackFunc?.Invoke(Remain);
        CallBackFuncEx?.Invoke(Remain, this);
        CallBackFuncEx2?.Invoke(Remain, (_lastCallback == 0 ? _time : _lastCallback) - Remain);
    }

    /// <summary>Minutes and seconds, and from one hour on also hours, with Chinese units.</summary>
    public static string GetFMTTime(float fTime)
    {
        var (hours, minutes, seconds) = Split(fTime);
        return hours < 1 ? $"{minutes:D2}分{seconds:D2}秒" : $"{hours:D2}时{minutes:D2}分{seconds:D2}秒";
    }

    /// <summary>Minutes and seconds, and from one hour on also hours, with colons.</summary>
    public static string GetFMTTime2(float fTime)
    {
        var (hours, minutes, seconds) = Split(fTime);
        return hours < 1 ? $"{minutes:D2}:{seconds:D2}" : $"{hours:D2}:{minutes:D2}:{seconds:D2}";
    }

    public string GetFMTRemainTime() => GetFMTTime(Remain);

    public string GetFMTRemainTime2() => GetFMTTime2(Remain);

    private static (long Hours, long Minutes, long Seconds) Split(float milliseconds) =>
        zr.Maths.TimeTraslateHMS.Split((long)(milliseconds / 1000));
}
