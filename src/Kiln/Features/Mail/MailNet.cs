/*
 * Carries letters between the server and the local store. The request methods only send a message;
 * nothing stored changes until the answer arrives at the handler that RegisterAllMessage has bound
 * to it, so that registration must come before the first request. Handlers change the stored
 * letters first and fire client events afterwards, so a listener that looks a letter up sees its
 * new state. The class holds no letters of its own.
 */
using Hearth;
using Net;

namespace zr;

/// <summary>Asks the server about letters, and passes its answers to <see cref="MailManager2"/>.</summary>
/// <remarks>An answer about an unknown letter changes nothing. It still fires its event, unless it holds a letter's details.</remarks>
[ScriptVisible]
public class MailNet : Singleton<MailNet>
{
    /// <summary>The mail's number among the marks of the main display.</summary>
    private const int MailMark = 1;

    private static MailManager2 Mailbox => MailManager2.Instance;

    public void RegisterAllMessage()
    {
        var game = Game.Instance;
        game.On<S2CMailList>(OnList);
        game.On<S2CGetMail>(OnCollected);
        game.On<S2CReadMail>(OnRead);
        game.On<S2CNewMail>(OnNew);
        game.On<S2CMailGetAll>(OnAllCollected);
        game.On<S2CMailDel>(OnDeleted);
        game.On<S2CMailDetail>(OnDetail);
    }

    public void GetAllMails() => NetClient.BaseClient.Send(new C2SMailList());

    /// <summary>Collects the gifts of one letter.</summary>
    public void GetMailPlugs(ulong mailId) => NetClient.BaseClient.Send(new C2SGetMail { mail_id = mailId });

    public void ReadMail(ulong mailId) => NetClient.BaseClient.Send(new C2SReadMail { mail_id = mailId });

    public void GetAllMailPlugs() => NetClient.BaseClient.Send(new C2SMailGetAll());

    public void DeleteMail(ulong mailId) => NetClient.BaseClient.Send(new C2SMailDel { mail_id = mailId });

    public void MailDetail(ulong mailId) => NetClient.BaseClient.Send(new C2SMailDetail { mail_id = mailId });

    private static void OnList(S2CMailList list)
    {
        // Letters that are already stored keep their present state, since AddMail ignores a known
        // id, and letters absent from the list are not removed. States 0 and 1 count as new, 2 and
        // 3 do not.
        foreach (var header in list.mails)
            Mailbox.AddMail(new MailInfo(header) { IsNew = header.state < MailInfo.Read });
        ClientEventMgr.Fire(ClientEvent.CE_MAIL_UPDATE);
        UpdateMarks();
    }

    private static void OnNew(S2CNewMail news)
    {
        foreach (var header in news.mails)
            Mailbox.AddMail(new MailInfo(header) { IsNew = true });
        ClientEventMgr.Fire(ClientEvent.CE_MAIL_NEW);
        UpdateMarks();
    }

    private static void OnRead(S2CReadMail answer)
    {
        Advance(answer.mail_id, MailInfo.Read, ClientEvent.CE_MAIL_READ);
        UpdateMarks();
    }

    /// <summary>Does not update the red point.</summary>
    private static void OnCollected(S2CGetMail answer)
    {
        Advance(answer.mail_id, MailInfo.Collected, ClientEvent.CE_MAIL_GET);
        ClientEventMgr.FireWith(ClientEvent.CE_MAIN_MAP_CHECK_MARK, MailMark);
    }

    private static void OnAllCollected(S2CMailGetAll answer)
    {
        // Each letter fires its own event, but the marks follow once: three ids give three
        // CE_MAIL_GET and one update.
        foreach (var id in answer.mail_ids)
            Advance(id, MailInfo.Collected, ClientEvent.CE_MAIL_GET);
        UpdateMarks();
    }

    private static void OnDeleted(S2CMailDel answer)
    {
        // By the time the event fires, its ids can no longer be looked up in the mailbox.
        answer.mail_ids.ForEach(Mailbox.Delete);
        ClientEventMgr.FireWith(ClientEvent.CE_MAIL_DEL, answer.mail_ids);
        UpdateMarks();
    }

    private static void OnDetail(S2CMailDetail detail)
    {
        // The letter may have been deleted while its details were under way.
        if (Mailbox.GetMail(detail.mail_id) is not { } mail)
            return;
        mail.Fill(detail);
        ClientEventMgr.FireWith(ClientEvent.CE_MAIL_DETAIL, mail);
    }

    private static void Advance(ulong id, uint state, ClientEvent news)
    {
        Mailbox.ChangeMailState(state, id);
        Mailbox.SetMailNotNew(id);
        ClientEventMgr.FireWith(news, id);
    }

    /// <summary>
    /// Call this after changing letters: the red point is worked out from the mailbox as it stands,
    /// and is lit while the mail system is open and some letter has state 0 or 1.
    /// </summary>
    private static void UpdateMarks()
    {
        ClientEventMgr.FireWith(ClientEvent.CE_MAIN_MAP_CHECK_MARK, MailMark);
        Mailbox.UpdateRedPoint();
    }
}
