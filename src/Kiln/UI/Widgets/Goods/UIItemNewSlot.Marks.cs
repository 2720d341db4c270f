/*
 * Shows and hides the slot's marks, frames and labels. Some setters only pass a value to a part,
 * while others also store it for a refresh or for a later comparison. Several marks are linked:
 * the round background hides the frame, the quality colour and the effects, and a check greys the
 * slot and dims the new sign. ClearMarks puts parts and flags back together, which the setters
 * that act only on a change depend on.
 */
using Hearth;

namespace zr.ui;

/// <remarks>The marks that scripts show and hide one by one.</remarks>
public partial class UIItemNewSlot
{
    /// <summary>Counts in this range leave no room for decimals.</summary>
    private const ulong FirstLongCount = 10_000_500, FirstShortAgain = 100_000_000;

    private static readonly Color _newColor = new(1, 0.945f, 0.329f, 1);
    private static readonly Color _checkedNewColor = new(0.561f, 0.561f, 0.561f, 1);

    // Settings for what a full refresh shows.
    public bool m_IsFrameSprShow = true;
    public bool m_IsCircleBkgShow;
    public bool m_IsQualitySprShow = true;

    private bool _canShowCircleBkg;
    private bool _canNotUse;
    private bool _showsCheckImage;
    private bool _showsMercenaryCheckImage;
    private bool _showsNewSign;

    public uint IsBind { set => mBindObj.SetShown(value != 0); }

    public uint IsInvalid { set => mInvalidObj.SetShown(value != 0); }

    public bool CanShowCircleBkg
    {
        get => _canShowCircleBkg;
        set
        {
            _canShowCircleBkg = value;
            RefreshCircleBkgVisiable();
        }
    }

    /// <summary>A checked slot is grey.</summary>
    public bool ShowCheckImage
    {
        get => _showsCheckImage;
        set
        {
            // The flag is stored before the image is tested, so a slot without a check image
            // remembers the value but is not greyed.
            if (!Change(ref _showsCheckImage, value) || _checkImage is null)
                return;
            _checkImage.SetShown(value);
            SetGrey(value);
            SetNewSignColor(value);
        }
    }

    public bool ShowMercenaryCheckImage
    {
        get => _showsMercenaryCheckImage;
        set
        {
            // Compares with the stored flag and not with the part, so setting the same value again
            // does nothing.
            if (Change(ref _showsMercenaryCheckImage, value))
                _mercenaryCheckImage.SetShown(value);
        }
    }

    public bool ShowNewSign
    {
        get => _showsNewSign;
        set
        {
            if (Change(ref _showsNewSign, value))
                mNewSign.SetShown(value);
        }
    }

    /// <summary>Shows or hides the frame in the colour of the goods' quality.</summary>
    public void SetColor(bool isShow)
    {
        // Without goods both the part and the stored setting stay as they are.
        if (ItemInfo is not null)
            mQualityObject.SetShown(m_IsQualitySprShow = isShow);
    }

    public void SetBgImageVisiable(bool is_visiable) => mFrameSpr.SetShown(m_IsFrameSprShow = is_visiable);

    /// <summary>The round background replaces all frames.</summary>
    public void SetCircleBkgVisiable(bool is_visiable)
    {
        mCircleBkg.SetShown(m_IsCircleBkgShow = is_visiable);
        // Hiding the round background does not bring the frames back; for effect icons
        // RefreshCircleBkgVisiable does that.
        if (!is_visiable)
            return;
        SetBgImageVisiable(false);
        SetColor(false);
        SetEffectRootVisiable(false);
    }

    public void SetEffectRootVisiable(bool is_visiable) => EffectRoot.SetShown(is_visiable);

    public void IsSelect(bool show) => SelectWid.SetShown(show);

    public void IsShowEquipUp(bool show) => mEquipUpSpr.SetShown(show);

    public void SetCanNotUse(bool canNotUse)
    {
        _canNotUse = canNotUse;
        RefreshUnavailable();
    }

    /// <summary>The arguments are ignored: the item's table already knows vocation and level.</summary>
    public void SetPlayerVocationAndLv(uint vocation, uint player_lv) => RefreshUnavailable();

    public void SetNumLabelText(string tx) => mNumText?.Text = tx;

    /// <summary>
    /// 10,000,499 is written with 2 as the second argument, 10,000,500 to 99,999,999 with 0, and
    /// 100,000,000 with 2 again.
    /// </summary>
    public void SetNumLabelText(ulong tx) =>
        SetNumLabelText(UIWidgetHelp.GetLargeNumberString(tx, tx is >= FirstLongCount and < FirstShortAgain ? 0u : 2));

    public void SetNumActive(bool is_active) => mNumText.SetShown(is_active);

    public void SetTitleDesc(string title_desc) => mTitleDesc?.Text = title_desc;

    public void SetEquipLvText(string text)
    {
        SetEquipLvTextShowState(true);
        mEquipLvText?.Text = text;
    }

    public void SetEquipLvTextShowState(bool isShow) => mEquipLvText.SetShown(isShow);

