using Hearth;

namespace zr;

/// <summary>Helpers for attaching things to models.</summary>
internal static class ModelNodes
{
    /// <summary>Puts an object exactly on a node, without offset, rotation or scaling.</summary>
    public static void Pin(SceneObject obj, Transform node)
    {
        obj.Transform.SetParent(node);
        CommonTool.NormalizeTransform(obj.Transform);
    }

    /// <summary>Clears the trails, so that no streak is drawn from the object's old position.</summary>
    public static void ClearTrails(SceneObject? obj)
    {
        if (!obj.IsAlive())
            return;
        foreach (var trail in obj.GetComponentsInChildren<TrailRenderer>())
            trail.Clear();
    }

    /// <summary>Finds a part that the model must have; logs an error and returns null if it is missing.</summary>
    public static Transform? FindPart(SceneObject model, string name)
    {
        var part = CommonTool.FindChildInHierarchy(model.Transform, name);
        if (part is null)
            GameDebug.LogError($"the model {model.Name} does not have a part named {name}");
        return part;
    }

    public static string AssetPath(string path) => $"{AvatarCtrl.AVATAR_PATH_PREFIX}/{path}.template";
}
