namespace zr;

/// <summary>Entries of the market's filter by quality and stars.</summary>
public class DBMarketQualityAndStarFilter(string fileName, string tableName)
    : SortedTableResource<DBMarketQualityAndStarFilter.DBMarketQualityAndStarFilterItem>(fileName, tableName, item => item.Id)
{
    /// <summary>An entry of the filter.</summary>
    public class DBMarketQualityAndStarFilterItem
    {
        public uint Id;
        public string Name = "";
        public uint ColorType;
        public uint StarLv;
    }

    protected override DBMarketQualityAndStarFilterItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Name = row.Text("name"),
        ColorType = row.Uint("color_type"),
        StarLv = row.Uint("star_lv"),
    };
}
