using Hearth;

namespace zr;

/// <summary>One pool: blocks of objects by key, with a common limit, that shrink while idle.</summary>
/// <param name="maximum">Limit for objects of all keys, free and rented. The pool accepts one more before it refuses.</param>
/// <param name="limit">The highest value to which the maximum may grow.</param>
/// <param name="idleSeconds">For every so many seconds without use, a check of a block releases one free object.</param>
/// <param name="releaser">Destroys the objects that the pool drops.</param>
/// <param name="root">Parent of the free scene objects.</param>
public sealed class ObjectCachePool(int maximum, int limit, float idleSeconds, CacheReleaser? releaser, SceneObject? root)
{
    private const float UpdateSeconds = 5;
    private const int GrowthStep = 32;
    private const float NearlyFull = 0.9f;
    private const float FewFree = 0.2f;

    private readonly List<CachedObjectInfo> _blocks = [];
    private int _maximum = maximum;
    private float _lastUpdate = Application.Clock.Time;

    public Transform? get_root_node => root?.Transform;

    public int get_cache_count => Sum(static block => block.get_total_cache_count);

    public int get_free_cache_count => Sum(static block => block.get_free_cache_count);

    /// <returns>Whether the pool keeps the object.</returns>
    public bool add_cache(string? key, object? obj)
    {
        if (key is null || obj is null)
            return false;
        if (Find(key) is not { } block)
            _blocks.Add(block = new CachedObjectInfo(key, releaser));
        if (!block.Contains(obj))
        {
            if (get_cache_count >= _maximum)
                try_fix_pool();
            if (get_cache_count > _maximum)
                return false;
        }
        block.add_to_cache(obj);
        return true;
    }

    /// <summary>Rents a free object, or returns null.</summary>
    public object? try_hit_cache(string? key) => key is null ? null : Find(key)?.try_hit_cache();

    public void remove_from_cache(string? key, object obj)
    {
        if (key is not null)
            Find(key)?.remove_from_cache(obj);
    }

    public void clear_all_cache(bool include_rented)
    {
        foreach (var block in _blocks.ToArray())
            block.destroy_all_cache(include_rented);
    }

    /// <summary>Checks one randomly chosen block: idle blocks shrink, and are removed when they have no free objects.</summary>
    public void update()
    {
        var now = Application.Clock.Time;
        // The timer calls this at the same interval, but up to a frame late.
        if (now - _lastUpdate < UpdateSeconds - Clock.LongestFrame)
            return;
        _lastUpdate = now;
        if (_blocks.Count == 0)
            return;

        var block = _blocks[Application.Random.Range(0, _blocks.Count)];
        var idle = (int)((now - block.get_weight) / idleSeconds);
        if (idle < 1)
            return;
        if (block.get_free_cache_count > 0)
            block.shrink(idle);
        else
            _blocks.Remove(block);
    }

    /// <summary>Makes room in a nearly full pool: it grows if most objects are in use, otherwise half of the free ones are released.</summary>
    private void try_fix_pool()
    {
        var count = get_cache_count;
        if (count < _maximum * NearlyFull)
            return;
        if (get_free_cache_count < count * FewFree)
        {
            _maximum = Math.Min(limit, _maximum + GrowthStep);
            return;
        }
        foreach (var block in _blocks)
            block.shrink(block.get_free_cache_count / 2);
    }

    private CachedObjectInfo? Find(string key)
    {
        foreach (var block in _blocks)
        {
            if (block.Key == key)
                return block;
        }
        return null;
    }

    private int Sum(Func<CachedObjectInfo, int> count)
    {
        var sum = 0;
        foreach (var block in _blocks)
            sum += count(block);
        return sum;
    }
}
