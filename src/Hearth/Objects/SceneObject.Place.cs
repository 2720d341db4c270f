/*
 * Keeps an object's place consistent: its scene, its position among the roots and the effects of a
 * new parent. Transform.SetParent first asks CanMoveBelow, then relinks the transforms, and calls
 * FollowParent last.
 */
namespace Hearth;

public sealed partial class SceneObject
{
    private bool _kept;
    /// <summary>
    /// Transform.Leave clears this before a root goes below a parent, so Scene asks the root
    /// instead of the object itself.
    /// </summary>
    private Scene? _scene;

    /// <summary>Whether the object survives scene changes; only works for roots.</summary>
    public bool KeptAcrossScenes
    {
        get => _kept;
        set
        {
            if (_kept == value)
                return;
            // Must precede JoinRoots, which picks the scene by this flag. Below a parent the flag
            // is just stored, and counts once the object joins the roots.
            _kept = value;
            if (_scene is null)
                return;
            LeaveRoots();
            JoinRoots();
        }
    }

    /// <summary>The scene of the object's root; null outside the scenes.</summary>
    public Scene? Scene => Transform.Root.SceneObject._scene;

    internal int RootIndex
    {
        get => _scene?.RootList.IndexOf(this) ?? 0;
        set
        {
            if (_scene is not null)
                Transform.MoveWithin(_scene.RootList, this, value);
        }
    }

    internal void JoinRoots()
    {
        _scene = Application.Scenes.SceneFor(this);
        _scene.RootList.Add(this);
    }

    internal void LeaveRoots()
    {
        _scene?.RootList.Remove(this);
        _scene = null;
    }

    internal bool CanMoveBelow(SceneObject? parent)
    {
        // The first match wins. IsBelow is also true for the object itself, which rules out making
        // it its own parent.
        var obstacle =
            Destroyed ? "it is destroyed" :
            parent is null ? null :
            parent.Destroyed ? "that one is destroyed" :
            parent.Transform.IsBelow(Transform) ? "that one is part of it" :
            IsInScene && !parent.IsInScene ? "that one is a template" :
            null;
        if (obstacle is not null)
            Log.Error($"cannot move {Name} below {parent?.Name ?? "the roots"}: {obstacle}");
        return obstacle is null;
    }

    /// <summary>Updates everything that depends on the place in the tree, after a change of the parent.</summary>
    internal void FollowParent(SceneObject? oldParent, SceneObject? newParent)
    {
        FollowFate(oldParent, newParent);
        if (!IsInScene && newParent is { IsInScene: true })
        {
            EnterScene(this);
        }
        else
        {
            // An object outside the scenes that loses its parent does not become a root.
            if (IsInScene && newParent is null)
                JoinRoots();
            RefreshActive();
        }
        newParent?.TellChildrenChanged();
        TellAncestorsChanged();
    }
}
