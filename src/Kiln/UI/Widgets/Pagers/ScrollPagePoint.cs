/*
 * Keeps one toggle per page by adding or removing clones of a template whenever the pager reports
 * a change, then switches on the toggle of the current page.
 */
using System.Numerics;
using Hearth;

/// <summary>A row of dots that shows the pages of a pager and marks the current one.</summary>
[ScriptVisible]
public class ScrollPagePoint : Behaviour
{
    [Stored] public ScrollPage? scrollPage;
    [Stored] public ToggleGroup? toggleGroup;
    [Stored] public Toggle? toggleTemplate;
    public List<Toggle> toggleList = [];

    public void OnScrollPageChanged(int pageCount, int currentPageIndex)
    {
        while (toggleList.Count < pageCount)
            toggleList.Add(MakeDot());
        // The lower bound of 0 stops the loop at an empty list if the count is negative.
        while (toggleList.Count > Math.Max(pageCount, 0))
        {
            DestroyNow(toggleList[^1].SceneObject);
            toggleList.RemoveAt(toggleList.Count - 1);
        }

        // An index outside the list selects no dot.
        toggleList.ElementAtOrDefault(currentPageIndex)?.IsOn = true;
    }

    /// <summary>
    /// This is an assignment, so it replaces a handler set earlier, and one assigned later replaces
    /// this one.
    /// </summary>
    protected override void OnCreated() => scrollPage?.OnPageChanged = OnScrollPageChanged;

    private Toggle MakeDot()
    {
        toggleTemplate!.SceneObject.SetActive(false);
        var dot = Clone(toggleTemplate.SceneObject, toggleGroup!.Transform);
        (dot.Transform.LocalScale, dot.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        dot.SetActive(true);
        return dot.GetComponent<Toggle>()!;
    }
}
