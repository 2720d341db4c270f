/*
 * Searches the active scene first, then the kept one, root by root and depth first. The private
 * FindFirst walks the roots and applies one of the FindBy methods, which test a single object and
 * recurse through FindBelow. An inactive object hides its whole subtree from them.
 */
namespace Hearth;

public sealed partial class SceneObject
{
    /// <summary>The first active object with this name, or with this path from a root ("Canvas/Bar").</summary>
    public static SceneObject? Find(string nameOrPath) =>
        nameOrPath.Contains('/') ? FindFirst(nameOrPath, FindByPath) : FindFirst(nameOrPath, FindByName);

    /// <summary>
    /// Tags start as "Untagged", so searching for that gives the first active object whose tag was
    /// not changed.
    /// </summary>
    public static SceneObject? FindWithTag(string tag) => FindFirst(tag, FindByTag);

    /// <summary>Appends all components of a class on active objects in the loaded scenes.</summary>
    public static void FindAll<T>(List<T> found) where T : class
    {
        // Appends without clearing the list, so results of several calls can be gathered in one.
        foreach (var scene in Application.Scenes.All)
        {
            foreach (var root in scene.RootList)
                root.GetComponentsInChildren(found);
        }
    }

    /// <summary>The first component that <see cref="FindAll"/> would find.</summary>
    public static T? FindFirst<T>() where T : class
    {
        foreach (var scene in Application.Scenes.All)
        {
            foreach (var root in scene.RootList)
            {
                if (root.GetComponentInChildren<T>() is { } found)
                    return found;
            }
        }
        return null;
    }

    private static SceneObject? FindFirst(string text, Func<SceneObject, string, SceneObject?> search)
    {
        foreach (var scene in Application.Scenes.All)
        {
            foreach (var root in scene.RootList)
            {
                if (search(root, text) is { } found)
                    return found;
            }
        }
        return null;
    }

    private static SceneObject? FindByName(SceneObject top, string name) =>
        !top.ActiveInHierarchy ? null : top.Name == name ? top : FindBelow(top, name, FindByName);

    private static SceneObject? FindByTag(SceneObject top, string tag) =>
        !top.ActiveInHierarchy ? null : top.Tag == tag ? top : FindBelow(top, tag, FindByTag);

    private static SceneObject? FindByPath(SceneObject top, string path)
    {
        // For "Canvas/Bar" the slash is at 6: this level must be named "Canvas", and "Bar" goes on
        // to its children. Without a slash, the level itself is the result.
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path.AsSpan(0, slash);
        if (!top.ActiveInHierarchy || !name.SequenceEqual(top.Name))
            return null;
        return slash < 0 ? top : FindBelow(top, path[(slash + 1)..], FindByPath);
    }

    private static SceneObject? FindBelow(SceneObject top, string text, Func<SceneObject, string, SceneObject?> search)
    {
        foreach (var child in top.Transform.Children)
        {
            // A failed branch does not end the search: if the first of two equally named siblings
            // lacks the rest of the path, the second is tried.
            if (search(child.SceneObject, text) is { } found)
                return found;
        }
        return null;
    }
}
