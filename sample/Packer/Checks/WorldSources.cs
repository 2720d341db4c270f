using Packer.Levels;
using Packer.Models;
using Packer.Scripts;
using Packer.Tables;
using Packer.Templates;

namespace Packer.Checks;

/// <summary>Everything that the checks compare. Nodes of levels and graphs, components and what scripts name look like rows of tables, too.</summary>
internal sealed class WorldSources
{
    /// <summary>Read when a check needs them, since no kind of content reports a mistake in a graph.</summary>
    private static readonly Dictionary<string, Func<ContentFolder, Table>> _readers = new()
    {
        [GraphTable.Name] = GraphTable.Read,
        [ComponentTable.Name] = ComponentTable.Read,
        [ScriptTable.Name] = ScriptTable.Read,
    };

    private readonly Dictionary<string, Table> _tables;
    private readonly ContentNames _names;
    private readonly Dictionary<string, string[]> _assets;

    /// <param name="bundles">Everything that has been packed for download.</param>
    public WorldSources(ContentFolder content, IEnumerable<PackedBundle> bundles)
    {
        (Content, _names) = (content, content.Names);
        _assets = bundles.ToDictionary(bundle => bundle.AssetPath, bundle => bundle.Members);
        // The content may have tables of these names, which no check needs.
        _tables = new TableSources(content).ReadAll().Where(table => !_readers.ContainsKey(table.Name)).ToDictionary(table => table.Name);
        _tables[LevelTable.Name] = LevelTable.Read(content);
    }

    public ContentFolder Content { get; }

    public IEnumerable<string> Assets => _assets.Keys;

    public bool HasAsset(string path) => _assets.ContainsKey(path);

    /// <summary>Names of all members of an asset's bundle, such as a model's movements.</summary>
    public string[] MembersOf(string path) => _assets.GetValueOrDefault(path, []);

    /// <summary>Names of all members of models and animators, among them the movements.</summary>
    public HashSet<string> Movements => field ??=
        [.. _assets.Where(asset => Path.GetExtension(asset.Key) is ModelSources.Ending or ".animator")
            .SelectMany(asset => asset.Value)];

    /// <summary>Names of all scripts, by which the game finds them.</summary>
    public HashSet<string> Scripts => field ??= [.. Content.FilesIn("lua").Select(file => Path.GetFileNameWithoutExtension(file))];

    public bool HasSprite(string name) => _names.FindSprite(name) is not null;

    public Table? FindTable(string name)
    {
        if (!_tables.ContainsKey(name) && _readers.TryGetValue(name, out var read))
            _tables[name] = read(Content);
        return _tables.GetValueOrDefault(name);
    }

    /// <summary>The cells of these columns, row by row; empty ones for columns that the table lacks.</summary>
    public IEnumerable<TableRow> Rows(string table, params string[] columns)
    {
        if (FindTable(table) is not { } known)
            return [];
        var places = Array.ConvertAll(columns, known.IndexOf);
        return known.Rows.Select(row => new TableRow(row.Place, Array.ConvertAll(places, at => at is { } place ? row.Cells[place] : "")));
    }

    /// <summary>The different cells of one column.</summary>
    public HashSet<string> Cells(string table, string column) => [.. Rows(table, column).Select(row => row.Cells[0])];
}
