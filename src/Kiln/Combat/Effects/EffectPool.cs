using System.Collections;
using Hearth;

namespace zr;

/// <summary>Lends effects for fights from the shared pool, and takes them back.</summary>
internal static class EffectPool
{
    /// <summary>Loads a copy into the wrapper, which stays empty on failure.</summary>
    public static IEnumerator Rent(string path, string key, ObjectWrapper wrapper) =>
        ObjCachePoolMgr.Instance?.LoadTemplate(path, ObjCachePoolType.SFX, key, wrapper) ?? Array.Empty<object>().GetEnumerator();

    /// <summary>A copy that needs no loading, still switched off; null if there is none.</summary>
    public static SceneObject? TakeFree(string path) =>
        ObjCachePoolMgr.Instance?.LoadFromCache(ObjCachePoolType.SFX, path) ?? EffectManager.Instance.Reserve.Take(path);

    /// <summary>Returns the effect under the key with which it was rented.</summary>
    public static void Return(SceneObject? effect)
    {
        if (!effect.IsAlive() || ObjCachePoolMgr.Instance is not { } pools)
            return;
        var key = effect.GetComponent<PoolSceneObject>()?.key ?? "";
        if (!EffectManager.Instance.Reserve.TakeBack(effect, key))
            pools.RecycleTemplate(effect, ObjCachePoolType.SFX, key);
    }
}
