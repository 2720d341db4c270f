namespace zr;

/// <summary>Base of every table reader: bound to one table, it reads all rows at start-up or single ones by key.</summary>
public class DBSqliteTableResource(string fileName, string tableName) : DBManager.DBBase
{
    public string FileName { get; } = fileName;

    public string TableName { get; } = tableName;

    /// <summary>Hands all rows to ParseData; without the table the reader is loaded and empty.</summary>
    public override void Load()
    {
        using (var reader = Select(""))
            ParseData(reader);
        IsLoaded = true;
    }

    public virtual void ParseData(TableCursor? reader)
    {
    }

    public int GetColumnIndex(TableCursor? reader, string name) =>
        reader == null || string.IsNullOrEmpty(name) ? -1 : reader.GetOrdinal(name);

    public string GetReaderString(TableCursor? reader, string name) => reader?.Text(name) ?? "";

    public byte[]? GetReaderBytes(TableCursor? reader, string name) => reader?.Bytes(name);

    public uint GetReaderUint(TableCursor? reader, string name) => reader?.RawUint(name) ?? 0;

    public float GetReaderFloat(TableCursor? reader, string name) => reader?.RawFloat(name) ?? 0;

    /// <summary>All columns of the table's rows.</summary>
    /// <param name="condition">Names the values @1, @2 and so on; empty for the whole table.</param>
    protected TableCursor? Select(string condition, params ReadOnlySpan<object> values) =>
        DBManager.Instance.ExecuteSqliteQueryToReader(
            FileName, TableName, $"SELECT * FROM {TableName}{(condition.Length > 0 ? " WHERE " : "")}{condition}", 0, values);

    /// <summary>Builds a record from the first row whose key column equals the key; null when there is none.</summary>
    protected T? ReadRow<T>(string keyColumn, object key, Func<TableCursor, T> build) where T : class
    {
        using var reader = Select($"{DBManager.Column(keyColumn)} = @1", key);
        return reader != null && reader.Read() ? build(reader) : null;
    }

    protected T? ReadRow<T>(string keyColumn, object key, string keyColumn2, object key2, Func<TableCursor, T> build)
        where T : class
    {
        using var reader = Select($"{DBManager.Column(keyColumn)} = @1 AND {DBManager.Column(keyColumn2)} = @2", key, key2);
        return reader != null && reader.Read() ? build(reader) : null;
    }
}
