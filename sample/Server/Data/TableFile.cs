using Kiln.Protocol;
using Microsoft.Data.Sqlite;

namespace Kiln.Sample.Server;

/// <summary>Reads the world's tables from the plain copy that the packer makes for the server.</summary>
[Service]
public sealed class TableFile
{
    private readonly Dictionary<string, List<TableRow>> _tables = [];
    private readonly ILogger<TableFile> _log;

    public TableFile(ServerSettings settings, ILogger<TableFile> log)
    {
        _log = log;
        var file = Path.Join(settings.WorldFolder, "server", "tables.db");
        if (File.Exists(file))
            ReadAll(file);
        else
            log.LogWarning("{File} is missing, so there is no world to enter", file);
    }

    /// <summary>The rows in the order of their sources; empty for an unknown table.</summary>
    public IReadOnlyList<TableRow> Rows(string table) => _tables.GetValueOrDefault(table) ?? [];

    /// <summary>The first row with that number in a column. It searches all rows, so do not call it every tick.</summary>
    public TableRow? Find(string table, string column, uint id) => Rows(table).FirstOrDefault(row => row.Id(column) == id);

    /// <summary>The rows as records, keyed by the number in one column. A row that cannot be read is logged and left out.</summary>
    public Dictionary<uint, T> ById<T>(string table, string column, Func<TableRow, T> read)
    {
        var records = new Dictionary<uint, T>();
        foreach (var row in Rows(table))
        {
            try
            {
                records.Add(row.Id(column), read(row));
            }
            catch (Exception failure)
            {
                _log.LogError("The server goes without row {Id} of {Table}: {Reason}", row.Text(column), table, failure.Message);
            }
        }
        return records;
    }

    private void ReadAll(string file)
    {
        SQLitePCL.Batteries_V2.Init();
        var address = new SqliteConnectionStringBuilder { DataSource = file, Mode = SqliteOpenMode.ReadOnly, Pooling = false };
        using var connection = new SqliteConnection(address.ToString());
        connection.Open();
        foreach (var table in Query(connection, "SELECT name FROM sqlite_master WHERE type = 'table'").Select(row => row.Text("name")))
            _tables[table] = Query(connection, $"SELECT * FROM \"{table.Replace("\"", "\"\"")}\" ORDER BY rowid");
    }

    private static List<TableRow> Query(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        using var reader = command.ExecuteReader();
        var columns = Enumerable.Range(0, reader.FieldCount).ToDictionary(reader.GetName);
        var rows = new List<TableRow>();
        while (reader.Read())
            rows.Add(new TableRow(columns, [.. Enumerable.Range(0, columns.Count).Select(i => reader.IsDBNull(i) ? "" : reader.GetString(i))]));
        return rows;
    }
}
