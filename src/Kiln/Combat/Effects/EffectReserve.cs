using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Spare copies of the effects that a crowd plays, created in advance and kept until the scene ends.</summary>
/// <remarks>The pool only has room for a small fight. In a large one it would constantly drop copies and create new ones.</remarks>
internal sealed class EffectReserve
{
    /// <summary>Number of copies made in advance: more than one, since quick attacks overlap.</summary>
    private const int FirstCopies = 2;

    private readonly Dictionary<string, CachedObjectInfo> _kinds = [];
    private readonly CacheReleaser _releaser = new();

    public EffectReserve() => _releaser.register_release(ObjCachePoolMgr.CacheReleaseHandlerTemplate);

    /// <summary>A free copy, still switched off; null if there is none.</summary>
    public SceneObject? Take(string path) => _kinds.GetValueOrDefault(path)?.try_hit_cache() as SceneObject;

    /// <summary>Creates the first copies in advance, once for all actors that will play the effect.</summary>
    public void Prepare(string path)
    {
        if (path.Length > 0 && !_kinds.ContainsKey(path))
            ResourceLoader.Instance?.StartRoutine(Grow(path, FirstCopies));
    }

    /// <returns>False if the copy is not one of the spares.</returns>
    public bool TakeBack(SceneObject effect, string path)
    {
        if (!_kinds.TryGetValue(path, out var spares) || !spares.Contains(effect))
            return false;
        ObjCachePoolMgr.Instance?.PutAway(effect, ObjCachePoolType.SFX);
        spares.add_to_cache(effect);
        return true;
    }

    /// <summary>Doubles the spares of an effect if none is free, so that it soon stops running out.</summary>
    /// <param name="least">Number of copies to create the first time.</param>
    public IEnumerator Grow(string path, int least)
    {
        if (!_kinds.TryGetValue(path, out var spares))
            _kinds[path] = spares = new CachedObjectInfo(path, _releaser);
        if (spares.get_free_cache_count > 0)
            yield break;

        for (var missing = Math.Max(least, spares.get_total_cache_count); missing > 0; missing--)
        {
            var made = new ObjectWrapper();
            yield return EffectPool.Rent(path, path, made);
            if (made.obj is not SceneObject effect)
                yield break;
            if (_kinds.GetValueOrDefault(path) != spares)
            {
                // The scene ended during loading.
                EffectPool.Return(effect);
                yield break;
            }
            ObjCachePoolMgr.Instance?.RemoveFromCachePool(ObjCachePoolType.SFX, path, effect);
            ObjCachePoolMgr.Instance?.PutAway(effect, ObjCachePoolType.SFX);
            spares.add_to_cache(effect);
        }
    }

    public void Clear()
    {
        foreach (var spares in _kinds.Values)
            spares.destroy_all_cache(ignore_status: true);
        _kinds.Clear();
    }
}
