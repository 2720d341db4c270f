/*
 * Finds the row of a stigma at one level by the pair of both numbers, and works out a stigma's
 * highest level with a query of its own over the rows of that id. The answers of that query stay
 * in _highest until Unload.
 */
using Hearth;

namespace zr;

/// <summary>Experience and attributes of stigmas at each level.</summary>
[ScriptVisible]
public class DBStigmaLv(string fileName, string tableName)
    : KeyedTableResource<(uint Stigma, uint Level), DBStigmaLv.DBStigmaLvItem>(fileName, tableName, "id", "lv")
{
    /// <summary>A stigma at one level.</summary>
    [ScriptVisible]
    public class DBStigmaLvItem
    {
        public uint Id;
        public uint Lv;
        public uint Exp;
        public List<DBTextResource.DBAttrItem> Attr = [];
        public uint attr_percent;
    }

    private readonly Dictionary<uint, uint> _highest = [];

    public DBStigmaLvItem? GetOneInfo(uint id, uint level) => Find((id, level));

    /// <summary>0 for an unknown stigma.</summary>
    public uint GetMaxLevel(uint id)
    {
        // A miss sets highest to 0, which is where the search for the maximum below starts.
        if (_highest.TryGetValue(id, out var highest))
            return highest;

        using (var rows = Select("id = @1", id))
        {
            while (rows != null && rows.Read())
                highest = Math.Max(highest, rows.RawUint("lv"));
        }
        // Rows with levels 1, 2 and 3 store 3. Without rows the 0 is stored too, so an unknown id
        // is not queried again before Unload.
        return _highest[id] = highest;
    }

    public override void Unload()
    {
        base.Unload();
        _highest.Clear();
    }

    protected override DBStigmaLvItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Lv = row.Uint("lv"),
        Exp = row.RawUint("exp"),
        Attr = row.Attributes("attr"),
        attr_percent = row.Uint("attr_percent"),
    };
}
