/*
 * Decides what a click on the slot does. OnClickGoodsBtn first updates the double-click state and
 * then calls the first handler that is set, or else goes on to the custom handler and the tips. A
 * lone click in double-click mode is reported by TimeSingleClick, once the delay has passed
 * without a second one. TakeClicks replaces the click handlers, the show type and their arguments
 * together.
 */
using Hearth;
using zr.ui.wui;

namespace zr.ui;

/// <remarks>Clicks, double clicks, presses and tips.</remarks>
public partial class UIItemNewSlot
{
    private const int ShowTypeWithTips = 2;
    private const float DefaultClickDelay = 0.3f;

    public delegate void OnClickFunc(LuaTable? goods);
    public delegate void OnClickFunc1(LuaTable? goods, int num);
    public delegate void OnClickFunc2(LuaTable? goods, UIItemNewSlot item);
    public delegate void OnClickCustomFunc(object? obj, UIItemNewSlot item);

    // The first of these three that is set handles the click, and no tips open.
    public OnClickFunc? mFunc;
    public OnClickFunc1? mFunc1;
    public OnClickFunc2? mFunc2;

    public OnClickCustomFunc? mCustomFunc;

    /// <summary>Handles the cut button.</summary>
    public OnClickFunc2? mCuntFunc;
    public bool IsShowTips = true;
    public bool SupportPressDown;

    /// <summary>
    /// Passed to mFunc1 as its number.
    /// </summary>
    private int _otherNum;
    /// <summary>
    /// Handed to the custom handler as it was received.
    /// </summary>
    private object? _param;
    private bool _usesDoubleClick;
    private bool _isClickPending;
    private Action<UIItemNewSlot>? _onDoubleClick;
    private Action<UIItemNewSlot>? _onSingleClick;
    private float _singleClickDelay = DefaultClickDelay;
    private float _sinceClick;

    public int mShowType { get; set; }

    /// <param name="delay">Seconds that a first click waits for a second one.</param>
    public void SetDoubleClick(
        Action<UIItemNewSlot>? doubleClickCallback, Action<UIItemNewSlot>? singleClickCallback, bool useDoubleClick, float delay)
    {
        (_onDoubleClick, _onSingleClick) = (doubleClickCallback, singleClickCallback);
        (_usesDoubleClick, _singleClickDelay, _sinceClick) = (useDoubleClick, delay, 0);
    }

    public void SetCustomFunc(OnClickCustomFunc? customFunc) => mCustomFunc = customFunc;

    public void CutBtnInit(OnClickFunc2? func) => mCuntFunc = func;

    public void OnCutBtnClick() => mCuntFunc?.Invoke(ItemInfo, this);

    public void IsSupportDown(bool isSupport)
    {
        SupportPressDown = isSupport;
        // The press component gets the same setting, while OnPressCallBack tests the slot's own
        // copy.
        PressCom?.SupportPressDown = isSupport;
    }

    public void OnPressCallBack(object obj)
    {
        if (SupportPressDown)
            GoodsHelper.ShowGoodsTips(ItemInfo);
    }

    public void DisableClick() => GetComponent<Collider>()?.Enabled = false;

    /// <summary>Kept for the scripts; does nothing.</summary>
    public void ShowTips()
    {
    }

    private void TakeClicks(TypeParse parse)
    {
        (_otherNum, mShowType, _param) = (parse._mNum, parse._mType, parse._mParam);
        (mFunc, mFunc1, mFunc2, mCustomFunc) = (parse._mFunc, parse._mFunc1, parse._mFunc2, parse._mCustomFunc);
    }

    private void OnClickGoodsBtn()
    {
        if (_usesDoubleClick)
        {
            // The first click of a pair sets the flag and the second clears it, which is what
            // marks a double click.
            _isClickPending = !_isClickPending;
            if (!_isClickPending)
                _onDoubleClick?.Invoke(this);
        }

        // Runs in double-click mode too, at both clicks and without waiting for the delay.
        if (mFunc is not null)
            mFunc(ItemInfo);
        else if (mFunc1 is not null)
            mFunc1(ItemInfo, _otherNum);
        else if (mFunc2 is not null)
            mFunc2(ItemInfo, this);
        else
            OnPlainClick();
    }

    private void OnPlainClick()
    {
        // The custom handler does not replace the tips: both follow from one click if the show
        // type asks for tips and IsShowTips is set.
        mCustomFunc?.Invoke(_param, this);
        if (mShowType == ShowTypeWithTips && IsShowTips)
            GoodsHelper.ShowGoodsTips(ItemInfo);
    }

    private void OnClickNoNum()
    {
        if (ItemInfo is not null)
            UIManager.Instance.ShowWindow("UIGoodsGetWayWindow", Gid);
    }

    /// <summary>
    /// Adds up frame times, so it has to run once per frame. With a delay of 0.25 and frames of
    /// 0.125 seconds, the third frame reports the click, because the sum must exceed the delay.
    /// </summary>
    private void TimeSingleClick()
    {
        if (_usesDoubleClick && _isClickPending && _onSingleClick is not null)
        {
            _sinceClick += Application.Clock.Delta;
            if (_sinceClick <= _singleClickDelay)
                return;
            (_isClickPending, _sinceClick) = (false, 0);
            // The pending state is cleared before the call, so a click made by the callback starts
            // a new pair.
            _onSingleClick(this);
            return;
        }
        // A frame in which no click is being timed sets the sum back, so that the next first click
        // is timed from zero.
        _sinceClick = 0;
    }
}
