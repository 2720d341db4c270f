/// <summary>A pool that several threads may use. The caller's functions run outside its lock.</summary>
public class SimpleObjectPool<T> where T : class, new()
{
    private const uint DefaultMaxSize = 10;

    private readonly Lock _lock = new();
    /// <summary>
    /// Null until Init runs; until then GetObject creates each object and PushObject keeps none.
    /// </summary>
    private Stack<T>? _free;

    public SimpleObjectPool() { }

    public SimpleObjectPool(int poolSize, Func<T>? create, Action<T>? recycle, Action<T>? destroy) =>
        Init(poolSize, create, recycle, destroy);

    /// <summary>The most free objects kept.</summary>
    public uint MaxSize { get; set; } = DefaultMaxSize;

    public Func<T>? CreateFunc { get; set; }
    public Action<T>? RecycleAction { get; set; }
    public Action<T>? DestroyAction { get; set; }

    /// <summary>
    /// poolSize only sets the stack's initial capacity; MaxSize limits how many objects are kept.
    /// Calling this again replaces the stack without passing the old objects to DestroyAction.
    /// </summary>
    public void Init(int poolSize, Func<T>? create, Action<T>? recycle, Action<T>? destroy)
    {
        CreateFunc = create;
        RecycleAction = recycle;
        DestroyAction = destroy;
        lock (_lock)
            _free = new Stack<T>(poolSize);
    }

    public T GetObject()
    {
        lock (_lock)
        {
            if (_free != null && _free.TryPop(out var obj))
                return obj;
        }

        // Falls back to the parameterless constructor if there is no function or it returns null.
        return CreateFunc?.Invoke() ?? new T();
    }

    public void PushObject(T? obj)
    {
        if (obj == null)
            return;

        // Runs before the push, so that no other thread can take an object still being reset. It
        // also runs for objects that a full pool then does not keep.
        RecycleAction?.Invoke(obj);
        lock (_lock)
        {
            if (_free != null && _free.Count < MaxSize)
                _free.Push(obj);
        }
    }

    public int GetCount()
    {
        lock (_lock)
            return _free?.Count ?? 0;
    }

    public void Clear()
    {
        T[] dropped;
        lock (_lock)
        {
            // Copied and emptied under one lock, so each object is either handed out or destroyed,
            // not both.
            dropped = _free?.ToArray() ?? [];
            _free?.Clear();
        }

        foreach (var obj in dropped)
            DestroyAction?.Invoke(obj);
    }
}
