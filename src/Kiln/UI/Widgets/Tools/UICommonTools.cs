using Hearth;

/// <summary>Searches trees of interface objects, parents before their children.</summary>
[ScriptVisible]
public static class UICommonTools
{
    /// <summary>The first object with that name below the parent; one deep inside an earlier child comes before a later child.</summary>
    public static Transform? FindChildInHierarchy(Transform? parent, string name) => zr.CommonTool.FindChildInHierarchy(parent, name);

    public static SceneObject? FindChild(SceneObject parent, string name) => FindChildInHierarchy(parent.Transform, name)?.SceneObject;

    /// <summary>Adds one component of each object to the list, active or not.</summary>
    public static void GetComponentsInChildren<T>(Transform? parent, List<T>? result) where T : class
    {
        if (parent is null || result is null)
            return;
        if (parent.SceneObject.GetComponent<T>() is { } own)
            result.Add(own);
        for (var i = 0; i < parent.ChildCount; i++)
            GetComponentsInChildren(parent.GetChild(i), result);
    }

    public static T[] GetComponentsInChildren<T>(Transform? parent) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(parent, found);
        return [.. found];
    }
}
