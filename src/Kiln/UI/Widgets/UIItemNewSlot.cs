using Hearth;

namespace zr.ui;

/// <summary>Shows one item of goods on a template made for it; so far only an empty place for one.</summary>
[ScriptVisible]
public partial class UIItemNewSlot : Behaviour
{
    private const string PartsNode = "ItemNode";

    /// <summary>Parts that only an item shows.</summary>
    private static readonly string[] _itemParts =
    [
        "NoNum", "Select", "Effects/frame", "Effects/frame1", "CDImage", "GoodsRawImage", "LockImage", "InvalidImage", "CircleBkg",
        "QualityImage", "LegendImage_1", "LegendImage_2", "LegendImage_3", "LegendImage_4", "BetterImage", "InferiorImage",
        "UnavailImage", "ExpireTime", "EquipLvStepText", "EquipLvText", "MercenaryHeadBg", "MercenaryUserCount", "FashionBg",
        "Discount", "Overdue", "AngleSignIcon", "RareIconObj", "NewSign",
    ];

    /// <summary>The slot of the object, which gets one if need be.</summary>
    public static UIItemNewSlot Bind(SceneObject obj) => obj.GetOrAddComponent<UIItemNewSlot>();

    /// <summary>Leaves an empty slot.</summary>
    public void Clear()
    {
        if (Transform.Find(PartsNode) is not { } parts)
            return;
        foreach (var part in _itemParts)
            SceneObjectHelper.SetActive(parts.Find(part)?.SceneObject, false);
        if (parts.Find("QuantityText")?.GetComponent<Label>() is { } count)
            count.Text = "";
    }

    /// <summary>Before the slot goes back to those that wait for use.</summary>
    public void Dispose() => Clear();

    protected override void OnCreated() => Clear();
}
