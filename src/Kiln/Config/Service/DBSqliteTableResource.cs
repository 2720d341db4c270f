namespace zr;

/// <summary>Base of every table reader: bound to one table, it reads all rows at start-up or single ones by key.</summary>
public class DBSqliteTableResource(string fileName, string tableName) : DBManager.DBBase
{
    public string FileName { get; } = fileName;

    public string TableName { get; } = tableName;

    /// <summary>Hands all rows to ParseData; if the table is missing, the reader counts as loaded and stays empty.</summary>
    public override void Load()
    {
        using (var reader = Select(""))
            ParseData(reader);
        IsLoaded = true;
    }

    /// <summary>Replaces the rows that the reader holds, unless the table is missing or empty.</summary>
    public virtual void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        Clear();
        while (reader.Read())
            AddRow(reader);
        Finish();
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

    /// <summary>Called before the rows are read anew. A reader that keeps its rows when the tables are unloaded overrides only this.</summary>
    protected virtual void Clear() => Unload();

    /// <summary>Called for each row when the whole table is read.</summary>
    protected virtual void AddRow(TableCursor row)
    {
    }

    /// <summary>Called after the last row, for work that needs all rows.</summary>
    protected virtual void Finish()
    {
    }
}
