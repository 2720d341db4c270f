using System.Collections;
using Hearth;

namespace KilnEngine;

/// <summary>Named locks for routines on the main thread, so that only one routine at a time loads a path.</summary>
public sealed class Mutex
{
    private readonly HashSet<string> _locked = [];

    public bool try_lock(string res) => _locked.Add(res);

    public void unlock(string res) => _locked.Remove(res);

    public bool is_locked(string res) => _locked.Contains(res);

    /// <summary>A routine that ends once it has taken the lock, at the end of this frame at the earliest.</summary>
    public LockWait try_lock_croutine(string res) => new(this, res);
}

/// <summary>Waits for a named lock, and tries once at the end of each frame.</summary>
public sealed class LockWait(Mutex mutex, string name) : IEnumerator
{
    private bool _started;

    public object Current => Wait.EndOfFrame;

    /// <summary>The wait has taken the lock; its owner must release it.</summary>
    public bool IsCompleted { get; private set; }

    public bool MoveNext()
    {
        if (IsCompleted)
            return false;
        if (_started)
            IsCompleted = mutex.try_lock(name);
        _started = true;
        return !IsCompleted;
    }

    public void Reset() => throw new NotSupportedException();
}
