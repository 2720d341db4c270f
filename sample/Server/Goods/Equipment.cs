using Net;

namespace Kiln.Sample.Server;

/// <summary>Knows what pieces of equipment consist of, and what worn pieces add to a role's attributes.</summary>
[Service]
public sealed class Equipment
{
    /// <summary>The number of the bag for worn things.</summary>
    public const uint Worn = 11;

    /// <summary>Ids below this belong to the extra lines of equipment.</summary>
    private const uint FirstOtherLine = 200;

    private readonly Dictionary<uint, (uint Place, int Quality)> _goods;
    private readonly Dictionary<uint, (uint Id, long Value)[]> _baseAttributes;
    private readonly Dictionary<uint, (uint Attribute, uint[] Values)> _lines;

    public Equipment(Strength strength, TableFile file)
    {
        _goods = file.ById("data_goods", "id", row => (row.Id("equip_pos"), (int)row.Number("color_type")));
        _baseAttributes = file.ById("data_ep_base_attr", "gid", row => row.Pairs("base_attr"));
        _lines = file.ById("data_exotic", "id", row => (row.Id("attr"), row.Ids("args")));
        strength.Adding += AddWorn;
    }

    /// <summary>0 for goods that cannot be worn.</summary>
    public uint PlaceOf(uint goods) => _goods.GetValueOrDefault(goods).Place;

    /// <summary>Creates a piece with one extra line for each step of its quality. Null for goods that cannot be worn.</summary>
    public PkgEquip? Make(uint goods)
    {
        if (PlaceOf(goods) == 0)
            return null;
        var equip = new PkgEquip { index = PlaceOf(goods) };
        foreach (var id in _lines.Keys.Where(id => id < FirstOtherLine).Order().Take(_goods[goods].Quality))
        {
            equip.legend_attrs.Add(new PkgExotic { id = id });
            equip.legend_attrs[^1].vals.AddRange(_lines[id].Values);
        }
        return equip;
    }

    private void AddWorn(Player player, Attributes attributes)
    {
        foreach (var piece in Bag.Of(player, Worn))
        {
            attributes.Add(_baseAttributes.GetValueOrDefault(piece.gid, []));
            foreach (var line in piece.equip?.legend_attrs ?? [])
            {
                // A line may have disappeared from the tables since the piece was made.
                if (_lines.TryGetValue(line.id, out var row))
                    attributes[row.Attribute] += line.vals[0];
            }
        }
    }
}
