namespace zr;

/// <summary>Base of readers that read all rows at start-up and find them by key.</summary>
public abstract class WholeTableResource<TKey, TRecord>(string fileName, string tableName, Func<TRecord, TKey> keyOf)
    : DBSqliteTableResource(fileName, tableName)
    where TKey : notnull
    where TRecord : class
{
    /// <summary>Records in the table's order.</summary>
    protected OrderedDictionary<TKey, TRecord> Records { get; } = [];

    public override void Unload() => Records.Clear();

    protected TRecord? Find(TKey key) => Records.TryGetValue(key, out var record) ? record : null;

    protected abstract TRecord Read(TableCursor row);

    /// <summary>Throws if the key repeats, which ends the loading of the table. Readers that accept repeated keys decide which row counts.</summary>
    protected virtual void Add(TKey key, TRecord record) => Records.Add(key, record);

    protected sealed override void AddRow(TableCursor row)
    {
        var record = Read(row);
        Add(keyOf(record), record);
    }
}
