/*
 * Draws the current item into the bound parts. SetUI is the full pass: it binds parts, resets what
 * an empty slot must not show, then derives each mark from _goods, the copy of the table's values
 * that setItemInfo reads beforehand. The time-dependent marks also have their own methods, which
 * OnTimeChanged calls between full passes. Comparison arrows are hidden by a full pass, so
 * RefreshMatch has to come after setItemInfo.
 */
using Hearth;
using zr.ui.wui;

namespace zr.ui;

/// <remarks>Shows what the item's table contains.</remarks>
public partial class UIItemNewSlot
{
    /// <summary>
    /// FashionMainType and FashionSubType count just as a pair: RefreshMarks shows the fashion
    /// background when both match.
    /// </summary>
    private const uint SoulEquipType = 39, FashionMainType = 1, FashionSubType = 7;
    private const uint LeastShiningQuality = 4;

    public void SetUI()
    {
        // Everything up to the null test also runs for an empty slot, so that an expiry mark or
        // selection from the previous item disappears.
        Check();
        RefreshCost();
        RefreshExpireTime();
        IsSelect(false);
        if (ItemInfo is null)
            return;
        CheckCdTime(AnyGroup);
        RefreshIcon();
        RefreshQuality();
        RefreshCount(ItemInfo);
        RefreshMarks();
        RefreshDiscount();
        mAngleSignIcon.SetShown(TrySetAngleSign());
        mRareIconObj.SetShown(TrySetRareIcon());
        RefreshExpireTime();
        RefreshOverdueNotice();
        // The script comes last, so this pass does not overwrite what it changes on the object.
        // ItemInfo is a public field and is tested again, because the steps above may have changed
        // it.
        if (ItemInfo is not null)
            LuaScriptMgr.Instance.CallLuaFunction(ItemInfo, "SetItemSlot", ItemInfo, SceneObject);
    }

    /// <summary>
    /// An ExpireTime of 0 means that the item does not expire. With 1000, the mark appears from
    /// second 1000 on.
    /// </summary>
    public void RefreshExpireTime() => mExpireTimeObj.SetShown(ItemInfo is not null && _goods.ExpireTime != 0 && Now >= _goods.ExpireTime);

    /// <summary>
    /// Shown during the last stretch before expiry. With ExpireTime 1000 and OverdueNoticeTime 100
    /// it is hidden at 900 (100 left), shown from 901 to 999, and hidden from 1000. Now must be
    /// compared first: the times are unsigned, so the subtraction would wrap to a huge number after
    /// expiry.
    /// </summary>
    public void RefreshOverdueNotice() => mOverdueNotice.SetShown(
        ItemInfo is not null && Now < _goods.ExpireTime && _goods.ExpireTime - Now < _goods.OverdueNoticeTime);

    /// <summary>The script decides which arrow is shown.</summary>
    public void RefreshMatch(LuaTable? matchGoods) => Match("RefreshMatch", matchGoods);

    public void SpecialRefreshMatch(LuaTable? matchGoods) => Match("SpecialRefreshMatch", matchGoods);

    /// <summary>False if the image already has that sprite, or there is no list to take it from.</summary>
    private static bool ChangeSprite(Image image, SpriteArray? sprites, string name)
    {
        if (sprites is null || image.Sprite?.Name == name)
            return false;
        image.Sprite = sprites.LoadSprite(name);
        return true;
    }

    private void Match(string function, LuaTable? other)
    {
        // An item marked as unavailable gets no arrow, and the script is not asked. Otherwise the
        // script needs both arrows, so a template that lacks one skips the comparison.
        if (mDisEnableSpr is { SceneObject.ActiveSelf: true })
            HideArrows();
        else if (ItemInfo is not null && mEquipUpSpr is not null && mEquipDownSpr is not null)
            LuaScriptMgr.Instance.CallLuaFunction(ItemInfo, function, ItemInfo, other, mEquipUpSpr.SceneObject, mEquipDownSpr.SceneObject);
    }

    private void RefreshExpired() => mExpiredObj.SetShown(_goods.ExpireTime != 0 && _goods.ExpireTime < Now);

    private void RefreshQuality()
    {
        // Quality 4 and above always gets the frame. Below that, a soul equip gets it if both its
        // quality and its rarity are in the configured lists.
        ShowEffect(mQualityEffect, mQualityTex, mQualityTexArray, _goods.ColorType >= LeastShiningQuality || IsShiningSoulEquip());
        mQualityEffect2.SetShown(false);
        if (m_IsQualitySprShow && mQualityImage is not null)
            ChangeSprite(mQualityImage, mQualityArray, (_isCircleItem ? "Bag@GoodsQuality" : "Common@GoodsQuality") + _goods.ColorType);
        mQualityObject.SetShown(m_IsQualitySprShow);
    }

