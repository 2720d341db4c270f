namespace Hearth;

public sealed partial class SceneObject
{
    public T AddComponent<T>() where T : Component => throw new NotImplementedException();

    public Component AddComponent(Type type) => throw new NotImplementedException();

    /// <summary>Adds a component by its registered class name; an unknown name gives null and one error.</summary>
    public Component? AddComponent(string className) => throw new NotImplementedException();

    /// <summary>First component of that class, base class or interface.</summary>
    public T? GetComponent<T>() where T : class => throw new NotImplementedException();

    public Component? GetComponent(Type type) => throw new NotImplementedException();

    public Component? GetComponent(string className) => throw new NotImplementedException();

    public T GetOrAddComponent<T>() where T : Component => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>All components in the order in which they were added.</summary>
    public IReadOnlyList<Component> Components => throw new NotImplementedException();

    public void GetComponents<T>(List<T> found) where T : class => throw new NotImplementedException();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => throw new NotImplementedException();

    /// <summary>Own object first, then depth-first in child order.</summary>
    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false) where T : class =>
        throw new NotImplementedException();

    public T[] GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return found.ToArray();
    }

    /// <summary>On this object or the nearest ancestor that has one.</summary>
    public T? GetComponentInParent<T>() where T : class => throw new NotImplementedException();

    /// <summary>All live, active components of a class in the loaded scenes.</summary>
    public static void FindAll<T>(List<T> found) where T : class => throw new NotImplementedException();
}
