namespace zr;

/// <summary>Which of the game's systems are open to the player.</summary>
public partial class SysConfigManager : Singleton<SysConfigManager>
{
    private readonly HashSet<uint> _open = [];

    public bool CheckSysHasOpened(uint sysId) => _open.Contains(sysId);
}
