namespace Kiln.Sample.Server;

/// <summary>A person, named by the map and the node of its level.</summary>
public readonly record struct Person(uint Instance, uint Node);

/// <summary>One step of a task: what to do, to whom or what, and how often.</summary>
/// <param name="Subject">The dialogue, beast, thing or instance.</param>
/// <param name="Where">The map; for a talk, also the person.</param>
public sealed record TaskStep(string Goal, uint Subject, uint Aim, Person Where)
{
    public const string Talk = "talk", Interact = "interact", Auto = "auto";
    public const string Kill = "kill_mon", Enter = "war_enter", Win = "war_win";

    public static TaskStep Read(string[] goal, string[] place)
    {
        var aim = goal[0] is Kill or Interact ? At(goal, 2) : 1;
        return new TaskStep(goal[0], At(goal, 1), aim, new Person(At(place, 0), goal[0] == Talk ? At(place, 1) : 0));
    }

    private static uint At(string[] cells, int index) => index < cells.Length ? (uint)TableRow.NumberOf(cells[index]) : 0;
}

/// <summary>A task with its steps and rewards.</summary>
public sealed class TaskRow(TableRow row)
{
    private const uint MainType = 1;

    public uint Id { get; } = row.Id("id");

    /// <summary>Whether this is the main task that a new role starts with.</summary>
    public bool IsFirst { get; } = row.Id("type") == MainType && row.Id("pre_id") == 0;

    /// <summary>The following task; 0 after the last.</summary>
    public uint Next { get; } = row.Id("next_id");

    public uint LeastLevel { get; } = row.Id("lv_min");

    public TaskStep[] Steps { get; } = [.. row.Groups("goals").Zip(row.Groups("steps"), TaskStep.Read)];

    /// <summary>Null if the task begins by itself.</summary>
    public Person? Giver { get; } = PersonOf(row.Groups("receive_npc"));

    /// <summary>Null if the task can be handed in anywhere.</summary>
    public Person? Taker { get; } = PersonOf(row.Groups("submit_npc"));

    public bool EndsByItself { get; } = row.Id("auto_submit") == 1;

    public uint[] Rewards { get; } = row.Ids("reward_ids");

    /// <summary>The skills that the task teaches, for all vocations.</summary>
    public uint[] Skills { get; } = row.Ids("get_skills");

    private static Person? PersonOf(string[][] cell) => cell is [[var instance, var node]] && node != "0"
        ? new Person((uint)TableRow.NumberOf(instance), (uint)TableRow.NumberOf(node))
        : null;
}
