namespace Hearth;

/// <summary>What a task of a <see cref="TaskTree"/> answers.</summary>
public enum TreeTaskStatus { Inactive = 0, Failure = 1, Success = 2, Running = 3 }

/// <summary>A node of a <see cref="TaskTree"/>. It is written inside a template, so each copy has its own.</summary>
public abstract class TreeTask : DataAsset
{
    /// <summary>By which other tasks of the tree find it.</summary>
    [Stored] public string TaskName = "";

    /// <summary>It is skipped as if it had succeeded.</summary>
    [Stored] public bool Disabled;

    private bool _isRunning;

    protected internal TaskTree Tree { get; internal set; } = null!;

    internal virtual IReadOnlyList<TreeTask> Subtasks => [];

    /// <summary>Once, before the tree's first tick.</summary>
    protected internal virtual void OnWoken() { }

    /// <summary>Before each tick that does not go on with a running one.</summary>
    protected virtual void OnStarted() { }

    protected abstract TreeTaskStatus OnTick();

    protected internal virtual void OnPaused(bool isPaused) { }

    /// <summary>Once, when the tree is destroyed, like <see cref="OnTreeComplete"/>.</summary>
    protected internal virtual void OnReset() { }

    protected internal virtual void OnTreeComplete() { }

    /// <summary>A task that throws has failed.</summary>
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

    /// <summary>Its next tick begins anew.</summary>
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

/// <summary>A task that asks something.</summary>
public abstract class ConditionalTask : TreeTask;
