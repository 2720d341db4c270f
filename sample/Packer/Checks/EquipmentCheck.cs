namespace Packer.Checks;

/// <summary>Finds equipment without base attributes.</summary>
internal static class EquipmentCheck
{
    public static IEnumerable<string> Find(WorldSources world)
    {
        var known = world.Cells("data_ep_base_attr", "gid");
        return from goods in world.Rows("data_goods", "id", "equip_pos")
               where known.Count > 0 && goods.Cells[1] is not ("" or "0") && !known.Contains(goods.Cells[0])
               select $"{goods.Place}: equipment {goods.Cells[0]} has no row in data_ep_base_attr";
    }
}
