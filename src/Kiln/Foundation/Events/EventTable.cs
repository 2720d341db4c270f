namespace zr;

/// <summary>Handlers by event id, in the order of subscription and each only once.</summary>
internal sealed class EventTable<TKey, THandler>
    where TKey : notnull
    where THandler : Delegate
{
    private readonly Dictionary<TKey, List<THandler>> _handlers = [];

    public int Count => _handlers.Values.Sum(list => list.Count);

    public void Add(TKey id, THandler? handler)
    {
        var list = _handlers.GetOrNew(id);
        // Scripts can pass nil.
        if (handler is not null && !list.Contains(handler))
            list.Add(handler);
    }

    public void Remove(TKey id, THandler handler)
    {
        if (_handlers.TryGetValue(id, out var list))
            list.Remove(handler);
    }

    public void RemoveAll(TKey id) => _handlers.Remove(id);

    public void Clear() => _handlers.Clear();

    /// <summary>The live list of an event's handlers; null if the event has no list.</summary>
    public List<THandler>? Get(TKey id) => _handlers.GetValueOrDefault(id);

    /// <summary>A copy of an event's handlers, which the caller must return to the list pool; null if the event has no list.</summary>
    public List<THandler>? Lend(TKey id)
    {
        if (!_handlers.TryGetValue(id, out var list))
            return null;

        var copy = KilnEngine.Pool<THandler>.List.New(list.Count);
        copy.AddRange(list);
        return copy;
    }
}
