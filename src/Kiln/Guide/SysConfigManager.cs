using Hearth;

namespace zr;

/// <summary>Which systems of the game are open to the player. What the server tells of it is not read yet.</summary>
[ScriptVisible]
public partial class SysConfigManager : Singleton<SysConfigManager>
{
    /// <summary>Closed until the server has told which are open.</summary>
    public bool CheckSysHasOpened(uint sysId, bool needTips = false) => false;

    /// <summary>Whether the patch that the system needs is there; an unknown system needs none.</summary>
    public bool CheckSysHasDownloaded(uint sysId, out int patchId)
    {
        patchId = DBSysConfig.Instance?.GetConfigById(sysId)?.PatchId ?? -1;
        if (patchId != -1)
            return zpatch.ZPatchManager.Instance.IsPatchDownloaded(patchId);
        GameDebug.LogError("CheckSysHasDownloaded Invalid sys_id == " + sysId);
        return true;
    }

    /// <summary>Whether a newly opened system waits to be shown.</summary>
    public bool IsWaiting() => false;

    public void RegisterAllMessages()
    {
    }

    public void Reset()
    {
    }
}
