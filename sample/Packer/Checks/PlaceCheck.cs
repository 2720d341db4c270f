namespace Packer.Checks;

/// <summary>Finds tables that lead to somebody or something that is not on the map, and places of beasts that no table leads to.</summary>
internal static class PlaceCheck
{
    private static readonly string[] _people =
    [
        "receive_npc", "submit_npc", "create_npcs_when_received", "delete_npcs_when_received", "create_npcs_when_done", "delete_npcs_when_done",
    ];

    /// <summary>The types of tags at which maps show beasts.</summary>
    private static readonly string[] _homes = ["map_mon_pos", "boss_pos"];

    /// <summary>Something that a cell expects on a map.</summary>
    private sealed record Lead(string Place, string Column, string Map, string What, string Id);

    public static IEnumerable<string> Find(WorldSources world)
    {
        List<Lead> leads = [.. LeadsOfTasks(world), .. LeadsToTags(world), .. LeadsToBeasts(world)];
        return FindLost(world, leads).Concat(FindIdle(world, leads));
    }

    private static IEnumerable<string> FindLost(WorldSources world, List<Lead> leads)
    {
        var there = ListAll(world);
        // Levels that other tools have made cannot be looked into.
        var unknown = world.Cells("instance", "id").Except(there.Select(thing => thing.Map)).ToHashSet();
        return from lead in leads
               where lead.Id is not ("" or "0") && !unknown.Contains(lead.Map) && !there.Contains((lead.Map, lead.What, lead.Id))
               select $"{lead.Place}: {lead.Column}: map {lead.Map} has no {lead.What} {lead.Id}";
    }

    /// <summary>Maps show such a place only with the beast that a table names for it.</summary>
    private static IEnumerable<string> FindIdle(WorldSources world, List<Lead> leads)
    {
        var maps = (from instance in world.Rows("instance", "id", "stages")
                    from stage in Reference.GroupsOf(instance.Cells[1]).SelectMany(stages => stages)
                    select (Stage: stage, Map: instance.Cells[0])).ToLookup(pair => pair.Stage, pair => pair.Map);
        var named = leads.Where(lead => lead.What == "tag" || _homes.Contains(lead.What)).Select(lead => (lead.Map, lead.Id)).ToHashSet();
        return from node in world.Rows("level", "Stage", "Id", "Type")
               let mapsOfStage = maps[node.Cells[0]]
               where _homes.Contains(node.Cells[2]) && mapsOfStage.Any() && !mapsOfStage.Any(map => named.Contains((map, node.Cells[1])))
               select $"{node.Place}: no table says who lives at this {node.Cells[2]}, so that no map shows it";
    }

    /// <summary>What the levels put on each map, by the names that tables use.</summary>
    private static HashSet<(string Map, string What, string Id)> ListAll(WorldSources world)
    {
        var beasts = world.Rows("data_monster", "id", "actor").ToLookup(row => row.Cells[0], row => row.Cells[1]);
        var nodes = world.Rows("level", "Stage", "Kind", "Id", "ExcelId", "Type").ToLookup(row => row.Cells[0]);
        return
        [
            .. from instance in world.Rows("instance", "id", "stages")
               from stage in Reference.GroupsOf(instance.Cells[1]).SelectMany(stages => stages)
               from node in nodes[stage]
               from known in NamesOf(node.Cells[1], node.Cells[2], node.Cells[3], node.Cells[4])
               select (instance.Cells[0], known.What, known.Id),
        ];

        IEnumerable<(string What, string Id)> NamesOf(string kind, string id, string row, string type) => kind switch
        {
            "Tag" => [("tag", id), (type, id)],
            "NPC" => [("person", id), ("thing", row)],
            "Monster" => [("node of beasts", id), ("beast", row)],
            "MonsterGroup" => beasts[row].Select(beast => ("beast", beast)).Append(("node of beasts", id)),
            _ => [],
        };
    }

    private static IEnumerable<Lead> LeadsOfTasks(WorldSources world)
    {
        foreach (var task in world.Rows("data_task", ["goals", "steps", "navigation_points", .. _people]))
        {
            var groups = Array.ConvertAll(task.Cells, Reference.GroupsOf);
            foreach (var (goal, step) in groups[0].Zip(groups[1]))
            {
                var (what, id) = SubjectOf(goal, step);
                yield return new Lead(task.Place, "steps", step[0], what, id);
            }
            foreach (var point in groups[2])
                yield return new Lead(task.Place, "navigation_points", point[0], "tag", point[^1]);
            foreach (var (column, people) in _people.Zip(groups.Skip(3)))
            {
                foreach (var person in people)
                    yield return new Lead(task.Place, column, person[0], "person", person[^1]);
            }
        }
    }

    /// <summary>What a step needs on its map: the beast or thing of its goal, or the person between the map and the text.</summary>
    private static (string What, string Id) SubjectOf(string[] goal, string[] step) => goal switch
    {
        ["kill_mon", var beast, ..] => ("beast", beast),
        ["interact", var thing, ..] => ("thing", thing),
        ["talk" or "war_enter" or "war_win", ..] when step.Length > 2 => ("person", step[1]),
        _ => ("", ""),
    };

    /// <summary>The cells name tags by type and number, such as boss_pos_305.</summary>
    private static IEnumerable<Lead> LeadsToTags(WorldSources world) =>
        from table in new[] { "data_hang", "data_special_mon" }
        from row in world.Rows(table, "dungeon", "pos")
        from item in Reference.GroupsOf(row.Cells[1]).SelectMany(items => items)
        let tag = item.Split('_')[^1]
        where tag.All(char.IsAsciiDigit)
        let type = item[..^tag.Length].TrimEnd('_')
        select new Lead(row.Place, "pos", row.Cells[0], type.EndsWith("_pos", StringComparison.Ordinal) ? type : "tag", tag);

    private static IEnumerable<Lead> LeadsToBeasts(WorldSources world)
    {
        foreach (var row in world.Rows("data_actor_tag", "csv_id", "actor_id"))
        {
            if (row.Cells[0].Split('_') is not [var tag, var map])
                continue;
            // Maps look for beasts only at tags of this type.
            yield return new Lead(row.Place, "csv_id", map, "map_mon_pos", tag);
            yield return new Lead(row.Place, "actor_id", map, "beast", row.Cells[1]);
        }
        foreach (var row in world.Rows("instance_phase", "id", "target"))
        {
            foreach (var node in row.Cells[1].Split(',', '[', ']', '{', '}').Where(part => part.All(char.IsAsciiDigit)))
                yield return new Lead(row.Place, "target", row.Cells[0], "node of beasts", node);
        }
    }
}
