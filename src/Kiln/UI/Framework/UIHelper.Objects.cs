using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Finds and changes objects of the interface.</summary>
public static partial class UIHelper
{
    /// <summary>Checks the direct children or a path first, then searches each child the same way.</summary>
    public static Transform? FindChildInHierarchy(Transform? parent, string name) => SceneObjectHelper.FindChildInHierarchy(parent, name);

    public static SceneObject? FindChild(SceneObject? parent, string name) => FindChild(parent?.Transform, name);

    public static SceneObject? FindChild(UIBaseWindow? window, string name) => FindChild(window?.mUIObject, name);

    public static SceneObject? FindChild(Transform? parent, string name) => FindChildInHierarchy(parent, name)?.SceneObject;

    /// <summary>Finds all objects with the given name, but does not search below them.</summary>
    public static void FindAllChildrenInHierarchy_out(Transform? parent, string name, out List<Transform> list) =>
        Collect(parent, child => child.Name == name, list = []);

    /// <summary>Finds all objects whose names contain a text, but does not search below them.</summary>
    public static void FindAllChildrenInHierarchyContain_out(Transform? parent, string key, out List<Transform> list) =>
        Collect(parent, child => child.Name.Contains(key, StringComparison.Ordinal), list = []);

    /// <summary>One component per object, active or not, parents first.</summary>
    public static void GetComponentsInChildren<T>(Transform? parent, List<T>? result) where T : class =>
        UICommonTools.GetComponentsInChildren(parent, result);

    public static T[] GetComponentsInChildren<T>(Transform? parent) where T : class => UICommonTools.GetComponentsInChildren<T>(parent);

    public static Canvas? GetObjectCanvas(SceneObject? obj) => obj?.GetComponent<Canvas>();

    /// <summary>Makes a copy beside the object.</summary>
    public static SceneObject? InstUIObject(SceneObject? obj) =>
        obj.IsAlive() ? EngineObject.Clone(obj, obj.Transform.Parent) : null;

    public static void SetLayer(Transform? root, int layer) => root?.SceneObject.SetLayerOfTree(layer);

    /// <summary>Shows or hides all direct children except those with the given names.</summary>
    public static void SetChildrenActiveExclude(Transform? parent, bool active, string[] names)
    {
        for (var i = 0; i < (parent?.ChildCount ?? 0); i++)
        {
            var child = parent!.GetChild(i).SceneObject;
            if (!names.Contains(child.Name))
                child.SetActive(active);
        }
    }

    /// <summary>Lets presses pass through to objects behind.</summary>
    public static void SetRaycastDisable(SceneObject? root)
    {
        if (!root.IsAlive())
            return;
        foreach (var area in root.GetComponentsInChildren<NoDrawingRayCast>())
            area.RaycastTarget = false;
        foreach (var graphic in root.GetComponentsInChildren<Graphic>(includeInactive: true))
            if (graphic is Image or RawImage)
                graphic.RaycastTarget = false;
    }

    /// <summary>The pivot as fractions of a rectangle, from its lower left.</summary>
    public static Vector2 GetVector2ByPivot(Pivot pivot) =>
        pivot is >= Pivot.TopLeft and <= Pivot.BottomRight ? new Vector2((int)pivot % 3, 2 - (int)pivot / 3) / 2 : new Vector2(0.5f);

    public static Vector3 GetDBTextResourceVector(string text) => DBTextResource.ParseVector3(text);

    public static Sprite? LoadSpriteByBaseWindow(UIBaseWindow? window, string name) =>
        Listed<CanvasInfo>(window, nameof(LoadSpriteByBaseWindow), name)?.LoadSprite(name);

    public static Material? LoadMaterialByBaseWindow(UIBaseWindow? window, string name) =>
        Listed<CanvasInfo>(window, nameof(LoadMaterialByBaseWindow), name)?.LoadMaterial(name);

    public static Sound? LoadAudioClipByBaseWindow(UIBaseWindow? window, string name) =>
        Listed<SoundInfo>(window, nameof(LoadAudioClipByBaseWindow), name)?.LoadAudioClip(name);

    private static void Collect(Transform? parent, Func<Transform, bool> isWanted, List<Transform> found)
    {
        for (var i = 0; i < (parent?.ChildCount ?? 0); i++)
        {
            var child = parent!.GetChild(i);
            if (isWanted(child))
                found.Add(child);
            else
                Collect(child, isWanted, found);
        }
    }

    /// <summary>The component on a window's root that lists its assets.</summary>
    private static T? Listed<T>(UIBaseWindow? window, string caller, string name) where T : class
    {
        if (window is null)
        {
            GameDebug.LogError($"UIHelper.{caller} UIBaseWindow is null");
            return null;
        }
        if (!window.mUIObject.IsAlive() || string.IsNullOrEmpty(name))
            return null;
        var list = window.mUIObject.GetComponent<T>();
        if (list is null)
            GameDebug.LogError($"UIHelper.{caller} {window.mWndName}  CanvasInfo is null");
        return list;
    }
}
