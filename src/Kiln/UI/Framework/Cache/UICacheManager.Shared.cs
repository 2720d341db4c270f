/*
 * Loads the widgets that windows share and hands out copies of them. LoadWidget loads each
 * template and parks it, inactive, under the root, which must exist by then. Goods slots go on
 * into a TemplateCache, which lends copies and takes them back; the red point, lock icon and role
 * head are simply cloned on each request. Until a widget is loaded, its getter returns null and
 * returned slots are ignored.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr.ui.wui;

/// <summary>Widgets that all windows share; they are loaded once, before the first scene.</summary>
public partial class UICacheManager
{
    public const string UIGOODSITEM = UIManager.DynamicPath + "UINewGoodsItem.template";
    public const string UIGOODSITEM_CIRCLE = UIManager.DynamicPath + "UINewGoodsItemCircle.template";
    public const string UIREDPOINT = UIManager.DynamicPath + "RedPoint.template";
    public const string UILOCKICON = UIManager.DynamicPath + "LockButton.template";
    public const string ROLEHEADITEM = UIManager.DynamicPath + "RoleHeadItem.template";

    private const int FirstItems = 30;

    private TemplateCache? _items;
    private TemplateCache? _circleItems;
    private SceneObject? _redPoint;
    private SceneObject? _lockIcon;
    private SceneObject? _roleHeadItem;

    /// <summary>
    /// The initial size holds until the red point is loaded, and stays if that has no Rect.
    /// </summary>
    public Vector2 RedPointSize { get; private set; } = new(18, 19.2f);

    /// <summary>Loads the slots for goods, square and round.</summary>
    public IEnumerator InitCachedItems()
    {
        yield return LoadItems(UIGOODSITEM, "UINewGoodsItem", items => _items = items);
        yield return LoadItems(UIGOODSITEM_CIRCLE, "UINewGoodsItemCircle", items => _circleItems = items);
    }

    /// <summary>
    /// LoadWidget is an iterator, so nothing is loaded until the caller runs the returned
    /// enumerator.
    /// </summary>
    public IEnumerator InitRedPointSceneObject() => LoadWidget(UIREDPOINT, made =>
    {
        _redPoint = made;
        if (made.Transform.Rect is { } rect)
            RedPointSize = rect.SizeDelta;
    });

    public IEnumerator InitLockIconSceneObject() => LoadWidget(UILOCKICON, made => _lockIcon = made);

    public IEnumerator InitRoleHeadItemSceneObject() => LoadWidget(ROLEHEADITEM, made => _roleHeadItem = made);

    /// <summary>A new copy of the red point; null until the red point is loaded.</summary>
    public SceneObject? GetRedPointSceneObj() => CopyOf(_redPoint);

    public SceneObject? GetLockIconSceneObj() => CopyOf(_lockIcon);

    public SceneObject? GetRoleHeadItemSceneObj() => CopyOf(_roleHeadItem);

    /// <param name="parent">The copy's new parent.</param>
    /// <param name="newInstance">Makes a new copy even if there are free ones.</param>
    public SceneObject? GetItemSceneObj(Transform? parent, bool newInstance) => Take(_items, parent, newInstance);

    public SceneObject? GetCircleItemSceneObj(Transform? parent, bool newInstance) => Take(_circleItems, parent, newInstance);

    public void FreeItemSceneObj(SceneObject? obj) => GiveBack(_items, obj);

    public void FreeCircleItemSceneObj(SceneObject? obj) => GiveBack(_circleItems, obj);

    /// <summary>
    /// Destroys the free copies and the template, but not the copies in use. Afterwards no new copy
    /// can be made until InitCachedItems runs again; only slots given back later can still be lent.
    /// </summary>
    public void ClearItemCaches() => _items?.Clear();

    public void ClearCircleItemCaches() => _circleItems?.Clear();

    /// <summary>
    /// LoadWidget has deactivated the template and nothing here activates the copy, unlike
    /// TemplateCache.MakeCopy, so callers have to see to that.
    /// </summary>
    private static SceneObject? CopyOf(SceneObject? widget) => widget.IsAlive() ? EngineObject.Clone(widget) : null;

    private static SceneObject? Take(TemplateCache? items, Transform? parent, bool newInstance) =>
        newInstance ? items?.MakeCopy(parent) : items?.GetTemplateInstance(parent);

    private static void GiveBack(TemplateCache? items, SceneObject? obj)
    {
        if (items is null || !obj.IsAlive())
            return;
        // Disposing comes first, since a full cache destroys the object instead of keeping it.
        UIItemNewSlot.Bind(obj).Dispose();
        items.FreeTemplateInstance(obj);
    }

    private IEnumerator LoadItems(string path, string name, Action<TemplateCache> keep)
    {
        yield return LoadWidget(path, made =>
        {
            UIItemNewSlot.Bind(made);
            var items = new TemplateCache();
            // Init has to come first, because TakeTemplate needs the holder it makes and
            // AddSceneObjects clones the template it stores. The release time of 0 means that
            // calling Advance with any positive time would destroy the free copies.
            items.Init(made, name, 0, _root!.Transform, MostCopies);
            items.TakeTemplate();
            // These copies pass through FreeTemplateInstance, so MostCopies limits them too.
            items.AddSceneObjects(FirstItems);
            keep(items);
        });
    }

    private IEnumerator LoadWidget(string path, Action<SceneObject> keep)
    {
        var handle = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template(path, handle, dont_destroy_on_load: true);
        // On failure the callback is not called and the widget's field keeps its value, but an
        // outer sequence such as InitCachedItems goes on to its next widget.
        if (handle.obj_ is not { } made || !made.IsAlive())
        {
            GameDebug.LogError("windows go without " + path);
            yield break;
        }
        made.Name = made.Name.Replace("(Clone)", "");
        made.SetActive(false);
        made.Transform.SetParent(_root!.Transform);
        CommonTool.NormalizeTransform(made.Transform);
        // Called last, so the callback gets a template that is already renamed, inactive and
        // normalized under the root.
        keep(made);
    }
}
