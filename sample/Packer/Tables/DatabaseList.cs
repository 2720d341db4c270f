using System.Text;
using Newtonsoft.Json;

namespace Packer.Tables;

/// <summary>Says which database holds a table. databases.json lists the tables that are not in the main one.</summary>
public sealed class DatabaseList
{
    /// <summary>One database besides the main one.</summary>
    public sealed record Database(string[] Tables, bool Password);

    /// <summary>The database of every table that is not assigned to another one.</summary>
    private const string MainDatabase = "data";

    private readonly Dictionary<string, Database> _databases;

    /// <param name="path">Without this file all tables lie in the main database.</param>
    public DatabaseList(string path)
    {
        try
        {
            _databases = File.Exists(path) ? JsonConvert.DeserializeObject<Dictionary<string, Database>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (JsonException mistake)
        {
            throw new PackMistake($"{path}: {mistake.Message}");
        }
    }

    public IEnumerable<string> Names => _databases.Keys.Prepend(MainDatabase);

    public string DatabaseOf(string table) =>
        _databases.FirstOrDefault(database => database.Value.Tables.Contains(table)).Key ?? MainDatabase;

    public bool HasPassword(string database) => _databases.TryGetValue(database, out var known) && known.Password;

    /// <summary>Writes the directory that ships with the client. It lists every table, since an unlisted one takes a password.</summary>
    public byte[] WriteDirectory(IEnumerable<Table> tables)
    {
        var text = new StringBuilder("table_file`sqlite_file`use_password`bundle_path`bundle_res_name\n");
        foreach (var table in tables)
        {
            var database = DatabaseOf(table.Name);
            text.Append($"{table.Name}`{database}`{(HasPassword(database) ? 1 : 0)}``\n");
        }
        return Encoding.UTF8.GetBytes(text.ToString());
    }
}
