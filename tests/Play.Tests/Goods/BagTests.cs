using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.ui;
using zr.ui.wui;

namespace Kiln.Play.Tests.Goods;

/// <summary>Bag, tips, character window and shop, with the real server and a real pointer.</summary>
public sealed class BagTests
{
    private const uint Coins = 11, Tea = 1001, Clay = 3001, Mallet = 4110, BridgeHammer = 4112, Staff = 4121;

    [Fact]
    public void A_weapon_from_the_bag_changes_figure_and_attributes_until_it_is_taken_off()
    {
        using var game = Enter(new(BridgeHammer, 1), new(Staff, 1));
        var before = Attack();
        OpenBag(game);
        Assert.NotNull(game.Find("Cell1/BetterImage"));
        Assert.NotNull(game.Find("Cell2/UnavailImage"));

        Open(game, "Cell1", "UIEquipmentTipsWindow");
        game.Shot("tips");
        Assert.True(game.Sees("Bridge Hammer") && game.Sees("Attack +58") && game.Sees("+50"));
        game.Click("ActButton");
        game.StepUntil(() => Attack() == before + 58 + 5 && HasHammer(game), "wore the hammer");
        Assert.Equal(Staff, Slot(game, "Cell1").Gid);

        game.Click("UIBagWindow/CloseButton");
        game.Step(0.5f);
        RouterManager.Instance.GenericGoToSysWindow(1);
        game.StepUntil(() => game.Read("NumLabelAdd") == $"{game.ServerPlayer.Attributes[Attributes.BattlePower]}", "rolled the power");
        game.Step(1);
        game.Shot("character");
        Assert.Equal($"{before + 63}", game.Read("Attribute1/Value"));
        Open(game, "Place1", "UIEquipmentTipsWindow");
        game.Click("ActButton");
        game.StepUntil(() => game.Read("Attribute1/Value") == $"{before}" && !HasHammer(game), "took it off");
        Assert.Equal(0u, Slot(game, "Place1").Gid);
    }

