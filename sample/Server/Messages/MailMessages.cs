/*
 * Lets a player list, read, collect and delete the letters that Post holds for him. Requests about
 * a single letter go through With, which turns the id into one of the player's own letters before
 * the action runs. The list carries only the header of each letter.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 18.</summary>
public sealed class MailMessages(Post post) : MessageModule
{
    public override int Number => 18;

    public override void Register(MessageRouter router)
    {
        router.On<C2SMailList>((player, _) => List(player));
        router.OnRefusable<C2SMailDetail>((player, request) => With(player, request.mail_id, post.Describe));
        router.OnRefusable<C2SReadMail>((player, request) => With(player, request.mail_id, Post.MarkRead));
        router.OnRefusable<C2SGetMail>((player, request) => With(player, request.mail_id, post.Collect));
        router.OnRefusable<C2SMailDel>((player, request) => With(player, request.mail_id, Post.Delete));
        router.OnRefusable<C2SMailGetAll>((player, _) => post.CollectAll(player));
    }

    /// <summary>
    /// An id that is not among this player's letters gives ERR_BAD_REQUEST and act is not called;
    /// otherwise the code from act is the answer.
    /// </summary>
    private static ushort With(Player player, ulong id, Func<Player, Letter, ushort> act) =>
        Post.LettersOf(player).Find(letter => letter.Id == id) is { } letter ? act(player, letter) : zr.ErrorCode.ERR_BAD_REQUEST;

    private static void List(Player player)
    {
        var list = new S2CMailList();
        list.mails.AddRange(Post.LettersOf(player).Select(letter => letter.Header()));
        player.Send(list);
    }
}
