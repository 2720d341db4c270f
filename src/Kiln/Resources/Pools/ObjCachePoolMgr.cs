using Hearth;

namespace zr;

/// <summary>Pools of reusable objects: copies of templates, and plain objects.</summary>
[ScriptVisible]
public sealed partial class ObjCachePoolMgr : Behaviour
{
    private const float UpdateSeconds = 5;

    private readonly Dictionary<ObjCachePoolType, ObjectCachePool> _pools = [];

    static ObjCachePoolMgr() => Kiln.Singletons.Register(() => Instance = null);

    public static ObjCachePoolMgr? Instance { get; private set; }

    protected override void OnCreated()
    {
        Instance = this;
        CreatePools();
        CallRepeatedly(nameof(UpdateCachePool), UpdateSeconds, UpdateSeconds);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Rents a plain object, or returns null.</summary>
    public T? TryLoadHostObject<T>(ObjCachePoolType poolType, string? key) where T : class =>
        key is null ? null : Pool(poolType, nameof(TryLoadHostObject))?.try_hit_cache(key) as T;

    /// <summary>Returns a plain object to a pool; if the pool is full, the caller keeps it.</summary>
    public void RecycleHostObject(object? obj, ObjCachePoolType poolType, string key)
    {
        if (obj is null)
            GameDebug.LogError($"ObjCachePoolMgr::RecycleHostObject recycle  an  null sceneobject you may repeat recycle, pool key {key}");
        else
            Pool(poolType, nameof(RecycleHostObject))?.add_cache(key, obj);
    }

    /// <summary>Removes an object from a pool without destroying it.</summary>
    public void RemoveFromCachePool(ObjCachePoolType poolType, string key, object obj) =>
        _pools.GetValueOrDefault(poolType)?.remove_from_cache(key, obj);

    /// <summary>Empties the pools of the ending scene. Models of windows, behaviour trees and state machines stay.</summary>
    public void OnDestroyScene(bool clearUI)
    {
        ClearCachePool(ObjCachePoolType.JSON, false);
        ClearCachePool(ObjCachePoolType.ACTOR, true);
        ClearCachePool(ObjCachePoolType.NPC, true);
        ClearCachePool(ObjCachePoolType.MONSTER, true);
        ClearCachePool(ObjCachePoolType.SMALL_TEMPLATE, true);
        ClearCachePool(ObjCachePoolType.SFX, true);
        ClearCachePool(ObjCachePoolType.UI_TEMPLATE, clearUI);
        ClearCachePool(ObjCachePoolType.DROP_TEMPLATE, true);
    }

    public void ClearCachePool(ObjCachePoolType poolType, bool includeRented) =>
        _pools.GetValueOrDefault(poolType)?.clear_all_cache(includeRented);

    public void UpdateCachePool()
    {
        foreach (var pool in _pools.Values)
            pool.update();
    }

    private void CreatePools()
    {
        var root = new SceneObject("PoolRoot") { KeptAcrossScenes = true };
        root.SetActive(false);
        var actors = Child(root, "PoolActor");
        var smalls = Child(root, "PoolSmallTemplate");
        var effects = Child(root, "PoolSFX");
        var windows = Child(root, "PoolUITemplate");
        var drops = Child(root, "PoolDropTemplate");

        var assets = new CacheReleaser();
        assets.register_release(static obj => DestroyNow(obj as Asset));
        var templates = new CacheReleaser();
        templates.register_release(CacheReleaseHandlerTemplate);

        // Maximum of objects, limit to which it may grow, idle seconds, releaser of the objects, and parent of the free ones.
        _pools[ObjCachePoolType.JSON] = new(16, 32, 10, assets, null);
        _pools[ObjCachePoolType.AIJSON] = new(16, 32, 120, assets, null);
        _pools[ObjCachePoolType.AI] = new(128, 256, 120, null, null);
        _pools[ObjCachePoolType.MACHINE] = new(256, 512, 60, null, null);
        _pools[ObjCachePoolType.STATE] = new(1024, 2048, 60, null, null);
        _pools[ObjCachePoolType.SMALL_TEMPLATE] = new(128, 256, 10, templates, smalls);
        _pools[ObjCachePoolType.UI_TEMPLATE] = new(50, 100, 60, templates, windows);
        _pools[ObjCachePoolType.DROP_TEMPLATE] = new(50, 100, 180, templates, drops);
        _pools[ObjCachePoolType.NPC] = new(3, 3, 30, templates, actors);
        _pools[ObjCachePoolType.MONSTER] = new(3, 3, 30, templates, actors);
        _pools[ObjCachePoolType.UI_MODEL] = new(6, 6, 30, templates, actors);
        _pools[ObjCachePoolType.ACTOR] = new(25, 50, 60, templates, actors);
        _pools[ObjCachePoolType.SFX] = new(50, 100, 60, templates, effects);
    }

    private static SceneObject Child(SceneObject root, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(root.Transform);
        return child;
    }

    /// <summary>Null for a kind without a pool, after logging an error that names the operation.</summary>
    private ObjectCachePool? Pool(ObjCachePoolType type, string operation)
    {
        if (_pools.TryGetValue(type, out var pool))
            return pool;
        GameDebug.LogError($"ObjCachePoolMgr::{operation} pool type {type} is not defined!");
        return null;
    }
}
