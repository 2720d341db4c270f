/*
 * Reads the levels of a guild totem, keyed by level, and finds one level or the one after it.
 */
using Hearth;

namespace zr;

/// <summary>Levels of a guild's totem.</summary>
[ScriptVisible]
public class DBGuildTotem(string fileName, string tableName)
    : KeyedTableResource<uint, DBGuildTotem.DBGuildTotemItem>(fileName, tableName, "lv")
{
    /// <summary>The totem at one level.</summary>
    [ScriptVisible]
    public class DBGuildTotemItem
    {
        public uint Lv;
        public ulong Exp;
        public List<uint> Buffs = [];
        public List<string> Descs = [];
        public List<string> NextOffsetDescs = [];
    }

    public DBGuildTotemItem? GetOneItem(uint lv) => Find(lv);

    /// <summary>
    /// Level 3 looks up level 4. The last level of the table has no successor, so callers must
    /// expect null.
    /// </summary>
    public DBGuildTotemItem? GetNextItem(uint lv) => GetOneItem(lv + 1);

    /// <summary>
    /// The experience is read as text and parsed into a ulong, which can exceed the 4,294,967,295
    /// that a uint holds.
    /// </summary>
    protected override DBGuildTotemItem Read(TableCursor row) => new()
    {
        Lv = row.Uint("lv"),
        Exp = DBTextResource.ParseUL_s(row.Text("exp"), 0),
        Buffs = row.Uints("buffs"),
        Descs = row.Texts("descs"),
        NextOffsetDescs = row.Texts("next_offset_descs"),
    };
}
