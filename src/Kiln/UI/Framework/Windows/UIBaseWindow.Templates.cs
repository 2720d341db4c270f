/*
 * Records in three collections what the window has taken from the cache behind
 * `UIManager.UICache`: template copies by name, items and circle items. A template must be
 * registered with `AddTemplate` before copies of it can be fetched, while items need no
 * registration. The getters add what they receive to these records, and the freeing methods take
 * it out as they hand it back. `Destroy` empties all three, so an object missing from them would
 * not be returned then.
 */
using Hearth;

namespace zr.ui.wui;

/// <summary>Objects that the window borrows from the shared pools; all are returned when it is destroyed.</summary>
public partial class UIBaseWindow
{
    /// <summary>Copies by template name. The window remembers the name until it is destroyed.</summary>
    private readonly Dictionary<string, List<SceneObject>> _borrowed = [];
    private readonly List<SceneObject> _items = [];
    private readonly List<SceneObject> _circleItems = [];

    public UICacheManager GetUICacheManager() => Manager.UICache;

    /// <param name="releaseTime">Seconds between two clearings of unused copies.</param>
    public void AddTemplate(string name, SceneObject? template, float releaseTime)
    {
        // The name is the key: a second call with a known name changes nothing, so the template
        // and release time of the first call stay in force.
        if (_borrowed.TryAdd(name, []))
            GetUICacheManager().AddTemplate(name, template, releaseTime);
    }

    public SceneObject? GetTemplateInstance(string name, Transform? parent, bool isActive)
    {
        if (!_borrowed.TryGetValue(name, out var copies))
        {
            GameDebug.LogError("not exist template " + name);
            return null;
        }
        var copy = GetUICacheManager().GetTemplate(name, parent, isActive);
        // Only real copies are recorded; if the cache gives null, the caller gets null and the
        // list stays as it was.
        if (copy is not null)
            copies.Add(copy);
        return copy;
    }

    /// <summary>
    /// The copy is fetched first and then moved; an unknown name logs an error and passes through
    /// as null.
    /// </summary>
    public SceneObject? GetTemplateInstanceEx(string name, Transform? parent, bool isActive, int sort) =>
        At(sort, GetTemplateInstance(name, parent, isActive));

    public void FreeTemplateInstanceSceneObject(string name, SceneObject? obj)
    {
        if (!_borrowed.TryGetValue(name, out var copies))
            return;
        // Taking the copy off the list keeps a later `FreeTemplateInstance` from returning it a
        // second time. With two copies out, freeing one leaves one recorded.
        if (obj is null || !copies.Remove(obj))
            GameDebug.LogError("不是UI缓存对象:" + name);
        GetUICacheManager().FreeTemplate(name, obj);
    }

    /// <summary>Returns all copies of one template.</summary>
    public void FreeTemplateInstance(string name)
    {
        if (!_borrowed.TryGetValue(name, out var copies))
            return;
        foreach (var copy in copies)
            GetUICacheManager().FreeTemplate(name, copy);
        copies.Clear();
    }

    public void FreeAllTemplateInstance()
    {
        // Freeing empties the lists but leaves the keys, so the dictionary can be enumerated
        // meanwhile and the names can still supply copies.
        foreach (var name in _borrowed.Keys)
            FreeTemplateInstance(name);
    }

    public void RemoveTemplate(string name)
    {
        if (!_borrowed.ContainsKey(name))
            return;
        // Copies go back while the cache still has the template.
        FreeTemplateInstance(name);
        GetUICacheManager().RemoveTemplate(name);
    }

    public void DestroyAllTemplates()
    {
        foreach (var name in _borrowed.Keys)
            RemoveTemplate(name);
        // Cleared only after the loop, which needs the names.
        _borrowed.Clear();
    }

    public SceneObject? GetItemSceneObj(Transform? parent) => Keep(_items, GetUICacheManager().GetItemSceneObj(parent, false));

    public SceneObject? GetItemSceneObjEx(Transform? parent, int sort) => At(sort, GetItemSceneObj(parent));

    public void FreeItemSceneObj(SceneObject? obj)
    {
        GetUICacheManager().FreeItemSceneObj(obj);
        if (obj is not null)
            _items.Remove(obj);
    }

    public void FreeAllItemSceneObj()
    {
        // Calls the cache directly, because the window's own `FreeItemSceneObj` would change the
        // list during its enumeration, which throws.
        foreach (var item in _items)
            GetUICacheManager().FreeItemSceneObj(item);
        _items.Clear();
    }

    public SceneObject? GetCircleItemSceneObj(Transform? parent) =>
        Keep(_circleItems, GetUICacheManager().GetCircleItemSceneObj(parent, false));

    public SceneObject? GetCircleItemSceneObjEx(Transform? parent, int sort) => At(sort, GetCircleItemSceneObj(parent));

    public void FreeCircleItemSceneObj(SceneObject? obj)
    {
        GetUICacheManager().FreeCircleItemSceneObj(obj);
        if (obj is not null)
            _circleItems.Remove(obj);
    }

    public void FreeAllCircleItemSceneObj()
    {
        foreach (var item in _circleItems)
            GetUICacheManager().FreeCircleItemSceneObj(item);
        _circleItems.Clear();
    }

    private static SceneObject? Keep(List<SceneObject> list, SceneObject? item)
    {
        if (item is not null)
            list.Add(item);
        return item;
    }

    private static SceneObject? At(int sort, SceneObject? copy)
    {
        // A null or destroyed object is not moved, only handed on.
        if (copy.IsAlive())
            copy.Transform.SiblingIndex = sort;
        return copy;
    }
}