    private bool IsShiningSoulEquip() => _goods.MainType == SoulEquipType
        && GameConstHelper.GetUintList("GAME_SOUL_EQUIP_EFFECT_QUALITY").Contains(_goods.ColorType)
        && GameConstHelper.GetUintList("GAME_SOUL_EQUIP_EFFECT_RARE").Contains(_goods.Rare);

    private void ShowEffect(SceneObject? frame, RawImage? image, TextureArray? textures, bool isShown)
    {
        frame.SetShown(isShown);
        // Qualities count from 1 and textures from 0, so quality 4 takes texture 3.
        if (isShown && textures is not null)
            image?.Texture = textures.LoadTexture((int)_goods.ColorType - 1);
    }

    /// <summary>
    /// A cost item shows its cost in place of a count. Otherwise 0 and 1 leave the label blank, and
    /// numbers from 2 are shown.
    /// </summary>
    private void RefreshCount(LuaTable table)
    {
        if (IsCostItem)
            RefreshCost();
        else if (_goods.Num < 2)
            SetNumLabelText("");
        else if (table.Get<string>("effect") == "goods_acc_pay")
            SetNumLabelText($"{_goods.Num}");
        else
            SetNumLabelText(_goods.Num);
    }

    private void RefreshMarks()
    {
        IsBind = _goods.Bind;
        mInvalidObj.SetShown(false);
        RefreshExpired();
        RefreshUnavailable();
        HideArrows();
        mFrameSpr.SetShown(m_IsFrameSprShow);
        mCircleBkg.SetShown(m_IsCircleBkgShow);
        ShowStars(_goods.Star);
        (_checkImage = UIHelper.FindChild(SceneObject, "CheckImage")).SetShown(_showsCheckImage);
        (_mercenaryCheckImage = UIHelper.FindChild(SceneObject, "MercenaryCheckImage")).SetShown(_showsMercenaryCheckImage);
        mNewSign?.Color = _newColor;
        mFashionBg.SetShown(_goods is { MainType: FashionMainType, SubType: FashionSubType });
        HideLevelsAndHead();
    }

    private void RefreshDiscount()
    {
        // Just 1 to 9 have a text: 7 reads the key DISCOUNT_OFF_7. Without the label the whole
        // badge stays hidden.
        var isShown = _goods.Discount is >= 1 and <= 9 && mDiscountText is not null;
        if (isShown)
            mDiscountText!.Text = TextHelper.GetConstText(DISCOUNT_CONST_TEXT_KEY_PREFIX + _goods.Discount);
        mDiscountObj.SetShown(isShown);
    }

    private bool TrySetAngleSign()
    {
        var type = _goods.AngleSignIconType;
        if (mAngleSignIcon is null || type == 0)
            return false;
        var texts = TextHelper.GetConstText("ANGLE_SIGN_ICON_TEXT").Split(';');
        var sprites = GameConstHelper.GetStringList("ANGLE_SIGN_ICON_LIST");
        // The type counts from 1 and must exist in both lists: type 3 uses index 2 of each. If
        // either is too short, the error names the list and SetUI hides the sign.
        if (type > sprites.Count || type > texts.Length)
        {
            var list = type > sprites.Count ? "ub_game: ANGLE_SIGN_ICON_LIST" : "const_text: ANGLE_SIGN_ICON_TEXT";
            GameDebug.LogError($"[UIItemNewSlot] table {list}, can not find type {type}(gid {Gid})");
            return false;
        }
        mAngleSignText?.Text = texts[type - 1];
        ChangeSprite(mAngleSignIcon, mAngleSignIconArray, sprites[(int)type - 1]);
        return true;
    }

    private bool TrySetRareIcon()
    {
        if (mRareIcon is null || _goods.Rare == 0)
            return false;
        var sprites = GameConstHelper.GetStringList("GAME_SOUL_EQUIP_RARE_ICON_LIST");
        if (_goods.Rare > sprites.Count)
            return false;
        // The image is resized just when its sprite has changed, since sprites may differ in size.
        if (ChangeSprite(mRareIcon, mRareIconArray, sprites[(int)_goods.Rare - 1]))
            mRareIcon.SetNativeSize();
        return true;
    }
}
