/*
 * Copies a tree in two passes that share one map. The first creates the objects and components and
 * records each beside its original; the second copies stored fields, when the map already holds
 * the whole tree. Copies stay outside the scenes, so no created or enabled callbacks run.
 */
namespace Hearth;

public sealed partial class SceneObject
{
    /// <summary>Copies this object and its tree outside the scenes, with the current stored values.</summary>
    internal SceneObject CopyTree(CopyMap map)
    {
        var copy = CopyObjects(map, null);
        CopyFields(map);
        return copy;
    }

    private SceneObject CopyObjects(CopyMap map, Transform? parent)
    {
        var copy = new SceneObject(Name)
        {
            Tag = Tag,
            Layer = Layer,
            ActiveSelf = ActiveSelf,
        };
        copy.ActiveInHierarchy = ActiveSelf;
        copy.Transform.TakeLocalPose(Transform);
        copy.Transform.SetParent(parent);
        map.Add(this, copy);
        // List order is kept, so a rectangle listed before a component that needs it is copied
        // first, and Take adds no second one.
        foreach (var component in _components)
            map.Add(component, component == Transform ? copy.Transform : copy.AddOutside(component));
        foreach (var child in Transform.Children)
            child.SceneObject.CopyObjects(map, copy.Transform);
        return copy;
    }

    /// <summary>
    /// OnAdded runs inside Take, before CopyFields has brought the stored values.
    /// </summary>
    private Component AddOutside(Component original)
    {
        var component = original.Class.Create();
        Take(component);
        return component;
    }

    private void CopyFields(CopyMap map)
    {
        foreach (var component in _components)
            component.Class.Fields.Copy(component, map.Find(component)!, map);
        foreach (var child in Transform.Children)
            child.SceneObject.CopyFields(map);
    }
}
