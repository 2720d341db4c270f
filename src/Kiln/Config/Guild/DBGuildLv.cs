using Hearth;

namespace zr;

/// <summary>Guild levels.</summary>
[ScriptVisible]
public class DBGuildLv(string fileName, string tableName)
    : KeyedTableResource<uint, DBGuildLv.DBGuildLvItem>(fileName, tableName, "lv")
{
    /// <summary>A level: its experience, and the largest size of the guild.</summary>
    [ScriptVisible]
    public class DBGuildLvItem
    {
        public uint Id;
        public uint exp;

        /// <summary>Maximum number of members.</summary>
        public uint num;
    }

    public DBGuildLvItem? GetOneItem(uint level) => Find(level);

    protected override DBGuildLvItem Read(TableCursor row) =>
        new() { Id = row.Uint("lv"), exp = row.Uint("exp"), num = row.Uint("num") };
}
