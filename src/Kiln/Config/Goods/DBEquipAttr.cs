/*
 * Looks up attribute lines singly by id or together by group. ReadGroup selects the ids in a
 * group's range and fetches each line through GetAttrData, so both ways use the same lookup. Group
 * results stay in _groups until Unload.
 */
namespace zr;

/// <summary>Attribute lines that equipment can carry; group g holds the ids g01 to g99.</summary>
public class DBEquipAttr(string fileName, string tableName)
    : KeyedTableResource<uint, EquipAttrData>(fileName, tableName, "id")
{
    private readonly Dictionary<uint, List<EquipAttrData>?> _groups = [];

    public EquipAttrData? GetAttrData(uint attr_id) => Find(attr_id);

    /// <summary>Null for a group without lines.</summary>
    public List<EquipAttrData>? GetAttrDataByGroupId(uint group_id)
    {
        // The null of an empty group is stored as well, so its range is queried only once before
        // Unload.
        if (!_groups.TryGetValue(group_id, out var lines))
            _groups.Add(group_id, lines = ReadGroup(group_id));
        return lines;
    }

    public override void Unload()
    {
        base.Unload();
        _groups.Clear();
    }

    protected override EquipAttrData Read(TableCursor row) =>
        new(row.RawUint("id"), row.Uint("sub_attr_id"), row.RawFloat("val"), DBTextResource.ParseRanges(row.Text("attr_color_type")))
        {
            AttrId = row.Uint("attr"),
            ArgsStr = row.Text("args"),
            Args = row.Uints("args"),
        };

    private List<EquipAttrData>? ReadGroup(uint group)
    {
        var ids = new List<uint>();
        // Group 12 covers 1201 to 1299; 1200 lies outside.
        using (var rows = Select("id BETWEEN @1 AND @2", group * 100 + 1, group * 100 + 99))
        {
            while (rows != null && rows.Read())
                ids.Add(rows.RawUint("id"));
        }
        // The cursor is closed by now, before the single lookups start. OfType drops ids whose
        // lookup gave null.
        return ids.Count == 0 ? null : ids.Select(GetAttrData).OfType<EquipAttrData>().ToList();
    }
}
