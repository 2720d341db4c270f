namespace Hearth;

/// <summary>Result of a tick of a <see cref="TreeTask"/>.</summary>
public enum TreeTaskStatus { Inactive = 0, Failure = 1, Success = 2, Running = 3 }

/// <summary>A node of a <see cref="TaskTree"/>. Tasks are stored inside a template, so each copy has its own.</summary>
public abstract class TreeTask : DataAsset
{
    /// <summary>The name by which other code finds the task.</summary>
    [Stored] public string TaskName = "";

    /// <summary>A disabled task is skipped as if it had succeeded.</summary>
    [Stored] public bool Disabled;

    private bool _isRunning;

    protected internal TaskTree Tree { get; internal set; } = null!;

    internal virtual IReadOnlyList<TreeTask> Subtasks => [];

    /// <summary>Called once, before the tree's first tick.</summary>
    protected internal virtual void OnWoken() { }

    /// <summary>Called before each tick, unless the task is still running.</summary>
    protected virtual void OnStarted() { }

    protected abstract TreeTaskStatus OnTick();

    protected internal virtual void OnPaused(bool isPaused) { }

    /// <summary>Called once, when the tree is destroyed, after <see cref="OnTreeComplete"/>.</summary>
    protected internal virtual void OnReset() { }

    protected internal virtual void OnTreeComplete() { }

    /// <summary>Runs the task once; an exception counts as failure.</summary>
    internal TreeTaskStatus Tick()
    {
        var status = TreeTaskStatus.Success;
        try
        {
            if (!Disabled && !_isRunning)
                OnStarted();
            if (!Disabled)
                status = OnTick();
        }
        catch (Exception failure)
        {
            Report(failure);
            status = TreeTaskStatus.Failure;
        }
        _isRunning = status == TreeTaskStatus.Running;
        return status;
    }

    /// <summary>Makes the next tick start the task again.</summary>
    internal void Interrupt()
    {
        _isRunning = false;
        for (var i = 0; i < Subtasks.Count; i++)
            Subtasks[i].Interrupt();
    }

    internal void Report(Exception failure) => Log.Exception(failure, $"task {GetType().Name} {TaskName}");
}

/// <summary>A task that does something.</summary>
public abstract class ActionTask : TreeTask;

/// <summary>A task that checks a condition.</summary>
public abstract class ConditionalTask : TreeTask;
