using System.Runtime.InteropServices;

namespace Hearth;

public sealed partial class Transform
{
    private Transform? _parent;
    private List<Transform>? _children;

    /// <summary>Setting it keeps the local values; see <see cref="SetParent"/> for the world pose.</summary>
    public Transform? Parent
    {
        get => _parent;
        set => SetParent(value);
    }

    public Transform Root => _parent is null ? this : _parent.Root;

    public int ChildCount => _children?.Count ?? 0;

    /// <summary>The children, for loops without callbacks, which might move some of them.</summary>
    internal ReadOnlySpan<Transform> Children => CollectionsMarshal.AsSpan(_children);

    /// <summary>Position among the siblings. In the interface, later siblings are above earlier ones.</summary>
    public int SiblingIndex
    {
        get => _parent is null ? SceneObject.RootIndex : _parent._children!.IndexOf(this);
        set
        {
            if (_parent is null)
                SceneObject.RootIndex = value;
            else
                MoveWithin(_parent._children!, this, value);
            _parent?.SceneObject.TellChildrenChanged();
        }
    }

    public Transform GetChild(int index) => _children![index];

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Moves this object below another one, or to the scene's roots. A forbidden move logs an error.</summary>
    public void SetParent(Transform? parent, bool keepWorldPose = false)
    {
        if (parent == _parent || !SceneObject.CanMoveBelow(parent?.SceneObject))
            return;
        var oldParent = _parent;
        var (position, rotation, scale) = keepWorldPose ? (Position, Rotation, WorldScale) : default;

        Leave();
        Join(parent);
        if (keepWorldPose)
            SetWorldPose(position, rotation, scale);
        Rect?.OnParentChanged(keepWorldPose);
        SceneObject.FollowParent(oldParent?.SceneObject, parent?.SceneObject);
    }

    /// <summary>True for the ancestor itself and for everything below it.</summary>
    public bool IsBelow(Transform ancestor)
    {
        for (var at = this; at is not null; at = at._parent)
        {
            if (at == ancestor)
                return true;
        }
        return false;
    }

    /// <summary>Finds a direct child by name, or a descendant by path ("A/B/C"), even if inactive.</summary>
    public Transform? Find(string path) => Find(path.AsSpan());

    public void DetachChildren()
    {
        using var children = new Snapshot<Transform>();
        children.Items.AddRange(Children);
        foreach (var child in children.Items)
            child.SetParent(null);
    }

    /// <summary>Destroys all children at the end of the frame.</summary>
    public void DestroyChildren()
    {
        foreach (var child in Children)
            Destroy(child.SceneObject);
    }

    internal static void MoveWithin<T>(List<T> siblings, T item, int index)
    {
        siblings.Remove(item);
        siblings.Insert(Math.Clamp(index, 0, siblings.Count), item);
    }

    /// <summary>Removes the object from its parent or the roots. Its last world pose can still be read.</summary>
    internal void Leave()
    {
        UpdateWorld();
        if (_parent is null)
            SceneObject.LeaveRoots();
        else
            _parent.Drop(this);
        var parent = _parent;
        _parent = null;
        parent?.SceneObject.TellChildrenChanged();
    }

    private void Drop(Transform child)
    {
        _children!.Remove(child);
        if (_readChild == child)
            _readChild = null;
    }

    private void Join(Transform? parent)
    {
        _parent = parent;
        if (parent is not null)
            (parent._children ??= []).Add(this);
        MarkMoved();
    }

    private Transform? Find(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in Children)
        {
            if (!name.SequenceEqual(child.SceneObject.Name))
                continue;
            if ((slash < 0 ? child : child.Find(path[(slash + 1)..])) is { } found)
                return found;
        }
        return null;
    }
}
