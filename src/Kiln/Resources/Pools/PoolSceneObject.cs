using Hearth;

namespace zr;

/// <summary>Marks an object that belongs to a pool, and notifies the pool if it is destroyed elsewhere.</summary>
[ScriptVisible]
public class PoolSceneObject : Behaviour
{
    public ObjCachePoolType poolType;
    public string key = "";

    /// <summary>The pool itself is destroying the object.</summary>
    public bool DeleteByPool;

    public bool DestroyFromApplicationQuit;

    public void OnDestroy()
    {
        if (DeleteByPool)
            return;
        if (!DestroyFromApplicationQuit)
            GameDebug.Log($"you should recycle this object from objcache pool {Name}");
        if (ObjCachePoolMgr.Instance is { } pools)
            pools.RemoveFromCachePool(poolType, key, SceneObject);
    }

    /// <summary>Runs after the pool has set the key.</summary>
    protected override void OnStart() => SceneObject.GetComponent<AnimationController>()?.RegisterHitEvents(key);

    protected override void OnApplicationQuit() => DestroyFromApplicationQuit = true;

    protected override void OnDestroyed() => OnDestroy();
}
