namespace Packer.Checks;

/// <summary>Finds tasks whose people, beasts and tags are not on the maps that they name.</summary>
internal sealed class TaskCheck
{
    private static readonly string[] _people =
    [
        "receive_npc", "submit_npc", "create_npcs_when_received", "delete_npcs_when_received", "create_npcs_when_done", "delete_npcs_when_done",
    ];

    private readonly HashSet<(string Map, string What, string Id)> _there;

    private TaskCheck(WorldSources world)
    {
        var beasts = world.Rows("data_monster", "id", "actor").ToLookup(row => row.Cells[0], row => row.Cells[1]);
        var nodes = world.Rows("level", "Stage", "Kind", "Id", "ExcelId").ToLookup(row => row.Cells[0]);
        _there =
        [
            .. from instance in world.Rows("instance", "id", "stages")
               from stage in Reference.GroupsOf(instance.Cells[1]).SelectMany(stages => stages)
               from node in nodes[stage]
               from known in NamesOf(node.Cells[1], node.Cells[2], node.Cells[3])
               select (instance.Cells[0], known.What, known.Id),
        ];

        IEnumerable<(string What, string Id)> NamesOf(string kind, string id, string row) => kind switch
        {
            "Tag" => [("tag", id)],
            "NPC" => [("person", id), ("thing", row)],
            "Monster" => [("beast", row)],
            "MonsterGroup" => beasts[row].Select(beast => ("beast", beast)),
            _ => [],
        };
    }

    public static IEnumerable<string> Find(WorldSources world)
    {
        var check = new TaskCheck(world);
        return world.Rows("data_task", ["goals", "steps", "navigation_points", .. _people])
            .SelectMany(task => check.FaultsOf(Array.ConvertAll(task.Cells, Reference.GroupsOf)).Select(fault => $"{task.Place}: {fault}"));
    }

    private IEnumerable<string> FaultsOf(string[][][] task)
    {
        var (goals, steps, points) = (task[0], task[1], task[2]);
        if (goals.Length != steps.Length)
            yield return $"goals has {goals.Length} groups, and steps {steps.Length}";

        var named = goals.Zip(steps, SubjectOf).Select(subject => ("steps", subject))
            .Concat(points.Select(point => ("navigation_points", ("tag", point))))
            .Concat(_people.Zip(task.Skip(3)).SelectMany(column => column.Second.Select(person => (column.First, ("person", person)))));
        foreach (var (column, (what, place)) in named)
        {
            if (place is [var map, var id, ..] && id != "0" && !_there.Contains((map, what, id)))
                yield return $"{column}: map {map} has no {what} {id}";
        }
    }

    /// <summary>What a step needs on its map: the beast or thing of its goal, or the person between its map and its text.</summary>
    private static (string What, string[] Place) SubjectOf(string[] goal, string[] step) => goal switch
    {
        ["kill_mon" or "kill_collect", var beast, ..] => ("beast", [step[0], beast]),
        ["interact", var thing, ..] => ("thing", [step[0], thing]),
        _ => ("person", step.Length > 2 ? step : []),
    };
}
