using System.Collections;
using Hearth;

namespace zr;

/// <summary>The pool of effects, as the fight uses it.</summary>
internal static class EffectPool
{
    /// <summary>The wrapper stays empty after a failure.</summary>
    public static IEnumerator Rent(string path, string key, ObjectWrapper wrapper) =>
        ObjCachePoolMgr.Instance?.LoadTemplate(path, ObjCachePoolType.SFX, key, wrapper) ?? Array.Empty<object>().GetEnumerator();

    /// <summary>Under the key that it was rented with.</summary>
    public static void Return(SceneObject? effect)
    {
        if (effect.IsAlive())
            ObjCachePoolMgr.Instance?.RecycleTemplate(effect, ObjCachePoolType.SFX, effect.GetComponent<PoolSceneObject>()?.key ?? "");
    }
}
