using System.Numerics;

namespace Loom.Runtime;

/// <summary>What came of a node's evaluation.</summary>
public enum NodeStatus : byte
{
    /// <summary>Its check failed, and nothing ran.</summary>
    NONE = 0,
    RUNNING = 1,
    SUCCESS = 2,
    FAIL = 3,
}

/// <summary>Base of all nodes of a level's event graph. A node's public fields are the keys of the graph files.</summary>
public abstract class IBaseNode
{
    /// <summary>Where an editor shows it.</summary>
    public Vector2 EditorPos;

    /// <summary>Of the last evaluation, for whoever watches; evaluation never reads it.</summary>
    public NodeStatus Status { get; set; }

    public virtual void OnInit() { }

    public virtual void OnDestroy() { }
}
