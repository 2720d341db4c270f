using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Sells goods at the prices of its table, and buys what players no longer need.</summary>
[Service]
public sealed class Shops(Belongings belongings, TableFile file)
{
    private const uint MostAtOnce = 999;

    private readonly ILookup<uint, PkgShopInfo> _offers = file.Rows("rule_shop").ToLookup(row => row.Id("shop"), row => new PkgShopInfo
    {
        gid = row.Id("gid"),
        bind = 1,
        order = row.Id("id"),
        money_type = row.Id("money"),
        ori_price = row.Id("price"),
        cur_price = row.Id("price"),
        max_num = MostAtOnce,
    });

    /// <summary>Price of one piece, by goods.</summary>
    private readonly Dictionary<uint, uint> _sales = file.ById("data_sale", "id", row => row.Id("price"));

    public void List(Player player, C2SShopGoods request)
    {
        var answer = new S2CShopGoods { type = request.type };
        answer.list.AddRange(_offers[request.type]);
        player.Send(answer);
    }

    /// <summary>Returns an error code, or 0. Takes no money for goods that do not fit into the bag.</summary>
    public ushort Buy(Player player, C2SShopBuy request)
    {
        if (_offers[request.type].FirstOrDefault(offer => offer.gid == request.gid) is not { } offer)
            return ERR_SHOP_NOT_EXIST;
        if (request.num is 0 or > MostAtOnce)
            return ERR_BAD_REQUEST;
        var goods = new Gift(request.gid, request.num);
        if (!belongings.HasRoom(player, goods))
            return ERR_BAG_FULL;
        if (!belongings.Take(player, offer.money_type, (long)offer.ori_price * request.num))
            return ERR_MONEY_NOT_ENOUGH;
        belongings.Give(player, goods);
        player.Send(new S2CShopBuy { type = request.type, gid = request.gid, num = request.num });
        return 0;
    }

    /// <summary>Sells a stack from the player's bag, or a part of it. Returns an error code, or 0.</summary>
    public ushort Sell(Player player, C2SGoodsSell request)
    {
        if (request.num == 0 || Bag.Of(player).Find(cell => cell.oid == request.oid) is not { } cell || cell.num < request.num)
            return ERR_GOODS_NOT_EXIST;
        if (!_sales.TryGetValue(cell.gid, out var price))
            return ERR_SHOP_NOT_EXIST;
        Belongings.TakeFrom(player, cell, request.num);
        belongings.Give(player, new Gift(Belongings.Coins, (long)price * request.num));
        return 0;
    }
}
