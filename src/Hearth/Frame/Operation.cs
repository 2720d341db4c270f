namespace Hearth;

/// <summary>Work that ends in a later frame: an asset, bundle or scene load, or a web request.</summary>
/// <remarks>Operations never complete inside the requesting call, even if the result is already known.</remarks>
public abstract class Operation
{
    private Action<Operation>? _completed;

    public bool Done { get; private set; }

    /// <summary>0 to 1.</summary>
    public virtual float Progress { get; protected set; }

    /// <summary>Raised on the main thread; a listener added after the end is called in the next frame.</summary>
    public event Action<Operation> Completed
    {
        add
        {
            if (Done)
                Application.MainThread.Post(() => value(this));
            else
                _completed += value;
        }
        remove => _completed -= value;
    }

    /// <summary>Ends the operation; must be called on the main thread, before the frame's callbacks.</summary>
    protected void Complete()
    {
        if (Done)
            return;
        Done = true;
        Progress = 1;
        var listeners = _completed;
        _completed = null;
        if (listeners is null)
            return;
        foreach (Action<Operation> listener in listeners.GetInvocationList())
            Guard.Run(listener, this);
    }
}
