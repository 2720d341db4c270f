namespace zr;

/// <summary>Locks on the buttons of closed systems. Showing them is not built yet.</summary>
public partial class LockIconDataMgr : Singleton<LockIconDataMgr>
{
    public void HandleLockIcon(uint systemId) => SysConfigManager.Instance.CheckSysHasOpened(systemId, true);

    public void Reset()
    {
    }
}
