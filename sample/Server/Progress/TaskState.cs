namespace Kiln.Sample.Server;

/// <summary>The states of a held task, as numbered in messages.</summary>
public static class TaskState
{
    public const uint LevelTooLow = 1, Offered = 2, Running = 3, Fulfilled = 4, Finished = 5;
}
