using Timer = Utils.Timer;

namespace Guide;

/// <summary>Timers that call only when their time has run out.</summary>
internal static class GuideTimer
{
    /// <summary>The time is rounded down to whole milliseconds.</summary>
    public static Timer After(float seconds, Action action) => new((int)(seconds * 1000), false, float.PositiveInfinity, _ => action());

    public static Timer Every(int milliseconds, Action action) => new(milliseconds, true, float.PositiveInfinity, _ => action());
}
