using Hearth;
using zr;

/// <summary>Short ways that the parts of the head-up display share. A template may lack any part, so none is required.</summary>
internal static class HudParts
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

    /// <summary>Writes an honour's name, outlined in the colour of its quality; false for an unknown one.</summary>
    public static bool WriteHonour(this Label label, uint id)
    {
        if (DBManager.Instance.GetDB<DBHonor>() is not { } honours || honours.GetData(id) is null)
            return false;
        label.Text = honours.GetHonorText(id);
        label.GetComponent<OutlineEx>()?.OutlineColor = honours.GetHonorColor(id);
        return true;
    }

    public static float ShareOfLife(this Actor actor, long life) => actor.FullLife < 1 ? 0 : (float)((double)life / actor.FullLife);

    /// <summary>Whether a change of life is that of this actor.</summary>
    public static bool IsAbout(this ClientEventBaseArgs? change, Actor actor)
    {
        if (change?.Arg is Actor changed)
            return changed.UID.Equals(actor.UID);
        GameDebug.LogError("actor == null");
        return false;
    }

    /// <summary>Whom a change of the selection names; none for an empty one.</summary>
    public static Actor? SelectedActor(this CEventBaseArgs? change) => change?.arg is ActorComp handle && handle.IsAlive() ? handle.BindActor : null;
}
