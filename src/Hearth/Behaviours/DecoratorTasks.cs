using static Hearth.TreeTaskStatus;

namespace Hearth;

/// <summary>A task around one child, which runs at most once per tick.</summary>
public abstract class DecoratorTask : TreeTask
{
    [Stored] public TreeTask? Child;

    internal override IReadOnlyList<TreeTask> Subtasks => field ??= Child is null ? [] : [Child];

    protected abstract TreeTaskStatus AfterChild(TreeTaskStatus ending);

    protected override TreeTaskStatus OnTick() => Child?.Tick() switch
    {
        null => Failure,
        Running => Running,
        var ending => AfterChild(ending.Value),
    };
}

/// <summary>Swaps success and failure.</summary>
public sealed class InverterTask : DecoratorTask
{
    protected override TreeTaskStatus AfterChild(TreeTaskStatus ending) => ending == Success ? Failure : Success;
}

/// <summary>Runs its child several times and ends with the last run's status.</summary>
public sealed class RepeaterTask : DecoratorTask
{
    /// <summary>Number of runs; 0 = forever.</summary>
    [Stored] public int Count;

    private int _runs;

    protected override void OnStarted() => _runs = 0;

    protected override TreeTaskStatus AfterChild(TreeTaskStatus ending) => Count > 0 && ++_runs >= Count ? ending : Running;
}

/// <summary>Repeats its child until it fails.</summary>
public sealed class UntilFailureTask : DecoratorTask
{
    protected override TreeTaskStatus AfterChild(TreeTaskStatus ending) => ending == Failure ? Failure : Running;
}

/// <summary>Repeats its child until it succeeds.</summary>
public sealed class UntilSuccessTask : DecoratorTask
{
    protected override TreeTaskStatus AfterChild(TreeTaskStatus ending) => ending == Success ? Success : Running;
}
