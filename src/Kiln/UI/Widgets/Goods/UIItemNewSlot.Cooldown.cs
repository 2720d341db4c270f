/*
 * Works out the goods' cooldown and drains the mask. An event that names a group leads to
 * CheckCdTime, which reads start and length and sets is_CD and the fill. DrawCooldown then lowers
 * the fill by the frame time, so it has to run each frame.
 */
using System.Globalization;
using Hearth;

namespace zr.ui;

/// <remarks>The mask that drains during a cooldown. Times are server seconds.</remarks>
public partial class UIItemNewSlot
{
    private const uint AnyGroup = 0;
    private const uint DefaultCooldown = 10;

    public bool is_CD;

    private bool _showsCooldown;
    private uint _cooldownStart;
    private uint _cooldownEnd;

    /// <summary>Decreases each frame, since the server's clock has only whole seconds.</summary>
    private float _fill;

    /// <summary>Takes effect at the next refresh.</summary>
    public void SetShowCdImage(bool isShow) => _showsCooldown = isShow;

    private void OnCooldownChanged(CEventBaseArgs? args)
    {
        if (args?.arg is { } group)
            CheckCdTime(Convert.ToUInt32(group, CultureInfo.InvariantCulture));
    }

    private void CheckCdTime(uint id)
    {
        if (mCdtexSpr is null || ItemInfo is null || !_showsCooldown)
            return;
        var group = ItemInfo.Get<uint>("cd_id");
        // Zero stands for any group; otherwise a cooldown of another group leaves this slot alone.
        if (id != AnyGroup && id != group)
            return;
        var start = GoodsHelper.GetGoodsCdStartTimeByCdId(group);
        if (start == 0)
            return;
        // Without a configured length above zero 10 seconds are used, which also keeps the
        // division below from dividing by zero.
        var length = GoodsHelper.GetGoodsConfigCD(Gid) is > 0 and var configured ? configured : DefaultCooldown;
        (_cooldownStart, _cooldownEnd) = (start, start + length);
        is_CD = start <= Now && Now < _cooldownEnd;
        // With start 100, length 10 and now 104, 0.6 of the mask is left.
        _fill = is_CD ? 1 - (float)(Now - start) / length : 0;
        ShowCooldown();
    }

    private void DrawCooldown()
    {
        if (is_CD)
        {
            is_CD = Now < _cooldownEnd;
            ShowCooldown();
            _fill -= Application.Clock.Delta / (_cooldownEnd - _cooldownStart);
        }
        else if (ItemInfo is not null && Now == _cooldownStart)
        {
            // A start that was read earlier can lie in the future, so the check is repeated when
            // the clock reaches it.
            CheckCdTime(AnyGroup);
        }
    }

    private void ShowCooldown()
    {
        mCdtexSpr.SetShown(is_CD);
        mCdtexSpr?.FillAmount = is_CD ? _fill : 0;
    }

    private void ClearCooldown()
    {
        (is_CD, _cooldownStart, _cooldownEnd, _fill) = (false, 0, 0, 0);
        mCdtexSpr.SetShown(false);
    }
}