    [Fact]
    public void The_bags_dot_shows_while_something_better_can_be_worn()
    {
        const string dot = "BagRedPoint";
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SetLevel(player, 5) });
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new(BridgeHammer, 1), new(Staff, 1)));
        game.Step(1);
        Assert.Null(game.Find(dot));

        game.OnServer((master, player) => master.SetLevel(player, 6));
        game.StepUntil(() => game.Find(dot) is not null, "sees the dot", within: 1);
        game.Shot("better-in-the-bag");
        game.LogOutAndIn();
        game.StepUntil(() => game.Find(dot) is not null, "sees it again", within: 1);

        OpenBag(game);
        Open(game, "Cell1", "UIEquipmentTipsWindow");
        game.Click("ActButton");
        game.StepUntil(() => game.Find(dot) is null, "wears the hammer", within: 2);
    }

    [Fact]
    public void A_piece_with_a_line_that_has_left_the_tables_is_worn_without_it()
    {
        using var game = Enter(new Gift(BridgeHammer, 1));
        game.ExpectErrors("装备属性id（199）不存在");
        var bare = Attack();
        game.OnServer((_, player) =>
        {
            var hammer = player.State<S2CGoodsList>().goods.Single(piece => piece.gid == BridgeHammer);
            hammer.equip!.legend_attrs[0].id = 199;
            Assert.Equal(0, game.Server.Get<Outfits>().Move(player, new C2SEquipMove { oid = hammer.oid, origin = 1, target = 11, index = 1 }));
        });
        game.LogOutAndIn();
        Assert.Equal(bare + 58, Attack());
        RouterManager.Instance.GenericGoToSysWindow(1);
        Open(game, "Place1", "UIEquipmentTipsWindow");
        game.Shot("lost-line");
        Assert.True(game.Sees("Attack +58"));
    }

    [Theory]
    [InlineData(1, 1, 1114, "Lid avatar")]
    [InlineData(2, 2, 1224, "TallLid avatar")]
    public void A_coat_and_a_hat_are_seen_on_the_figure_that_they_are_made_for(uint vocation, uint gender, uint body, string shown)
    {
        const uint lakeCoat = 4222, lid = 4232;
        using var game = WorldGame.Enter(new() { Vocation = vocation, Gender = gender, Prepare = (master, player) => master.SetLevel(player, 10) });
        var bare = Clothes();
        game.OnServer((_, player) => Array.ForEach([lakeCoat, lid], goods => game.Server.Get<Belongings>().Give(player, new Gift(goods, 1))));
        Move(from: 1, to: 11);
        game.StepUntil(() => Clothes() == Looks.Figures.MeshOf(body) && Looks.Figures.On(game.Player) == shown, "is dressed", within: 3);
        Move(from: 11, to: 1);
        game.StepUntil(() => Clothes() == bare && Looks.Figures.On(game.Player) == "avatar", "is undressed", within: 3);

        Mesh? Clothes() => Looks.Figures.Part(game.Player.GetModel()!, "suits").SharedMesh;

        void Move(uint from, uint to) => game.OnServer((_, player) =>
        {
            foreach (var piece in player.State<S2CGoodsList>().goods.Where(piece => piece.gid is lakeCoat or lid))
            {
                var order = new C2SEquipMove { oid = piece.oid, origin = from, target = to, index = piece.gid == lid ? 3u : 2 };
                Assert.Equal(0, game.Server.Get<Outfits>().Move(player, order));
            }
        });
    }

    [Fact]
    public void Tea_mends_and_cools_down()
    {
        using var game = Enter(new Gift(Tea, 3));
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Life>().SetHealth(player, 1));
        OpenBag(game);
        for (var sip = 0; sip < 2; sip++)
        {
            Open(game, "Cell1", "UIGoodsTipsWindow");
            game.Click("ActButton");
            game.Step(1);
            Assert.Equal("2", game.Read("Cell1/QuantityText"));
        }
        Open(game, "Cell1", "UIGoodsTipsWindow");
        // This point lies on the card's shadow.
        game.Click(game.ScreenPointOf(game.Find("UIGoodsTipsWindow/Panel")!) - new Vector2(0, 154));
        game.Step(0.5f);
        Assert.Null(UIManager.Instance.GetWindow("UIGoodsTipsWindow"));

        Assert.True(game.ServerPlayer.Health > game.ServerPlayer.MostHealth / 4);
        Assert.True(GoodsHelper.CheckUseGoodsIsInCD(Tea));
        var mask = Slot(game, "Cell1").mCdtexSpr!;
        Assert.InRange(mask.FillAmount, 0.4f, 0.9f);

        // Another group's cooldown leaves the mask alone.
        game.Receive(new S2CGoodsCd { cds = { new PkgGoodsCd { cd_id = 2, time = Game.Instance.ServerTime } } });
        game.Step();
        Assert.InRange(mask.FillAmount, 0.4f, 0.9f);
        game.StepUntil(() => game.Find("Cell1/CDImage") is null, "cooled down", 10);
    }

    [Fact]
    public void A_full_bag_loses_nothing_and_pays_for_nothing()
    {
        using var game = Enter(new(Mallet, 1), new(BridgeHammer, 1), new(Coins, 100));
        var belongings = game.Server.Get<Belongings>();
        var outfits = game.Server.Get<Outfits>();
        game.OnServer((_, player) =>
        {
            Assert.Equal(0, Move(1, 1, 11));
            Assert.True(belongings.Give(player, new Gift(Clay, 59 * 99)));
            Assert.Equal(0, Move(2, 1, 11));
            Assert.Equal(ErrorCode.ERR_GOODS_NOT_EXIST, Move(2, 1, 11));
            Assert.Equal(ErrorCode.ERR_BAG_FULL, Move(2, 11, 1));
            Assert.Equal(ErrorCode.ERR_BAG_FULL, game.Server.Get<Shops>().Buy(player, new C2SShopBuy { type = 1, gid = Tea, num = 1 }));
            Assert.Equal([1, 0, 100], new[] { Mallet, BridgeHammer, Coins }.Select(goods => belongings.Count(player, goods)));

            ushort Move(ulong oid, uint from, uint to) => outfits.Move(player, new C2SEquipMove { oid = oid, origin = from, target = to, index = 1 });
        });
    }

    [Fact]
    public void All_goods_have_icons_of_their_own_and_unknown_ones_have_a_placeholder()
    {
        using var game = Enter();
        var goods = game.Server.Get<TableFile>().Rows("data_goods").ToList();
        Assert.All(goods, row => Assert.NotEqual(GoodsHelper.GetIconInfo(0).IconRect, GoodsHelper.GetIconInfo(row.Id("icon_id")).IconRect));
        var list = new S2CGoodsList { type = 1 };
        var ids = goods.Select(row => row.Id("id")).Where(id => id is > 100 and < 10_000).Prepend(777u);
        list.goods.AddRange(ids.Select((id, place) => new PkgGoodsInfo { oid = (ulong)place + 1, type = 1, gid = id, num = id < 4000 ? 12u : 1 }));
        game.Receive(list);
        OpenBag(game);
        game.Shot("bag");
        Assert.Equal(GoodsHelper.GetIconInfo(0).IconRect, Slot(game, "Cell1").MainTexture!.UvRect);

        var middle = game.ScreenPointOf(game.Find("Cell20")!);
        game.Wheel(middle, -100);
        game.Step(1.2f);
        game.Shot("bag-end");
        Assert.StartsWith("09:", game.Read("LockedCell/Text"));

        // Clicks the cell too early, and again when its time has come.
        game.Click("LockedCell");
        game.StepUntil(() => game.Sees("This place opens in 9 min"), "is told when it opens", 1);
        Assert.Null(game.Find("Cell61"));
        game.OnServer((_, player) =>
        {
            player.State<S2CBagSize>().stop_time = 0;
            game.Server.Get<BagCells>().Tell(player);
        });
        game.Click("LockedCell");
        game.StepUntil(() => game.Find("Cell61") is not null, "opened the cell", 2);
    }

    [Fact]
    public void The_way_to_tea_leads_to_the_shop_where_prices_turn_red_as_money_runs_out()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 107) });
        var belongings = game.Server.Get<Belongings>();
        game.OnServer((_, player) =>
        {
            belongings.Take(player, Coins, belongings.Count(player, Coins));
            belongings.Give(player, new Gift(Coins, 15));
        });
        var teas = belongings.Count(game.ServerPlayer, Tea);
        UIManager.Instance.ShowWindow("UIGoodsGetWayWindow", Tea);
        game.StepUntil(() => game.Find("Way1") is not null, "showed the way");
        game.Step(0.5f);
        game.Shot("ways");
        Open(game, "Way1", "UIShopWindow");
        game.Shot("shop");
        Assert.Equal("15/10", game.Read("Offer1/Price/QuantityText"));
        game.Click("Offer1/TradeButton");
        game.StepUntil(() => game.Read("Offer1/Price/QuantityText") == "<color=red>5/10</color>", "paid");
        game.Click("Offer1/TradeButton");
        game.Step(0.5f);
        Assert.Equal(teas + 1, belongings.Count(game.ServerPlayer, Tea));

        game.Press(Hearth.KeyCode.Escape);
        game.Step(0.5f);
        Assert.Null(UIManager.Instance.GetWindow("UIShopWindow"));
    }

    [Fact]
    public void Corra_trades_weapons_of_the_players_vocation_for_what_beasts_leave_and_a_treat_gives_its_buff()
    {
        const uint Corra = 3, CinderDust = 3005, BridgeHammer = 4112, LanternPaper = 3101, WarmLight = 6101;
        using var game = Enter(new Gift(CinderDust, 5), new Gift(LanternPaper, 1));
        game.OnServer((master, player) => master.PutBeside(player, new(1001, Corra)));
        game.Step(1);
        NpcManager.Instance.GetNpcByNpcId(Corra)!.OnClicked();
        Open(game, "FunctionButton", "UIShopWindow");
        Assert.Equal((true, false), (game.Sees("Bridge Hammer"), game.Sees("Marsh Light")));
        game.Click("Offer4/TradeButton");
        game.StepUntil(() => game.Server.Get<Belongings>().Count(game.ServerPlayer, BridgeHammer) == 1, "has the hammer");
        Assert.Equal(1, game.Server.Get<Belongings>().Count(game.ServerPlayer, CinderDust));

        game.OnServer((_, player) => Assert.Equal(0, game.Server.Get<Drinks>().Use(player, new C2SGoodsUse { gid = LanternPaper, num = 1 })));
        Assert.Contains(game.ServerPlayer.Buffs, buff => buff.Row.Id == WarmLight);
    }

    [Fact]
    public void Corra_buys_what_the_player_no_longer_needs_but_nothing_that_a_task_is_about()
    {
        const uint Corra = 3, Horn = 3004, ReedPipe = 2003, Cap = 4231;
        using var game = Enter(new Gift(Horn, 4), new Gift(ReedPipe, 1), new Gift(Cap, 1));
        var belongings = game.Server.Get<Belongings>();
        game.OnServer((master, player) =>
        {
            master.PutBeside(player, new(1001, Corra));
            belongings.Give(player, new Gift(Coins, 1_200_000));
        });
        game.Step(1);
        NpcManager.Instance.GetNpcByNpcId(Corra)!.OnClicked();
        Open(game, "FunctionButton", "UIShopWindow");
        game.Shot("forge");
        game.Click("SellTab");
        game.Step(0.2f);
        game.Shot("sell");
        Assert.False(game.Sees("Reed Pipe"));

        // One horn disappears in another way while the window is open; the offer follows the bag.
        game.OnServer((_, player) => belongings.Take(player, Horn, 1));
        game.Step(0.5f);
        var before = belongings.Count(game.ServerPlayer, Coins);
        var row = Enumerable.Range(1, 20).Select(place => "Offer" + place).First(row => game.Read(row + "/Name")?.Contains("Kaolin Horn") == true);
        game.Click(row + "/TradeButton");
        game.StepUntil(() => game.Sees("Sell Kaolin Horn × 3 for 12 coins?"), "is asked about so many");
        game.Step(0.5f);
        game.Shot("sell-all");
        Assert.Equal(3, belongings.Count(game.ServerPlayer, Horn));
        game.Click("UINoticeWindow/OKButton");
        game.StepUntil(() => belongings.Count(game.ServerPlayer, Horn) == 0, "has sold the horns");
        game.Click(row + "/TradeButton");
        game.Step(0.5f);
        Assert.Equal((before + 3 * 4, "Sold", 1), (
            belongings.Count(game.ServerPlayer, Coins), game.Read(row + "/TradeButton"), belongings.Count(game.ServerPlayer, Cap)));
    }

    private static WorldGame Enter(params Gift[] gifts)
    {
        var game = WorldGame.Enter(new() { Vocation = 1, Prepare = (master, player) => master.SetLevel(player, 6) });
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, gifts));
        game.Step(0.5f);
        return game;
    }

    private static void OpenBag(WorldGame game)
    {
        var button = WorldGame.Shown<Label>().First(label => label.Text == "Bag").GetComponentInParent<Button>()!;
        game.Click(game.ScreenPointOf(button.SceneObject));
        AwaitWindow(game, "UIBagWindow");
    }

    private static void Open(WorldGame game, string widget, string window)
    {
        game.Click(widget);
        AwaitWindow(game, window);
    }

    private static void AwaitWindow(WorldGame game, string window)
    {
        game.StepUntil(() => game.Find(window + "/Panel") is not null, "opened " + window, 5);
        game.Step(0.5f);
    }

    private static UIItemNewSlot Slot(WorldGame game, string name) => game.Find(name)!.GetComponent<UIItemNewSlot>()!;

    private static long Attack() => LocalPlayerManager.Instance.LocalActorAttribute.Attribute[Attributes.Attack].Value;

    internal static bool HasHammer(WorldGame game) =>
        game.Player.GetModel() is { } model
            && Looks.Figures.Part(model, "weapon_mount").SharedMesh == Looks.Figures.MeshOf(Looks.Figures.BridgeHammer);
}
