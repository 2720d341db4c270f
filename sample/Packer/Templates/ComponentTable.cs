using System.Text.Json.Nodes;
using Packer.Tables;

namespace Packer.Templates;

/// <summary>The components in all templates and scenes as a table, so that checks can compare them with the other tables.</summary>
internal static class ComponentTable
{
    public const string Name = "component";

    /// <summary>The fields that name something, after the class without its namespace.</summary>
    private static readonly string[] _columns = ["Kind", "Key", "Window"];

    public static Table Read(ContentFolder content) => new(
        Name,
        [.. _columns.Select(column => new Column(column, ColumnType.Text, IsKey: false, IsIndexed: false))],
        [.. from file in content.FindAssets(".template.json", ".scn.json").Select(content.FullPath)
            from part in PartsOf(JsonSource.Read(file))
            select new TableRow(
                content.PlaceOf(file),
                [part.Key.Split(" #")[0].Split('.')[^1], .. _columns.Skip(1).Select(column => $"{part.Value![column]}")])]);

    private static IEnumerable<KeyValuePair<string, JsonNode?>> PartsOf(JsonNode? json) => json switch
    {
        JsonArray list => list.SelectMany(PartsOf),
        JsonObject node => node.Where(part => part.Value is JsonObject).Concat(node.SelectMany(part => PartsOf(part.Value))),
        _ => [],
    };
}
