using System.Globalization;
using Hearth;
using zr;
using zr.ui;

namespace Guide.Trigger;

/// <summary>A click on the slot that holds certain goods.</summary>
[ScriptVisible]
public sealed class GuideTriggerClickInBag : ITrigger
{
    /// <summary>One type of goods for each vocation; vocations without one use the first.</summary>
    public List<uint> GoodsId = [];

    /// <summary>Path of the widget that holds the slots.</summary>
    public string m_GoodsParentPath = "";

    public GuideTriggerClickInBag(int type, string param) : base(type) => Init(param);

    private uint TargetGoodsId => (int)LocalPlayerManager.Instance.LocalActorAttribute.Vocation - 1 is >= 0 and var index && index < GoodsId.Count
        ? GoodsId[index]
        : GoodsId.FirstOrDefault();

    /// <param name="param">In the form "4111|4121,UIBagWindow:Panel/List".</param>
    public override void Init(string param)
    {
        var parts = param.Split(',');
        GoodsId = [.. parts[0].Split('|').Select(id => uint.Parse(id, CultureInfo.InvariantCulture))];
        m_GoodsParentPath = parts.Length > 1 ? parts[1] : "";
    }

    public override bool TryToStartUp()
    {
        if (!IsMainUIReady() || FindSlot() is not { } slot || !Guides.IsWidgetVisible(slot))
            return false;
        AskForClick(slot);
        return true;
    }

    private SceneObject? FindSlot()
    {
        var (parent, goods) = (Guides.GetWidgetByPath(m_GoodsParentPath), TargetGoodsId);
        if (parent is null || !Guides.IsWidgetVisible(parent) || goods == 0)
            return null;
        var slots = parent.GetComponentsInChildren<UIItemNewSlot>(includeInactive: true);
        return Array.Find(slots, slot => slot.ItemInfo is not null && slot.Gid == goods)?.SceneObject;
    }
}
