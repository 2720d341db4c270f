using Hearth;

namespace zr;

/// <summary>Small steps that all who hang things on models take.</summary>
internal static class ModelNodes
{
    /// <summary>Puts an object exactly on a node: no offset, no turn, its natural size.</summary>
    public static void Pin(SceneObject obj, Transform node)
    {
        obj.Transform.SetParent(node);
        CommonTool.NormalizeTransform(obj.Transform);
    }

    /// <summary>So that no streak is drawn from where the object was before.</summary>
    public static void ClearTrails(SceneObject? obj)
    {
        if (!obj.IsAlive())
            return;
        foreach (var trail in obj.GetComponentsInChildren<TrailRenderer>())
            trail.Clear();
    }

    /// <summary>A part that the model must have; none after an error.</summary>
    public static Transform? FindPart(SceneObject model, string name)
    {
        var part = CommonTool.FindChildInHierarchy(model.Transform, name);
        if (part is null)
            GameDebug.LogError($"the model {model.Name} does not have a part named {name}");
        return part;
    }

    public static string AssetPath(string path) => $"{AvatarCtrl.AVATAR_PATH_PREFIX}/{path}.template";
}
