using System.Runtime.CompilerServices;

namespace zr;

/// <summary>Base of readers that read the rows of a key when they are first needed.</summary>
/// <remarks>
/// A lookup of an unreadable row throws, and the next one tries again. A key of several columns is a tuple, in their order.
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

    /// <summary>Whether keys without a row are remembered, and so queried only once until the tables are unloaded.</summary>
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

    /// <summary>The rows of a key.</summary>
    protected virtual TableCursor? Query(TKey key) =>
        key is ITuple parts ? Select(_condition, [.. Enumerable.Range(0, parts.Length).Select(i => parts[i]!)]) : Select(_condition, key);

    /// <summary>Gets the first row of a key, and may go on to the next ones.</summary>
    protected abstract TRecord Read(TableCursor row);
}
