/*
 * Builds a working table setup in the test's folder so that DBManager can be tested against real
 * files. The constructor's order matters: settings come first because the archive is encrypted
 * with them, then the table directory and the archive are written, then DBTableManager reads the
 * directory and DBManager loads the archive. Table texts pass through TablesOf for both the
 * directory and the database, so the two agree on the names. Readers are not registered here; a
 * test calls Load for the ones it needs.
 */
using System.Collections;
using Hearth;
using Kiln.Protocol;
using Microsoft.Data.Sqlite;
using zr;

namespace Kiln.Tests.Config;

/// <summary>A client whose table archive holds a few small tables; its log can be read.</summary>
/// <remarks>A table is written as "name(column TYPE, column TYPE)" with its rows below, cells separated by "|".</remarks>
internal sealed class TableWorld : GameTest
{
    /// <param name="password">Password of the database; empty for an unprotected one.</param>
    public TableWorld(string tables = "", string password = "", params (string Name, byte[] Bytes)[] files)
    {
        // The database password here is fixed, while the constructor's parameter only encrypts the
        // file. A test that passes a different one gets a database the service cannot open.
        KilnSettings.Current.Tables = new TableSettings { ArchivePassword = "0123456789abcdef", DatabasePassword = "secret000001" };
        Const.Language = LanguageType.SIMPLE_CHINESE;
        Const.Region = RegionType.CHINA;
        GlobalSettings.Instance.GraphicLevel = 4;

        WriteDirectory(tables, password);
        // The member name "data" must match the second column of the directory and the database
        // name that Load passes to readers.
        WriteArchive([("data", WriteDatabase(tables, password)), .. files]);
        DBTableManager.Instance.Init();
        Run(DBManager.Instance.LoadAllDBAsset());
    }

    public static string ArchivePath => PQOSManager.getOSBridge().getGameResPath() + "x_cf.uass";

    /// <summary>Registers and loads a reader of the table, as at start-up.</summary>
    public T Load<T>(string table) where T : DBManager.DBBase
    {
        // The reader type needs a public constructor that takes the database name and the table
        // name.
        var reader = (T)Activator.CreateInstance(typeof(T), "data", table)!;
        DBManager.Instance.RegisterDB(reader);
        reader.Load();
        return reader;
    }

    /// <summary>Returns the error lines since the last call.</summary>
    public string[] TakeErrors()
    {
        // Keeps what follows the last marker, or the whole line if there is none. ToArray is
        // needed because Select is lazy and the next line empties its source.
        var errors = Errors.Select(error => error.Split("[Error!] ")[^1]).ToArray();
        Errors.Clear();
        return errors;
    }

    /// <summary>
    /// Runs a coroutine to its end without a frame loop. A yielded IEnumerator is run through
    /// before the outer one goes on; other yielded values are ignored, so no waiting takes place.
    /// </summary>
    public static void Run(IEnumerator routine)
    {
        while (routine.MoveNext())
        {
            if (routine.Current is IEnumerator inner)
                Run(inner);
        }
    }

    public void WriteArchive(params (string Name, byte[] Bytes)[] members)
    {
        var bundle = BundleFormat.Write("tables", members.Select(m => new BundleMember(m.Name, AssetKind.Text, m.Bytes)).ToArray());
        var plain = Path.Combine(Folder, "x_cf.bundle");
        File.WriteAllBytes(plain, bundle);
        var archive = Utils.ZipClass.GetInstance().ZipFile(plain, KilnSettings.Current.Tables.ArchivePassword);
        Directory.CreateDirectory(Path.GetDirectoryName(ArchivePath)!);
        // Overwriting lets a later call replace the archive of the same world.
        File.Move(archive, ArchivePath, overwrite: true);
    }

    private void WriteDirectory(string tables, string password)
    {
        // For "words(id INT, ...)" without a password this gives words`data`0``, leaving the two
        // bundle columns empty.
        var rows = TablesOf(tables).Select(table => $"{table[0][..table[0].IndexOf('(')]}`data`{(password.Length > 0 ? 1 : 0)}``");
        Directory.CreateDirectory(Folder + "/Hearth/Resources");
        File.WriteAllLines(
            Folder + "/Hearth/Resources/sqlite_table.txt", rows.Prepend("table_file`sqlite_file`use_password`bundle_path`bundle_res_name"));
    }

    private byte[] WriteDatabase(string tables, string password)
    {
        var path = Path.Combine(Folder, "source.db");
        // A pooled connection would keep the file open after it is disposed, which could block
        // reading the bytes below.
        var text = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false };
        // The key is derived from the given password, not from the current settings.
        if (password.Length > 0)
            text.Password = new TableSettings { DatabasePassword = password }.GetDatabaseKey();
        using (var connection = new SqliteConnection(text.ToString()))
        {
            connection.Open();
            foreach (var table in TablesOf(tables))
            {
                Execute(connection, "CREATE TABLE " + table[0]);
                foreach (var row in table.Skip(1))
                {
                    var cells = row.Split('|');
                    var places = string.Join(",", cells.Select((_, i) => "@" + i));
                    Execute(connection, $"INSERT INTO {table[0][..table[0].IndexOf('(')]} VALUES ({places})", cells);
                }
            }
        }
        return File.ReadAllBytes(path);
    }

    /// <summary>
    /// A blank line separates tables, and in each the first line is the head and the rest are rows.
    /// Raw strings keep the line ends of their source, so the tests must be saved with plain line
    /// feeds.
    /// </summary>
    private static IEnumerable<string[]> TablesOf(string tables) => tables
        .Split("\n\n", StringSplitOptions.RemoveEmptyEntries)
        .Select(table => table.Split('\n', StringSplitOptions.RemoveEmptyEntries));

    private static void Execute(SqliteConnection connection, string statement, params string[] values)
    {
        using var command = connection.CreateCommand();
        command.CommandText = statement;
        // Values are bound as text and SQLite converts them by the column's type, so quotes in a
        // cell need no care.
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue("@" + i, values[i]);
        command.ExecuteNonQuery();
    }
}
