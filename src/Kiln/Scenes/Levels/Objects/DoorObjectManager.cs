using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Holds the level's doors. Build them after loading the level file, since that opens all areas.</summary>
[ScriptVisible]
public class DoorObjectManager() : LevelObjectManager<DoorObjectManager, Door, DoorObject>(Kind)
{
    private const string Kind = "door";

    public OrderedDictionary<int, DoorObject> DoorObjects => Held;

    /// <summary>Skips doors that a level event has removed for good.</summary>
    public void CreateAllDoorObjects()
    {
        foreach (var node in Nodes(Kind))
        {
            if (node.SpawnDirectly && !CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneRemovedDoors, node.Id))
                CreateDoorObject(node);
        }
    }

    /// <summary>Null if the id is taken.</summary>
    public DoorObject? CreateDoorObject(Door node) => IsFree(node.Id) ? Hold(new DoorObject(node)) : null;

    /// <summary>Builds the level's door with this id, replacing an existing one.</summary>
    public DoorObject? CreateDoorObject(int id)
    {
        Remove(id);
        return FindNode(id) is { } node ? CreateDoorObject(node) : null;
    }

    public DoorObject? GetDoorObject(int id) => Held.GetValueOrDefault(id);

    public void RemoveDoorObject(int id) => Remove(id);

    public void RemoveAllDoorObjects() => RemoveAll();
}
