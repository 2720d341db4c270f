namespace zr;

/// <summary>The market's choice of equipment steps.</summary>
public class DBMarketStepFilter(string fileName, string tableName)
    : SortedTableResource<DBMarketStepFilter.DBMarketStepFilterItem>(fileName, tableName)
{
    /// <summary>One entry.</summary>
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
