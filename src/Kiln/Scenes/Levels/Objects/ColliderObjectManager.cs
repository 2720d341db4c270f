/*
 * Creates, finds and removes trigger volumes, and remembers the ids of those that were set off.
 * Volumes come from the bulk creation at level start nodes marked SpawnDirectly, from a request by
 * id, or from a finished task; all three pass through CreateColliderObject(Collider), which
 * decides whether the volume may exist. ColliderObjectBehaviour reports back through
 * TriggerColliderObject.
 */
using Hearth;
using Collider = Tessel.Collider;

namespace zr.Dungeon;

/// <summary>Holds the level's trigger volumes, and knows which of them have been triggered.</summary>
[ScriptVisible]
public class ColliderObjectManager : LevelObjectManager<ColliderObjectManager, Collider, ColliderObject>
{
    private const string Kind = "collider";

    /// <summary>Volumes triggered since the last scene switch began.</summary>
    public readonly List<int> mTriggeredColliderObjectIds = [];

    public ColliderObjectManager() : base(Kind) => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.TASK_FINISHED, OnTaskFinished);

    public OrderedDictionary<int, ColliderObject> ColliderObjects => Held;

    public void CreateAllColliderObjects()
    {
        // Volumes whose task is not done are turned down here without a message; OnTaskFinished
        // tries them again.
        foreach (var node in Nodes(Kind).Where(node => node.SpawnDirectly))
            CreateColliderObject(node);
    }

    /// <summary>Null if the volume already exists, is used up, or still waits for its task.</summary>
    public ColliderObject? CreateColliderObject(Collider node)
    {
        if (!IsFree(node.Id) || (node.LifeTime == Collider.ETypeLifeTime.ONCE && mTriggeredColliderObjectIds.Contains(node.Id)))
            return null;
        // The checks come before the constructor because that already builds the volume in the
        // scene.
        return node.PreMainTaskId == 0 || TaskHelper.MainTaskIsPassed(node.PreMainTaskId) ? Hold(new ColliderObject(node)) : null;
    }

    public ColliderObject? CreateColliderObject(int id)
    {
        if (FindNode(id) is { } node)
            return CreateColliderObject(node);
        // Only an unknown id is logged. A null from the overload above passes without a message.
        GameDebug.LogError($"Create collider object error, id {id} can not find!!!");
        return null;
    }

    public ColliderObject? GetColliderObject(int id) => Held.GetValueOrDefault(id);

    public ColliderObjectBehaviour? GetColliderObjectBehaviour(int id) =>
        GetColliderObject(id)?.BindSceneObject is { } root && root.IsAlive() ? root.GetComponent<ColliderObjectBehaviour>() : null;

    /// <summary>The volumes that auto-fight walks to.</summary>
    public List<ColliderObject> GetNeedNavigateColliderObjects() => [.. Held.Values.Where(volume => volume.NeedNavigate)];

    public void TriggerColliderObject(int id)
    {
        // The volume need not be held any more: a ONCE volume is removed before its id is reported
        // here.
        if (!mTriggeredColliderObjectIds.Contains(id))
            mTriggeredColliderObjectIds.Add(id);
    }

    public void RemoveColliderObject(int id) => Remove(id);

    public void RemoveAllColliderObjects() => RemoveAll();

    protected override void OnSceneSwitch()
    {
        base.OnSceneSwitch();
        // From here on, ONCE volumes can be created again.
        mTriggeredColliderObjectIds.Clear();
    }

    private void OnTaskFinished(CEventBaseArgs? args)
    {
        if (args?.arg is not uint task)
            return;
        // CreateColliderObject asks TaskHelper again, so the task must already count as passed
        // when this event arrives.
        foreach (var node in Tessel.DataManager.Instance.Data.NodesOf<Collider>().Where(node => node.PreMainTaskId == task))
            CreateColliderObject(node);
    }
}
