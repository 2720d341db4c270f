namespace zr;

/// <summary>Base of readers that read single rows, each when it is first asked for.</summary>
/// <remarks>A key without a row is remembered as such until the tables are unloaded. A row that cannot be read fails
/// the one lookup and is not remembered.</remarks>
public abstract class KeyedTableResource<TKey, TRecord>(string fileName, string tableName, string keyColumn)
    : DBSqliteTableResource(fileName, tableName)
    where TKey : notnull
    where TRecord : class
{
    private readonly Dictionary<TKey, TRecord?> _records = [];

    /// <summary>Nothing is read at start-up.</summary>
    public override void Load() => IsLoaded = true;

    public override void Unload() => _records.Clear();

    protected TRecord? Find(TKey key)
    {
        if (!_records.TryGetValue(key, out var record))
        {
            using (var rows = Query(key))
                record = rows != null && rows.Read() ? Read(rows) : null;
            _records[key] = record;
        }
        return record;
    }

    /// <summary>The rows of a key, of which the first counts.</summary>
    protected virtual TableCursor? Query(TKey key) => Select($"{DBManager.Column(keyColumn)} = @1", key);

    protected abstract TRecord Read(TableCursor row);
}
