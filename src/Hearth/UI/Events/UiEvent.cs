namespace Hearth;

/// <summary>Base of the events of controls. Calls the template's listeners first, then those added by code, in order.</summary>
/// <remarks>Listeners added or removed during a call count from the next call. An exception in one does not stop the others.</remarks>
public abstract class UiEventBase<TListener> where TListener : Delegate
{
    /// <summary>The template's listeners. Copies of the object have them too; targets inside it become those in the copy.</summary>
    [Stored] public List<StoredListener> Listeners { get; private set; } = [];

    private protected List<TListener> Added { get; } = [];

    public void Add(TListener listener) => Added.Add(listener);

    /// <summary>Removes the last equal listener that was added by code.</summary>
    public void Remove(TListener listener)
    {
        var index = Added.LastIndexOf(listener);
        if (index >= 0)
            Added.RemoveAt(index);
    }

    /// <summary>Removes all listeners that were added by code.</summary>
    public void RemoveAll() => Added.Clear();

    private protected void CallStored(object? value)
    {
        using var listeners = new Snapshot<StoredListener>();
        listeners.Items.AddRange(Listeners);
        foreach (var listener in listeners.Items)
            listener.Call(value);
    }
}

/// <summary>An event without a value.</summary>
public sealed class UiEvent : UiEventBase<Action>
{
    public void Invoke()
    {
        using var listeners = new Snapshot<Action>();
        listeners.Items.AddRange(Added);
        if (Listeners.Count > 0)
            CallStored(null);
        foreach (var listener in listeners.Items)
            Guard.Run(listener);
    }
}

/// <summary>An event with a value.</summary>
public sealed class UiEvent<T> : UiEventBase<Action<T>>
{
    public void Invoke(T value)
    {
        using var listeners = new Snapshot<Action<T>>();
        listeners.Items.AddRange(Added);
        if (Listeners.Count > 0)
            CallStored(value);
        foreach (var listener in listeners.Items)
            Guard.Run(listener, value);
    }
}
