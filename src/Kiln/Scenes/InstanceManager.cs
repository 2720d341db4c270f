using Hearth;

namespace zr;

/// <summary>The instance that the player is in. Not built yet.</summary>
[ScriptVisible]
public partial class InstanceManager : Singleton<InstanceManager>
{
    /// <summary>None outside an instance.</summary>
    public DBInstance.InstanceInfo? InstanceInfo { get; protected set; }

    /// <summary>0 outside an instance, as the one below.</summary>
    public uint InstanceType => InstanceInfo?.mWarType ?? 0;

    public uint InstanceSubType => InstanceInfo?.mWarSubType ?? 0;

    /// <summary>The player fights by itself.</summary>
    public bool IsAutoFighting { get; set; }

    public void Update()
    {
    }

    public void RegisterAllMessages()
    {
    }

    public void Reset(bool isBreakLine)
    {
    }
}
