using System.Runtime.InteropServices;

namespace Hearth;

public sealed partial class SceneObject
{
    private readonly List<Component> _components = [];

    /// <summary>All components in the order in which they were added, starting with the transform.</summary>
    public IReadOnlyList<Component> Components => _components;

    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    /// <summary>Adds a component. An object has only one rectangle, so an existing one is returned.</summary>
    public Component AddComponent(Type type)
    {
        if (type == typeof(RectTransform) && Transform.Rect.IsAlive())
            return Transform.Rect;
        var component = ComponentClass.Of(type).Create();
        if (!CanAct("add a component to"))
        {
            component.BelongTo(this, Transform);
            component.Destroyed = true;
            return component;
        }
        Take(component);
        component.RunCreated();
        component.RunActivated();
        component.RefreshEnabled();
        return component;
    }

    /// <summary>Adds a component by its registered class name; an unknown name logs an error and gives null.</summary>
    public Component? AddComponent(string className)
    {
        if (ClassRegistry.FindComponent(className) is { } type)
            return AddComponent(type);
        Log.Error($"no component class is named \"{className}\" (object {Name})");
        return null;
    }

    /// <summary>The first component of a class, base class or interface.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(_components))
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (var component in CollectionsMarshal.AsSpan(_components))
        {
            if (type.IsInstanceOfType(component))
                return component;
        }
        return null;
    }

    public Component? GetComponent(string className) =>
        ClassRegistry.FindComponent(className) is { } type ? GetComponent(type) : null;

    public T GetOrAddComponent<T>() where T : Component => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>Appends all components of a class, base class or interface to the list.</summary>
    public void GetComponents<T>(List<T> found) where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(_components))
        {
            if (component is T match)
                found.Add(match);
        }
    }

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
        {
            if (child.SceneObject.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Appends this object's components, then those of its tree, depth-first in child order.</summary>
    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        GetComponents(found);
        foreach (var child in Transform.Children)
            child.SceneObject.GetComponentsInChildren(found, includeInactive);
    }

    public T[] GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        using var found = new Snapshot<T>();
        GetComponentsInChildren(found.Items, includeInactive);
        return found.Items.ToArray();
    }

    /// <summary>The component on this object or on the nearest ancestor that has one.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<T>() is { } found)
                return found;
        }
        return null;
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        if (component == Transform.Rect)
            Transform.Rect = null;
    }

    private void Take(Component component)
    {
        if (component is INeedsRect)
            AddComponent<RectTransform>();
        component.BelongTo(this, Transform);
        _components.Add(component);
        if (component is RectTransform rect)
            Transform.Rect = rect;
        component.OnAdded();
    }

    internal void TellChildrenChanged()
    {
        Tell(Callback.ChildrenChanged);
        // Rectangles notify their canvas themselves; plain objects in between need this call.
        if (Transform.Rect is null && IsInScene)
            Canvas.FindFrom(Transform)?.Surface.MarkTree();
    }

    internal void TellAncestorsChanged()
    {
        Tell(Callback.AncestorsChanged);
        foreach (var child in Transform.Children)
            child.SceneObject.TellAncestorsChanged();
    }

    private void Tell(Callback callback)
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i].Class.Has(callback))
                _components[i].Call(callback);
        }
    }
}
