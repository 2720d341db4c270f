namespace zr;

/// <summary>Entries of the market's filter for offers with or without a password.</summary>
public class DBMarketPasswordFilter(string fileName, string tableName)
    : SortedTableResource<DBMarketPasswordFilter.DBMarketPasswordFilterItem>(fileName, tableName, item => item.Id)
{
    /// <summary>An entry of the filter.</summary>
    public class DBMarketPasswordFilterItem
    {
        public uint Id;
        public string Name = "";
        public int Password;
    }

    protected override DBMarketPasswordFilterItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Name = row.Text("name"),
        Password = row.Int("password"),
    };
}
