using Hearth;

namespace zr;

/// <summary>Round-trip time of the last heartbeat.</summary>
[ScriptVisible]
public class PingTime : Singleton<PingTime>
{
    /// <summary>Seconds; 0 before the first answer.</summary>
    public float DelayTime { get; set; }
}
