using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Shows some of the player's money in a corner of a window.</summary>
[ScriptVisible]
public partial class UICurrencyWindow : Behaviour
{
    private readonly Subscriptions _events = new();
    private readonly List<UIMoneyItem> _items = [];
    private List<int> _types = [];
    private CanvasInfo? _sprites;
    private Transform? _template;
    private Transform? _panel;
    private bool _countsGoods;

    /// <summary>Sets the kinds of money to show. Works only before the first frame, which creates the entries.</summary>
    public void SetMoneyList(List<int> moneyTypeList) => _types = moneyTypeList;

    protected override void OnCreated()
    {
        _template = UIHelper.FindChildInHierarchy(Transform, "MoneyItemTemplate");
        _panel = UIHelper.FindChildInHierarchy(Transform, "MoneyListPanel");
        _sprites = GetComponent<CanvasInfo>();
        SceneObjectHelper.SetActive(_template?.SceneObject, false);
        _events.Add(OnSetMoneyList, ClientEvent.CE_SET_MONEY_LIST);
        _events.Add(OnMoneyUpdate, ClientEvent.CE_MONEY_UPDATE);
        _events.Add(OnBagUpdate, ClientEvent.CE_BAG_UPDATE);
    }

    protected override void OnStart()
    {
        if (_template is null || _panel is null)
            return;
        foreach (var type in _types)
            _items.Add(Make(type, _template.SceneObject, _panel));
        _countsGoods = _items.Exists(item => item.IsBagGoods);
    }

    protected override void OnDestroyed() => _events.Clear();

    private UIMoneyItem Make(int type, SceneObject template, Transform panel)
    {
        var made = EngineObject.Clone(template, panel);
        made.SetActive(true);
        made.Transform.LocalScale = Vector3.One;
        made.Transform.LocalPosition = Vector3.Zero;
        made.Transform.LocalRotation = Quaternion.Identity;
        var item = new UIMoneyItem();
        item.Init(type, made, _sprites);
        return item;
    }

    /// <summary>Takes the kinds of money from another row of the table; without effect once the entries exist.</summary>
    private void OnSetMoneyList(CEventBaseArgs? args)
    {
        if (args?.arg?.ToString() is { } id && DBManager.Instance.GetDB<DBCurrencyPanel>()?.GetSuitableInfo(id) is { } row)
            _types = UIWidgetHelp.ParseMoneyTypes(row.money_type_list);
    }

    private void OnMoneyUpdate(CEventBaseArgs? args)
    {
        foreach (var item in _items)
            item.Update(false);
    }

    private void OnBagUpdate(CEventBaseArgs? args)
    {
        if (_countsGoods)
            OnMoneyUpdate(args);
    }

    /// <summary>Opens the place where the player can get more of the money.</summary>
    internal static void GoToSource(int moneyType)
    {
        if (moneyType == GameConst.MONEY_DIAMOND)
            RouterManager.Instance.GenericGoToSysWindow(GameConst.SYS_OPEN_CHARGE);
        else
            UIManager.Instance.ShowWindow("UIGoodsGetWayWindow", moneyType);
    }
}
