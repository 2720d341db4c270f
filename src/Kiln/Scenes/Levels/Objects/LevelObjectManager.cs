using Tessel;

namespace zr.Dungeon;

/// <summary>Base of the managers of the level's objects: they build them from the current level data and keep them by id.</summary>
/// <remarks>The objects die with their scene, so a scene switch removes any that the scripts have left.</remarks>
public abstract class LevelObjectManager<TSelf, TNode, TObject> : Singleton<TSelf>
    where TSelf : class, new()
    where TNode : BaseGenericNode
    where TObject : ILevelObject
{
    private readonly string _kind;

    /// <param name="kind">Name of these objects in the log.</param>
    protected LevelObjectManager(string kind)
    {
        _kind = kind;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, _ => OnSceneSwitch());
    }

    protected OrderedDictionary<int, TObject> Held { get; } = [];

    protected virtual void OnSceneSwitch() => RemoveAll();

    /// <summary>The level's nodes of this kind, in the order of the file.</summary>
    /// <param name="nodeName">Name of a missing node in the log.</param>
    protected IEnumerable<TNode> Nodes(string nodeName)
    {
        foreach (var node in DataManager.Instance.Data.GetData<TNode>().Data.Values)
        {
            if (node is TNode own)
                yield return own;
            else
                GameDebug.LogError($"Create all {_kind} objects error, {nodeName} is null!!!");
        }
    }

    protected static TNode? FindNode(int id) => DataManager.Instance.Data.GetNode<TNode>(id);

    /// <summary>False, with an error in the log, if the id is taken.</summary>
    protected bool IsFree(int id, string step = "Create")
    {
        if (Held.ContainsKey(id))
            GameDebug.LogError($"{step} {_kind} object error, id {id} has already exist!!!");
        return !Held.ContainsKey(id);
    }

    /// <summary>An object whose id is taken is returned but not kept.</summary>
    protected TObject Hold(TObject made, string step = "Add")
    {
        if (IsFree(made.Id, step))
            Held.Add(made.Id, made);
        return made;
    }

    protected void Remove(int id)
    {
        if (Held.Remove(id, out var held))
            held.CleanUp();
    }

    protected void RemoveAll()
    {
        while (Held.Count > 0)
            Remove(Held.GetAt(0).Key);
    }
}
