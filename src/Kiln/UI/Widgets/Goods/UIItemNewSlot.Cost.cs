/*
 * Shows the slot as a price in one of two modes that exclude each other: setting either property,
 * even to false, switches the other off. The setters pass through RefreshCost, which compares the
 * player's goods with the number needed, writes the label and decides on the grey and on NoNum. It
 * does nothing until both NoNum and ItemInfo exist.
 */
namespace zr.ui;

/// <remarks>The slot as a price: how many goods the player has, and how many are needed.</remarks>
public partial class UIItemNewSlot
{
    private bool _isCostItem;
    private bool _isCostItemNoGrey;
    private bool _hasGoodsGetWay;
    private uint _needNum;
    private bool _showsNeedNum = true;
    private bool _showsZeroNum;

    /// <summary>If the player has too few goods and can get more somewhere, the slot is grey and leads there.</summary>
    public bool IsCostItem
    {
        get => _isCostItem;
        set
        {
            _isCostItem = value;
            if (Change(ref _isCostItemNoGrey, false))
                GameDebug.LogError("[UIItemNewSlot] set mIsCostItem = true, but mIsCostItemNoGrey is true;");
            // The other sources are looked up only here, so IsCostItem has to be set once the
            // goods are present for the slot to lead anywhere.
            if (value && ItemInfo is not null)
                _hasGoodsGetWay = DBManager.Instance.QuerySqliteField<uint>(GlobalConfig.DBFile, "data_getGoodsWay", "id", Gid, "sys_id").Count > 0;
            RefreshCost();
        }
    }

    public bool IsCostItemNoGrey
    {
        get => _isCostItemNoGrey;
        set
        {
            _isCostItemNoGrey = value;
            if (Change(ref _isCostItem, false))
                GameDebug.LogError("[UIItemNewSlot] set mIsCostItemNoGrey = true, but mIsCostItem is true;");
            RefreshCost();
        }
    }

    public uint NeedNum
    {
        get => _needNum;
        set
        {
            _needNum = value;
            RefreshCost();
        }
    }

    public bool ShowNeedNum
    {
        get => _showsNeedNum;
        set
        {
            if (Change(ref _showsNeedNum, value))
                RefreshCost();
        }
    }

    public bool ShowZeroNum
    {
        get => _showsZeroNum;
        set
        {
            if (Change(ref _showsZeroNum, value))
                RefreshCost();
        }
    }

    public void RefreshCost()
    {
        if (NoNum is null || ItemInfo is null)
            return;
        if (!_isCostItem && !_isCostItemNoGrey)
        {
            // Outside both modes the number label keeps its text.
            NoNum.SetShown(false);
            return;
        }

        var owned = HostLuaBridge.GetGoodsNum(Gid, _goods.BagType);
        var isShort = owned < _needNum;
        var text = UIWidgetHelp.GetLargeNumberString(owned);
        if (_showsNeedNum)
            text += $"/{UIWidgetHelp.GetLargeNumberString(_needNum)}";
        // Owning 3 of 5 gives a red 3/5, or a red 3 if the needed number is hidden. Owning 0 with
        // that number hidden gives an empty label, unless ShowZeroNum is set.
        if (isShort)
            text = _showsNeedNum || owned != 0 || _showsZeroNum ? $"<color=red>{text}</color>" : "";
        SetNumLabelText(text);

        var leadsOn = _isCostItem && _hasGoodsGetWay;
        NoNum.SetShown(leadsOn && isShort);
        // Without grey mode, or without another source, the slot's present grey or colour is left
        // as it is.
        if (leadsOn)
            SetGrey(isShort);
    }

    private void ClearCost()
    {
        NoNum.SetShown(false);
        // Written to the fields and not through the properties, whose setters would redraw the
        // price.
        _isCostItem = _isCostItemNoGrey = _hasGoodsGetWay = _showsZeroNum = false;
        (_needNum, _showsNeedNum) = (0, true);
    }
}
