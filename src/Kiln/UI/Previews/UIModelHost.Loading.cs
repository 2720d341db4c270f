using Hearth;
using zr;

/// <remarks>A model comes from the pool of templates, or as an actor created by the client. A model that arrives too late is returned.</remarks>
public abstract partial class UIModelHost
{
    private Action<SceneObject>? _templateLoaded;
    private Action<Actor>? _actorLoaded;
    private string? _poolKey;
    private UnitID? _unit;

    /// <summary>Identifies the current load; 0 if there is none.</summary>
    private long _loadKey;

    /// <summary>Whether the window can show a model now.</summary>
    protected abstract bool IsShowing { get; }

    public static long GetGUID() => BitConverter.ToInt64(Guid.NewGuid().ToByteArray());

    protected static UnitID? CreatePlayer(
        uint typeId, uint uid, LuaTable? models, LuaTable? fashions, LuaTable? suitEffects, Action<Actor> loaded, LuaTable? noShowParts) =>
        ClientModel.CreateClientModelForLua(
            typeId, uid, models, fashions, suitEffects, loaded, noShowParts, isUIModel: true, updateWithRawActor: true, godMainShowModel: false);

    /// <param name="loaded">If null, the callback of the last load is kept.</param>
    protected void LoadTemplate(string assetPath, Action<SceneObject>? loaded)
    {
        _templateLoaded = loaded ?? _templateLoaded;
        var (key, poolKey) = (_loadKey, _poolKey) = (GetGUID(), "UI_" + assetPath);
        ObjCachePoolMgr.Instance?.LoadTemplateAsync(assetPath, ObjCachePoolType.UI_MODEL, poolKey, obj => LodaFinish(obj, key, poolKey));
    }

    /// <param name="loaded">If null, the callback of the last load is kept.</param>
    /// <param name="create">Creates the actor; its argument must be called when the model is loaded.</param>
    protected UnitID? LoadActor(Action<Actor>? loaded, Func<Action<Actor>, UnitID?> create)
    {
        _actorLoaded = loaded ?? _actorLoaded;
        var key = _loadKey = GetGUID();
        return _unit = create(actor => LodaFinish(actor, key));
    }

    /// <summary>Returns the model in its original state, and cancels a load.</summary>
    protected virtual void Release()
    {
        StopAllRoutines();
        _drag.End();
        if (m_ModelGo.IsAlive())
        {
            SwitchEffects(true);
            SetAnimatorCullMode(AnimatorCulling.Completely);
            ResetLayer();
            EndAnimation();
            GiveBack(m_ModelGo);
        }
        if (_unit is not null)
            ActorManager.Instance?.DestroyActor(_unit);

        (m_ModelGo, m_ModelTrans, m_ModelTransChangeFinish) = (null, null, false);
        (_poolKey, _unit, _loadKey) = (null, null, 0);
        _effects.Clear();
        Renderers.Clear();
        ForgetAnimation();
    }

    private static void Recycle(SceneObject obj, ObjCachePoolType pool, string key) =>
        ObjCachePoolMgr.Instance?.RecycleTemplate(obj, pool, key);

    private bool Wants(long key) => this.IsAlive() && key == _loadKey && IsShowing;

    private void LodaFinish(object? loaded, long key, string poolKey)
    {
        if (loaded is not SceneObject model)
            return;
        if (!Wants(key))
        {
            Recycle(model, ObjCachePoolType.UI_MODEL, poolKey);
            return;
        }
        Take(model);
        _templateLoaded?.Invoke(model);
    }

    private void LodaFinish(Actor? actor, long key)
    {
        if (actor?.GetModelParent() is not { } model)
            return;
        if (!Wants(key))
        {
            ActorManager.Instance?.DestroyActor(actor.UID);
            return;
        }
        Take(model);
        _actorLoaded?.Invoke(actor);
    }

    /// <summary>Only pooled templates are returned here: an actor returns its own pieces when it ends.</summary>
    private void GiveBack(SceneObject model)
    {
        if (_poolKey is null)
        {
            model.SetActive(false);
            model.Transform.SetParent(null);
            return;
        }
        foreach (var piece in model.GetComponentsInChildren<PoolSceneObject>().Where(piece => piece.SceneObject != model))
            Recycle(piece.SceneObject, piece.poolType, piece.key);
        Recycle(model, ObjCachePoolType.UI_MODEL, _poolKey);
    }
}
