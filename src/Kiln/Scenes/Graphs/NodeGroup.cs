using System.Numerics;
using Hearth;

namespace Loom.Runtime;

/// <summary>One graph: the start nodes of a level's events, by id.</summary>
[ScriptVisible]
public class NodeGroup
{
    /// <summary>The key under which a loaded group is registered.</summary>
    public string Id = "";

    public string? Comment;

    // The editor's last view of the graph.
    public float Zoom = 1;
    public uint HandleSize = 12;
    public Vector2 PanOffset;
    public uint PopupStartNodeId;

    public OrderedDictionary<uint, StartNode> StartNodes { get; } = [];

    /// <summary>Uses the id after the largest.</summary>
    public StartNode CreateStartNode() => CreateStartNode(StartNodes.Keys.DefaultIfEmpty().Max() + 1);

    /// <inheritdoc cref="AddStartNode"/>
    public StartNode CreateStartNode(uint id)
    {
        var node = new StartNode { Id = id };
        AddStartNode(id, node);
        return node;
    }

    /// <exception cref="ArgumentException">The id is taken.</exception>
    public void AddStartNode(uint id, StartNode node) => StartNodes.Add(id, node);

    public bool HasStartNode(uint id) => StartNodes.ContainsKey(id);

    public StartNode? GetStartNode(uint id) => StartNodes.GetValueOrDefault(id);

    public void RemoveStartNode(uint id)
    {
        GetStartNode(id)?.Destroy();
        StartNodes.Remove(id);
    }

    /// <summary>Ignores a node of another group.</summary>
    public void RemoveStartNode(StartNode node)
    {
        if (!StartNodes.ContainsValue(node))
            return;
        node.Destroy();
        StartNodes.Remove(node.Id);
    }

    public void Destroy()
    {
        foreach (var node in StartNodes.Values.ToArray())
            node.Destroy();
        StartNodes.Clear();
    }
}
