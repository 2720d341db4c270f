namespace zr;

/// <summary>Entries of the market's filter by quality.</summary>
public class DBMarketQualityFilter(string fileName, string tableName)
    : SortedTableResource<DBMarketQualityFilter.DBMarketQualityFilterItem>(fileName, tableName, item => item.Id)
{
    /// <summary>An entry of the filter.</summary>
    public class DBMarketQualityFilterItem
    {
        public uint Id;
        public string Name = "";
        public uint ColorType;
    }

    protected override DBMarketQualityFilterItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Name = row.Text("name"),
        ColorType = row.Uint("color_type"),
    };
}
