using System.Text.RegularExpressions;
using Hearth;
using Packer.Levels;
using Packer.Models;
using Packer.Scripts;
using Packer.Tables;
using Packer.Templates;
using zr;

namespace Packer.Checks;

/// <summary>Everything that the checks compare. Nodes of levels and graphs, components and what scripts name look like rows of tables, too.</summary>
internal sealed partial class WorldSources
{
    /// <summary>Read when a check needs them, since no kind of content reports a mistake in a graph.</summary>
    private static readonly Dictionary<string, Func<ContentFolder, Table>> _readers = new()
    {
        [GraphTable.Name] = GraphTable.Read,
        [ComponentTable.Name] = ComponentTable.Read,
        [ScriptTable.Name] = ScriptTable.Read,
    };

    private static readonly char[] _digits = [.. "0123456789"];

    private readonly Dictionary<string, Table> _tables;
    private readonly ContentNames _names;
    private readonly Dictionary<string, string[]> _assets;
    private HashSet<string>? _objects;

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

    /// <summary>All names by which the client, its engine and the scripts may ask for something.</summary>
    public HashSet<string> Words => field ??=
    [
        .. CodeTexts.In(typeof(DBManager).Assembly), .. CodeTexts.In(typeof(Bundle).Assembly),
        .. Content.FilesIn("lua").SelectMany(file => CodeTexts.In(File.ReadAllText(file))),
    ];

    public bool HasSprite(string name) => _names.FindSprite(name) is not null;

    /// <summary>Whether an object of a template or a scene has this name. Numbers at the end don't count, since scripts number copies.</summary>
    public bool HasObject(string name) => (_objects ??= [.. FindObjects(), ""]).Contains(name.TrimEnd(_digits));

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

    /// <summary>The different items of the first column, whose cells may be lists, in rows that fill all the columns.</summary>
    public HashSet<string> Items(string table, params string[] columns) =>
    [
        .. Rows(table, columns).Where(row => row.Cells.All(cell => cell.Length > 0)).Select(row => row.Cells[0]).Distinct()
            .SelectMany(Reference.GroupsOf).SelectMany(items => items),
    ];

    private IEnumerable<string> FindObjects()
    {
        foreach (var file in Content.FindAssets(".template.json", ".scn.json"))
        {
            // The root is named after the file.
            yield return Path.GetFileName(file).Split('.')[0].TrimEnd(_digits);
            foreach (Match name in ObjectName().Matches(File.ReadAllText(Content.FullPath(file))))
                yield return name.Groups[1].Value.TrimEnd(_digits);
        }
    }

    [GeneratedRegex("\"name\": *\"([^\"]+)\"")]
    private static partial Regex ObjectName();
}