    public void SetMercenaryHead(string icon, int quality)
    {
        // The background is shown only if there is an image to put on it.
        mMercenaryHeadBg.SetShown(mMercenaryHeadImage is not null);
        if (mMercenaryHeadBg is null || mMercenaryHeadImage is null)
            return;
        // Without an icon array the sprite becomes null.
        mMercenaryHeadImage.Sprite = mMercenaryIconArray?.LoadSprite(icon);
        // Qualities 1, 2 and 3 have a background each; another value hides all three.
        mMercenaryHeadBg1.SetShown(quality == 1);
        mMercenaryHeadBg2.SetShown(quality == 2);
        mMercenaryHeadBg3.SetShown(quality == 3);
    }

    public void SetMercenaryUserCount(string tx, bool show)
    {
        mMercenaryUserCount?.Text = tx;
        mMercenaryUserCount.SetShown(show);
    }

    /// <summary>
    /// Changes the part alone: ShowCheckImage keeps its value and the slot is not greyed.
    /// </summary>
    public void SetCheckImageActive(bool is_active) => _checkImage.SetShown(is_active);

    public void SetNewSignColor(bool isCheck)
    {
        // The colour changes only while ShowNewSign is on.
        if (_showsNewSign)
            mNewSign?.Color = isCheck ? _checkedNewColor : _newColor;
    }

    /// <summary>
    /// A request to show the effect is granted only for goods whose ColorType is at least
    /// LeastShiningQuality.
    /// </summary>
    public void ShowQualityEffect2(bool isShow) =>
        ShowEffect(mQualityEffect2, mQualityTex2, mQualityTexArray2, isShow && ItemInfo is not null && _goods.ColorType >= LeastShiningQuality);

    /// <summary>
    /// Stores the value and tells whether it differed, so that setters can skip needless work:
    /// going from false to true returns true, and a second true returns false.
    /// </summary>
    private static bool Change(ref bool flag, bool value)
    {
        var isChange = flag != value;
        flag = value;
        return isChange;
    }

    private void RefreshCircleBkgVisiable()
    {
        // There are three cases. A plain icon, or a slot without goods, only loses the round
        // background. An effect icon gets the round background alone if that is allowed. Otherwise
        // it gets the frame and the effects, but no quality colour.
        var isEffect = ItemInfo is not null && EffectIconOf(_goods.IconId) is not null;
        SetCircleBkgVisiable(isEffect && _canShowCircleBkg);
        if (!isEffect || _canShowCircleBkg)
            return;
        SetBgImageVisiable(true);
        SetColor(false);
        SetEffectRootVisiable(true);
    }

    private void RefreshUnavailable() => mDisEnableSpr.SetShown(ItemInfo is not null && !CheckCanUse());

    /// <summary>
    /// The slot's own flag comes first, so the script is asked only if there are goods and
    /// SetCanNotUse has not ruled them out.
    /// </summary>
    private bool CheckCanUse() =>
        !_canNotUse && ItemInfo is not null && LuaScriptMgr.Instance.CallSelfLuaFunction_return<bool>(ItemInfo, "CanUse_2");

    private void ShowStars(uint count)
    {
        // With five stars in the list, a count of 3 shows the first three and hides two; a count
        // above five shows them all.
        for (var i = 0; i < StarSceneObjectList.Count; i++)
            StarSceneObjectList[i].SetShown(i < count);
    }

    private void HideArrows()
    {
        mEquipUpSpr.SetShown(false);
        mEquipDownSpr.SetShown(false);
    }

    private void HideLevelsAndHead()
    {
        mEquipLvStepText.SetShown(false);
        mEquipLvText.SetShown(false);
        mMercenaryHeadBg.SetShown(false);
    }

    private void ClearMarks()
    {
        ReadOnlySpan<SceneObject?> marks =
        [
            mQualityObject, mDisEnableSpr?.SceneObject, mExpiredObj, mFashionBg, mBindObj, mInvalidObj, SelectWid, mQualityEffect,
            mQualityEffect2, mCircleBkg?.SceneObject, _mercenaryCheckImage, _checkImage, mExpireTimeObj, mDiscountObj, mOverdueNotice,
            mAngleSignIcon?.SceneObject, mRareIconObj, mNewSign?.SceneObject,
        ];
        foreach (var mark in marks)
            mark.SetShown(false);
        HideArrows();
        HideLevelsAndHead();
        // The stars are hidden before the list is emptied, since afterwards they could not be
        // reached through it.
        ShowStars(0);
        StarSceneObjectList.Clear();
        mNewSign?.Color = _newColor;
        SetNumLabelText("");
        // The number label, the effects and the frame are visible in the starting state, unlike
        // the marks above.
        SetNumActive(true);
        SetEffectRootVisiable(true);
        SetBgImageVisiable(true);
        m_IsQualitySprShow = true;
        // The flags have to follow the parts hidden above: if one stayed true, Change would see no
        // difference at the next true and the mark would stay hidden. The fields are written
        // directly, because the setter of ShowCheckImage would also recolour the slot.
        m_IsCircleBkgShow = _canShowCircleBkg = _showsNewSign = _showsCheckImage = _showsMercenaryCheckImage = false;
    }
}
