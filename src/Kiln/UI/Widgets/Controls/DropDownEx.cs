using System.Numerics;
using Hearth;

/// <summary>A drop-down that notifies scripts when it opens, and can open with its choice in view.</summary>
[ScriptVisible]
public class DropDownEx : Dropdown
{
    internal const string ListName = "Dropdown List";

    [Stored] public bool isScrollToSelectItem;
    public Action? onShow;

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        onShow?.Invoke();
        if (isScrollToSelectItem && Transform.Find(ListName + "/Viewport/Content") is { } content)
            ScrollToItem(Math.Max(0, Array.FindIndex(content.GetComponentsInChildren<Toggle>(), entry => entry.IsOn)));
    }

    /// <summary>Scrolls until an entry is visible, if necessary at the lower edge of the list.</summary>
    public void ScrollToItem(int index)
    {
        if (Transform.Find(ListName) is not { Rect: { } list } || list.GetComponent<ScrollView>()?.Content is not { } content)
            return;
        var entries = content.GetComponentsInChildren<Toggle>();
        if (entries.Length == 0)
            return;

        var (visible, row) = (list.SizeDelta.Y, entries[0].Transform.Rect!.SizeDelta.Y);
        var y = row * Math.Clamp(index + 1 - MathF.Floor(visible / row), 0, entries.Length);
        content.AnchoredPosition = new Vector2(0, MathF.Min(y, row * entries.Length - visible));
    }
}
