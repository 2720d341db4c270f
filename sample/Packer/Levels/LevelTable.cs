using System.Text.Json.Nodes;
using Packer.Tables;

namespace Packer.Levels;

/// <summary>The nodes of all levels as a table, so that checks can compare them with the other tables.</summary>
internal static class LevelTable
{
    public const string Name = "level";

    /// <summary>The fields that checks compare. "Id" is that of the node, "Stage" that of its level.</summary>
    private static readonly string[] _columns = ["Kind", "Stage", "Id", "ExcelId", "Type", "TemplateFile", "Events", "SpawnRadius"];

    public static Table Read(ContentFolder content) => new(
        Name,
        [.. _columns.Select(column => new Column(column, ColumnType.Text, IsKey: false, IsIndexed: false))],
        [.. LevelSource.FindAll(content).SelectMany(level => level.Nodes.Select(node => RowOf(content, level, node)))]);

    private static TableRow RowOf(ContentFolder content, LevelSource level, JsonObject node)
    {
        var (kind, id) = node.First();
        // A person's row has the node's own number, unless the node names another.
        var row = node["ExcelId"] ?? (kind == nameof(Tessel.NPC) ? id : null);
        var events = node["BindEvent"]?.AsObject().Where(field => field.Key != "$type").Select(field => $"{field.Value}") ?? [];
        return new TableRow(
            $"{content.PlaceOf(level.Sources[0])}, {kind} {id}",
            [
                kind, $"{level.Stage}", $"{id}", $"{row}", $"{node["Type"]}", $"{node["TemplateInfo"]?["TemplateFile"]}", string.Join(',', events),
                $"{node["SpawnRadius"]}",
            ]);
    }
}
