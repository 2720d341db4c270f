/*
 * Each Update takes the elapsed seconds off a millisecond countdown, settles whether the timer
 * dies or begins another round, and only then invokes the callbacks.
 */
namespace Utils;

/// <summary>A countdown in milliseconds that stays exact even over days, unlike <see cref="Timer"/>.</summary>
public class DecimalTimer(decimal time, bool loop, decimal detalTime)
{
    public delegate void DetalCallback(decimal remainTime);
    public delegate void DetalCallbackEx(decimal remainTime, DecimalTimer timer);
    public delegate void DetalCallbackEx2(decimal remainTime, decimal trueDeltaTime);

    private readonly decimal _time = time;
    private decimal _lastCallback = time;

    public decimal Remain { get; private set; } = time;
    public bool IsDead { get; private set; }
    public bool Pause { get; set; }
    public DetalCallback? CallBackFunc { get; set; }
    public DetalCallbackEx? CallBackFuncEx { get; set; }
    public DetalCallbackEx2? CallBackFuncEx2 { get; set; }

    public void Destroy() => IsDead = true;

    /// <summary>Calls back whenever the interval has passed, and at the end.</summary>
    public void Update(decimal seconds)
    {
        if (Pause || IsDead)
            return;
        Remain = Math.Max(0, Remain - seconds * 1000);
        // Strictly more than the interval must have passed: with 1000 ms, an interval of 300 and
        // steps of 0.1 s, the first call comes at 600, not at 700.
        if (Remain > 0 && _lastCallback - Remain <= detalTime)
            return;

        // Taken before the state changes, so that callbacks of a looping timer still receive 0
        // although Remain is already back at the full time.
        var (remaining, passed) = (Remain, _lastCallback - Remain);
        IsDead = Remain == 0 && !loop;
        _lastCallback = Remain = Remain == 0 && loop ? _time : Remain;
        CallBackFunc?.Invoke(remaining);
        CallBackFuncEx?.Invoke(remaining, this);
        CallBackFuncEx2?.Invoke(remaining, passed);
    }
}
