using Hearth;

namespace zr;

/// <summary>The pooled objects of one key, free and rented, in the order in which they came.</summary>
public sealed class CachedObjectInfo(string key, CacheReleaser? releaser)
{
    /// <summary>The flag is true for a free object.</summary>
    private readonly OrderedDictionary<object, bool> _objects = new(ReferenceEqualityComparer.Instance);

    public string Key => key;

    /// <summary>Time of the last add or rent, in seconds of play.</summary>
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

    /// <summary>Adds an object, or frees one that was rented.</summary>
    public void add_to_cache(object obj)
    {
        _objects[obj] = true;
        get_weight = Application.Clock.Time;
    }

    /// <summary>Rents the first free object, or none. What somebody destroyed is forgotten.</summary>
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

    /// <summary>Releases up to so many free objects.</summary>
    public void shrink(int count) => Release(count, withRented: false);

    public void destroy_all_cache(bool ignore_status) => Release(int.MaxValue, ignore_status);

    /// <summary>Forgets an object without releasing it.</summary>
    public void remove_from_cache(object obj) => _objects.Remove(obj);

    private void Release(int count, bool withRented)
    {
        foreach (var (obj, isFree) in _objects.ToArray())
        {
            if (count == 0)
                return;
            if (!isFree && !withRented)
                continue;
            count--;
            _objects.Remove(obj);
            releaser?.release(obj);
        }
    }
}
