namespace Hearth;

/// <summary>A behaviour tree: ticks its tasks once per frame, and starts again in the frame after its root has ended.</summary>
public sealed class TaskTree : Behaviour
{
    /// <summary>Identifies the unit that the tasks control; must be set before the object becomes active.</summary>
    [Stored] public uint Uuid;

    [Stored] public TreeTask? Root;

    /// <summary>All tasks of the tree; empty until the tree starts.</summary>
    private readonly List<TreeTask> _tasks = [];

    public TreeTask? FindTask(string name) => name.Length == 0 ? null : _tasks.Find(task => task.TaskName == name);

    protected internal override void OnStart()
    {
        if (Root is not null)
            Adopt(Root);
        TellAll(static task => task.OnWoken());
    }

    protected internal override void OnUpdate() => Root?.Tick();

    protected internal override void OnEnabled() => TellAll(static task => task.OnPaused(false));

    protected internal override void OnDisabled() => TellAll(static task => task.OnPaused(true));

    protected internal override void OnDestroyed()
    {
        TellAll(static task => task.OnTreeComplete());
        TellAll(static task => task.OnReset());
    }

    private void Adopt(TreeTask task)
    {
        task.Tree = this;
        _tasks.Add(task);
        foreach (var subtask in task.Subtasks)
            Adopt(subtask);
    }

    private void TellAll(Action<TreeTask> hook)
    {
        foreach (var task in _tasks)
        {
            try
            {
                hook(task);
            }
            catch (Exception failure)
            {
                task.Report(failure);
            }
        }
    }
}
