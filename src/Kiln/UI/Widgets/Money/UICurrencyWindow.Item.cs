using Hearth;

namespace zr.ui.wui;

public partial class UICurrencyWindow
{
    /// <summary>One kind of money, with icon, amount and a button to get more.</summary>
    [ScriptVisible]
    public class UIMoneyItem
    {
        private int _type;
        private SceneObject? _object;
        private CanvasInfo? _sprites;
        private Label? _amount;

        /// <summary>Whether this money is kept in a bag, like goods.</summary>
        public bool IsBagGoods { get; private set; }

        public void Init(int moneyType, SceneObject go, CanvasInfo? canvasInfo)
        {
            (_type, _object, _sprites) = (moneyType, go, canvasInfo);
            _amount = UIHelper.FindChild(go, "ValueText")?.GetComponent<Label>();
            UIHelper.FindChild(go, "AddBtn")?.GetComponent<Button>()?.Clicked.Add(() => GoToSource(_type));
            Update(true);
        }

        /// <summary>Updates the display; money without a row in the table is left as it is.</summary>
        public void Update(bool is_init)
        {
            if (DBManager.Instance.GetDB<DBCurrencyInfo>()?.GetOneInfo(_type) is not { } row)
                return;
            if (_amount.IsAlive())
                _amount.Text = UIWidgetHelp.GetLargeNumberString3(HostLuaBridge.GetGoodsNum((uint)_type, row.BagType), 1);
            if (!is_init)
                return;
            IsBagGoods = row.BagType != 0;
            if (UIHelper.FindChild(_object, "IconImage")?.GetComponent<Image>() is { } icon)
                icon.Sprite = _sprites?.LoadSprite(row.CurrencyIcon);
            SceneObjectHelper.SetActive(UIHelper.FindChild(_object, "IconEffect"), row.IsShowEffect);
        }
    }
}
