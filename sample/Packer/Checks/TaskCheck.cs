using System.Globalization;

namespace Packer.Checks;

/// <summary>Finds tasks whose steps don't fit their goals, and main tasks out of order.</summary>
internal static class TaskCheck
{
    private const string Main = "1";

    public static IEnumerable<string> Find(WorldSources world) =>
        FindOddSteps(world).Concat(FindMixedSteps(world)).Concat(FindDisorder(world));

    private static IEnumerable<string> FindOddSteps(WorldSources world) =>
        from task in world.Rows("data_task", "goals", "steps")
        let counts = Array.ConvertAll(task.Cells, cell => Reference.GroupsOf(cell).Length)
        where counts[0] != counts[1]
        select $"{task.Place}: goals has {counts[0]} groups, and steps {counts[1]}";

    private static IEnumerable<string> FindMixedSteps(WorldSources world)
    {
        var texts = world.Cells("const_text", "id");
        return from task in world.Rows("data_task", "goals", "steps")
               from pair in Reference.GroupsOf(task.Cells[0]).Zip(Reference.GroupsOf(task.Cells[1]))
               where TextOf(pair.First[0], pair.Second) is { } text && !texts.Contains(text)
               select $"{task.Place}: steps: {{{string.Join(',', pair.Second)}}} does not fit the goal {pair.First[0]}";
    }

    /// <summary>What stands where a step has its text: after the map, or after the map and a person. Null for goals that need no map.</summary>
    private static string? TextOf(string goal, string[] step) => goal switch
    {
        "kill_mon" or "interact" => step.ElementAtOrDefault(1) ?? "",
        "talk" or "war_enter" or "war_win" => step.ElementAtOrDefault(2) ?? "",
        _ => null,
    };

    /// <summary>The server follows "next_id", while the client takes all lower numbers for done.</summary>
    private static IEnumerable<string> FindDisorder(WorldSources world)
    {
        var tasks = world.Rows("data_task", "id", "pre_id", "next_id", "type")
            .Where(task => task.Cells[3] == Main).ToDictionary(task => task.Cells[0]);
        foreach (var (id, task) in tasks)
        {
            var (before, next) = (task.Cells[1], task.Cells[2]);
            if (tasks.TryGetValue(next, out var after) && Number(next) < Number(id))
                yield return $"{task.Place}: next_id {next} is lower than {id}, but main tasks must stand in the order of their numbers";
            if (after is not null && after.Cells[1] != id)
                yield return $"{after.Place}: pre_id is not {id}, though task {id} leads here";
            if (tasks.TryGetValue(before, out var first) && first.Cells[2] != id)
                yield return $"{first.Place}: next_id is not {id}, though task {id} follows this one";
        }
    }

    private static int Number(string id) => int.Parse(id, CultureInfo.InvariantCulture);
}
