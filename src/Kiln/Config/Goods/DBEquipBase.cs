/*
 * Parses the attribute text of a goods row into a dictionary from attribute id to value. Instance
 * creates the shared table on first use, and the callback registered with Singletons drops it.
 */
using Kiln;

namespace zr;

/// <summary>Base attributes of equipment by goods id.</summary>
public class DBEquipBase(string fileName, string tableName)
    : KeyedTableResource<uint, Dictionary<uint, uint>>(fileName, tableName, "gid")
{
    private static DBEquipBase? _instance;

    static DBEquipBase() => Singletons.Register(() => _instance = null);

    public static DBEquipBase Instance => _instance ??= new DBEquipBase(GlobalConfig.DBFile, "data_ep_base_attr");

    public Dictionary<uint, uint>? GetAttrInfo(uint gid) => Find(gid);

    protected override Dictionary<uint, uint> Read(TableCursor row)
    {
        var attributes = new Dictionary<uint, uint>();
        // Assigning by index lets the last value of a repeated id win, where Add would throw.
        foreach (var (id, value) in DBTextResource.ParseKeyValuePairList(row.Text("base_attr")))
            attributes[id] = value;
        return attributes;
    }
}
