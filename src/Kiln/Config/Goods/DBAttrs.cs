/*
 * Holds attributes by id and joins two that share a nonzero AtkGroup into a pair, so that their
 * values can be shown as one text. Read makes the records, and Finish builds _groups once they are
 * there. A caller finds the actor's pair with GetAtkGroupItem and passes it to GetAtkStr, which
 * formats it through GetGroupStr.
 */
namespace zr;

/// <summary>The attributes, and pairs of them that are shown together as one range.</summary>
public class DBAttrs(string fileName, string tableName)
    : WholeTableResource<uint, DBAttrs.DBAttrsItem>(fileName, tableName, attribute => attribute.Id)
{
    /// <summary>An attribute and its range.</summary>
    public class DBAttrsItem
    {
        public uint Id;

        /// <summary>Id of the range; 0 for an attribute that is shown alone.</summary>
        public uint AtkGroup;

        public string Macro = "";
    }

    /// <summary>A pair of attributes: the smallest and largest value of an attack.</summary>
    public class DBAtkGroupItem
    {
        private static string? _name;

        public uint GroupId;
        public List<DBAttrsItem> ItemArray = [];

        /// <summary>
        /// The name is static, thus shared by the groups. This callback drops it, and the next
        /// GetPropName fetches the text again.
        /// </summary>
        static DBAtkGroupItem() => Kiln.Singletons.Register(() => _name = null);

        public string GetPropName() => _name ??= TextHelper.GetConstText("COMMON_ATTR_ATTACK_GROUP_NAME");
    }

    /// <summary>
    /// Keeps the order of insertion, which decides the group that GetAtkGroupItem returns when an
    /// actor matches several.
    /// </summary>
    private readonly OrderedDictionary<uint, DBAtkGroupItem> _groups = [];

    public DBAttrsItem? GetOneItem(uint attr_id) => Find(attr_id);

    public bool IsAtkGroupAttr(uint attr_id) => GetOneItem(attr_id) is { AtkGroup: not 0 };

    /// <summary>The first group whose first attribute the actor has.</summary>
    public DBAtkGroupItem? GetAtkGroupItem(ActorAttribute? actor_attr)
    {
        if (actor_attr == null)
            return null;

        foreach (var group in _groups.Values)
        {
            if (actor_attr.ContainsKey(group.ItemArray[0].Id))
                return group;
        }
        return null;
    }

    public string GetAtkStr(ActorAttribute? actor_attr, DBAtkGroupItem? atk_item)
    {
        if (actor_attr == null || atk_item == null)
            return "";

        var first = actor_attr.GetAttr(atk_item.ItemArray[0].Id);
        var second = actor_attr.GetAttr(atk_item.ItemArray[1].Id);
        // One missing attribute counts as 0, so 30 alone gives "0-30"; only when both are missing
        // is the text empty.
        return first == null && second == null ? "" : GetGroupStr(first?.Value ?? 0, second?.Value ?? 0);
    }

    /// <summary>
    /// The order of the arguments doesn't matter: 20 and 10 give "10-20", while 15 and 15 give
    /// "15".
    /// </summary>
    public string GetGroupStr(long value_1, long value_2) =>
        value_1 == value_2 ? $"{value_1}" : $"{Math.Min(value_1, value_2)}-{Math.Max(value_1, value_2)}";

    public override void Unload()
    {
        base.Unload();
        _groups.Clear();
    }

    protected override DBAttrsItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        AtkGroup = row.Uint("atk_group"),
        Macro = row.Text("macro"),
    };

    protected override void Finish()
    {
        foreach (var pair in Records.Values.Where(attribute => attribute.AtkGroup != 0).GroupBy(attribute => attribute.AtkGroup))
        {
            // Only exact pairs become groups, which is why other methods can index ItemArray at 0
            // and 1 without a check.
            if (pair.Count() == 2)
                _groups.Add(pair.Key, new DBAtkGroupItem { GroupId = pair.Key, ItemArray = [.. pair] });
        }
    }
}
