namespace zr;

/// <summary>Locks on the buttons of closed systems.</summary>
public partial class LockIconDataMgr : Singleton<LockIconDataMgr>
{
    public void HandleLockIcon(uint systemId) => SysConfigManager.Instance.CheckSysHasOpened(systemId, true);

    public void Reset()
    {
    }
}
