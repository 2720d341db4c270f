using System.Numerics;
using Hearth;

/// <summary>Creates, finds, shows, hides and destroys interface objects.</summary>
public static partial class WUITools
{
    /// <summary>Creates an object; with a parent, it gets the parent's place and layer.</summary>
    /// <param name="undo">Ignored; kept for design tools.</param>
    public static SceneObject AddChild(SceneObject? parent, bool undo = false) => PlaceBelow(new SceneObject("Scene Object"), parent);

    public static SceneObject AddChild(SceneObject? parent, SceneObject template) => PlaceBelow(EngineObject.Clone(template), parent);

    /// <summary>Creates an object with a component, and names the object after the component.</summary>
    public static T AddChild<T>(SceneObject? parent, bool undo = false) where T : Component
    {
        var child = AddChild(parent, undo);
        child.Name = GetTypeName<T>();
        return child.AddComponent<T>();
    }

    public static T AddMissingComponent<T>(SceneObject go) where T : Component => go.GetOrAddComponent<T>();

    /// <summary>The component on the object or on its nearest ancestor that has one.</summary>
    public static T? FindInParents<T>(SceneObject? go) where T : class => FindInParents<T>(go?.Transform);

    public static T? FindInParents<T>(Transform? trans) where T : class
    {
        for (var at = trans; at is not null; at = at.Parent)
            if (at.SceneObject.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    public static SceneObject GetRoot(SceneObject go) => go.Transform.Root.SceneObject;

    /// <summary>Whether the child is the parent itself or anywhere below it.</summary>
    public static bool IsChild(Transform? parent, Transform? child) =>
        parent is not null && child is not null && (child == parent || child.IsBelow(parent));

    /// <summary>Sets the layer of everything below the object, but not its own.</summary>
    public static void SetChildLayer(Transform t, int layer) => zr.CommonTool.SetChildLayer(t, layer);

    public static void SetLayer(SceneObject go, int layer) => go.SetLayerOfTree(layer);

    /// <summary>Removes an object from its parent at once, and destroys it at the end of the frame.</summary>
    public static void Destroy(EngineObject? obj) => zr.CommonTool.DestroyObjectImmediate(obj);

    /// <summary>Despite its name, destroys the object only at the end of the frame.</summary>
    public static void DestroyImmediate(EngineObject? obj) => EngineObject.Destroy(obj);

    /// <param name="compatibilityMode">Also activates the children if all of them are inactive.</param>
    public static void Activate(Transform t, bool compatibilityMode = false)
    {
        t.SceneObject.SetActive(true);
        if (!compatibilityMode)
            return;
        for (var i = 0; i < t.ChildCount; i++)
            if (t.GetChild(i).SceneObject.ActiveSelf)
                return;
        for (var i = 0; i < t.ChildCount; i++)
            Activate(t.GetChild(i), true);
    }

    public static void Deactivate(Transform t) => t.SceneObject.SetActive(false);

    public static void SetActive(SceneObject? go, bool state, bool compatibilityMode = true)
    {
        if (!go.IsAlive())
            return;
        if (state)
            Activate(go.Transform, compatibilityMode);
        else
            Deactivate(go.Transform);
    }

    public static void SetActiveChildren(SceneObject go, bool state)
    {
        for (var i = 0; i < go.Transform.ChildCount; i++)
            go.Transform.GetChild(i).SceneObject.SetActive(state);
    }

    public static void SetActiveSelf(SceneObject go, bool state) => go.SetActive(state);

    public static bool GetActive(Component? mb) => mb.IsAlive() && mb.IsUsable;

    public static bool GetActive(SceneObject? go) => go.IsAlive() && go.ActiveInHierarchy;

    private static SceneObject PlaceBelow(SceneObject child, SceneObject? parent)
    {
        if (!parent.IsAlive())
            return child;
        child.Transform.SetParent(parent.Transform);
        (child.Transform.LocalPosition, child.Transform.LocalRotation, child.Transform.LocalScale) =
            (Vector3.Zero, Quaternion.Identity, Vector3.One);
        child.Layer = parent.Layer;
        return child;
    }
}
