using Hearth;

namespace zr;

public partial class Game
{
    private const int TickMilliseconds = 1000;

    /// <summary>The engine's real time when the server's last timestamp came; null before the first.</summary>
    private double? _timestampArrival;
    private Utils.Timer? _clockTick;
    private ulong _timestamp;
    private ulong _serverTime;
    private uint _openTime;
    private uint _mergeTime;

    /// <summary>The Unix epoch in the server's time zone, UTC+8 until the server sends it. A local date is this plus the server's seconds.</summary>
    public DateTime Converted { get; private set; } = DateTime.UnixEpoch.AddHours(8);

    /// <summary>Time zone as hhmm, with a sign: 800 is UTC+8.</summary>
    public int TimeZone { get; private set; }

    /// <summary>Server time in milliseconds; 0 before the first timestamp.</summary>
    public ulong ServerTimeMS => _timestampArrival is { } arrival
        ? _serverTime = _timestamp + (ulong)((Application.Clock.ExactRealTime - arrival) * 1000)
        : 0;

    /// <summary>Server time in seconds; 0 before the first timestamp.</summary>
    public uint ServerTime => (uint)(ServerTimeMS / 1000);

    public uint ServerOpenTime => _openTime;

    public DateTime ServerOpenDateTime => _openTime == 0 ? DateTime.Now : Converted.AddSeconds(_openTime);

    public uint MergeServerTime => _mergeTime;

    public DateTime MergeServerDateTime => Converted.AddSeconds(_mergeTime);

    public int TimeZoneHour() => TimeZone / 100;

    public int TimeZoneMin() => TimeZone % 100;

    /// <summary>The server's local date and time; the device's until the server has sent its time.</summary>
    public DateTime GetServerDateTime() => ServerTime is > 0 and var seconds ? Converted.AddSeconds(seconds) : DateTime.Now;

    /// <summary>Whole days from the server's opening to the last server time that was read; 0 before the opening.</summary>
    public uint GetOpenDay() => (uint)Math.Max(0, ((long)(_serverTime / 1000) - _openTime) / TimeSpan.SecondsPerDay);

    public void UpdateServerTime(float deltaTime)
    {
        _ = ServerTimeMS;
        ClientEventMgr.Fire(ClientEvent.CE_SERVER_TIME_CHANGED);
    }

    internal void SetServerTime(ulong milliseconds)
    {
        _timestamp = _serverTime = milliseconds;
        _timestampArrival = Application.Clock.ExactRealTime;
    }

    internal void StartClockTick()
    {
        _clockTick?.Destroy();
        _clockTick = new Utils.Timer(TickMilliseconds, true, float.PositiveInfinity, UpdateServerTime);
    }

    /// <summary>West of Greenwich, both the hours and the minutes of the zone are negative.</summary>
    private void SetOpenTime(uint open, uint merge, int zone)
    {
        (_openTime, _mergeTime, TimeZone) = (open, merge, zone);
        Converted = DateTime.UnixEpoch.AddHours(zone / 100).AddMinutes(zone % 100);
    }
}
