namespace Kiln.Sample.Server;

/// <summary>The tasks that a role has handed in.</summary>
public sealed class FinishedTasks
{
    public HashSet<uint> Ids { get; init; } = [];
}
