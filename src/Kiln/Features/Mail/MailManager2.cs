using Hearth;
using zr.ui;
using zr.ui.wui;

namespace zr;

/// <summary>The local player's letters, which <see cref="MailNet"/> receives, and their red point.</summary>
[ScriptVisible]
public class MailManager2 : Singleton<MailManager2>
{
    private const string RedPoint = "20202";

    private readonly OrderedDictionary<ulong, MailInfo> _mails = [];

    public MailManager2() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_CONFIG_INIT, _ => UpdateRedPoint());

    /// <summary>A letter that is already stored is logged and ignored.</summary>
    public void AddMail(MailInfo? info)
    {
        if (info is null)
            return;
        if (!_mails.TryAdd(info.MailId, info))
        {
            GameDebug.Log($"MailManager2::AddMail error, the same mail key {info.MailId} is already exist.");
            GameDebug.Log("The added failed mail message is:" + info.Content);
            return;
        }

        ClientEventManager<ClientEvent>.Instance.FireEvent(ClientEvent.NEW_MAIL_RECEIVED, null);
        GameDebug.Log("AddMail add successed");
    }

    public MailInfo? GetMail(ulong mailId) => _mails.GetValueOrDefault(mailId);

    public int GetMailsCount() => _mails.Count;

    /// <summary>A new list, in the order of arrival.</summary>
    public List<MailInfo> GetMails() => [.. _mails.Values];

    public MailInfo? GetMailByIndex(int index) => index >= 0 && index < _mails.Count ? _mails.GetAt(index).Value : null;

    /// <summary>A new list, sorted by <see cref="CompareMailInfo"/>.</summary>
    public List<MailInfo> GetMailsBySorted()
    {
        // Insertion sort: letters of state 0 can make the order cyclic, at which the library's sort may throw.
        var sorted = new List<MailInfo>(_mails.Count);
        foreach (var mail in _mails.Values)
            sorted.Insert(sorted.FindLastIndex(other => CompareMailInfo(other, mail) <= 0) + 1, mail);
        return sorted;
    }

    /// <summary>Letters with gifts to collect first, then unread before read, then newer ones.</summary>
    public static int CompareMailInfo(MailInfo a, MailInfo b)
    {
        if (a.IsHaveAccessoriesToGet() != b.IsHaveAccessoriesToGet())
            return a.IsHaveAccessoriesToGet() ? -1 : 1;
        if (a.State == MailInfo.Unread && b.IsRead)
            return -1;
        return a.IsRead && b.State == MailInfo.Unread ? 1 : b.CreateTime.CompareTo(a.CreateTime);
    }

    public void SetMailNotNew(ulong mailId) => GetMail(mailId)?.IsNew = false;

    public void ChangeMailState(uint state, ulong mailId) => GetMail(mailId)?.State = state;

    public void Delete(ulong mailId) => _mails.Remove(mailId);

    public void ClearAllMail() => _mails.Clear();

    public void Reset() => ClearAllMail();

    /// <summary>Also counts read letters with gifts to collect.</summary>
    public int GetUnReadMailCount()
    {
        GameDebug.Log("getUnReadMailCount");
        return _mails.Values.Count(mail => mail.State == MailInfo.Unread || mail.IsHaveAccessoriesToGet());
    }

    public bool HaveUnReadMails() => _mails.Values.Any(mail => !mail.IsRead);

    public uint GetUnCollectMailCount() => (uint)_mails.Values.Count(mail => mail.IsHaveAccessoriesToGet());

    public bool IsHaveWithAccessoriesMail() => GetUnCollectMailCount() != 0;

    public bool IsHaveCanDeleteMail() => _mails.Values.Any(mail => mail.IsHaveAccessories() ? mail.IsGet : mail.IsRead);

    /// <summary>Inside an instance, a short notice replaces the box, which would be in the way.</summary>
    public void ShowAttachmentsTipsDialog(string tips)
    {
        if (SceneHelp.Instance.IsInInstance)
            UINotice.Instance.ShowMessage(tips);
        else
            UIWidgetHelp.Instance.ShowNoticeDlg(UINoticeWindow.EWindowType.SH_OKBtn, content: tips);
    }

    public void UpdateRedPoint()
    {
        var isLit = SysConfigManager.Instance.CheckSysHasOpened(GameConst.SYS_OPEN_MAIL) && HaveUnReadMails();
        ClientEventMgr.FireWith(isLit ? ClientEvent.CE_NEW_REDPOINT_SHOW : ClientEvent.CE_NEW_REDPOINT_DISAPPEAR, RedPoint);
    }
}
