using Hearth;

namespace zr;

/// <summary>The instance that the player is in.</summary>
[ScriptVisible]
public partial class InstanceManager : Singleton<InstanceManager>
{
    /// <summary>None outside an instance.</summary>
    public DBInstance.InstanceInfo? InstanceInfo { get; protected set; }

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
