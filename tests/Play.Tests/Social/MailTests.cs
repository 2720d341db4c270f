/*
 * Follows letters through the real server and the chat-like window in the first test, and feeds
 * the client invented headers in the second. The first test is one long chain: a letter is read,
 * refused for want of room, collected and deleted, and then a second one outlives a server
 * restart, so its steps cannot change places. Goods are counted on the server while letters are
 * read from the client's Mailbox, so a check holds only when both sides agree.
 */
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>Letters from the real server to the window, and the order and ages that the client works out.</summary>
public sealed class MailTests
{
    private const uint MailSystem = 100, Coins = 11, Tea = 1001, Mallet = 4110, AfterOsk = 108;

    private static MailManager2 Mailbox => MailManager2.Instance;

    [Fact]
    public void The_gift_of_a_letter_waits_for_room_in_the_bag_and_is_given_once()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, AfterOsk) });
        var goods = game.Server.Get<Belongings>();
        game.StepUntil(() => RedPointDataMgr.Instance.GetRedPointVisible(MailSystem), "lights the button");
        game.Step(1);
        game.Shot("display");
        // Takes the tea away, so that tea counted later comes from the letter, then adds mallets
        // until Give refuses one and the bag is full.
        game.OnServer((_, player) =>
        {
            goods.Take(player, Tea, goods.Count(player, Tea));
            while (goods.Give(player, new Gift(Mallet, 1)))
            {
            }
        });
        var (letter, coins) = (Assert.Single(Mailbox.GetMails()), Count(Coins));

        RouterManager.Instance.GenericGoToSysWindow(MailSystem);
        game.StepUntil(() => game.Sees("I have asked the fish") && letter.IsRead, "shows the letter");
        game.Step(0.5f);
        game.Shot("mail");
        Assert.False(RedPointDataMgr.Instance.GetRedPointVisible(MailSystem));
        Assert.Equal(120ul, Assert.Single(letter.GetAccessoriesMoney()).Num);
        // The letter still holds its gift, so this request must not remove it: the uncollected
        // count below is still 1. The unchanged coins show that a full bag holds back the whole
        // gift, money included.
        MailNet.Instance.DeleteMail(letter.MailId);
        game.Click("CollectButton");
        game.StepUntil(() => game.Sees("Your bag is full"), "reports the full bag");
        Assert.Equal((1u, coins), (Mailbox.GetUnCollectMailCount(), Count(Coins)));

        game.OnServer((_, player) => goods.Take(player, Mallet, 2));
        game.Click("CollectButton");
        // Asks for the same gift twice more after the button. Exactly 3 tea and 120 coins mean
        // that the repeats added nothing.
        MailNet.Instance.GetMailPlugs(letter.MailId);
        MailNet.Instance.GetAllMailPlugs();
        MailNet.Instance.ReadMail(letter.MailId);
        game.Step(1);
        Assert.Equal((true, 3, coins + 120), (letter.IsGet, Count(Tea), Count(Coins)));

        Gift[] gifts = [new(Coins, 1), new(Tea, 1), new(Tea, 1), new(Tea, 1)];
        game.OnServer((_, player) => game.Server.Get<Post>().Deliver(player, "Pim", "Is Pom with you?", "No?", gifts));
        game.StepUntil(() => game.Read("Letter1/Subject") == "Is Pom with you?", "lists the new letter first");
        game.Click("DeleteButton");
        game.StepUntil(() => game.Read("Body") == "No?", "opens the next letter");
        game.StepUntil(() => !Mailbox.HaveUnReadMails(), "has read it");
        game.Click("Gift4");

        game.RestartServer();
        game.StepUntil(() => Mailbox.GetMailsCount() > 0, "gets its letters again");
        var kept = Assert.Single(Mailbox.GetMails());
        Assert.Equal(("Pim", true), (kept.From, kept.IsRead));
        MailNet.Instance.GetAllMailPlugs();
        game.StepUntil(() => kept.IsGet, "collects the gift");
        // The first letter's 120 coins and the second one's single coin make 121, so the restart
        // paid nothing twice.
        Assert.Equal(coins + 121, Count(Coins));

        long Count(uint kind) => game.Lockstep.Ask(() => game.Server.Get<Belongings>().Count(game.ServerPlayer, kind));
    }

    [Fact]
    public void Letters_are_ordered_and_dated()
    {
        using var game = WorldGame.Enter();
        // Six headers make five letters, because id 2 occurs twice. Time alone does not decide the
        // order: letter 3, of time 5, comes before letter 4, of time 20. Within the pairs 4, 2 and
        // 5, 1 the later letter is first.
        game.Receive(new S2CMailList
        {
            mails = { Header(1, 2, 90), Header(2, 1, 10), Header(3, 2, 5, 1), Header(4, 1, 20), Header(5, 3, 99, 1), Header(2, 3, 0) },
        });
        Assert.Equal([3ul, 4, 2, 5, 1], Mailbox.GetMailsBySorted().Select(mail => mail.MailId));
        Assert.Equal(3, Mailbox.GetUnReadMailCount());
        Assert.Null(Mailbox.GetMailByIndex(-1));

        // Letters in state 0 make the order circular.
        var dice = new Random(1);
        for (var id = 10ul; id < 300; id++)
            Mailbox.AddMail(new MailInfo(Header(id, (uint)dice.Next(3), (uint)dice.Next(1000))));
        Assert.Equal(Mailbox.GetMailsCount(), Mailbox.GetMailsBySorted().Distinct().Count());

        (int Age, string Words)[] ages =
            [(-5, "just now"), (10, "just now"), (60, "a minute ago"), (3599, "59 min ago"),
                (3600, "an hour ago"), (4260, "1 h ago"), (86399, "23 h ago")];
        // The ages lie at the edges of the wordings and are rounded down: 3599 s is 59 min, and
        // 4260 s, or 71 minutes, is 1 h. A letter from 5 s ahead of the server's clock counts as
        // new.
        foreach (var (age, words) in ages)
            Assert.Equal(words, Aged(age));
        Assert.Matches(@"^\d\d-\d\d$", Aged(86400));
    }

    private static string Aged(int seconds) => new MailInfo(Header(1, 1, (uint)(Game.Instance.ServerTime - seconds))).GetStringTime();

    private static PkgMail Header(ulong id, uint state, uint time, uint attached = 0) =>
        new() { mail_id = id, state = state, createtime = time, is_attached = attached, from = [], title = [] };
}
