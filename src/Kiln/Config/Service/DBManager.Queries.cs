/*
 * Answers table queries with rows of texts and keeps the results for later calls. Most public
 * queries build a statement and go through Ask, while a search by one column goes through FindRow;
 * both look in _cache first and otherwise pass the rows from ReadRows to Remember. _cache and
 * _cacheOrder must hold the same keys, since DropOldest uses the queue to decide what leaves the
 * cache. Table and column names enter a statement only through Plain or Column, and values are
 * bound as parameters, except in statements that callers write themselves.
 */
using System.Globalization;
using Hearth;
using KilnEngine;

namespace zr;

/// <remarks>
/// Rows as texts by column name. Results are cached by statement and values, failed queries as empty results;
/// callers share them and must not change them. When the cache is full, the oldest results are emptied.
/// </remarks>
public partial class DBManager
{
    private const int MAX_COUNT = 1000;
    /// <summary>
    /// Must not exceed MAX_COUNT, or DropOldest would also drop the entry that Remember is about to
    /// return. With these numbers, the 1001st entry triggers the removal of 500, and 501 stay.
    /// </summary>
    private const int DELETE_COUNT = 500;
    private const int MostFreeEntries = 10000;

    /// <summary>A cached query result.</summary>
    [ScriptVisible]
    public class SqliteCache : IPoolable
    {
        public List<Dictionary<string, string>>? Data;

        /// <summary>
        /// The converted first row for the type last asked for. A call with another T converts
        /// again and replaces it.
        /// </summary>
        private System.Collections.IList? _values;

        public List<Dictionary<string, string>>? GetRetListDic() => Data;

        /// <summary>The cells of the first row.</summary>
        public List<T> GetRetList<T>()
        {
            if (_values is List<T> values)
                return values;

            values = [];
            // Without rows the list stays empty. A NULL cell arrives here as "", which converts to
            // a string but throws a FormatException for a number type.
            if (Data is [var row, ..])
            {
                foreach (var cell in row.Values)
                    values.Add((T)Convert.ChangeType(cell, typeof(T), CultureInfo.InvariantCulture));
            }
            _values = values;
            return values;
        }

        public void OnGetFromPool()
        {
        }

        public void OnFreeToPool()
        {
            // These lists may still be in the hands of callers, who then see them empty. Dropping
            // _values matters for reuse too: GetRetList would otherwise return the old list
            // instead of converting the new Data.
            Data?.Clear();
            _values?.Clear();
            Data = null;
            _values = null;
        }
    }

    /// <summary>Name and type of a column, read once per table.</summary>
    [ScriptVisible]
    public class ColumnInfo
    {
        public string name = "";
        public Type type = typeof(string);
    }

    private readonly Dictionary<string, List<ColumnInfo>> _columns = [];
    private readonly Dictionary<string, SqliteCache> _cache = [];
    /// <summary>
    /// Keys in order of insertion. A cache hit does not move its key, so even a result in frequent
    /// use leaves when its turn comes.
    /// </summary>
    private readonly Queue<string> _cacheOrder = new();
    private readonly ObjectPool _freeEntries = new(() => new SqliteCache(), MostFreeEntries);

    public List<ColumnInfo>? GetColumnInfo(string table_name) => _columns.GetValueOrDefault(table_name);

    /// <summary>
    /// The list is stored as it is. ColumnsOf later compares only its length with the query's, so
    /// names and types must follow the column order of SELECT *.
    /// </summary>
    public void SetColumnInfo(string table_name, List<ColumnInfo>? info)
    {
        if (!string.IsNullOrEmpty(table_name) && info != null)
            _columns[table_name] = info;
    }

    public SqliteCache GetSqliteCache(string fileName, string table_name, string queryStr) =>
        Ask(fileName, table_name, queryStr);

    public List<Dictionary<string, string>> QuerySqliteRow(string fileName, string table_name, string queryStr) =>
        Ask(fileName, table_name, queryStr).Data!;

    /// <param name="values">Bound to @1, @2 and so on.</param>
    internal SqliteCache Ask(string fileName, string table_name, string queryStr, params ReadOnlySpan<object> values)
    {
        // The file and table names are not part of the key, so the statement and its values alone
        // must tell two results apart.
        var key = values.IsEmpty ? queryStr : CacheKey(queryStr, values);
        return _cache.TryGetValue(key, out var entry) ? entry : Remember(key, ReadRows(fileName, table_name, queryStr, values));
    }

