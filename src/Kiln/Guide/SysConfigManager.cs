using Hearth;

namespace zr;

/// <summary>Which systems of the game are open to the player.</summary>
[ScriptVisible]
public partial class SysConfigManager : Singleton<SysConfigManager>
{
    /// <summary>The answer before the server has told which are open.</summary>
    public bool CheckSysHasOpened(uint sysId, bool needTips = false) => false;

    /// <summary>Whether a newly opened system waits to be shown.</summary>
    public bool IsWaiting() => false;

    public void RegisterAllMessages()
    {
    }

    public void Reset()
    {
    }
}
