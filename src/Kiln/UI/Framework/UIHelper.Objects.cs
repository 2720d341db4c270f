using Hearth;

namespace zr.ui.wui;

/// <summary>Small helpers of windows.</summary>
public static partial class UIHelper
{
    /// <summary>Switches all direct children but those of the given names.</summary>
    public static void SetChildrenActiveExclude(Transform? parent, bool active, string[] names)
    {
        for (var i = 0; i < (parent?.ChildCount ?? 0); i++)
        {
            var child = parent!.GetChild(i).SceneObject;
            if (!names.Contains(child.Name))
                child.SetActive(active);
        }
    }
}
