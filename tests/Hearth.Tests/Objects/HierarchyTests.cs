/*
 * Checks how objects are arranged below each other and how objects and components are found in
 * that arrangement. Tree builds nested objects in one expression, and the tests then search,
 * reorder, detach or reparent them. Searches that start from a Transform and searches through the
 * whole scene treat inactive objects differently, so several tests switch a branch off first.
 */
namespace Hearth.Tests.Objects;

/// <summary>Parents, siblings and searches.</summary>
public class HierarchyTests : EngineTest
{
    /// <summary>
    /// The arguments are evaluated first, so children exist as roots before they are attached. The
    /// order of the arguments becomes the order of the siblings.
    /// </summary>
    private static SceneObject Tree(string name, params SceneObject[] children)
    {
        var top = new SceneObject(name);
        foreach (var child in children)
            child.Transform.SetParent(top.Transform);
        return top;
    }

    [Fact]
    public void Children_are_found_by_name_or_path_also_inactive_ones()
    {
        var top = Tree("top", Tree("a", Tree("deep")), Tree("b"), Tree("a"));
        top.Transform.GetChild(0).SceneObject.SetActive(false);
        Assert.Same(top.Transform.GetChild(0), top.Transform.Find("a"));
        Assert.Equal("deep", top.Transform.Find("a/deep")!.Name);
        // A bare name is looked for among direct children only, and the case of letters counts.
        Assert.Null(top.Transform.Find("deep"));
        Assert.Null(top.Transform.Find("A"));
    }

    [Fact]
    public void Scene_searches_see_active_objects_only()
    {
        // Built first, so a search that did not skip inactive objects would return this Canvas
        // instead of the other.
        var hidden = Tree("Canvas", Tree("Bar"));
        var shown = Tree("Canvas", Tree("Other", Tree("Bar")), Tree("Bar"));
        hidden.SetActive(false);
        shown.Transform.GetChild(1).SceneObject.Tag = "GuideRegion";
        Assert.Same(shown, SceneObject.Find("Canvas"));
        Assert.Same(shown.Transform.GetChild(1).SceneObject, SceneObject.Find("Canvas/Bar"));
        // A bare name is searched in depth: the Bar below Other comes before the Bar that is a
        // direct child, because Other is the earlier sibling.
        Assert.Same(shown.Transform.GetChild(0).GetChild(0).SceneObject, SceneObject.Find("Bar"));
        Assert.Same(shown.Transform.GetChild(1).SceneObject, SceneObject.FindWithTag("GuideRegion"));
        Assert.Null(SceneObject.Find("Canvas/Nothing"));
    }

    [Fact]
    public void Siblings_are_ordered_and_can_be_moved()
    {
        var top = Tree("top", Tree("a"), Tree("b"), Tree("c")).Transform;
        // From a b c this makes b c a, and moving c to index 0 then gives c b a.
        top.Find("a")!.SetAsLastSibling();
        top.Find("c")!.SiblingIndex = 0;
        Assert.Equal("c b a", string.Join(' ', Enumerable.Range(0, 3).Select(i => top.GetChild(i).Name)));
        Assert.Equal(2, top.Find("a")!.SiblingIndex);
    }

    [Fact]
    public void All_children_can_be_detached_at_once()
    {
        var top = Tree("top", Tree("a", Tree("deep")), Tree("b")).Transform;
        // Copied beforehand, because detaching leaves the top without children to ask for.
        var children = top.Children.ToArray();
        top.DetachChildren();
        Assert.Equal(0, top.ChildCount);
        Assert.All(children, child => Assert.Null(child.Parent));
        // Only one level is detached: the first child keeps its own child.
        Assert.Equal(1, children[0].ChildCount);
    }

    [Fact]
    public void An_object_cannot_go_below_itself()
    {
        var top = Tree("top", Tree("child"));
        top.Transform.SetParent(top.Transform.GetChild(0));
        Assert.Null(top.Transform.Parent);
        Assert.Contains("top", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Components_below_are_found_own_first_and_inactive_ones_on_request()
    {
        var top = Tree("top", Tree("a", Tree("deep")), Tree("b"));
        // The order of adding differs from the expected result, which follows the tree. All
        // searches run before "a" is switched off, after which Find would miss it.
        foreach (var item in new[] { top, SceneObject.Find("deep")!, SceneObject.Find("a")!, SceneObject.Find("b")! })
            Recorder.Add(item, Notes);
        SceneObject.Find("a")!.SetActive(false);
        Assert.Equal("top b", Names(top.GetComponentsInChildren<Recorder>()));
        Assert.Equal("top a deep b", Names(top.GetComponentsInChildren<Behaviour>(includeInactive: true)));
        var deep = top.Transform.Find("a/deep")!;
        Assert.Equal("deep", deep.GetComponentInParent<Recorder>()!.Name);
        // The object itself is on but lies below an inactive one, so the search downwards skips
        // its recorder. The search upwards above still returns it.
        Assert.Null(deep.GetComponentInChildren<Recorder>());
    }

    [Fact]
    public void Classes_are_found_by_registered_names_only()
    {
        ClassRegistry.AddAssembly(typeof(Recorder).Assembly);
        var item = new SceneObject("item");
        Assert.IsType<Recorder>(item.AddComponent("Hearth.Tests.Recorder"));
        Assert.NotNull(item.GetComponent("Hearth.Tests.Recorder"));
        Assert.Null(ClassRegistry.Find("System.Text.StringBuilder"));
        Assert.Null(item.AddComponent("System.Text.StringBuilder"));
        // Find returns null without a message; the failed AddComponent is what logs the single
        // error.
        Assert.Single(TakeErrors());
    }

    private static string Names(IEnumerable<Component> components) => string.Join(' ', components.Select(c => c.Name));
}
