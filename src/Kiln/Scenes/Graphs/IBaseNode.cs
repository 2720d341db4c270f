using System.Numerics;

namespace Loom.Runtime;

/// <summary>Result of evaluating a node.</summary>
public enum NodeStatus : byte
{
    /// <summary>The check failed, and nothing ran.</summary>
    NONE = 0,
    RUNNING = 1,
    SUCCESS = 2,
    FAIL = 3,
}

/// <summary>Base of all nodes of a level's event graph. A node's public fields are the keys of the graph files.</summary>
public abstract class IBaseNode
{
    /// <summary>Position in an editor.</summary>
    public Vector2 EditorPos;

    /// <summary>Result of the last evaluation, for display; the next evaluation does not depend on it.</summary>
    public NodeStatus Status { get; set; }

    public virtual void OnInit() { }

    public virtual void OnDestroy() { }
}
