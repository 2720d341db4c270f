/*
 * Buys from the store window, posts orders straight to the store's address, and sets the server
 * time and box data that the client reckons with. OpenStore and Buy drive the window, and Buy
 * waits for the tip that names the outcome. Purse is the client's view of the money, so tests wait
 * for it to follow the server. The daily box is tested by calendar days, both through
 * ChargeManager and in a window that stays open over midnight.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.ui.wui;
using Task = System.Threading.Tasks.Task;

namespace Kiln.Play.Tests.Social;

/// <summary>Payments from the window through the stand-in store to the purse, and the box that pays once a day.</summary>
public sealed class StoreTests
{
    private const uint StoreSystem = 30, Pearls = 14, ClayPearls = 15;
    /// <summary>
    /// These ids also serve Entry as child indexes in the window's list, so the list has to show
    /// the items in this order.
    /// </summary>
    private const int Box = 1, Few = 2, Bowl = 3, Jar = 4;
    private const uint Day = 86_400;

    private static ChargeManager Charges => ChargeManager.Instance;

    private static (uint Pearls, uint ClayPearls) Purse =>
        (LocalPlayerManager.Instance.GetMoneyByConst(Pearls), LocalPlayerManager.Instance.GetMoneyByConst(ClayPearls));

    [Fact]
    public void A_payment_reaches_the_money_bar_and_the_box_pays_once_a_day()
    {
        using var game = OpenStore();
        game.Shot("store");
        Buy(game, Bowl, "CancelButton", "Payment cancelled");
        Assert.Equal((0u, 0u), Purse);

        Buy(game, Bowl, "OKButton", "Paid");
        game.StepUntil(() => Purse == (60, 60) && Charges.GetBoughtTimes(Bowl) == 1, "has pearls and bonus");
        Assert.Contains(WorldGame.Shown<Label>(), label => label.Text == "60" && label.Transform.IsBelow(Window.MoneyBarObj!.Transform));
        Assert.False(Entry(Bowl).Find("PresentTag")!.SceneObject.ActiveSelf);

        Buy(game, Box, "OKButton", "Paid");
        game.Click("GetButton");
        // Asks for a second share past the button, which gave the first. The purse grows from (60,
        // 60) to (90, 70), which is the purchase and one share together.
        NetClient.BaseClient.Send(new C2SBindGoldBoxGet());
        game.StepUntil(() => game.Sees("today's share") && game.Find("Received") is not null, "refuses the second share");
        Assert.Equal((90u, 70u), Purse);
        game.Step(4);
        game.Shot("store-bought");

        // Points the client at an address that takes no payments. The failed purchase must leave
        // the purse as it was and keep the mark of a first purchase, which is checked after the
        // address is restored.
        KilnSettings.Current.Platform.StoreAddress = game.Server.WebAddress + "v1/nothing";
        Buy(game, Jar, "OKButton", "did not go through");
        Assert.Equal((90u, 70u), Purse);

        KilnSettings.Current.Platform.StoreAddress = game.Server.WebAddress + "v1/store/pay";
        Assert.True(Entry(Jar).Find("PresentTag/RebateTag1")!.SceneObject.ActiveSelf);
        Buy(game, Jar, "OKButton", "Paid");
        game.StepUntil(() => !Entry(Jar).Find("PresentTag/RebateTag1")!.SceneObject.ActiveSelf, "takes the mark of a first purchase away");
    }

    [Fact]
    public void The_store_counts_an_order_once_and_trusts_neither_its_price_nor_a_stranger()
    {
        using var game = WorldGame.Enter();
        using var http = new HttpClient();
        var ticket = GlobalConfig.Instance.LoginInfo.Ticket;
        // The repeated order "a" is answered with success like the first, but the 20 pearls
        // counted below show that it was delivered once. A wrong ticket and the item 99 are turned
        // down.
        Assert.Equal([true, true, false, false],
            new[] { Post("a", Few, ticket), Post("a", Few, ticket), Post("b", Few, "guessed"), Post("c", 99, ticket) });
        game.StepUntil(() => Charges.GetBoughtTimes(Few) > 0, "hears of the order");
        Assert.Equal(20, game.Lockstep.Ask(() => game.Server.Get<Belongings>().Count(game.ServerPlayer, Pearls)));

        bool Post(string order, int item, string proof)
        {
            var form = new FormUrlEncodedContent(new Dictionary<string, string>
            {
                ["order"] = order,
                ["account"] = GlobalConfig.Instance.LoginInfo.AccName,
                ["ticket"] = proof,
                ["request"] = $$"""{ "roleId": "{{game.ServerPlayer.Uuid}}", "productType": "{{item}}", "price": "9999" }""",
            });
            // The request runs on another thread while the game keeps stepping, and its result is
            // read only once it has completed.
            var reply = Task.Run(async () =>
                await (await http.PostAsync(KilnSettings.Current.Platform.StoreAddress, form)).Content.ReadAsStringAsync());
            game.StepUntil(() => reply.IsCompleted, "hears from the store");
            return reply.Result.Contains("\"result\":1");
        }
    }

    [Fact]
    public void The_box_counts_the_days_of_the_server_and_minors_have_limits()
    {
        using var game = WorldGame.Enter();
        var now = Game.Instance.ServerTime;
        // Midnight follows the server's local clock, not UTC. The next refresh comes one second
        // after the following midnight.
        var midnight = now - (uint)Game.Instance.GetServerDateTime().TimeOfDay.TotalSeconds;
        Assert.Equal(midnight + Day + 1, now + Charges.GetTodayFreshTime());

        // In the very second of midnight the day before still counts.
        if (now == midnight)
            game.Step(1);
        (uint Bought, uint Got, uint State, long Left)[] boxes =
            [(midnight, 0, 1, 7), (midnight, midnight, 2, 6), (midnight - 1, midnight - 1, 1, 6),
                (midnight - 6 * Day, 0, 1, 1), (midnight - 6 * Day - 1, 0, 0, 0)];
        // The box lasts seven calendar days, the day of purchase included, and a share taken today
        // leaves one less. Bought six days ago at midnight, it has 7 - 6 = 1 day left, though no
        // share was ever taken; bought one second earlier, it has run out. State 1 means that a
        // share is waiting, 2 that today's is taken, and 0 that there is none.
        foreach (var box in boxes)
        {
            game.Receive(new S2CBindGoldBoxInfo { buy_time = box.Bought, got_time = box.Got });
            Assert.Equal((box.State, box.Left), (Charges.GetLimitState(), Charges.GetLimitedLeftTime()));
        }

        var minor = AntiaddictionManager.Instance;
        // Without any information on the player's age nothing is refused, not even the dearest
        // case tested here.
        Assert.False(Charges.IsApproachLImit(Jar));
        (minor.HasAntiInfo, minor.AntiAddictionState) = (true, -1);
        // Each pair stands on both sides of a limit: Few is open from the age of 8, Bowl from 16
        // and Jar from 18.
        foreach (var (age, item,
            isRefused) in new[] { (7, Few, true), (8, Few, false), (15, Bowl, true), (16, Bowl, false), (17, Jar, true), (18, Jar, false) })
        {
            minor.PlayerAge = age;
            Assert.Equal(isRefused, Charges.IsApproachLImit(item));
        }
    }

    [Fact]
    public void The_open_window_offers_the_box_again_after_midnight_and_a_hall_has_its_own_price()
    {
        using var game = OpenStore();

        // Picks a time zone in which the day's last minute has begun, but is not nearly over.
        game.StepUntil(() => Game.Instance.ServerTime % 60 is > 5 and < 55
            && Game.Instance.ServerTimeMS % 1000 is > 400 and < 600, "is amid a minute and a second");
        var now = Game.Instance.ServerTime;
        // Whole minutes from now to the last minute of the UTC day. At 12:00:30 this is (86399 -
        // 43230) / 60 = 719, and 11 h 59 min ahead makes it 23:59:30 on the server's clock.
        var ahead = TimeSpan.FromMinutes((Day - 1 - now % Day) / 60);
        // The zone is written as hours times 100 plus minutes, so 11 h 59 min is sent as 1159.
        game.Receive(new S2CPlayerOpenTime { time = now, time_zone = ahead.Hours * 100 + ahead.Minutes });
        game.Receive(new S2CBindGoldBoxInfo { buy_time = now, got_time = now });
        ((UIChargeWindow)Window).UpdateTime();
        Assert.Null(game.Find("GetButton"));

        Const.PCReleaseChannel = PCReleaseChannelType.QQGame;
        DBManager.Instance.GetDB<DBPay>()!.PayItemList.Find(item => item.Id == Jar)!.BluePrice = "24";
        // The wait above left 6 to 54 seconds of the minute, so midnight falls within these 60
        // seconds. The button must return without the window being opened again.
        game.StepUntil(() => game.Find("GetButton") is not null, "offers the next share", within: 60);
        game.Shot("store-hall");
        Assert.Equal("Members: 24", game.Read("BlueInfos"));
    }

    private static UIBaseWindow Window => UIManager.Instance.GetWindow("UIChargeWindow")!;

    /// <summary>The first child is the hidden template.</summary>
    private static Transform Entry(int item) => Window.FindChild("PayContent")!.Transform.GetChild(item);

    private static WorldGame OpenStore()
    {
        var game = WorldGame.Enter();
        game.Shot("display");
        RouterManager.Instance.GenericGoToSysWindow(StoreSystem);
        game.StepUntil(() => game.Find("PayContent") is not null, "opens the store");
        game.Step(0.5f);
        return game;
    }

    private static void Buy(WorldGame game, int item, string answer, string outcome)
    {
        // Two purchases in a row can end with the same tip. Were the old one still on show, the
        // last wait of this method would be met before the new purchase is answered.
        game.StepUntil(() => !game.Sees(outcome), "lets the last tip go");
        game.Click(game.ScreenPointOf(Entry(item).SceneObject));
        game.StepUntil(() => game.Sees("no money is taken"), "asks the player");
        game.Step(0.3f);
        game.Shot("store-question");
        game.Click(answer);
        game.StepUntil(() => game.Sees(outcome), "tells the outcome");
    }
}
