namespace zr;

/// <summary>Entries of the market's filter by equipment step.</summary>
public class DBMarketStepFilter(string fileName, string tableName)
    : SortedTableResource<DBMarketStepFilter.DBMarketStepFilterItem>(fileName, tableName, item => item.Id)
{
    /// <summary>An entry of the filter.</summary>
    public class DBMarketStepFilterItem
    {
        public uint Id;
        public string Name = "";
        public uint Step;
    }

    protected override DBMarketStepFilterItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Name = row.Text("name"),
        Step = row.Uint("step"),
    };
}
