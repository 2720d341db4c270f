/*
 * Reads the entries of the quality filter, gives the base class their Id to sort by, and fills a
 * missing caption from the description.
 */
using Hearth;

namespace zr;

/// <summary>Entries of the guild warehouse's filter by quality.</summary>
[ScriptVisible]
public class DBGuildWareColorFilter(string fileName, string tableName)
    : SortedTableResource<DBGuildWareColorFilter.DBGuildWareColorFilterItem>(fileName, tableName, item => item.Id)
{
    /// <summary>An entry of the filter.</summary>
    [ScriptVisible]
    public class DBGuildWareColorFilterItem
    {
        public uint Id;
        public string Desc = "";
        public uint MinColor;
        public uint MaxColor;
        public uint Star;
        public bool IsDefault;

        /// <summary>Text shown on the closed menu.</summary>
        public string CaptionText = "";
    }

    /// <summary>
    /// An empty caption_text falls back to desc, so a row with desc "Purple" and no caption gets
    /// the caption "Purple". The length pattern also rejects null, while a caption of spaces counts
    /// as text.
    /// </summary>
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
