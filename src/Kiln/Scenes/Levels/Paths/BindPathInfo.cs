using Tessel.Path;

namespace Tessel;

/// <summary>A node that can be bound to a path.</summary>
internal interface IPathBound
{
    BindPathInfo? BoundPath { get; }
}

/// <summary>The path that a unit is bound to, with what it does at each point.</summary>
public partial class BindPathInfo
{
    public int PathId;
    public List<BindPathNode>? NodesState = [];
    public float TotalRunningTime = 5;

    /// <summary>Never stored.</summary>
    public BaseGenericNode? Parent { get; set; }

    public PathInfo? Path => PathManager.Instance.GetPath(PathId);
}

/// <summary>What a unit does at one point of its path.</summary>
public partial class BindPathNode
{
    public float StayTime;
    public List<string>? StayStates = [];
    public string? ToNextNodeState;
}
