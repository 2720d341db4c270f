using Hearth;

/// <summary>Short ways to the parts of a template. It may lack any of them, so none is required.</summary>
internal static class TemplateParts
{
    /// <summary>A component of the first object of that name anywhere below.</summary>
    public static T? FindPart<T>(this SceneMember? root, string name) where T : class =>
        SceneObjectHelper.FindChildInHierarchy(root?.Transform, name)?.GetComponent<T>();

    public static Transform? FindPart(this SceneMember? root, string name) => SceneObjectHelper.FindChildInHierarchy(root?.Transform, name);

    public static void SetShown(this SceneMember? part, bool isShown) => SceneObjectHelper.SetActive(part?.SceneObject, isShown);

    /// <summary>An image without its sprite would be a white square, so it is not drawn.</summary>
    public static void SetPicture(this Image? image, Sprite? sprite, bool atOwnSize = false)
    {
        if (!image.IsAlive())
            return;
        image.Sprite = sprite;
        image.Enabled = sprite is not null;
        if (atOwnSize)
            image.SetNativeSize();
    }
}
