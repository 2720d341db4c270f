/*
 * Builds a SQLite database in a temporary file and returns its bytes. The public Write opens the
 * connection and wraps all tables in one transaction; the private Write creates each table and its
 * indexes, then inserts the rows through one reused command. Column types decide how ValueOf
 * converts the cell texts.
 */
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Packer.Tables;

/// <summary>Writes tables into a SQLite database.</summary>
public static class DatabaseWriter
{
    /// <param name="key">Empty for a database without a password.</param>
    public static byte[] Write(IEnumerable<Table> tables, string key)
    {
        var path = Path.GetTempFileName();
        try
        {
            // Without pooling, disposing the connection closes the file, so it can be read and
            // deleted afterwards.
            var text = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false };
            if (key.Length > 0)
                text.Password = key;
            using (var connection = new SqliteConnection(text.ToString()))
            {
                connection.Open();
                // No rollback journal is needed, since a failure discards the whole file.
                Execute(connection, "PRAGMA journal_mode = OFF");
                // One transaction for everything; otherwise SQLite would commit after each insert,
                // which is far slower.
                Execute(connection, "BEGIN");
                foreach (var table in tables)
                    Write(connection, table);
                Execute(connection, "COMMIT");
            }
            return File.ReadAllBytes(path);
        }
        finally
        {
            File.Delete(path);
        }
    }

    private static void Write(SqliteConnection connection, Table table)
    {
        var columns = string.Join(", ", table.Columns.Select(column => $"[{column.Name}] {column.SqlType}"));
        Execute(connection, $"CREATE TABLE [{table.Name}] ({columns})");
        // The indexes exist before the rows, so a repeated key fails at the insert of its row.
        AddIndexes(connection, table);

        using var insert = connection.CreateCommand();
        insert.CommandText = $"INSERT INTO [{table.Name}] VALUES ({string.Join(", ", table.Columns.Select((_, i) => $"@{i}"))})";
        // The parameters are created once, in column order, and each row just replaces their
        // values.
        for (var i = 0; i < table.Columns.Count; i++)
            insert.Parameters.AddWithValue($"@{i}", DBNull.Value);
        foreach (var row in table.Rows)
        {
            for (var i = 0; i < row.Cells.Length; i++)
                insert.Parameters[i].Value = ValueOf(table.Columns[i], row.Cells[i]);
            insert.ExecuteNonQuery();
        }
    }

    /// <summary>Adds one index over all key columns, and one for each column marked "index".</summary>
    private static void AddIndexes(SqliteConnection connection, Table table)
    {
        // Several key columns form one joint key: with two, (1,2) and (1,3) may both occur.
        var keys = table.Columns.Where(column => column.IsKey).Select(column => $"[{column.Name}]").ToList();
        if (keys.Count > 0)
            Execute(connection, $"CREATE UNIQUE INDEX [{table.Name}_key] ON [{table.Name}] ({string.Join(", ", keys)})");
        foreach (var column in table.Columns.Where(column => column.IsIndexed))
            Execute(connection, $"CREATE INDEX [{table.Name}_{column.Name}] ON [{table.Name}] ([{column.Name}])");
    }

    /// <summary>An empty cell of a number column becomes null, so that readers take their default.</summary>
    private static object ValueOf(Column column, string cell)
    {
        // Lists and groups are TEXT columns too and are stored as written; an empty cell stays an
        // empty text here.
        if (column.SqlType == "TEXT")
            return cell;
        if (cell.Length == 0)
            return DBNull.Value;
        // Int, Flag and Long all go through long, which also holds unsigned values such as
        // 4294967295.
        return column.Type == ColumnType.Float
            ? double.Parse(cell, CultureInfo.InvariantCulture)
            : long.Parse(cell, CultureInfo.InvariantCulture);
    }

    private static void Execute(SqliteConnection connection, string statement)
    {
        using var command = connection.CreateCommand();
        command.CommandText = statement;
        command.ExecuteNonQuery();
    }
}
