using Hearth;
using Tessel;

namespace Loom.Runtime;

/// <summary>Holds the graphs of level events, and evaluates their start nodes once per frame.</summary>
/// <remarks>Scripts add and remove graphs; a scene switch removes none.</remarks>
[ScriptVisible]
public class LoomManager : zr.Singleton<LoomManager>
{
    /// <summary>The table archive finds files by name alone.</summary>
    private const string PathPrefix = "Assets/Res/DB/Lom/data_lom_";

    // Copies for iteration, since an action may change the table and the groups.
    private readonly List<NodeGroup> _tickedGroups = [];
    private readonly List<uint> _tickedIds = [];

    private IConditionCreator? _conditionCreator;
    private IActionCreator? _actionCreator;

    public OrderedDictionary<string, NodeGroup> NodeGroups { get; } = [];

    private static int LevelId => DataManager.Instance.Data.BaseInfo.LevelId;

    public void Update()
    {
        // A script that calls this from a node would run that node forever.
        if (_tickedGroups.Count > 0)
            return;

        _tickedGroups.AddRange(NodeGroups.Values);
        foreach (var group in _tickedGroups)
        {
            _tickedIds.AddRange(group.StartNodes.Keys);
            foreach (var id in _tickedIds)
                Tick(group, id);
            _tickedIds.Clear();
        }

        _tickedGroups.Clear();
    }

    /// <inheritdoc cref="LoadNodeGroupByJson"/>
    public NodeGroup? LoadNodeGroup(string key) => LoadNodeGroupByJson($"{PathPrefix}{key}.json");

    /// <summary>Reads a group and registers it under its own id, replacing any other. Null without a readable graph.</summary>
    /// <exception cref="Newtonsoft.Json.JsonException">The file is damaged; no group is replaced.</exception>
    public NodeGroup? LoadNodeGroupByJson(string path)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        if (zr.DBManager.Instance.LoadDBFile(name) is not { Length: > 0 } text
            || NodeGroupJson.Read(text, name, new FileSerializerProcessor()) is not { } group)
            return null;

        RemoveNodeGroup(group.Id);
        InitNodeGroup(group);
        AddNodeGroup(group.Id, group);
        return group;
    }

    [ScriptHidden]
    public void InitNodeGroup(NodeGroup group)
    {
        foreach (var id in group.StartNodes.Keys.ToArray())
            group.GetStartNode(id)?.Init();
    }

    /// <exception cref="ArgumentException">The key is taken.</exception>
    public void AddNodeGroup(string key, NodeGroup group) => NodeGroups.Add(key, group);

    public NodeGroup? GetNodeGroup(string key) => NodeGroups.GetValueOrDefault(key);

    public void RemoveNodeGroup(string key)
    {
        GetNodeGroup(key)?.Destroy();
        NodeGroups.Remove(key);
    }

    public void RemoveNodeGroup(NodeGroup group)
    {
        group.Destroy();
        NodeGroups.Remove(group.Id);
    }

    public void ClearAllNodeGroups()
    {
        foreach (var group in NodeGroups.Values.ToArray())
            group.Destroy();
        NodeGroups.Clear();
    }

    /// <summary>Makes the node run with the next tick. A missing id is no error: a node that runs once is deleted afterwards.</summary>
    public void ActiveNode(string key, uint id)
    {
        if (GetNodeGroup(key) is { } group)
            group.GetStartNode(id)?.Active = true;
        else
            GameDebug.LogError("Cannot find node group " + key);
    }

    /// <summary>Makes a node of the current level's graph run with the next tick. Does nothing without a level.</summary>
    public void ActiveLevelNode(uint id)
    {
        if (LevelId > 0)
            ActiveNode(GetRunningTslKey(), id);
    }

    public string GetRunningTslKey() => FormattableString.Invariant($"tsl{LevelId}");

    public void RegistConditionCreator(IConditionCreator? creator) => _conditionCreator = creator;

    public IConditionCreator? GetConditionCreator() => _conditionCreator;

    public void RegistActionCreator(IActionCreator? creator) => _actionCreator = creator;

    public IActionCreator? GetActionCreator() => _actionCreator;

    private static void Tick(NodeGroup group, uint id)
    {
        if (group.GetStartNode(id) is not { } node)
            return;

        try
        {
            if (node.Update() == NodeStatus.SUCCESS && node.NodeMode == StartNodeMode.ONCE)
                group.RemoveStartNode(node);
        }
        catch (Exception failure)
        {
            GameDebug.LogException($"start node {id} of {group.Id}", failure);
        }

        node.Active = false;
    }
}
