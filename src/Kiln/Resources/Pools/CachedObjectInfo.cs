using Hearth;

namespace zr;

/// <summary>The pooled objects of one key, free and rented, in the order in which they were added.</summary>
public sealed class CachedObjectInfo(string key, CacheReleaser? releaser)
{
    /// <summary>Each object, with true while it is free.</summary>
    private readonly OrderedDictionary<object, bool> _objects = new(ReferenceEqualityComparer.Instance);

    public string Key => key;

    /// <summary>Time of the last add or rent, in seconds of game time.</summary>
    public float get_weight { get; private set; } = Application.Clock.Time;

    public int get_total_cache_count => _objects.Count;

    public int get_free_cache_count
    {
        get
        {
            var count = 0;
            foreach (var (_, isFree) in _objects)
                count += isFree ? 1 : 0;
            return count;
        }
    }

    public bool Contains(object obj) => _objects.ContainsKey(obj);

    /// <summary>Adds an object, or frees a rented one.</summary>
    public void add_to_cache(object obj)
    {
        _objects[obj] = true;
        get_weight = Application.Clock.Time;
    }

    /// <summary>Rents the first free object, or returns null. Objects destroyed elsewhere are removed.</summary>
    public object? try_hit_cache()
    {
        for (var i = 0; i < _objects.Count; i++)
        {
            var (obj, isFree) = _objects.GetAt(i);
            if (!isFree)
                continue;
            if (obj is EngineObject engineObject && !engineObject.IsAlive())
            {
                _objects.RemoveAt(i--);
                continue;
            }
            _objects.SetAt(i, false);
            get_weight = Application.Clock.Time;
            return obj;
        }
        return null;
    }

    /// <summary>Releases up to this many free objects, and returns how many were free.</summary>
    public int shrink(int count)
    {
        var free = _objects.Where(entry => entry.Value).ToArray();
        foreach (var (obj, _) in free.Take(count))
            destroy_one_cache(obj, ignore_status: false);
        return free.Length;
    }

    /// <summary>Releases a rented object only if its status is to be ignored.</summary>
    public void destroy_one_cache(object obj, bool ignore_status)
    {
        if (!_objects.TryGetValue(obj, out var isFree) || !isFree && !ignore_status)
            return;
        _objects.Remove(obj);
        releaser?.release(obj);
    }

    public void destroy_all_cache(bool ignore_status)
    {
        foreach (var obj in _objects.Keys.ToArray())
            destroy_one_cache(obj, ignore_status);
    }

    /// <summary>Removes an object without releasing it.</summary>
    public void remove_from_cache(object obj) => _objects.Remove(obj);
}
