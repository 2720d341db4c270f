/*
 * Puts a slot from the pool where a placeholder stands in a window. The public methods differ in
 * where the slot comes from and what becomes of the placeholder, but all end in TakePlace, which
 * copies name, order and geometry and empties the slot. The caller fills the returned slot through
 * setItemInfo.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr.ui;

/// <remarks>Replaces a template's placeholder with a pooled slot. All methods return null while the pool is not loaded.</remarks>
public partial class UIItemNewSlot
{
    /// <summary>Destroys the placeholder.</summary>
    public static UIItemNewSlot? ReplaceItemTemplate_static(SceneObject re_obj, bool newInstace, bool isCircle) =>
        Supplant(re_obj, FromPool(re_obj.Transform.Parent, newInstace, isCircle), isCircle);

    /// <summary>Uses a slot that the window returns to the pool when it is destroyed.</summary>
    public static UIItemNewSlot? ReplaceItemUseCache(SceneObject? re_obj, UIBaseWindow? wnd, bool is_circle)
    {
        if (wnd is null || !re_obj.IsAlive())
            return null;
        var parent = re_obj.Transform.Parent;
        return Supplant(re_obj, is_circle ? wnd.GetCircleItemSceneObj(parent) : wnd.GetItemSceneObj(parent), is_circle);
    }

    /// <summary>Keeps this object, but hidden and outside the layout.</summary>
    public UIItemNewSlot? ReplaceItemTemplate(bool newInstace, bool isCircle)
    {
        // Set first, so that the layout does not make room for both objects once the new one joins
        // the same parent.
        SceneObject.GetOrAddComponent<LayoutElement>().IgnoresLayout = true;
        if (FromPool(Transform.Parent, newInstace, isCircle) is not { } item)
            return null;
        var slot = TakePlace(SceneObject, item, isCircle);
        SceneObject.SetActive(false);
        // TakePlace has given the new slot the same name. The suffix comes afterwards, so that a
        // search by the old name finds the new slot.
        SceneObject.Name += "_old";
        return slot;
    }

    public UIItemNewSlot? ReplaceItemTemplate(float scale, bool newInstance) => ReplaceScaled(new Vector3(scale), newInstance);

    public UIItemNewSlot? ReplaceItemTemplate(RectTransform rectTrans, bool newInstance) =>
        ReplaceScaled(rectTrans.Transform.LocalScale, newInstance);

    private static SceneObject? FromPool(Transform? parent, bool isNew, bool isCircle) => isCircle
        ? UIManager.Instance.UICache.GetCircleItemSceneObj(parent, isNew)
        : UIManager.Instance.UICache.GetItemSceneObj(parent, isNew);

    private static UIItemNewSlot? Supplant(SceneObject placeholder, SceneObject? item, bool isCircle)
    {
        // Without an item the placeholder stays as it is. With one, it is destroyed after
        // TakePlace, which still reads from it.
        if (item is null)
            return null;
        var slot = TakePlace(placeholder, item, isCircle);
        DestroyNow(placeholder);
        return slot;
    }

    private static UIItemNewSlot TakePlace(SceneObject placeholder, SceneObject item, bool isCircle)
    {
        var slot = Bind(item);
        item.Name = placeholder.Name;
        // With the placeholder at index 2, the item moves to 2 and pushes it to 3, so the order
        // among the siblings is kept.
        item.Transform.SiblingIndex = placeholder.Transform.SiblingIndex;
        item.Transform.LocalRotation = placeholder.Transform.LocalRotation;
        item.Transform.LocalScale = placeholder.Transform.LocalScale;
        if (placeholder.Transform.Rect is { } from && item.Transform.Rect is { } to)
        {
            (to.Pivot, to.AnchorMin, to.AnchorMax) = (from.Pivot, from.AnchorMin, from.AnchorMax);
            (to.AnchoredPosition3D, to.SizeDelta) = (from.AnchoredPosition3D, from.SizeDelta);
        }
        // A pooled slot may still hold its previous item, so it is emptied before it becomes
        // visible.
        slot.Clear();
        // This can turn the flag on but not off: a round slot stays round even if false is passed.
        // RefreshQuality picks its sprite by it.
        slot._isCircleItem |= isCircle;
        item.SetActive(true);
        return slot;
    }

    private UIItemNewSlot? ReplaceScaled(Vector3 scale, bool isNew)
    {
        var slot = ReplaceItemTemplate(isNew, isCircle: false);
        // Replaces the scale that TakePlace copied from the placeholder.
        slot?.Transform.LocalScale = scale;
        return slot;
    }
}
