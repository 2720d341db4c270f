using System.Numerics;
using Hearth;

namespace Tessel.Path;

/// <summary>A chain of points that units can be bound to. Paths exist only while a level is edited.</summary>
public partial class PathInfo : ICloneableTo
{
    public Vector3 Position;
    public int Id = 1;
    public string? PathName;

    /// <summary>The designer's note.</summary>
    public string? Comment;

    public List<PathNode> Nodes = [];

    /// <summary>An editor shows the path as a curve if it has more than two points.</summary>
    public bool Smooth = true;

    /// <summary>Stored, but not used.</summary>
    public bool BindExclusive;

    /// <summary>Name of the parent object of all paths.</summary>
    public static string RootSceneObjectName => "Paths";

    /// <summary>The object that shows the path in an editor.</summary>
    public SceneObject? EditedObject { get; set; }

    public string GenericName => FormattableString.Invariant($"{GetType().Name}{Id}");

    /// <summary>The origin of the points' local positions.</summary>
    internal Vector3 Origin => EditedObject.IsAlive() ? EditedObject.Transform.Position : Position;

    public void AddNode(PathNode? node)
    {
        if (node == null)
            return;
        Nodes.Add(node);
        Announce(PathEvent.ADD_NODE, Nodes.Count - 1);
    }

    /// <summary>Inserts a moved copy before the point; null if there is no such point.</summary>
    public PathNode? CopyNode(int index, Vector3 offset)
    {
        if (index >= Nodes.Count)
            return null;

        var copy = DataHelper.DeepCopyObject(Nodes[index], new PathNode(this))!;
        copy.LocalPosition += offset;
        Nodes.Insert(index, copy);
        Announce(PathEvent.ADD_NODE, index);
        return copy;
    }

    public void RemoveNode(int index)
    {
        Nodes.RemoveAt(index);
        Announce(PathEvent.DELETE_NODE, index);
    }

    /// <summary>The points are added to the target's own. The target keeps its values of Smooth and BindExclusive.</summary>
    public virtual object CloneTo(object? target)
    {
        var copy = target as PathInfo ?? new PathInfo();
        (copy.Position, copy.Id, copy.PathName, copy.Comment) = (Position, Id, PathName, Comment);
        copy.Nodes.AddRange(Nodes.ConvertAll(node => new PathNode(copy) { LocalPosition = node.LocalPosition }));
        return copy;
    }

    /// <summary>Size of an editor's handles at this position.</summary>
    public virtual float GetHandleSize(Vector3 position) => 1;

    /// <summary>Copies the designer's changes from the object.</summary>
    public void RefreshSceneObjectInfo()
    {
        if (EditedObject is { } shown)
            (PathName, Position) = (shown.Name, shown.Transform.Position);
    }

    /// <summary>Updates the object from the path.</summary>
    public void LoadFromData()
    {
        if (EditedObject is not { } shown)
            return;
        shown.Transform.Position = Position;
        if (!string.IsNullOrEmpty(PathName))
            shown.Name = PathName;
    }

    /// <summary>Called after the path was changed or loaded.</summary>
    public void OnValidate()
    {
        DataManager.Instance.Init();
        ValidateId();
    }

    /// <summary>Registers the path, with an id above the largest if its own is taken.</summary>
    public void ValidateId()
    {
        var registry = PathManager.Instance;
        var holder = registry.GetPath(Id);
        if (holder == this)
            return;
        if (holder != null)
            Id = registry.MaxId + 1;
        registry.AddPath(this);
    }

    private void Announce(PathEvent change, int index) =>
        ClientEventManager<PathEvent>.Instance.FireEvent(change, new ClientEventParamArgs([Id, index]));
}

/// <summary>One point of a path.</summary>
public class PathNode(PathInfo? owner)
{
    public Vector3 LocalPosition;

    public PathNode() : this(null) { }

    /// <summary>A property, not a field, so that a deep copy of the point does not copy its path.</summary>
    public PathInfo? parent { get; set; } = owner;

    /// <summary>Position in the world.</summary>
    public Vector3 Position
    {
        get => LocalPosition + (parent?.Origin ?? default);
        set => LocalPosition = value - (parent?.Origin ?? default);
    }
}
