using System.Collections;
using Hearth;

namespace zr;

/// <summary>The pool of effects, as the fight uses it.</summary>
internal static class EffectPool
{
    /// <summary>The wrapper stays empty after a failure.</summary>
    public static IEnumerator Rent(string path, string key, ObjectWrapper wrapper) =>
        ObjCachePoolMgr.Instance?.LoadTemplate(path, ObjCachePoolType.SFX, key, wrapper) ?? Array.Empty<object>().GetEnumerator();

    /// <summary>A copy that needs no loading, still switched off, or none.</summary>
    public static SceneObject? TakeFree(string path) =>
        ObjCachePoolMgr.Instance?.LoadFromCache(ObjCachePoolType.SFX, path) ?? EffectManager.Instance.Reserve.Take(path);

    /// <summary>Under the key that it was rented with.</summary>
    public static void Return(SceneObject? effect)
    {
        if (!effect.IsAlive() || ObjCachePoolMgr.Instance is not { } pools)
            return;
        var key = effect.GetComponent<PoolSceneObject>()?.key ?? "";
        if (!EffectManager.Instance.Reserve.TakeBack(effect, key))
            pools.RecycleTemplate(effect, ObjCachePoolType.SFX, key);
    }
}
