/*
 * Hands each text on as the argument of a client event, and whatever subscribes to that event does
 * the showing; nothing is queued here. A rolling notice also sets a flag, which stays set until
 * one of two events clears it. Those events are heard only after ListenToRollingNotices has
 * subscribed, which Reset does.
 */
namespace zr;

/// <summary>Events for notices that the scripts' windows show.</summary>
public partial class UINotice
{
    /// <summary>True from a rolling notice until its end or a change of instance.</summary>
    public bool IsShowingRollingNotice { get; set; }

    public void ShowRollingNotice(string str)
    {
        ClientEventMgr.FireWith(ClientEvent.CE_SHOW_ROLLING_NOTICE, str);
        IsShowingRollingNotice = true;
    }

    public void ShowWarnning(string str) => ClientEventMgr.FireWith(ClientEvent.CE_SHOW_COMMON_TIPS_WARNNING, str);

    public void ShowDanmaku(string str) => ClientEventMgr.FireWith(ClientEvent.CE_SHOW_DANMAKU, str);

    public void ShowBottomMessage(string str) => ClientEventMgr.FireWith(ClientEvent.CE_SHOW_BOTTOM_MESSAGE, str);

    public void ShowCommonTextTips(string str) => ClientEventMgr.FireWith(ClientEvent.CE_SHOW_COMMON_TEXT_TIPS, str);

    public void ShowBigCommonTextTips(string str) => ClientEventMgr.FireWith(ClientEvent.CE_SHOW_BIG_COMMON_TEXT_TIPS, str);

    private void ListenToRollingNotices()
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SWITCHINSTANCE, OnRollingNoticeEnd);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SHOW_ROLLING_NOTICE_END, OnRollingNoticeEnd);
    }

    /// <summary>
    /// Serves both events, so it ignores their arguments. One call clears the flag, however many
    /// notices were fired before.
    /// </summary>
    private void OnRollingNoticeEnd(CEventBaseArgs? args) => IsShowingRollingNotice = false;
}
