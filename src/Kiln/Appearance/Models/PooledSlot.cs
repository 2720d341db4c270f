using System.Collections;
using Hearth;

namespace zr;

/// <summary>Holds at most one object rented from a pool, where the object's path is its key.</summary>
/// <remarks>An object that arrives after the slot has been emptied or refilled is returned at once.</remarks>
internal sealed class PooledSlot
{
    private SceneObject? _object;
    private ObjCachePoolType _pool;
    private string _path = "";

    /// <summary>Counts how often the slot was emptied, so that a load can tell whether its object is still wanted.</summary>
    private int _turn;

    public SceneObject? Object => _object.IsAlive() ? _object : null;

    /// <summary>Rents an object that outlives the scene; the result stays empty on failure.</summary>
    public static IEnumerator Rent(string path, ObjCachePoolType pool, ObjectWrapper result)
    {
        if (ObjCachePoolMgr.Instance is not { } pools)
            yield break;
        yield return pools.LoadTemplate(path, pool, path, result);
        (result.obj as SceneObject)?.KeptAcrossScenes = true;
    }

    /// <summary>Empties the slot and rents another object for it.</summary>
    /// <param name="arrived">Puts the object in its place.</param>
    /// <param name="failed">Called if the object cannot be loaded.</param>
    public IEnumerator Fill(string path, ObjCachePoolType pool, Action<SceneObject> arrived, Action? failed = null)
    {
        Empty();
        var turn = _turn;
        var result = new ObjectWrapper();
        yield return Rent(path, pool, result);
        if (result.obj is not SceneObject rented)
        {
            failed?.Invoke();
        }
        else if (turn != _turn)
        {
            ObjCachePoolMgr.Instance?.RecycleTemplate(rented, pool, path);
        }
        else
        {
            (_object, _pool, _path) = (rented, pool, path);
            arrived(rented);
        }
    }

    public void Empty()
    {
        _turn++;
        ObjCachePoolMgr.Instance?.RecycleTemplate(_object, _pool, _path);
        _object = null;
    }
}
