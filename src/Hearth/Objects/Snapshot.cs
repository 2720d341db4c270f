namespace Hearth;

/// <summary>A reusable list for iterating over things that callbacks may change; disposing returns it.</summary>
internal readonly struct Snapshot<T> : IDisposable
{
    [ThreadStatic] private static Stack<List<T>>? _free;

    public Snapshot() => Items = (_free ??= new Stack<List<T>>()).TryPop(out var list) ? list : [];

    public List<T> Items { get; }

    public void Dispose()
    {
        Items.Clear();
        _free!.Push(Items);
    }
}
