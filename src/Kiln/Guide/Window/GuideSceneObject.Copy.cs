using Hearth;

namespace zr.ui.wui;

/// <remarks>Makes the target's copy, which looks the same and does nothing.</remarks>
public partial class GuideSceneObject
{
    /// <summary>Goods of this main type have a round background and no frame.</summary>
    private const uint RoundGoodsType = 20;

    public void CopyTargetObj()
    {
        if (!TargetObject.IsAlive() || TargetTrans.Rect is not { } rect || Wnd.TargetTmpRoot is not { } root)
            return;

        // Under a hidden parent, no component can start before it is removed.
        Cleanup();
        root.SceneObject.SetActive(false);
        var copy = CopyObj = EngineObject.Clone(TargetObject, root);
        Strip(copy);
        WUIMath.SetWidgetSize(copy.Transform.Rect, rect);
        copy.Transform.Rotation = TargetTrans.Rotation;
        copy.SetActive(true);
        root.SceneObject.SetActive(true);
        PlaceCopy();
        ScaleCopy();

        foreach (var slot in copy.GetComponentsInChildren<UIItemNewSlot>(includeInactive: true))
            ShowGoods(slot);
        foreach (var model in Enumerable.Reverse(copy.GetComponentsInChildren<TargetModelInfo>(includeInactive: true)))
            model.StartLoadModel();
    }

    private static void Strip(SceneObject copy)
    {
        var unwanted = new Stack<Behaviour>();
        foreach (var part in copy.GetComponentsInChildren<Behaviour>(includeInactive: true))
        {
            if (IsKept(part))
            {
                Silence(part);
                continue;
            }
            (part as TweenAlpha)?.value = 1;
            unwanted.Push(part);
        }

        foreach (var part in unwanted.Where(part => part.IsAlive()))
            Remove(part, copy);
        EngineObject.DestroyNow(copy.GetComponent<Canvas>());
    }

    private static bool IsKept(Behaviour part) => part is TargetModelInfo or UIItemNewSlot or ICanvasElement or Selectable or ILayoutElement
        || DBManager.Instance.GetDB<DBGuideCopyBehavior>()?.ContainType(part.GetType().Name) == true;

    /// <summary>Removes a component, and in the case of a frame animation its whole object.</summary>
    /// <remarks>A frame animation stays if it is a slot's picture, or sits on the copy itself or on one of the copy's children.</remarks>
    private static void Remove(Behaviour part, SceneObject copy)
    {
        if (part is not WUIFrameAnimation)
            EngineObject.DestroyNow(part);
        else if (part.Transform.Parent?.Parent is { } above
            && WUIMath.ContainWidget(copy, above.SceneObject) && above.GetComponent<UIItemNewSlot>() is null)
            EngineObject.DestroyNow(part.SceneObject);
    }

    /// <summary>Only the real control answers the click. A clone keeps the listeners of its original, and a toggle also its group.</summary>
    private static void Silence(Behaviour part)
    {
        (part as Toggle)?.Group = null;
        var events = part switch
        {
            Button button => [button.Clicked.Listeners],
            Toggle toggle => [toggle.Changed.Listeners],
            Slider slider => [slider.Changed.Listeners],
            Scrollbar bar => [bar.Changed.Listeners],
            ScrollView view => [view.Changed.Listeners],
            Dropdown choice => [choice.Changed.Listeners],
            InputField field => [field.Changed.Listeners, field.EditEnded.Listeners],
            HrefText text => [text.onHrefClick.Listeners],
            EventTrigger trigger => trigger.Entries.Select(entry => entry.Callbacks.Listeners),
            _ => [],
        };
        foreach (var listeners in events)
            listeners.Clear();
    }

    private void ShowGoods(UIItemNewSlot slot)
    {
        // A slot releases its handle, so the copy needs one of its own.
        slot.setItemInfo(TargetObject.GetComponentInChildren<UIItemNewSlot>(includeInactive: true)?.ItemInfo?.Duplicate(), default);
        if (slot.MainType == RoundGoodsType)
            slot.SetCircleBkgVisiable(true);
    }
}
