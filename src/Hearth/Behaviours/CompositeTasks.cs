using static Hearth.TreeTaskStatus;

namespace Hearth;

/// <summary>A task that runs several others.</summary>
public abstract class CompositeTask : TreeTask
{
    [Stored] public List<TreeTask> Children = [];

    internal override IReadOnlyList<TreeTask> Subtasks => Children;
}

/// <summary>Runs its children in order as long as each ends with a certain status; a running child continues in the next tick.</summary>
public abstract class QueueTask(TreeTaskStatus goesOnAt) : CompositeTask
{
    private int _current;

    protected override void OnStarted() => _current = 0;

    protected override TreeTaskStatus OnTick()
    {
        for (; _current < Children.Count; _current++)
        {
            if (Children[_current].Tick() is var status && status != goesOnAt)
                return status;
        }
        return goesOnAt;
    }
}

/// <summary>Runs its children in order while they succeed.</summary>
public sealed class SequenceTask() : QueueTask(Success);

/// <summary>Runs its children in order while they fail.</summary>
public sealed class SelectorTask() : QueueTask(Failure);

/// <summary>Runs its children side by side until one fails or all have succeeded.</summary>
public sealed class ParallelTask : CompositeTask
{
    private readonly HashSet<TreeTask> _done = [];

    protected override void OnStarted() => _done.Clear();

    protected override TreeTaskStatus OnTick()
    {
        foreach (var child in Children)
        {
            var status = _done.Contains(child) ? Success : child.Tick();
            if (status == Failure)
            {
                Interrupt();
                return Failure;
            }
            if (status == Success)
                _done.Add(child);
        }
        return _done.Count == Children.Count ? Success : Running;
    }
}
