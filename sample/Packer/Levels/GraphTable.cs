using System.Text.Json.Nodes;
using Packer.Tables;
using Packer.Templates;

namespace Packer.Levels;

/// <summary>The actions and conditions in the graphs of all levels as a table, so that checks can compare them with the other tables.</summary>
internal static class GraphTable
{
    public const string Name = "graph";

    /// <summary>The fields that name something, after the class without its namespace.</summary>
    private static readonly string[] _columns = ["Kind", "Text", "ClassName", "TimelineId", "TaskId", "WinName", "SkillId", "InstanceId"];

    public static Table Read(ContentFolder content) => new(
        Name,
        [.. _columns.Select(column => new Column(column, ColumnType.Text, IsKey: false, IsIndexed: false))],
        [.. from start in StartNodes(content)
            from node in NodesIn(start.Node)
            select new TableRow(start.Place, [$"{node["$type"]}".Split('.')[^1], .. _columns.Skip(1).Select(column => $"{node[column]}")])]);

    /// <summary>The start nodes of all graphs. The client finds the files by their names alone.</summary>
    public static IEnumerable<(string Place, JsonNode? Node)> StartNodes(ContentFolder content) =>
        from file in content.FilesIn("archive")
        where Path.GetFileName(file).StartsWith("data_lom_tsl", StringComparison.Ordinal)
        from start in JsonSource.Read(file)["StartNodes"]?.AsArray() ?? []
        select ($"{content.PlaceOf(file)}, start node {start?["Key"]}", start?["Value"]);

    private static IEnumerable<JsonObject> NodesIn(JsonNode? json) => json switch
    {
        JsonArray list => list.SelectMany(NodesIn),
        JsonObject node => node.Select(field => field.Value).SelectMany(NodesIn).Concat(node.ContainsKey("$type") ? [node] : []),
        _ => [],
    };
}
