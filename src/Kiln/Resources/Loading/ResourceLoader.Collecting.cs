using System.Collections;

namespace KilnEngine;

/// <summary>Destroys assets and bundles without references.</summary>
public sealed partial class ResourceLoader
{
    private static bool _isCollecting;

    /// <summary>For each load that had to wait for its asset lock: the wait, and the asset's path.</summary>
    private static readonly Dictionary<LockWait, string> _lockWaits = [];

    /// <summary>Starts a collection, unless one is running.</summary>
    public void gc() => StartRoutine(Collect());

    private IEnumerator Collect()
    {
        if (!IsReady || _isCollecting)
            yield break;
        _isCollecting = true;
        try
        {
            ReleaseDeadCopies();
            yield return CollectAssets(onlyScenes: true);
            yield return CollectAssets(onlyScenes: false);
            ResourceUtilEx.Instance?.gc(0);
            yield return CollectAssets(onlyScenes: false);
            yield return CollectBundles();
        }
        finally
        {
            _isCollecting = false;
        }
    }

    private static void ReleaseDeadCopies()
    {
        foreach (var (copy, template) in _copies)
        {
            if (!Hearth.Life.IsAlive(copy))
                template.decrence_ref();
        }
        _copies.RemoveAll(static made => !Hearth.Life.IsAlive(made.Copy));
    }

    /// <remarks>The lock prevents a load from finding its asset destroyed; an asset referenced meanwhile is kept.</remarks>
    private static IEnumerator CollectAssets(bool onlyScenes)
    {
        foreach (var path in _assets.get_cache_asset_for_gc_names(onlyScenes))
        {
            if (!_assetLock.try_lock(path))
                yield return _assetLock.try_lock_croutine(path);
            _assets.try_clean_noused_asset(path);
            _assetLock.unlock(path);
        }
    }

    private IEnumerator CollectBundles()
    {
        var unused = _bundles.get_bundles_for_gc();
        foreach (var path in unused)
        {
            if (!_bundles.is_in_cache(path))
                continue;
            if (!_bundleLock.try_lock(path))
                yield return _bundleLock.try_lock_croutine(path);
            if (_bundles.get_bundle_object_from_cache(path) is { get_ref_count_: <= 0 } bundle)
            {
                bundle.destroy(true);
                _bundles.remove_bundle_object_from_cache(path);
            }
            _bundleLock.unlock(path);
        }
        Pool<string>.List.Free(unused);
    }

    /// <summary>Releases the locks that loads had to wait for, so that a load stopped while waiting does not keep its path locked.</summary>
    /// <remarks>A load that is still running goes on without its lock.</remarks>
    private void CheckDeadLocks()
    {
        if (_lockWaits.Count == 0)
            return;
        foreach (var (wait, path) in _lockWaits.ToArray())
        {
            if (wait.MoveNext())
                continue;
            _assetLock.unlock(path);
            _lockWaits.Remove(wait);
        }
    }
}
