using Hearth;

/// <summary>The scene operations that the widgets need.</summary>
[ScriptVisible]
public static class SceneObjectHelper
{
    public static void SetActive(SceneObject? obj, bool active)
    {
        if (obj.IsAlive() && obj.ActiveSelf != active)
            obj.SetActive(active);
    }

    /// <summary>Tries a direct child or path first, then each child's tree.</summary>
    public static Transform? FindChildInHierarchy(Transform? parent, string name)
    {
        if (!parent.IsAlive())
            return null;
        if (parent.Find(name) is { } direct)
            return direct;

        for (var i = 0; i < parent.ChildCount; i++)
        {
            if (FindChildInHierarchy(parent.GetChild(i), name) is { } found)
                return found;
        }

        return null;
    }
}
