using Net;

namespace Kiln.Sample.Server;

/// <summary>A planned change of a role's bag. Nothing changes until it is committed, so it can be abandoned halfway.</summary>
internal sealed class Bag(Player player)
{
    /// <summary>The number of the common bag in messages.</summary>
    public const uint Type = 1;

    /// <summary>Size of the bag before any extra cell is opened.</summary>
    public const int Cells = 60;

    /// <summary>The "origin" of a list that contains only the changed cells.</summary>
    private const uint Change = 1;

    private readonly List<PkgGoodsInfo> _cells = [.. Of(player)];
    private readonly Dictionary<PkgGoodsInfo, long> _counts = [];

    public static List<PkgGoodsInfo> Of(Player player, uint type = Type) => All(player).FindAll(cell => cell.type == type);

    public static int SizeOf(Player player) => Cells + (int)player.State<S2CBagSize>().extra_size;

    /// <summary>Fills existing stacks, then empty cells; false if these run out.</summary>
    public bool Add(Gift gift, long stack, PkgEquip? equip)
    {
        var bind = gift.IsBound ? 1u : 0;
        for (var left = gift.Count; left > 0;)
        {
            var cell = _cells.Find(cell => cell.gid == gift.Goods && cell.bind == bind && CountOf(cell) < stack);
            if (cell is null && _cells.Count >= SizeOf(player))
                return false;
            if (cell is null)
                _cells.Add(cell = new PkgGoodsInfo { type = Type, gid = gift.Goods, bind = bind, equip = equip });

            var added = Math.Min(left, Math.Max(1, stack) - CountOf(cell));
            _counts[cell] = CountOf(cell) + added;
            left -= added;
        }
        return true;
    }

    /// <summary>Takes the goods from the smallest stacks first.</summary>
    public void Remove(uint goods, long count)
    {
        foreach (var cell in _cells.Where(cell => cell.gid == goods).OrderBy(CountOf))
        {
            var removed = Math.Min(count, CountOf(cell));
            if (removed > 0)
                _counts[cell] = CountOf(cell) - removed;
            count -= removed;
        }
    }

    public void Remove(PkgGoodsInfo cell, long count) => _counts[cell] = CountOf(cell) - count;

    public void Commit()
    {
        var changed = new S2CGoodsList { type = Type, origin = Change };
        var gone = new S2CGoodsDel { type = Type, origin = Change };
        foreach (var (cell, count) in _counts)
        {
            if (cell.oid == 0)
                Keep(cell);
            cell.num = (ulong)count;
            if (count > 0)
                changed.goods.Add(cell);
            else
                gone.oids.Add(cell.oid);
            player.SaveState<S2CGoodsList>();
        }

        All(player).RemoveAll(cell => cell.num == 0);
        if (changed.goods.Count > 0)
            player.Send(changed);
        if (gone.oids.Count > 0)
            player.Send(gone);
    }

    /// <summary>The cells of all bags; each cell names its own.</summary>
    private static List<PkgGoodsInfo> All(Player player) => player.State<S2CGoodsList>().goods;

    private long CountOf(PkgGoodsInfo cell) => _counts.GetValueOrDefault(cell, (long)cell.num);

    private void Keep(PkgGoodsInfo cell)
    {
        cell.oid = ++player.State<GoodsNumbers>().Last;
        player.SaveState<GoodsNumbers>();
        All(player).Add(cell);
    }

    /// <summary>The last stack number of a role: none is used twice.</summary>
    private sealed class GoodsNumbers
    {
        public ulong Last { get; set; }
    }
}
