using Hearth;

namespace zr;

/// <summary>Holds the time that the last heartbeat took.</summary>
[ScriptVisible]
public class PingTime : Singleton<PingTime>
{
    /// <summary>Round trip in seconds; 0 before the first answer.</summary>
    public float DelayTime { get; set; }
}
