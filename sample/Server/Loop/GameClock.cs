using System.Diagnostics;

namespace Kiln.Sample.Server;

/// <summary>The clock of the game. It starts with the machine's time, and runs by itself until a <see cref="Lockstep"/> takes over.</summary>
[Service]
public sealed class GameClock
{
    /// <summary>Hours east of Greenwich; the server's days begin in this time zone.</summary>
    public const int ZoneHours = 8;

    private readonly Stopwatch _running = Stopwatch.StartNew();
    private long _base = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Milliseconds since 1970; never goes back.</summary>
    public long Now => _base + _running.ElapsedMilliseconds;

    /// <summary>Seconds since 1970.</summary>
    public long Seconds => Now / 1000;

    public long Today => DayOf(Seconds);

    /// <summary>Days since 1970, in the server's zone.</summary>
    public static long DayOf(long seconds) => (seconds + ZoneHours * TimeSpan.SecondsPerHour) / TimeSpan.SecondsPerDay;

    /// <summary>The moment this many seconds ahead, or back if negative.</summary>
    public long In(float seconds) => Now + (long)MathF.Round(seconds * 1000);

    internal void Stop() => _running.Stop();

    /// <summary>Moves a stopped clock forward, never back.</summary>
    internal void MoveTo(long moment) => _base += Math.Max(0, moment - Now);
}
