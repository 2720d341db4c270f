using Hearth;

namespace zr;

/// <summary>The guild warehouse's choice of qualities.</summary>
[ScriptVisible]
public class DBGuildWareColorFilter(string fileName, string tableName)
    : SortedTableResource<DBGuildWareColorFilter.DBGuildWareColorFilterItem>(fileName, tableName)
{
    /// <summary>One entry.</summary>
    [ScriptVisible]
    public class DBGuildWareColorFilterItem
    {
        public uint Id;
        public string Desc = "";
        public uint MinColor;
        public uint MaxColor;
        public uint Star;
        public bool IsDefault;

        /// <summary>What stands on the closed menu.</summary>
        public string CaptionText = "";
    }

    protected override DBGuildWareColorFilterItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Desc = row.Text("desc"),
        MinColor = row.Uint("min_color"),
        MaxColor = row.Uint("max_color"),
        Star = row.Uint("star"),
        IsDefault = row.Flag("is_default"),
        CaptionText = row.Text("caption_text") is { Length: > 0 } caption ? caption : row.Text("desc"),
    };
}
