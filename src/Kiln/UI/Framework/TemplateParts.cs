using Hearth;

/// <summary>Shortcuts to the parts of a template. All parts are optional, so a missing one is no error.</summary>
internal static class TemplateParts
{
    /// <summary>A component of the first object with the given name anywhere below the root.</summary>
    public static T? FindPart<T>(this SceneMember? root, string name) where T : class =>
        SceneObjectHelper.FindChildInHierarchy(root?.Transform, name)?.GetComponent<T>();

    public static Transform? FindPart(this SceneMember? root, string name) => SceneObjectHelper.FindChildInHierarchy(root?.Transform, name);

    public static void SetShown(this SceneMember? part, bool isShown) => SceneObjectHelper.SetActive(part?.SceneObject, isShown);

    /// <summary>An image without a sprite would be a white square, so it is not drawn.</summary>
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
