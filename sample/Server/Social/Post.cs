using System.Text;
using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Delivers letters and hands out their gifts. Requests return an error code, or 0.</summary>
[Service]
public sealed class Post
{
    /// <summary>The row of rule_letter for gifts that had no room in the bag.</summary>
    private const uint LeftBehind = 2;

    /// <summary>Letters per mailbox, whose list is sent in one message.</summary>
    private const int MostLetters = 300;

    private readonly Belongings _belongings;
    private readonly GameClock _clock;
    private readonly TableFile _tables;

    public Post(Systems systems, Belongings belongings, GameClock clock, TableFile tables)
    {
        (_belongings, _clock, _tables) = (belongings, clock, tables);
        systems.Opened += Welcome;
    }

    public static List<Letter> LettersOf(Player player) => player.State<Mailbox>().Letters;

    public void Deliver(Player player, string from, string title, string text, params Gift[] gifts)
    {
        var letter = new Letter(++player.State<Mailbox>().LastId, from, title, text, (uint)_clock.Seconds, gifts);
        MakeRoom(player);
        LettersOf(player).Add(letter);
        player.SaveState<Mailbox>();
        player.Send(new S2CNewMail { mails = { letter.Header() } });
    }

    /// <summary>Gives a reward that a window lists and that cannot wait: gifts that do not fit into the bag are sent in a letter.</summary>
    public void GiveOrSend(Player player, IEnumerable<Gift> gifts)
    {
        Gift[] rest = [.. gifts.Where(gift => !_belongings.GiveQuietly(player, [gift]))];
        if (rest.Length > 0)
            Deliver(player, _tables.Find("rule_letter", "id", LeftBehind)!, rest);
    }

    public ushort Describe(Player player, Letter letter)
    {
        var detail = new S2CMailDetail { mail_id = letter.Id, content = Encoding.UTF8.GetBytes(letter.Text) };
        detail.attachments.AddRange(letter.Gifts.Select(gift => new PkgAttachment
        {
            type = _tables.Find("data_goods", "id", gift.Goods)?.Id("main_type") ?? 0,
            goods = new PkgGoodsInfo { gid = gift.Goods, num = (ulong)gift.Count, bind = gift.IsBound ? 1u : 0 },
        }));
        player.Send(detail);
        return 0;
    }

    /// <summary>A letter whose gifts are collected gets no answer: the client would offer them again.</summary>
    public static ushort MarkRead(Player player, Letter letter)
    {
        if (letter.State == Letter.Collected)
            return 0;

        letter.State = Letter.Read;
        player.SaveState<Mailbox>();
        player.Send(new S2CReadMail { mail_id = letter.Id });
        return 0;
    }

    public ushort Collect(Player player, Letter letter)
    {
        if (!letter.HoldsGifts())
            return ERR_BAD_REQUEST;
        if (!HandOut(player, letter))
            return ERR_BAG_FULL;

        player.Send(new S2CGetMail { mail_id = letter.Id });
        return 0;
    }

    /// <summary>Collects the gifts of all letters that fit into the bag.</summary>
    public ushort CollectAll(Player player)
    {
        var collected = new S2CMailGetAll();
        foreach (var letter in LettersOf(player).FindAll(letter => letter.HoldsGifts()))
        {
            if (HandOut(player, letter))
                collected.mail_ids.Add(letter.Id);
        }

        player.Send(collected);
        return LettersOf(player).Exists(letter => letter.HoldsGifts()) ? ERR_BAG_FULL : default;
    }

    public static ushort Delete(Player player, Letter letter)
    {
        if (letter.HoldsGifts())
            return ERR_BAD_REQUEST;

        Remove(player, letter);
        return 0;
    }

    /// <summary>If the mailbox is full, removes the oldest letter that holds no gifts, or the oldest of all if every letter holds some.</summary>
    private static void MakeRoom(Player player)
    {
        var letters = LettersOf(player);
        if (letters.Count >= MostLetters)
            Remove(player, letters.Find(letter => !letter.HoldsGifts()) ?? letters[0]);
    }

    private static void Remove(Player player, Letter letter)
    {
        LettersOf(player).Remove(letter);
        player.SaveState<Mailbox>();
        player.Send(new S2CMailDel { mail_ids = { letter.Id } });
    }

    private bool HandOut(Player player, Letter letter)
    {
        if (!_belongings.Give(player, letter.Gifts))
            return false;

        letter.State = Letter.Collected;
        player.SaveState<Mailbox>();
        return true;
    }

    private void Welcome(Player player, uint system)
    {
        foreach (var row in _tables.Rows("rule_letter").Where(row => row.Id("system") == system))
            Deliver(player, row, [.. row.Pairs("gifts").Select(gift => new Gift(gift.Id, gift.Value))]);
    }

    private void Deliver(Player player, TableRow letter, Gift[] gifts) =>
        Deliver(player, letter.Text("sender"), letter.Text("title"), letter.Text("text"), gifts);
}
