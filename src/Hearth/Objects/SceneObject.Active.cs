namespace Hearth;

public sealed partial class SceneObject
{
    /// <summary>The object's own flag; <see cref="ActiveInHierarchy"/> tells whether it is really active.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Whether this object and all its ancestors are active.</summary>
    public bool ActiveInHierarchy { get; private set; } = true;

    /// <summary>False for templates and unfinished copies, whose components do not run.</summary>
    internal bool IsInScene { get; private set; }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || !CanAct("switch"))
            return;
        ActiveSelf = active;
        RefreshActive();
        Transform.Parent?.SceneObject.TellChildrenChanged();
    }

    /// <summary>Adds whole trees to the scenes together: all components are created before the first is enabled.</summary>
    internal static void EnterScene(params ReadOnlySpan<SceneObject> tops)
    {
        using var changed = new Snapshot<SceneObject>();
        foreach (var top in tops)
        {
            top.MarkInScene();
            if (top.Transform.Parent is null)
                top.JoinRoots();
        }
        foreach (var top in tops)
            top.CollectChanged(changed.Items);
        RunActivation(changed.Items);
    }

    /// <summary>Finds out which objects of the tree are active now, and runs the callbacks of those that have changed.</summary>
    internal void RefreshActive()
    {
        using var changed = new Snapshot<SceneObject>();
        CollectChanged(changed.Items);
        if (!IsInScene || changed.Items.Count == 0)
            return;
        if (ActiveInHierarchy)
            RunActivation(changed.Items);
        else
            RunDeactivation(changed.Items);
    }

    private static void RunActivation(List<SceneObject> objects)
    {
        using var components = new Snapshot<Component>();
        CollectComponents(objects, components.Items);
        foreach (var component in components.Items)
            component.RunCreated();
        foreach (var component in components.Items)
            component.RunActivated();
        foreach (var component in components.Items)
            component.RefreshEnabled();
    }

    private static void RunDeactivation(List<SceneObject> objects)
    {
        using var components = new Snapshot<Component>();
        CollectComponents(objects, components.Items);
        foreach (var component in components.Items)
            component.RunDeactivated();
    }

    private static void CollectComponents(List<SceneObject> objects, List<Component> components)
    {
        foreach (var item in objects)
            components.AddRange(item._components);
    }

    private void CollectChanged(List<SceneObject> changed)
    {
        var active = ActiveSelf && !_dying && Transform.Parent is not { SceneObject.ActiveInHierarchy: false };
        if (active == ActiveInHierarchy)
            return;
        ActiveInHierarchy = active;
        changed.Add(this);
        foreach (var child in Transform.Children)
            child.SceneObject.CollectChanged(changed);
    }

    private void MarkInScene()
    {
        IsInScene = true;
        ActiveInHierarchy = false;
        foreach (var child in Transform.Children)
            child.SceneObject.MarkInScene();
    }

    /// <summary>Whether the object still exists. If not, logs an error with the attempted action.</summary>
    private bool CanAct(string what)
    {
        if (Destroyed)
            Log.Error($"cannot {what} the destroyed object {Name}");
        return !Destroyed;
    }
}
