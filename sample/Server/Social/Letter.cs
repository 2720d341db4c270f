using System.Text;
using Net;

namespace Kiln.Sample.Server;

/// <summary>A letter as it is saved.</summary>
/// <param name="Id">Counts up for each role.</param>
/// <param name="From">The sender's name.</param>
/// <param name="Title">Shown in the list.</param>
/// <param name="Text">Sent only on request.</param>
/// <param name="Time">Seconds since 1970.</param>
/// <param name="Gifts">Still listed after they were collected.</param>
public sealed record Letter(ulong Id, string From, string Title, string Text, uint Time, Gift[] Gifts)
{
    public const uint Unread = 1, Read = 2, Collected = 3;

    public uint State { get; set; } = Unread;

    public bool HoldsGifts() => Gifts.Length > 0 && State != Collected;

    public PkgMail Header() => new()
    {
        mail_id = Id,
        state = State,
        from = Encoding.UTF8.GetBytes(From),
        title = Encoding.UTF8.GetBytes(Title),
        createtime = Time,
        is_attached = Gifts.Length > 0 ? 1u : 0,
    };
}

/// <summary>The letters of one role.</summary>
public sealed class Mailbox
{
    public ulong LastId { get; set; }

    public List<Letter> Letters { get; set; } = [];
}
