/*
 * Fills one entry of the window from the item it offers. SetPayItemInfo writes the common parts,
 * then LimitGID decides between FillBox and FillBonus, and either of them ends the work by
 * returning false. Entries are filled again at each update, so parts are hidden as well as shown,
 * and click handlers are replaced. Show, Write, Paint and OnClick look parts up by their path
 * below the given parent.
 */
using System.Globalization;
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>An entry: diamonds with their bonus, or the box. Parts missing from the template are skipped.</summary>
public partial class UIChargeWindow
{
    /// <param name="pay_item_trans">The entry.</param>
    /// <param name="pay_info">The item that it offers.</param>
    /// <param name="bought_times">How often the player has bought the item.</param>
    /// <param name="limit_times">Not used.</param>
    /// <param name="reset_award">Whether the bonus for a first purchase is shown even afterwards.</param>
    public void SetPayItemInfo(Transform? pay_item_trans, DBPay.PayItemInfo? pay_info, uint bought_times, uint limit_times, bool reset_award)
    {
        if (pay_item_trans is not { } entry || pay_info is null)
            return;

        Write(entry, "GoldTag/GoldNum", pay_info.Diamond.ToString(CultureInfo.InvariantCulture));
        Write(entry, "PriceNum", string.Format(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_98"), CommonTool.ParsePrice(pay_info.RmbLow)));
        // An empty icon name leaves the present picture. The size is reset only when Paint returns
        // an image, that is, after a new sprite was set.
        if (pay_info.Icon.Length > 0)
            Paint(entry, "Treasure", pay_info.Icon)?.SetNativeSize();
        OnClick(entry, () => OnClickPayButton(pay_info));

        // Both tags are hidden before the bonus is filled, because FillBonus returns early for an
        // item without a bonus and would leave them as they were.
        Show(entry, "PresentTag/RebateTag1", false);
        Show(entry, "PresentTag/RebateTag2", false);
        // A LimitGID other than 0 marks the box. A result of false also skips the hall price
        // below.
        if (!(pay_info.LimitGID != 0 ? FillBox(entry, pay_info.LimitGID) : FillBonus(entry, pay_info, bought_times > 0, reset_award)))
            return;
        // Has to follow FillBonus, which may have just shown this part.
        if (!SysConfigManager.Instance.CheckSysHasOpened(GameConst.SYS_OPEN_BONUS_PAY))
            Show(entry, "PresentTag", false);

        var hasHallPrice = Const.PCReleaseChannel == PCReleaseChannelType.QQGame && pay_info.BluePrice.Length > 0;
        Show(entry, "BlueInfos", hasHallPrice);
        if (hasHallPrice)
            Write(entry, "BlueInfos/BluePriceText", string.Format(DBConstText.GetText("PC_BLUE_DIAMOND_CHARGE_PRICE"), pay_info.BluePrice));
    }

    /// <returns>False if the entry lacks the part for the box.</returns>
    private static bool FillBox(Transform entry, uint goods)
    {
        Show(entry, "PresentTag", false);
        Show(entry, "GoldTag", false);
        if (entry.Find("LimitTag") is not { } box)
            return false;

        // The state has three values, so just one of LimitName, GetButton and Received is shown.
        var state = Charges.GetLimitState();
        box.SceneObject.SetActive(true);
        Show(box, "LimitName", state == ChargeManager.BoxAbsent);
        Write(box, "LimitName", GoodsHelper.GetGoodsOriginalNameByTypeId(goods));
        Show(box, "GetButton", state == ChargeManager.BoxReady);
        // Only sends the request. The entry changes once the server's answer reaches
        // ChargeManager.OnBox, which raises the event that refills the window.
        OnClick(box.Find("GetButton"), () => NetClient.BaseClient.Send(new C2SBindGoldBoxGet()));
        Show(box, "Received", state == ChargeManager.BoxCollected);
        Show(box, "RedPoint", Charges.GetRedPointState());

        var daily = GameConstHelper.GetUint("GAME_BIND_GOLD_BOX_GOLD_NUM");
        // Before the purchase the text gives the full number of days, afterwards the collections
        // left. A box of 7 days bought at noon has 6 whole days to go, so it shows 7 until it is
        // collected that day, then 6.
        Write(box, "LimitTitle", state == ChargeManager.BoxAbsent
            ? string.Format(TextHelper.GetConstText("CHARGE_BOX_LAST_TEXT"), daily, GameConstHelper.GetUint("GAME_BIND_GOLD_BOX_DAYS"))
            : string.Format(TextHelper.GetConstText("CHARGE_BOX_LEAVE_TEXT"), daily, Charges.GetLimitedLeftTime()));
        return true;
    }

    /// <returns>False if the entry lacks the part for the bonus.</returns>
    private bool FillBonus(Transform entry, DBPay.PayItemInfo item, bool wasBought, bool showsUsedBonus)
    {
        Show(entry, "LimitTag", false);
        Show(entry, "GoldTag", true);
        if (entry.Find("PresentTag") is not { } bonus)
            return false;

        // With a first bonus of 60 and a later one of 10, a new buyer sees 60 and a returning one
        // 10. If the first bonus is 0, the later one is shown from the start.
        var amount = wasBought || item.BonusFirst == 0 ? item.BonusOther : item.BonusFirst;
        var hasBonus = item.BonusFirst != 0 || item.BonusOther != 0;
        // After the purchase of an item with only a first bonus the amount is 0, and the part then
        // stays visible only if showsUsedBonus is set.
        bonus.SceneObject.SetActive(amount != 0 || (hasBonus && showsUsedBonus));
        // True means that the entry has the part, not that there is a bonus, so the caller goes
        // on.
        if (!hasBonus)
            return true;

        Paint(bonus, "GoldIcon", LocalPlayerManager.GetMoneySpriteName((int)(wasBought ? item.BonusOtherType : item.BonusFirstType)));
        Show(bonus, "RebateTag1", item.BonusFirst != 0 && !wasBought);
        // An item with both bonuses shows both tags before its first purchase, and only this one
        // afterwards.
        Show(bonus, "RebateTag2", item.BonusOther != 0);
        if (amount != 0)
        {
            Write(bonus, "PresentNum", amount.ToString(CultureInfo.InvariantCulture));
            Show(bonus, "Present", true);
        }

        return true;
    }

    /// <returns>The image if it has changed, otherwise null.</returns>
    private Image? Paint(Transform parent, string path, string spriteName)
    {
        // Null stands both for a missing image and for an unchanged sprite. The var pattern always
        // matches and only names the loaded sprite, which is not loaded if there is no image.
        if (parent.Find(path)?.GetComponent<Image>() is not { } image || LoadSprite(spriteName) is var sprite && sprite == image.Sprite)
            return null;
        image.Sprite = sprite;
        return image;
    }

    private static void Show(Transform parent, string path, bool isShown) => parent.Find(path)?.SceneObject.SetActive(isShown);

    private static void Write(Transform parent, string path, string text) => parent.Find(path)?.GetComponent<Label>()?.Text = text;

    private static void OnClick(Transform? button, Action action)
    {
        // Old handlers go first: entries are refilled often, and with handlers piling up one click
        // would start several purchases.
        var clicked = button?.GetComponent<Button>()?.Clicked;
        clicked?.RemoveAll();
        clicked?.Add(action);
    }
}
