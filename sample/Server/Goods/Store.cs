using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Delivers what was bought for money, as <c>data_pay</c> lists it, and pays out the daily box.</summary>
[Service]
public sealed class Store(Belongings belongings, Tables tables, TableFile file, GameClock clock)
{
    private const uint Pearls = 14, ClayPearls = 15;
    private const uint BonusSystem = 149;

    /// <returns>False if the item is not on offer to the player. An order that was already served gives nothing, and counts as done.</returns>
    public bool Serve(Player player, string order, uint id)
    {
        if (player.State<Orders>().Served.Contains(order))
            return true;
        if (file.Find("data_pay", "id", id) is not { } item || !item.Flag("is_show") || (IsBox(item) && HasBox(player)))
            return false;

        player.State<Orders>().Served.Add(order);
        player.SaveState<Orders>();
        var isFirst = Count(player, id) == 1;
        if (IsBox(item))
        {
            player.State<S2CBindGoldBoxInfo>().buy_time = (uint)clock.Seconds;
            player.SaveState<S2CBindGoldBoxInfo>();
        }

        belongings.Give(player, [new Gift(Pearls, item.Number("diamond")), .. Bonus(player, item, isFirst)]);
        Tell(player);
        return true;
    }

    /// <summary>Returns an error code, or 0.</summary>
    public ushort CollectBox(Player player)
    {
        var box = player.State<S2CBindGoldBoxInfo>();
        if (!HasBox(player))
            return ERR_BAD_REQUEST;
        if (GameClock.DayOf(box.got_time) == clock.Today)
            return ERR_BING_GOLD_BOX_GOT;

        box.got_time = (uint)clock.Seconds;
        player.SaveState<S2CBindGoldBoxInfo>();
        belongings.Give(player, new Gift(ClayPearls, tables.Id("GAME_BIND_GOLD_BOX_GOLD_NUM")));
        player.Send(box);
        return 0;
    }

    public static void Tell(Player player)
    {
        player.Send(player.State<S2CPlayerPaymentBought>());
        player.Send(player.State<S2CBindGoldBoxInfo>());
    }

    private static bool IsBox(TableRow item) => item.Id("gid") != 0;

    private bool HasBox(Player player) =>
        clock.Today < GameClock.DayOf(player.State<S2CBindGoldBoxInfo>().buy_time) + tables.Id("GAME_BIND_GOLD_BOX_DAYS");

    /// <summary>Counts one more purchase of the item, and returns the new total.</summary>
    private static uint Count(Player player, uint id)
    {
        var counts = player.State<S2CPlayerPaymentBought>().all_bought;
        if (counts.Find(count => count.k == id) is not { } bought)
            counts.Add(bought = new PkgKvMin { k = id });
        bought.v++;
        player.SaveState<S2CPlayerPaymentBought>();
        return bought.v;
    }

    private static Gift[] Bonus(Player player, TableRow item, bool isFirst)
    {
        var column = isFirst && item.Flag("bonus_first") ? "bonus_first" : "bonus_other";
        return item.Flag(column) && Systems.IsOpen(player, BonusSystem) ? [new Gift(item.Id(column + "_type"), item.Number(column))] : [];
    }

    /// <summary>The orders already served to a role.</summary>
    private sealed class Orders
    {
        public HashSet<string> Served { get; set; } = [];
    }
}
