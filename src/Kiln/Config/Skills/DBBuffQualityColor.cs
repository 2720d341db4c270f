/*
 * Looks up the colour text of a buff quality: GetBuffQualityColorInfo hands the quality to Find,
 * and Read turns a row of the table, keyed by its "quality" column, into a record with that number
 * and text.
 */
using zr;

/// <summary>Colours of buff qualities.</summary>
public class DBBuffQualityColor(string fileName, string tableName)
    : KeyedTableResource<uint, DBBuffQualityColor.BuffQualityColorInfo>(fileName, tableName, "quality")
{
    /// <summary>A quality and its colour.</summary>
    public class BuffQualityColorInfo
    {
        public uint quality;
        public string color = "";
    }

    public static DBBuffQualityColor? Instance => DBManager.Instance.GetDB<DBBuffQualityColor>();

    public BuffQualityColorInfo? GetBuffQualityColorInfo(uint quality) => Find(quality);

    protected override BuffQualityColorInfo Read(TableCursor row) =>
        new() { quality = row.Uint("quality"), color = row.Text("color") };
}