    public List<Dictionary<string, string>> QuerySqliteTable<T>(string fileName, string tableName) =>
        QuerySqliteRow(fileName, tableName, "SELECT * FROM " + Plain(tableName));

    public List<Dictionary<string, string>> QuerySqliteRow<T>(string fileName, string tableName, string key, string value) =>
        FindRow(fileName, tableName, key, value, value);

    public List<Dictionary<string, string>> QuerySqliteRow<T>(string fileName, string tableName, string key, uint value) =>
        FindRow(fileName, tableName, key, value.ToString(CultureInfo.InvariantCulture), value);

    public List<Dictionary<string, string>> QuerySqliteRow<T>(
        string fileName, string tableName, string key, string value, string key2, string value2) =>
        Ask(
            fileName, tableName, $"SELECT * FROM {Plain(tableName)} WHERE {Column(key)} = @1 AND {Column(key2)} = @2", value, value2).Data!;

    /// <summary>Rows of the key that hold the largest value of the whole table, not just of the key.</summary>
    public List<Dictionary<string, string>> QuerySqliteRowWithMaxValue<T>(
        string fileName, string tableName, string key, string value, string maxKey)
    {
        // The subquery ignores the key: if key "a" has the values 3 and 5 and key "b" has 9, the
        // maximum is 9 and a query for "a" returns no rows.
        var table = Plain(tableName);
        var max = Column(maxKey);
        return Ask(
            fileName, tableName,
            $"SELECT * FROM {table} WHERE {Column(key)} = @1 AND {max} = (SELECT MAX({max}) FROM {table})", value).Data!;
    }

    /// <summary>
    /// The value "ab" is bound as "%ab%" and matches anywhere in the column. A % or _ inside the
    /// value acts as a wildcard too, and an empty value matches every row whose column is not NULL.
    /// </summary>
    public List<Dictionary<string, string>> QuerySqliteLikeKeyRow<T>(string fileName, string tableName, string key, string value) =>
        Ask(fileName, tableName, $"SELECT * FROM {Plain(tableName)} WHERE {Column(key)} LIKE @1", $"%{value}%").Data!;

    /// <summary>The field of the first matching row; an empty list if there is none.</summary>
    public List<T> QuerySqliteField<T>(string fileName, string tableName, string key, string value, string field) =>
        QueryField<T>(fileName, tableName, key, value, field);

    public List<T> QuerySqliteField<T>(string fileName, string tableName, string key, uint value, string field) =>
        QueryField<T>(fileName, tableName, key, value, field);

    /// <summary>Empties the cache; callers keep the results that they hold.</summary>
    public void ClearCache()
    {
        // The entries are not given back to the pool, because OnFreeToPool would empty the lists
        // that callers hold. The queue has to be cleared along with the dictionary so that both
        // keep the same keys. The column lists in _columns stay.
        _cache.Clear();
        _cacheOrder.Clear();
        _freeEntries.ClearAll();
    }

    /// <summary>Finds rows by the value of one column. This is the most frequent query, so a cached result needs no statement.</summary>
    private List<Dictionary<string, string>> FindRow<T>(string file, string table, string column, string text, T value) where T : notnull
    {
        // The text "5" and the number 5 give the same key, so whichever is asked first fills the
        // entry for both. Names are checked only on a miss; a refused name throws before Remember,
        // so it never gets an entry.
        var key = string.Concat([table, "\0", column, "\0", text]);
        if (!_cache.TryGetValue(key, out var entry))
            entry = Remember(key, ReadRows(file, table, $"SELECT * FROM {Plain(table)} WHERE {Column(column)} = @1", [value]));
        return entry.Data!;
    }

    private SqliteCache Remember(string key, List<Dictionary<string, string>> rows)
    {
        // The key must be new, since Add throws on a repeated one; both callers look it up first.
        // The new key is last in the queue, so DropOldest does not reach it.
        var entry = (SqliteCache)_freeEntries.Get();
        entry.Data = rows;
        _cache.Add(key, entry);
        _cacheOrder.Enqueue(key);
        if (_cacheOrder.Count > MAX_COUNT)
            DropOldest();
        return entry;
    }

