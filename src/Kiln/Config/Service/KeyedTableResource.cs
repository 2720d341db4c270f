using System.Runtime.CompilerServices;

namespace zr;

/// <summary>Base of readers that read single rows, each when it is first asked for.</summary>
/// <remarks>
/// A row that cannot be read fails the one lookup and is not remembered. A key of several columns is a tuple, in their order.
/// </remarks>
public abstract class KeyedTableResource<TKey, TRecord>(string fileName, string tableName, params string[] keyColumns)
    : DBSqliteTableResource(fileName, tableName)
    where TKey : notnull
    where TRecord : class
{
    private readonly Dictionary<TKey, TRecord?> _records = [];
    private readonly string _condition = string.Join(" AND ", keyColumns.Select((column, i) => $"{DBManager.Column(column)} = @{i + 1}"));

    /// <summary>Nothing is read at start-up.</summary>
    public override void Load() => IsLoaded = true;

    public override void Unload() => _records.Clear();

    /// <summary>Whether a key without a row is asked for only once until the tables are unloaded.</summary>
    protected virtual bool RemembersMisses => true;

    protected TRecord? Find(TKey key)
    {
        if (_records.TryGetValue(key, out var record))
            return record;

        using (var rows = Query(key))
            record = rows != null && rows.Read() ? Read(rows) : null;
        if (record != null || RemembersMisses)
            _records[key] = record;
        return record;
    }

    /// <summary>The rows of a key, of which the first counts.</summary>
    protected virtual TableCursor? Query(TKey key) =>
        key is ITuple parts ? Select(_condition, [.. Enumerable.Range(0, parts.Length).Select(i => parts[i]!)]) : Select(_condition, key);

    protected abstract TRecord Read(TableCursor row);
}
