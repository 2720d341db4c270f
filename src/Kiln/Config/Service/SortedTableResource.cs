namespace zr;

/// <summary>Base of readers that keep a short list, sorted by id.</summary>
public abstract class SortedTableResource<TRecord>(string fileName, string tableName, Func<TRecord, uint> idOf)
    : DBSqliteTableResource(fileName, tableName)
{
    public List<TRecord> mSortInfos = [];

    public override void Unload() => mSortInfos.Clear();

    protected abstract TRecord Read(TableCursor row);

    protected override void AddRow(TableCursor row) => mSortInfos.Add(Read(row));

    protected override void Finish() => mSortInfos = [.. mSortInfos.OrderBy(idOf)];
}