    private List<T> QueryField<T>(string fileName, string tableName, string key, object value, string field) =>
        Ask(fileName, tableName, $"SELECT {Column(field)} FROM {Plain(tableName)} WHERE {Column(key)} = @1", value)
            .GetRetList<T>();

    private List<Dictionary<string, string>> ReadRows(string file, string table, string statement, ReadOnlySpan<object> values)
    {
        var rows = new List<Dictionary<string, string>>();
        // The cursor is null if the query failed, which the pattern below treats like a result
        // without rows.
        using var cursor = ExecuteSqliteQueryToReader(file, table, statement, 0, values);
        if (cursor is not { HasRows: true })
            return rows;

        if (table.Length == 0)
            GameDebug.LogError($"{statement} : table name is null");
        var columns = ColumnsOf(table, statement, cursor);
        while (cursor.Read())
        {
            // The indexer lets a repeated column name overwrite the earlier cell, where Add would
            // throw.
            var row = new Dictionary<string, string>(columns.Count);
            for (var i = 0; i < columns.Count; i++)
                row[columns[i].name] = CellText(cursor, i, table, columns[i]);
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>Queries for all columns share their table's list of columns.</summary>
    internal List<ColumnInfo> ColumnsOf(string table, string statement, TableCursor cursor)
    {
        // The first ten characters of "SELECT * FROM x" are "SELECT * F", which contain the star.
        // "SELECT COUNT(*)" is cut to "SELECT COU" and so gets a list of its own, as its columns
        // are not those of the table.
        var isShared = table.Length > 0 && statement.AsSpan(0, Math.Min(10, statement.Length)).Contains('*');
        if (isShared && _columns.TryGetValue(table, out var known))
        {
            if (known.Count == cursor.FieldCount)
                return known;

            // A known list of 5 columns cannot describe a cursor with 6, so it is dropped and read
            // anew below.
            _columns.Remove(table);
            GameDebug.LogError($"{table} column_info is invalid, count:{known.Count}");
        }

        var columns = new List<ColumnInfo>(cursor.FieldCount);
        for (var i = 0; i < cursor.FieldCount; i++)
            columns.Add(new ColumnInfo { name = cursor.GetName(i), type = cursor.GetFieldType(i) });
        if (isShared)
            _columns[table] = columns;
        return columns;
    }

    private static string CellText(TableCursor cursor, int ordinal, string table, ColumnInfo column)
    {
        // NULL and an empty text look the same to callers. This check comes first because the
        // column's type says nothing about a single cell.
        if (cursor.IsNull(ordinal))
            return "";
        if (column.type == typeof(string))
            return TextHelper.GetTranslateText(table, column.name, cursor.GetString(ordinal));
        // The invariant culture writes 1.5 with a point on every system, and GetRetList parses it
        // by the same rules.
        if (column.type == typeof(float))
            return cursor.GetFloat(ordinal).ToString(CultureInfo.InvariantCulture);
        return cursor.GetString(ordinal);
    }

    private void DropOldest()
    {
        for (var i = 0; i < DELETE_COUNT; i++)
        {
            if (_cache.Remove(_cacheOrder.Dequeue(), out var entry))
                _freeEntries.Free(entry);
        }
    }

    private static string CacheKey(string statement, ReadOnlySpan<object> values)
    {
        // The separator keeps neighbouring values apart: "ab", "c" and "a", "bc" would otherwise
        // share a key.
        var key = statement;
        foreach (var value in values)
            key = string.Create(CultureInfo.InvariantCulture, $"{key}\0{value}");
        return key;
    }

    /// <summary>Names become part of the statement, so only plain ones are allowed.</summary>
    internal static string Plain(string name)
    {
        // Letters, digits and underscores pass, as in drop_rate2; a space, quote or bracket
        // throws. This happens while the statement is being built, outside the try block of
        // ExecuteSqliteQueryToReader, so the exception reaches the caller instead of becoming an
        // empty result.
        foreach (var c in name)
        {
            if (!char.IsAsciiLetterOrDigit(c) && c != '_')
                throw new ArgumentException($"'{name}' is not the name of a table or column");
        }
        return name;
    }

    /// <summary>The column's name in brackets, since some columns are named like SQL keywords.</summary>
    internal static string Column(string name) => $"[{Plain(name)}]";
}
