/*
 * Keeps one pool per template name, so templates that share a name share the pool of whichever
 * came first. The manager sits on a scene object that is created when Instance is read and no
 * living one exists. Objects leave through GetObjectFromPool and come back through
 * ReturnObjectToPool, which finds their pool by the name in their PoolObject mark.
 */
using Hearth;

/// <summary>Pools of interface objects, by the names of their templates; they are destroyed with the scene.</summary>
[ScriptVisible]
public class UIResourceManager : Behaviour
{
    private static UIResourceManager? _instance;

    private readonly Dictionary<string, Pool> _pools = [];

    static UIResourceManager() => Kiln.Singletons.Register(() => _instance = null);

    public static UIResourceManager Instance => _instance.IsAlive()
        ? _instance
        : _instance = new SceneObject(nameof(UIResourceManager)).AddComponent<UIResourceManager>();

    /// <summary>Creates a pool, unless the template already has one.</summary>
    public void InitPool(SceneObject template, int size, PoolInflationType type = PoolInflationType.DOUBLE)
    {
        if (!_pools.ContainsKey(template.Name))
            _pools.Add(template.Name, new Pool(template.Name, template, SceneObject, size, type));
    }

    /// <param name="autoCreate">Creates a missing pool with this many copies; 0 creates none.</param>
    public SceneObject? GetObjectFromPool(SceneObject template, bool autoActive = true, int autoCreate = 0)
    {
        // The count matters only if the pool is missing, because InitPool leaves an existing one
        // unchanged.
        if (autoCreate > 0)
            InitPool(template, autoCreate, PoolInflationType.INCREMENT);
        return _pools.GetValueOrDefault(template.Name)?.NextAvailableObject(autoActive);
    }

    public void ReturnObjectToPool(SceneObject go)
    {
        // An object without a mark, or whose pool is no longer registered, is left as it is.
        if (go.GetComponent<PoolObject>() is { } mark && _pools.TryGetValue(mark.poolName, out var pool))
            pool.ReturnObjectToPool(mark);
    }

    public void ReturnTransformToPool(Transform? t)
    {
        if (!t.IsAlive())
            return;
        // The object is hidden and detached first, so this happens even if no pool takes it back.
        t.SceneObject.SetActive(false);
        t.SetParent(null);
        ReturnObjectToPool(t.SceneObject);
    }

    public void DestroyPool(SceneObject? template)
    {
        if (template.IsAlive())
            DestroyPool(template.Name);
    }

    public void DestroyPool(string poolName)
    {
        // The holder is found by name below the manager, for example "IconPool" for the pool
        // "Icon". Without a holder the pool stays registered.
        if (!_pools.ContainsKey(poolName) || UICommonTools.FindChild(SceneObject, poolName + "Pool") is not { } holder)
            return;
        Destroy(holder);
        _pools.Remove(poolName);
    }

    protected override void OnDestroyed()
    {
        // An older manager destroyed late must not clear the reference to its successor.
        if (_instance == this)
            _instance = null;
    }
}
