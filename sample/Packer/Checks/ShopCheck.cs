using System.Globalization;

namespace Packer.Checks;

/// <summary>Finds goods that a shop takes back for more than another sells them for.</summary>
internal static class ShopCheck
{
    /// <summary>The money that shops pay with.</summary>
    private const string Coins = "11";

    public static IEnumerable<string> Find(WorldSources world)
    {
        var prices = world.Rows("rule_shop", "gid", "price", "money").Where(offer => offer.Cells[2] == Coins)
            .ToLookup(offer => offer.Cells[0], offer => Number(offer.Cells[1]));
        return from sale in world.Rows("data_sale", "id", "price")
               from price in prices[sale.Cells[0]]
               where Number(sale.Cells[1]) > price
               select $"{sale.Place}: price {sale.Cells[1]} is more than the {price} for which a shop sells it";
    }

    private static long Number(string cell) => long.TryParse(cell, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
