/*
 * Destroys a tree in three phases: it marks the tree as dying, runs destroyed callbacks until no
 * object still lacks them, then sets the Destroyed flags and detaches. Callbacks may move objects
 * in or out meanwhile; FollowParent passes such moves to FollowFate, which adjusts the marks.
 */
namespace Hearth;

public sealed partial class SceneObject
{
    private bool _dying;
    private bool _ended;

    /// <summary>Destroys the whole tree, except objects that callbacks move out of it in time.</summary>
    internal void DestroyNow()
    {
        // A callback that destroys part of the dying tree again ends here.
        if (Destroyed || _dying)
            return;
        using var dead = new Snapshot<SceneObject>();
        SetDying(true);
        RefreshActive();
        // With 5 objects the first pass covers indices 0 to 4; if callbacks move 2 more in, the
        // next starts at 5. A pass that finds nothing ends the loop.
        for (var next = 0; CollectUnended(dead.Items); next = dead.Items.Count)
            EndFrom(next, dead.Items);
        dead.Items.RemoveAll(static item => !item._dying);
        foreach (var item in dead.Items)
            item.MarkDestroyed();
        // Needs all flags set first: an object below a destroyed parent stays linked to it, while
        // the top and ended objects moved elsewhere leave.
        foreach (var item in dead.Items)
        {
            if (item.Transform.Parent is not { Destroyed: true })
                item.Transform.Leave();
        }
    }

    /// <summary>An object that moves between a living and a dying tree follows its new parent.</summary>
    private void FollowFate(SceneObject? oldParent, SceneObject? newParent)
    {
        var wasDying = oldParent is { _dying: true };
        var isDying = newParent is { _dying: true };
        if (wasDying != isDying && !_ended)
            SetDying(isDying);
    }

    private void SetDying(bool dying)
    {
        _dying = dying;
        foreach (var child in Transform.Children)
        {
            if (!child.SceneObject._ended)
                child.SceneObject.SetDying(dying);
        }
    }

    /// <summary>Lists objects that still need their destroyed callbacks, including those that callbacks moved here.</summary>
    private bool CollectUnended(List<SceneObject> found)
    {
        var count = found.Count;
        AddUnended(found);
        return found.Count > count;
    }

    private void AddUnended(List<SceneObject> found)
    {
        if (!_ended)
            found.Add(this);
        foreach (var child in Transform.Children)
            child.SceneObject.AddUnended(found);
    }

    private static void EndFrom(int first, List<SceneObject> objects)
    {
        using var components = new Snapshot<Component>();
        for (var i = first; i < objects.Count; i++)
        {
            var item = objects[i];
            if (!item._dying)
                continue;
            // Set before the callbacks, so that moving the object from now on no longer rescues
            // it.
            item._ended = true;
            components.Items.AddRange(item._components);
            foreach (var component in components.Items)
                component.RunDestroyed();
            components.Items.Clear();
        }
    }

    private void MarkDestroyed()
    {
        Destroyed = true;
        foreach (var component in _components)
            component.Destroyed = true;
    }
}
