namespace Packer.Tables;

/// <summary>Reads all tables of the content, each from the files of all its features.</summary>
public sealed class TableSources(ContentFolder content)
{
    public const string Folder = "tables";

    private readonly List<string> _mistakes = [];

    /// <exception cref="PackMistake">Names every mistake in the files with its place.</exception>
    public List<Table> ReadAll()
    {
        _mistakes.Clear();
        var reader = new TableReader(content, _mistakes);
        var tables = new List<Table>();
        var files = content.FilesIn(Folder).Where(file => file.EndsWith(".csv", StringComparison.Ordinal));
        foreach (var group in files.GroupBy(TableOf).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            // The declaring file is the one without a feature in its name.
            var parts = group.OrderBy(file => Path.GetFileName(file).Length != group.Key.Length + ".csv".Length)
                .ThenBy(file => file, StringComparer.Ordinal).ToList();
            if (!Column.IsName(group.Key) || Path.GetFileName(parts[0]) != group.Key + ".csv")
                _mistakes.Add($"{content.PlaceOf(parts[0])}: no file {group.Key}.csv declares the table");
            else if (parts.Count > 1 && Path.GetFileName(parts[1]) == group.Key + ".csv")
                _mistakes.Add($"{content.PlaceOf(parts[1])}: {content.PlaceOf(parts[0])} declares the table already");
            else
                tables.Add(reader.Read(group.Key, parts));
        }

        if (_mistakes.Count > 0)
            throw new PackMistake($"mistakes in the tables:\n  {string.Join("\n  ", _mistakes)}");
        return tables;
    }

    private static string TableOf(string file) => Path.GetFileName(file).Split('.')[0];
}
