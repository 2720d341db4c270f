namespace Kiln.Sample.Server;

/// <summary>How far a held task is, in the numbers of its messages.</summary>
public static class TaskState
{
    public const uint LevelTooLow = 1, Offered = 2, Running = 3, Fulfilled = 4, Finished = 5;
}
