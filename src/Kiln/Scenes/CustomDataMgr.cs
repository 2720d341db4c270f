using Hearth;
using Net;

namespace zr;

/// <summary>Topics of the client's data; the server does not interpret them.</summary>
[ScriptVisible]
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

/// <summary>Lists of numbers that matter only to the client, stored on the server between logins.</summary>
/// <remarks>Lists are passed in and out directly, never as copies.</remarks>
[ScriptVisible]
public class CustomDataMgr : Singleton<CustomDataMgr>
{
    /// <summary>Objects with this id or a higher one share their values with those of the next scene.</summary>
    private const int ObjectsPerScene = 1000;

    private readonly Dictionary<CustomDataType, List<int>> _lists = [];

    public void RegisterMessages() => Game.Instance.On<S2CPlayerClientData>(OnMsgPlayerClientData);

    public void Reset() => _lists.Clear();

    /// <summary>Replaces all lists; if a type comes twice, the later list wins.</summary>
    public void OnMsgPlayerClientData(S2CPlayerClientData message)
    {
        _lists.Clear();
        foreach (var setting in message.settings)
            _lists[(CustomDataType)setting.type] = setting.vals;
        ClientEventMgr.Fire(ClientEvent.CE_CUSTOM_DATA_UPDATE);
    }

    /// <summary>Replaces the type's list.</summary>
    public void AddCustomData(CustomDataType dataType, List<int> data, bool bPutServer)
    {
        _lists[dataType] = data;
        if (bPutServer)
            PutCustomoData(dataType);
    }

    /// <summary>If the value is already in the list, nothing changes and nothing is sent.</summary>
    public void AddCustomData(CustomDataType dataType, int value, bool bPutServer)
    {
        var list = _lists.GetOrNew(dataType);
        if (list.Contains(value))
            return;

        list.Add(value);
        if (bPutServer)
            PutCustomoData(dataType);
    }

    public void RemoveCustomData(CustomDataType dataType, int value, bool bPutServer)
    {
        if (_lists.TryGetValue(dataType, out var list) && list.Remove(value) && bPutServer)
            PutCustomoData(dataType);
    }

    /// <summary>The list of open places on the world map is never empty: one is open from the start.</summary>
    public List<int> GetCustomData(CustomDataType type)
    {
        var list = _lists.GetValueOrDefault(type) ?? [];
        if (type == CustomDataType.WorldMapLock && list.Count == 0)
            list.Add((int)GameConstHelper.GetUint("GAME_DEFAULT_UNLOCK_DUNGEON"));
        return list;
    }

    public bool IsExistCustomData(CustomDataType type, int value) => GetCustomData(type).Contains(value);

    /// <summary>Sends the type's whole list to the server, if there is one.</summary>
    public void PutCustomoData(CustomDataType dataType)
    {
        if (!_lists.TryGetValue(dataType, out var list))
            return;

        var setting = new PkgPlayerClientData { type = (uint)dataType };
        setting.vals.AddRange(list);
        NetClient.BaseClient.Send(new C2SPlayerClientData { setting = setting });
    }

    /// <summary>The value that identifies an object of the current scene.</summary>
    public int GetSceneObjectCustomValue(int id) => unchecked(id + (int)SceneHelp.Instance.CurSceneID * ObjectsPerScene);

    public bool IsExistSceneObjectId(CustomDataType type, int id) => IsExistCustomData(type, GetSceneObjectCustomValue(id));

    public void AddSceneObjectData(CustomDataType dataType, int id, bool bPutServer) =>
        AddCustomData(dataType, GetSceneObjectCustomValue(id), bPutServer);
}
