using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Copies of templates. Free ones are inactive, under the pool's root; rented ones are wherever their user puts them.</summary>
public sealed partial class ObjCachePoolMgr
{
    private static readonly Vector3 _firstPlace = new(0, -1000, 0);

    /// <summary>Rents an object, or creates one; the wrapper stays empty after a failure.</summary>
    /// <param name="assetPath">Path below "Assets/Res", without ".template".</param>
    /// <param name="poolType">Selects the pool.</param>
    /// <param name="key">Null to use the path.</param>
    /// <param name="wrapper">Receives the object.</param>
    public IEnumerator LoadTemplate(string assetPath, ObjCachePoolType poolType, string? key, ObjectWrapper wrapper)
    {
        key ??= assetPath;
        if (Pool(poolType, nameof(LoadTemplate)) is not { } pool)
            yield break;

        if (pool.try_hit_cache(key) is SceneObject known)
        {
            known.Transform.SetParent(null);
            known.SetActive(true);
            wrapper.obj = Prepare(known);
            yield break;
        }

        var handle = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template($"Assets/Res/{assetPath}.template", handle);
        if (!handle.obj_.IsAlive())
            yield break;
        var mark = handle.obj_.AddComponent<PoolSceneObject>();
        (mark.poolType, mark.key) = (poolType, key);
        TemplateCopy.Mark(handle.obj_);
        wrapper.obj = Prepare(handle.obj_);
    }

    /// <summary>Rents an object, or creates one, and passes it to the callback; null after a failure.</summary>
    public IEnumerator LoadTemplate(string assetPath, ObjCachePoolType poolType, string? key, Action<object?>? callback)
    {
        var wrapper = new ObjectWrapper();
        yield return StartRoutine(LoadTemplate(assetPath, poolType, key, wrapper));
        callback?.Invoke(wrapper.obj);
    }

    public void LoadTemplateAsync(string assetPath, ObjCachePoolType poolType, string? key, Action<object?>? callback) =>
        StartRoutine(LoadTemplate(assetPath, poolType, key, callback));

    /// <summary>Rents a free object, still inactive; null if there is none.</summary>
    public SceneObject? LoadFromCache(ObjCachePoolType poolType, string? key)
    {
        if (Pool(poolType, nameof(LoadTemplate))?.try_hit_cache(key) is not SceneObject known)
            return null;
        known.Transform.SetParent(null);
        ModelNodes.ClearTrails(known);
        return known;
    }

    /// <summary>Returns an object to its pool. If it belongs to no pool, or the pool is full, it is destroyed.</summary>
    public void RecycleTemplate(SceneObject? obj, ObjCachePoolType poolType, string key)
    {
        if (!obj.IsAlive())
            return;
        if (obj.GetComponent<PoolSceneObject>() is null || Pool(poolType, nameof(RecycleTemplate)) is not { } pool)
        {
            DestroyNow(obj);
            return;
        }

        PutAway(obj, poolType);
        if (!pool.add_cache(key, obj))
            CacheReleaseHandlerTemplate(obj);
    }

    /// <summary>Puts an object under a pool's root, inactive, with its original scale and renderers. The pool does not rent it out.</summary>
    internal void PutAway(SceneObject obj, ObjCachePoolType poolType) => TemplateCopy.PutAway(obj, _pools[poolType].get_root_node);

    public static void CacheReleaseHandlerTemplate(object? obj)
    {
        if (obj is not SceneObject template || !template.IsAlive())
            return;
        if (template.GetComponent<PoolSceneObject>() is { } mark)
            mark.DeleteByPool = true;
        Destroy(template);
    }

    private static SceneObject Prepare(SceneObject obj)
    {
        obj.Transform.Position = _firstPlace;
        ModelNodes.ClearTrails(obj);
        return obj;
    }
}
