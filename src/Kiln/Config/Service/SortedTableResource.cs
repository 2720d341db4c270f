namespace zr;

/// <summary>Base of readers that keep a short list, sorted by id.</summary>
public abstract class SortedTableResource<TRecord>(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    public List<TRecord> mSortInfos = [];

    public override void ParseData(TableCursor? reader)
    {
        mSortInfos.Clear();
        var rows = new List<(uint Id, TRecord Record)>();
        while (reader != null && reader.Read())
            rows.Add((reader.Uint("id"), Read(reader)));
        mSortInfos.AddRange(rows.OrderBy(row => row.Id).Select(row => row.Record));
    }

    public override void Unload() => mSortInfos.Clear();

    protected abstract TRecord Read(TableCursor row);
}
