/*
 * Looks up the list and the blocker by name in each late update, and corrects their canvases'
 * sorting orders once both exist.
 */
using Hearth;

/// <summary>Keeps an open drop-down list and its click blocker above a panel.</summary>
[ScriptVisible]
public class CheckDropDownSortOrder : Behaviour
{
    [Stored] public SceneObject? panel;
    [Stored] public Dropdown? dropdown;

    protected override void OnLateUpdate()
    {
        if (!panel.IsAlive() || !dropdown.IsAlive() || !dropdown.SceneObject.ActiveSelf)
            return;
        var list = dropdown.Template?.Transform.Parent?.Find(DropDownEx.ListName)?.GetComponent<Canvas>();
        var blocker = panel.Transform.Find("Blocker")?.GetComponent<Canvas>();
        if (list is null || blocker is null || panel.GetComponent<Canvas>() is not { } below || list.SortingOrder == below.SortingOrder + 2)
            return;
        // With the panel at 10, the blocker gets 11 and the list 12, so the list stays above its
        // blocker.
        list.SortingOrder = below.SortingOrder + 2;
        blocker.SortingOrder = below.SortingOrder + 1;
    }
}
