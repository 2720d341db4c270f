/*
 * Passes requests about goods, shop trades, equipment and bag cells to the services that carry
 * them out. Only listing a bag and choosing who handles a used item are done here. After a login,
 * SendAll reports the cells, then the stored cooldowns and money.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 17: money and goods.</summary>
public sealed class GoodsMessages(Outfits outfits, Drinks drinks, Keepsakes keepsakes, Shops shops, BagCells cells) : MessageModule
{
    public override int Number => 17;

    public override void Register(MessageRouter router)
    {
        router.On<C2SGoodsList>(ListGoods);
        router.On<C2SShopGoods>(shops.List);
        router.OnRefusable<C2SShopBuy>(shops.Buy);
        router.OnRefusable<C2SGoodsSell>(shops.Sell);
        router.OnRefusable<C2SGoodsUse>(Use);
        router.OnRefusable<C2SEquipMove>(outfits.Move);
        router.OnRefusable<C2SBagAddSize>(cells.Open);
    }

    public override void SendAll(Player player)
    {
        cells.Tell(player);
        player.Send(player.State<S2CGoodsCd>());
        player.Send(player.State<S2CMoney>());
    }

    /// <summary>
    /// Keepsakes are asked first, by gid. Whatever they do not contain goes to drinks with the
    /// whole request, so an item unknown to both gets its result there.
    /// </summary>
    private ushort Use(Player player, C2SGoodsUse request) =>
        keepsakes.Contains(request.gid) ? keepsakes.Use(player, request.gid) : drinks.Use(player, request);

    private static void ListGoods(Player player, C2SGoodsList request)
    {
        var list = new S2CGoodsList { type = request.type };
        list.goods.AddRange(Bag.Of(player, request.type));
        player.Send(list);
    }
}
