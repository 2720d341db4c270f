using Hearth;

namespace zr;

/// <summary>The guild warehouse's choice of equipment steps.</summary>
[ScriptVisible]
public class DBGuildWareStepFilter(string fileName, string tableName)
    : SortedTableResource<DBGuildWareStepFilter.DBGuildWareStepFilterItem>(fileName, tableName)
{
    /// <summary>One entry.</summary>
    [ScriptVisible]
    public class DBGuildWareStepFilterItem
    {
        public uint Id;
        public string Desc = "";
        public uint MinStep;
        public uint MaxStep;
        public bool IsDefault;

        /// <summary>What stands on the closed menu.</summary>
        public string CaptionText = "";
    }

    protected override DBGuildWareStepFilterItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Desc = row.Text("desc"),
        MinStep = row.Uint("min_step"),
        MaxStep = row.Uint("max_step"),
        IsDefault = row.Flag("is_default"),
        CaptionText = row.Text("caption_text") is { Length: > 0 } caption ? caption : row.Text("desc"),
    };
}
