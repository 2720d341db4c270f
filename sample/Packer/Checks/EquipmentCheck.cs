namespace Packer.Checks;

/// <summary>Finds equipment without base attributes, and goods with such attributes that nobody can wear.</summary>
internal static class EquipmentCheck
{
    public static IEnumerable<string> Find(WorldSources world)
    {
        var known = world.Cells("data_ep_base_attr", "gid");
        return from goods in world.Rows("data_goods", "id", "equip_pos")
               let isWorn = goods.Cells[1] is not ("" or "0")
               where known.Count > 0 && isWorn != known.Contains(goods.Cells[0])
               select isWorn
                   ? $"{goods.Place}: equipment {goods.Cells[0]} has no row in data_ep_base_attr"
                   : $"{goods.Place}: goods {goods.Cells[0]} have a row in data_ep_base_attr, but no equip_pos";
    }
}
