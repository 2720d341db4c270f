using Tessel.Path;

namespace Tessel;

/// <summary>Changes to a path's points. The event carries the path's id and the point's index.</summary>
public enum PathEvent : byte
{
    ADD_NODE = 0,
    DELETE_NODE = 1,
}

/// <summary>A node that can be bound to a path.</summary>
internal interface IPathBound
{
    BindPathInfo? BoundPath { get; }
}

/// <summary>The path that a unit is bound to, and the unit's behaviour at each point.</summary>
public class BindPathInfo : ICloneableTo
{
    private const int NoPath = -1;

    public int PathId;
    public List<BindPathNode>? NodesState = [];
    public float TotalRunningTime = 5;

    private bool _followsEdits;

    /// <summary>Never stored.</summary>
    public BaseGenericNode? Parent { get; set; }

    /// <summary>Binding a path adds a state for each point that lacks one.</summary>
    public PathInfo? Path
    {
        get => PathManager.Instance.GetPath(PathId);
        set
        {
            PathId = value?.Id ?? NoPath;
            if (value == null)
                return;

            FollowPathEdits();
            while (States.Count < value.Nodes.Count)
                NotifyAddedNode(States.Count);
        }
    }

    private List<BindPathNode> States => NodesState ??= [];

    /// <summary>From now on, keeps the states in step with the path's points.</summary>
    /// <remarks>Only for records being edited: the event bus never releases its handlers, and the game reads many levels.</remarks>
    public void FollowPathEdits()
    {
        if (_followsEdits)
            return;

        _followsEdits = true;
        ClientEventManager<PathEvent>.Instance.SubscribeClientEvent(PathEvent.ADD_NODE, AddNodeEvent);
        ClientEventManager<PathEvent>.Instance.SubscribeClientEvent(PathEvent.DELETE_NODE, DeleteNodeEvent);
    }

    public void AddNodeEvent(ClientEventBaseArgs? args)
    {
        if (OwnPoint(args) is { } index)
            NotifyAddedNode(index);
    }

    public void DeleteNodeEvent(ClientEventBaseArgs? args)
    {
        if (OwnPoint(args) is { } index)
            NotifyDeletedNode(index);
    }

    /// <summary>A new first point starts empty; any other copies the state previously in its place, or the last one.</summary>
    public void NotifyAddedNode(int index)
    {
        var source = index != 0 && States.Count > 0 ? States[Math.Min(index, States.Count - 1)] : new BindPathNode();
        States.Insert(Math.Min(index, States.Count), (BindPathNode)source.CloneTo(null));
    }

    public void NotifyDeletedNode(int index)
    {
        if (index < States.Count)
            States.RemoveAt(index);
    }

    /// <summary>The states are added to the target's own.</summary>
    public object CloneTo(object? target)
    {
        var copy = target as BindPathInfo ?? new BindPathInfo();
        (copy.PathId, copy.Parent, copy.TotalRunningTime) = (PathId, Parent, TotalRunningTime);
        copy.States.AddRange(States.ConvertAll(state => (BindPathNode)state.CloneTo(null)));
        return copy;
    }

    private int? OwnPoint(ClientEventBaseArgs? args) =>
        args is ClientEventParamArgs { RealParams: [int path, int index] } && path == PathId ? index : null;
}

/// <summary>A unit's behaviour at one point of its path.</summary>
public class BindPathNode : ICloneableTo
{
    public float StayTime;
    public List<string>? StayStates = [];
    public string? ToNextNodeState;

    /// <summary>The names of the states are added to the target's own.</summary>
    public object CloneTo(object? target)
    {
        var copy = target as BindPathNode ?? new BindPathNode();
        (copy.StayTime, copy.ToNextNodeState) = (StayTime, ToNextNodeState);
        (copy.StayStates ??= []).AddRange(StayStates ?? []);
        return copy;
    }
}
