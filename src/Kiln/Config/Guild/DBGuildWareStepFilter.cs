using Hearth;

namespace zr;

/// <summary>Entries of the guild warehouse's filter by equipment step.</summary>
[ScriptVisible]
public class DBGuildWareStepFilter(string fileName, string tableName)
    : SortedTableResource<DBGuildWareStepFilter.DBGuildWareStepFilterItem>(fileName, tableName, item => item.Id)
{
    /// <summary>An entry of the filter.</summary>
    [ScriptVisible]
    public class DBGuildWareStepFilterItem
    {
        public uint Id;
        public string Desc = "";
        public uint MinStep;
        public uint MaxStep;
        public bool IsDefault;

        /// <summary>Text shown on the closed menu.</summary>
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
