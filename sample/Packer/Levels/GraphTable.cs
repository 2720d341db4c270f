using System.Text.Json.Nodes;
using Packer.Tables;
using Packer.Templates;

namespace Packer.Levels;

/// <summary>The actions and conditions in the graphs of all levels as a table, so that checks can compare them with the other tables.</summary>
internal static class GraphTable
{
    public const string Name = "graph";

    /// <summary>The files' names begin so, and end with the number of the stage.</summary>
    private const string FileName = "data_lom_tsl";

    /// <summary>The fields that name something, after the class without its namespace.</summary>
    private static readonly string[] _columns =
        ["Kind", "Text", "ClassName", "TimelineId", "TaskId", "WinName", "SkillId", "InstanceId", "SceneId", "EnterInstanceIdWhenFinished"];

    public static Table Read(ContentFolder content) => new(
        Name,
        [.. _columns.Select(column => new Column(column, ColumnType.Text, IsKey: false, IsIndexed: false))],
        [.. from start in StartNodes(content)
            from node in NodesIn(start.Node)
            select new TableRow(start.Place, [KindOf(node), .. _columns.Skip(1).Select(column => $"{node[column]}")])]);

    /// <summary>The start nodes of all graphs. The client finds the files by their names alone.</summary>
    public static IEnumerable<(string Stage, string Place, JsonNode? Node)> StartNodes(ContentFolder content) =>
        from file in content.FilesIn("archive")
        where Path.GetFileName(file).StartsWith(FileName, StringComparison.Ordinal)
        from start in JsonSource.Read(file)["StartNodes"]?.AsArray() ?? []
        select (Path.GetFileNameWithoutExtension(file)[FileName.Length..], $"{content.PlaceOf(file)}, start node {start?["Key"]}", start?["Value"]);

    /// <summary>The class of a node without its namespace.</summary>
    public static string KindOf(JsonObject node) => $"{node["$type"]}".Split('.')[^1];

    public static IEnumerable<JsonObject> NodesIn(JsonNode? json) => json switch
    {
        JsonArray list => list.SelectMany(NodesIn),
        JsonObject node => node.Select(field => field.Value).SelectMany(NodesIn).Concat(node.ContainsKey("$type") ? [node] : []),
        _ => [],
    };
}
