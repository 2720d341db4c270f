namespace Packer.Checks;

/// <summary>Finds tables that lead to people, beasts or tags which are not on the map.</summary>
internal static class PlaceCheck
{
    private static readonly string[] _people =
    [
        "receive_npc", "submit_npc", "create_npcs_when_received", "delete_npcs_when_received", "create_npcs_when_done", "delete_npcs_when_done",
    ];

    /// <summary>What a cell says to be on a map.</summary>
    private sealed record Lead(string Column, string Map, string What, string Id)
    {
        /// <summary>Where the row is.</summary>
        public string Place { get; init; } = "";
    }

    public static IEnumerable<string> Find(WorldSources world)
    {
        var there = ListAll(world);
        return from lead in LeadsOfTasks(world).Concat(LeadsToTags(world)).Concat(LeadsToBeasts(world))
               where lead.Id is not ("" or "0") && !there.Contains((lead.Map, lead.What, lead.Id))
               select $"{lead.Place}: {lead.Column}: map {lead.Map} has no {lead.What} {lead.Id}";
    }

    /// <summary>All that the levels put on each map, by the names that tables use.</summary>
    private static HashSet<(string Map, string What, string Id)> ListAll(WorldSources world)
    {
        var beasts = world.Rows("data_monster", "id", "actor").ToLookup(row => row.Cells[0], row => row.Cells[1]);
        var nodes = world.Rows("level", "Stage", "Kind", "Id", "ExcelId").ToLookup(row => row.Cells[0]);
        return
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
            "Monster" => [("node of beasts", id), ("beast", row)],
            "MonsterGroup" => beasts[row].Select(beast => ("beast", beast)).Append(("node of beasts", id)),
            _ => [],
        };
    }

    private static IEnumerable<Lead> LeadsOfTasks(WorldSources world) =>
        from task in world.Rows("data_task", ["goals", "steps", "navigation_points", .. _people])
        let groups = Array.ConvertAll(task.Cells, Reference.GroupsOf)
        from lead in groups[0].Zip(groups[1], LeadOf)
            .Concat(groups[2].Select(point => new Lead("navigation_points", point[0], "tag", point[^1])))
            .Concat(_people.Zip(groups.Skip(3)).SelectMany(column => column.Second.Select(person => new Lead(column.First, person[0], "person", person[^1]))))
        select lead with { Place = task.Place };

    /// <summary>A step needs the beast or thing of its goal on its map, or the person between its map and its text.</summary>
    private static Lead LeadOf(string[] goal, string[] step) => goal switch
    {
        ["kill_mon" or "kill_collect", var beast, ..] => new Lead("steps", step[0], "beast", beast),
        ["interact", var thing, ..] => new Lead("steps", step[0], "thing", thing),
        _ => new Lead("steps", step[0], "person", step.Length > 2 ? step[1] : ""),
    };

    /// <summary>These name a tag by its type and number, such as boss_pos_305.</summary>
    private static IEnumerable<Lead> LeadsToTags(WorldSources world) =>
        from table in new[] { "data_hang", "data_special_mon" }
        from row in world.Rows(table, "dungeon", "pos")
        select new Lead("pos", row.Cells[0], "tag", row.Cells[1].TrimEnd(']').Split('_')[^1]) { Place = row.Place };

    private static IEnumerable<Lead> LeadsToBeasts(WorldSources world)
    {
        foreach (var row in world.Rows("data_actor_tag", "csv_id", "actor_id"))
        {
            if (row.Cells[0].Split('_') is not [var tag, var map])
                continue;
            yield return new Lead("csv_id", map, "tag", tag) { Place = row.Place };
            yield return new Lead("actor_id", map, "beast", row.Cells[1]) { Place = row.Place };
        }
        foreach (var row in world.Rows("instance_phase", "id", "target"))
        {
            foreach (var node in row.Cells[1].Split(',', '[', ']', '{', '}').Where(part => part.All(char.IsAsciiDigit)))
                yield return new Lead("target", row.Cells[0], "node of beasts", node) { Place = row.Place };
        }
    }
}
