using Hearth;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace zr;

public partial class DBManager
{
    /// <summary>Tags for queries that run while a reader of the default tag is open.</summary>
    [ScriptVisible]
    public enum CommandTag
    {
        TAG_2 = 2,
        TAG_3 = 3,
    }

    /// <summary>Maximum number of database pages that stay in memory.</summary>
    private const int CachePages = 800000;

    /// <summary>Open databases by name.</summary>
    private readonly Dictionary<string, SqliteConnection> _connections = [];

    /// <summary>Whether the disk had no room for the copy of a database.</summary>
    private bool _lacksSpace;

    private readonly Dictionary<(SqliteConnection, int), (SqliteCommand Command, TableCursor? Cursor)> _commands = [];

    /// <summary>Runs a query on the database that holds the table; null if it fails. The caller disposes the rows.</summary>
    /// <param name="file_name">Names the database in the log only.</param>
    /// <param name="values">Bound to @1, @2 and so on; never written into the statement.</param>
    public TableCursor? ExecuteSqliteQueryToReader(
        string file_name, string table_name, string sql_query, int commandTag, params ReadOnlySpan<object> values)
    {
        try
        {
            var connection = GetConnection(DBTableManager.Instance.GetSqliteFileName(table_name), table_name);
            return connection == null ? null : Execute(connection, table_name, sql_query, commandTag, values);
        }
        catch (Exception e)
        {
            GameDebug.LogError($"[ExecuteSqliteQueryToReader]{e} {file_name} {table_name} ");
            return null;
        }
    }

    /// <summary>Closes all databases and deletes their copies outside the archive; a later query opens them again.</summary>
    public void CloseAllSqliteDB()
    {
        foreach (var (command, cursor) in _commands.Values)
        {
            cursor?.Dispose();
            command.Dispose();
        }
        _commands.Clear();

        foreach (var connection in _connections.Values)
        {
            var copy = connection.DataSource;
            connection.Dispose();
            // The player may have deleted the folder; File.Delete throws if it does not exist.
            if (File.Exists(copy))
                Guard.Run(File.Delete, copy);
        }
        _connections.Clear();
    }

    /// <summary>A coroutine that first gives running queries a moment to end.</summary>
    internal System.Collections.IEnumerator CloseAllSqliteDBLater()
    {
        yield return new SafeCoroutine.SafeWaitForSeconds(0.1f);
        CloseAllSqliteDB();
    }

    /// <summary>Each tag has one command per database; while its rows are still being read, a query gets a command of its own.</summary>
    private TableCursor Execute(
        SqliteConnection connection, string table, string statement, int tag, ReadOnlySpan<object> values)
    {
        var key = (connection, tag);
        var isBusy = _commands.TryGetValue(key, out var kept) && kept.Cursor is { IsClosed: false };
        var command = isBusy || kept.Command == null ? connection.CreateCommand() : kept.Command;
        try
        {
            command.CommandText = statement;
            command.Parameters.Clear();
            for (var i = 0; i < values.Length; i++)
                command.Parameters.AddWithValue($"@{i + 1}", values[i]);

            var cursor = new TableCursor(command.ExecuteReader(), table, isBusy ? command : null);
            if (!isBusy)
                _commands[key] = (command, cursor);
            return cursor;
        }
        catch
        {
            if (command != kept.Command)
                command.Dispose();
            throw;
        }
    }

    /// <summary>Opens the databases of the table archive, also those whose tables are read later.</summary>
    /// <returns>False if the disk has no room for the copy of one.</returns>
    private bool OpenDatabases()
    {
        _lacksSpace = false;
        var directory = DBTableManager.Instance;
        foreach (var table in directory.TablesToOpen)
            GetConnection(directory.GetSqliteFileName(table), table);
        return !_lacksSpace;
    }

    private SqliteConnection? GetConnection(string database, string table)
    {
        if (_connections.TryGetValue(database, out var connection))
            return connection;

        connection = OpenDatabase(database, table);
        if (connection != null)
            _connections.Add(database, connection);
        return connection;
    }

    /// <summary>The first table queried decides where its database comes from and whether it has a password.</summary>
    private SqliteConnection? OpenDatabase(string database, string table)
    {
        var directory = DBTableManager.Instance;
        var bundle = directory.GetSqliteBundle(table);
        if (bundle == null)
        {
            GameDebug.LogError($"[OpenSqliteDB]read table {table} failed, bundle is null.");
            return null;
        }

        var member = directory.GetBundleResName(table);
        var bytes = ReadMember(bundle, member.Length > 0 ? member : Path.GetFileNameWithoutExtension(database));
        if (bytes == null)
        {
            GameDebug.LogError($"[OpenSqliteDB]load {database} from bundle failed.");
            return null;
        }

        SqliteConnection? connection = null;
        try
        {
            var path = $"{DatabaseFolder}/{database}_{GlobalConfig.Instance.PlatformName}.txt";
            Directory.CreateDirectory(DatabaseFolder);
            File.WriteAllBytes(path, bytes);
            connection = new SqliteConnection(ConnectionText(path, directory.IsUsePassword(table)));
            connection.Open();

            // Scripts write their own statements; none of them may reach another file, not even by copying into it.
            raw.sqlite3_limit(connection.Handle, raw.SQLITE_LIMIT_ATTACHED, 0);
            using var command = connection.CreateCommand();
            command.CommandText = $"PRAGMA cache_size = {CachePages}";
            command.ExecuteNonQuery();
            return connection;
        }
        catch (Exception e)
        {
            GameDebug.LogError($"[OpenSqliteDB]{database}, asked for {table}: {e}");
            _lacksSpace |= zpatch.FullDisk.Caused(e);
            connection?.Dispose();
            return null;
        }
    }

    private static string DatabaseFolder => Const.persistentDataPath + "/DB";

    private static string ConnectionText(string path, bool usePassword)
    {
        var text = new SqliteConnectionStringBuilder { DataSource = path, Mode = SqliteOpenMode.ReadOnly, Pooling = false };
        if (usePassword)
            text.Password = Kiln.Protocol.KilnSettings.Current.Tables.GetDatabaseKey();
        return text.ToString();
    }
}
