using Hearth;

namespace zr;

/// <summary>What client data is about; the server does not look into it.</summary>
public enum CustomDataType
{
    WorldMapLock = 0,
    TargetSysLock = 1,
    WorldBossExpEnter = 2,
    IsOpenSysMount = 3,
    GodEquipPosUnlock = 4,
    SceneObjectPlayedAnimation = 5,
    WorldBossLevelZero = 6,
    SceneRemovedDoors = 7,
    SceneRemovedNpcs = 8,
    ShowLoveTaskState = 9,
    NotAutoFireSkillList = 10,
}

/// <summary>Small client data that the server keeps. Not built yet.</summary>
[ScriptVisible]
public class CustomDataMgr : Singleton<CustomDataMgr>
{
    public void Reset()
    {
    }

    public void RegisterMessages()
    {
    }

    public List<int> GetCustomData(CustomDataType type) => [];
}
