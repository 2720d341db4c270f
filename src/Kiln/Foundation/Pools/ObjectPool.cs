using Hearth;

namespace KilnEngine;

/// <summary>An object that is notified when it leaves or enters a pool.</summary>
public interface IPoolable
{
    void OnGetFromPool();
    void OnFreeToPool();
}

/// <summary>Keeps a limited number of free objects; the one freed last is reused first.</summary>
public class ObjectPool
{
    private readonly Stack<IPoolable> _free = new();
    private readonly Func<IPoolable> _factory;
    private readonly int _mostFree;

    public ObjectPool(Func<IPoolable> factory, int maxCap)
    {
        if (factory == null)
            Log.Error("factory is null");
        _factory = factory!;
        _mostFree = maxCap;
    }

    /// <summary>Only a reused object is notified that it has left the pool.</summary>
    public IPoolable Get()
    {
        if (!_free.TryPop(out var obj))
            return _factory();

        obj.OnGetFromPool();
        return obj;
    }

    public void Free(IPoolable? obj)
    {
        if (obj == null)
        {
            Log.Error("poolable object is nil");
            return;
        }

        if (_free.Count >= _mostFree)
            return;

        obj.OnFreeToPool();
        _free.Push(obj);
    }

    public void ClearAll() => _free.Clear();
}
