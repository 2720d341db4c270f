using Hearth;

/// <summary>Searches for editor tools, which also find inactive objects.</summary>
public static class EditorUIHelper
{
    /// <summary>The first component of each object: the parent's, then those of each child's tree.</summary>
    public static T[] GetComponentsInChildren<T>(Transform? parent) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(parent, found);
        return [.. found];
    }

    /// <inheritdoc cref="GetComponentsInChildren{T}(Transform?)"/>
    public static void GetComponentsInChildren<T>(Transform? parent, List<T>? found) where T : class
    {
        if (parent == null || found == null)
            return;
        if (parent.GetComponent<T>() is { } own)
            found.Add(own);
        for (var i = 0; i < parent.ChildCount; i++)
            GetComponentsInChildren(parent.GetChild(i), found);
    }

    public static Transform? FindChildInHierarchy(Transform? parent, string name) => zr.CommonTool.FindChildInHierarchy(parent, name);

    public static SceneObject? FindChild(SceneObject? parent, string name) => FindChildInHierarchy(parent?.Transform, name)?.SceneObject;

    /// <param name="atlasPath">Path of a built-in resource.</param>
    public static Sprite? GetAtlasSprite(string atlasPath, string spriteName) =>
        Application.Assets.LoadAllBuiltIn<Sprite>(atlasPath).Find(sprite => sprite.Name == spriteName);
}
