using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace zr;

/// <summary>The rows of one query, read forward, with their cells by column position.</summary>
/// <remarks>Positions are valid for this result only. Cells by name are in TableCursor.Cells.cs.</remarks>
public sealed partial class TableCursor : IDisposable
{
    private readonly SqliteDataReader _reader;
    private readonly IDisposable? _ownCommand;
    private readonly string _table;
    private Dictionary<string, int>? _positions;

    internal TableCursor(SqliteDataReader reader, string table, IDisposable? ownCommand)
    {
        _reader = reader;
        _table = table;
        _ownCommand = ownCommand;
    }

    public bool HasRows => _reader.HasRows;

    public int FieldCount => _reader.FieldCount;

    public bool IsClosed => _reader.IsClosed;

    /// <summary>Goes to the next row; false after the last one.</summary>
    public bool Read() => _reader.Read();

    /// <summary>-1 when the result has no such column; names match exactly.</summary>
    public int GetOrdinal(string name)
    {
        if (_positions == null)
        {
            _positions = new Dictionary<string, int>(FieldCount);
            for (var i = 0; i < FieldCount; i++)
                _positions.TryAdd(_reader.GetName(i), i);
        }
        return _positions.GetValueOrDefault(name, -1);
    }

    public string GetName(int ordinal) => _reader.GetName(ordinal);

    /// <summary>Type of a column by its declaration, or by its value if it is computed.</summary>
    public Type GetFieldType(int ordinal) => _reader.GetDataTypeName(ordinal).ToUpperInvariant() switch
    {
        "TEXT" or "VARCHAR" or "CHAR" or "NVARCHAR" or "NCHAR" => typeof(string),
        "INT" or "INTEGER" or "SMALLINT" or "TINYINT" or "BOOLEAN" => typeof(int),
        "BIGINT" => typeof(long),
        "FLOAT" or "REAL" => typeof(float),
        "DOUBLE" or "NUMERIC" or "DECIMAL" => typeof(double),
        _ => typeof(byte[]),
    };

    public bool IsNull(int ordinal) => StoredType(ordinal) == raw.SQLITE_NULL;

    /// <summary>Empty for a cell without a value.</summary>
    public string GetString(int ordinal) => IsNull(ordinal) ? "" : _reader.GetString(ordinal);

    public byte[] GetBytes(int ordinal) => Encoding.UTF8.GetBytes(GetString(ordinal));

    /// <summary>The low 32 bits of the number; 0 for a cell without one.</summary>
    public int GetInt32(int ordinal) => IsNull(ordinal) ? 0 : unchecked((int)_reader.GetInt64(ordinal));

    public float GetFloat(int ordinal) => IsNull(ordinal) ? 0 : (float)_reader.GetDouble(ordinal);

    public double GetDouble(int ordinal) => IsNull(ordinal) ? 0 : _reader.GetDouble(ordinal);

    public void Dispose()
    {
        _reader.Dispose();
        _ownCommand?.Dispose();
    }

    private int StoredType(int ordinal) => raw.sqlite3_column_type(_reader.Handle, ordinal);
}
