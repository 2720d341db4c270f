/*
 * Opens accounts.db in a given folder, creates the tables that are missing and runs all statements
 * over one connection. Change, Read and Transact hold the same lock until they finish, so threads
 * take turns. The lock can be entered again by the thread that holds it, which lets work passed to
 * Transact call Change and Read and have them join its transaction.
 */
using Microsoft.Data.Sqlite;

namespace Kiln.Sample.Server;

/// <summary>The SQLite file behind the server; its queries are short, so one connection serves all threads in turn.</summary>
public sealed class Database : IDisposable
{
    /// <summary>
    /// Runs at every start, so each statement must tolerate a file that already has the tables; IF
    /// NOT EXISTS does not alter an existing table's columns. NOCASE carries over to the index
    /// role_names, so "Bob" and "bob" clash on one server.
    /// </summary>
    private const string Schema = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, passport TEXT NOT NULL UNIQUE, last_server INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS tokens (hash BLOB PRIMARY KEY, purpose INTEGER NOT NULL, account INTEGER NOT NULL, expires INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS token_ends ON tokens (expires);
        CREATE INDEX IF NOT EXISTS token_accounts ON tokens (account, purpose);
        CREATE TABLE IF NOT EXISTS roles (uuid INTEGER PRIMARY KEY, account INTEGER NOT NULL, server INTEGER NOT NULL,
            name TEXT NOT NULL COLLATE NOCASE, created INTEGER NOT NULL, last_login INTEGER NOT NULL DEFAULT 0,
            delete_at INTEGER NOT NULL DEFAULT 0, brief BLOB NOT NULL);
        CREATE UNIQUE INDEX IF NOT EXISTS role_names ON roles (server, name);
        CREATE INDEX IF NOT EXISTS role_accounts ON roles (account, server);
        CREATE TABLE IF NOT EXISTS role_numbers (server INTEGER PRIMARY KEY, last INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS role_state (uuid INTEGER NOT NULL, record TEXT NOT NULL, body BLOB NOT NULL, PRIMARY KEY (uuid, record));
        """;

    private readonly Lock _lock = new();
    private readonly SqliteConnection _connection;

    public Database(string folder)
    {
        SQLitePCL.Batteries_V2.Init();
        var file = Path.Combine(folder, "accounts.db");
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            // SQLite creates a missing file, but not a missing folder.
            Directory.CreateDirectory(folder);
            _connection.Open();
            Change(Schema);
            // A sound file gives exactly one row, "ok"; otherwise the rows describe the damage.
            if (Read("PRAGMA quick_check", row => row.GetString(0)) is not ["ok"])
                throw new InvalidDataException("it is damaged");
        }
        catch (Exception failure) when (failure is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            // A constructor that throws leaves its caller nothing to dispose, so the connection is
            // closed here.
            _connection.Dispose();
            throw new InvalidDataException($"{file} cannot be used: {failure.Message}");
        }
    }

    /// <summary>Runs a statement with the values @0, @1 and so on; returns the number of changed rows.</summary>
    public int Change(string sql, params object[] values)
    {
        lock (_lock)
        {
            using var command = Prepare(sql, values);
            return command.ExecuteNonQuery();
        }
    }

    /// <summary>Keeps either all changes that the work makes, or none.</summary>
    public void Transact(Action work)
    {
        // Held while the work runs, so the work must not wait for another thread that needs the
        // database.
        lock (_lock)
        {
            // If the work throws, Commit is skipped and disposing the transaction rolls it back.
            using var transaction = _connection.BeginTransaction();
            work();
            transaction.Commit();
        }
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params object[] values)
    {
        lock (_lock)
        {
            using var command = Prepare(sql, values);
            using var reader = command.ExecuteReader();
            var rows = new List<T>();
            // Rows are gathered before the lock is released, so no reader stays open on the shared
            // connection; no match gives an empty list.
            while (reader.Read())
                rows.Add(read(reader));
            return rows;
        }
    }

    public void Dispose() => _connection.Dispose();

    private SqliteCommand Prepare(string sql, object[] values)
    {
        var command = _connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"@{i}", values[i]);
        return command;
    }
}
