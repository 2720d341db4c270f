using Net;

namespace Kiln.Sample.Server;

/// <summary>Changes the goods and money of playing roles, saves them, and informs the client. Gifts can also be experience.</summary>
[Service]
public sealed class Belongings(Growth growth, Equipment equipment, TableFile tables)
{
    /// <summary>The everyday money, a row of the goods table.</summary>
    public const uint Coins = 11;

    /// <summary>Main types of the goods table.</summary>
    public const uint MoneyType = 11, ExperienceType = 12;

    /// <summary>Whether the client shows a tip for a change of money.</summary>
    private const uint WithTip = 0, WithoutTip = 1;

    private readonly Dictionary<uint, (uint Type, long Stack)> _goods =
        tables.ById("data_goods", "id", row => (row.Id("main_type"), row.Number("stack")));

    public event Action<Player, Gift>? Received;

    /// <summary>Gives everything, or nothing and returns false if the bag lacks room.</summary>
    public bool Give(Player player, params IReadOnlyList<Gift> gifts) => Give(player, gifts, WithTip);

    /// <summary>Like Give, but without a floating tip for the money, for gifts that a window or a label names.</summary>
    public bool GiveQuietly(Player player, IReadOnlyList<Gift> gifts) => Give(player, gifts, WithoutTip);

    public bool IsMoney(uint goods) => _goods[goods].Type == MoneyType;

    public bool HasRoom(Player player, params IReadOnlyList<Gift> gifts) => Pack(player, gifts) is not null;

    /// <summary>Takes goods or money; if the player has too few, takes nothing and returns false.</summary>
    public bool Take(Player player, uint goods, long count)
    {
        if (count < 0 || Count(player, goods) < count)
            return false;

        if (_goods[goods].Type == MoneyType)
        {
            ChangeMoney(player, goods, -count);
            return true;
        }

        var bag = new Bag(player);
        bag.Remove(goods, count);
        bag.Commit();
        return true;
    }

    /// <summary>Takes goods from one cell of the bag, which must hold that many.</summary>
    public static void TakeFrom(Player player, PkgGoodsInfo cell, long count)
    {
        var bag = new Bag(player);
        bag.Remove(cell, count);
        bag.Commit();
    }

    /// <summary>The number of these goods in the player's bag, or his amount of this money.</summary>
    public long Count(Player player, uint goods) => _goods[goods].Type == MoneyType
        ? player.State<S2CMoney>().info.Find(entry => entry.money_type == goods)?.num ?? 0
        : Bag.Of(player).Where(cell => cell.gid == goods).Sum(cell => (long)cell.num);

    /// <summary>Also works for the saved purse of an offline role.</summary>
    public static void AddMoney(S2CMoney purse, uint type, long amount)
    {
        if (purse.info.Find(entry => entry.money_type == type) is not { } money)
            purse.info.Add(money = new PkgMoneyInfo { money_type = type });
        money.num = (uint)Math.Clamp(money.num + amount, 0, uint.MaxValue);
    }

    private bool Give(Player player, IReadOnlyList<Gift> gifts, uint operation)
    {
        if (Pack(player, gifts) is not { } bag)
            return false;

        bag.Commit();
        foreach (var gift in gifts)
        {
            if (_goods[gift.Goods].Type == MoneyType)
                ChangeMoney(player, gift.Goods, gift.Count, operation);
            else if (_goods[gift.Goods].Type == ExperienceType)
                growth.Add(player, gift.Count);
            Received?.Invoke(player, gift);
        }
        return true;
    }

    /// <summary>Null if the gifts do not fit.</summary>
    private Bag? Pack(Player player, IEnumerable<Gift> gifts)
    {
        var bag = new Bag(player);
        var things = gifts.Where(gift => _goods[gift.Goods].Type is not (MoneyType or ExperienceType));
        return things.All(gift => bag.Add(gift, _goods[gift.Goods].Stack, equipment.Make(gift.Goods))) ? bag : null;
    }

    private static void ChangeMoney(Player player, uint type, long amount, uint operation = WithTip)
    {
        AddMoney(player.State<S2CMoney>(), type, amount);
        player.SaveState<S2CMoney>();
        var message = new S2CMoney { op = operation };
        message.info.AddRange(player.State<S2CMoney>().info);
        player.Send(message);
    }
}
