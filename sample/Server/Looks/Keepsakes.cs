using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Goods that show on their owner's figure. They stay in the bag, and using them there takes them off or puts them on again.</summary>
[Service]
public sealed class Keepsakes
{
    private readonly Dictionary<uint, uint[]> _parts;
    private readonly Belongings _belongings;
    private readonly Wardrobe _wardrobe;

    public Keepsakes(Belongings belongings, Wardrobe wardrobe, TableFile file)
    {
        (_belongings, _wardrobe) = (belongings, wardrobe);
        _parts = file.ById("rule_keepsake", "id", row => row.Ids("parts"));
        belongings.Received += (player, gift) =>
        {
            if (_parts.TryGetValue(gift.Goods, out var parts))
                wardrobe.Wear(player, parts);
        };
    }

    public bool Contains(uint goods) => _parts.ContainsKey(goods);

    /// <summary>Returns an error code, or 0.</summary>
    public ushort Use(Player player, uint goods)
    {
        if (_belongings.Count(player, goods) == 0)
            return ERR_GOODS_NOT_ENOUGH;
        var parts = _parts[goods];
        if (parts.Any(player.Brief.shows.Contains))
            _wardrobe.TakeOff(player, parts);
        else
            _wardrobe.Wear(player, parts);
        return 0;
    }
}
