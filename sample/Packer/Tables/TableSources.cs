namespace Packer.Tables;

/// <summary>Reads the table files below a folder, and says which database each table lies in.</summary>
public sealed class TableSources(string folder, IEnumerable<string> files)
{
    /// <summary>The database of every table that is not assigned to another one.</summary>
    public const string MainDatabase = "data";

    private readonly List<string> _mistakes = [];

    /// <exception cref="PackMistake">Names every mistake in the files with its place.</exception>
    public List<Table> ReadAll()
    {
        _mistakes.Clear();
        var reader = new TableReader(folder, _mistakes);
        var tables = new List<Table>();
        foreach (var group in files.GroupBy(TableOf).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            // The declaring file is the one without a feature in its name.
            var parts = group.OrderBy(file => Path.GetFileName(file).Length != group.Key.Length + ".csv".Length)
                .ThenBy(file => file, StringComparer.Ordinal).ToList();
            if (!Column.IsName(group.Key) || Path.GetFileName(parts[0]) != group.Key + ".csv")
                _mistakes.Add($"{Relative(parts[0])}: no file {group.Key}.csv declares the table");
            else if (parts.Count > 1 && Path.GetFileName(parts[1]) == group.Key + ".csv")
                _mistakes.Add($"{Relative(parts[1])}: {Relative(parts[0])} declares the table already");
            else
                tables.Add(reader.Read(group.Key, parts));
        }

        if (_mistakes.Count > 0)
            throw new PackMistake($"{_mistakes.Count} mistakes in the tables\n  {string.Join("\n  ", _mistakes)}");
        return tables;
    }

    private string Relative(string file) => Path.GetRelativePath(folder, file);

    private static string TableOf(string file) => Path.GetFileName(file).Split('.')[0];
}
