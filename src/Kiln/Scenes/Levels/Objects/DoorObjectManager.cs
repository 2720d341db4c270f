using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Holds the level's doors. They must be built after the level file is loaded, which opens all areas.</summary>
[ScriptVisible]
public class DoorObjectManager() : LevelObjectManager<DoorObjectManager, Door, DoorObject>(Kind)
{
    private const string Kind = "door";

    public OrderedDictionary<int, DoorObject> DoorObjects => Held;

    /// <summary>Without those that a level event has taken away for good.</summary>
    public void CreateAllDoorObjects()
    {
        foreach (var node in Nodes(Kind))
        {
            if (node.SpawnDirectly && !CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneRemovedDoors, node.Id))
                CreateDoorObject(node);
        }
    }

    /// <summary>None when its id is held.</summary>
    public DoorObject? CreateDoorObject(Door node) => IsFree(node.Id) ? Hold(new DoorObject(node)) : null;

    /// <summary>In place of the one that stands there.</summary>
    public DoorObject? CreateDoorObject(int id)
    {
        Remove(id);
        return FindNode(id) is { } node ? CreateDoorObject(node) : null;
    }

    public DoorObject? GetDoorObject(int id) => Held.GetValueOrDefault(id);

    public void RemoveDoorObject(int id) => Remove(id);

    public void RemoveAllDoorObjects() => RemoveAll();
}
