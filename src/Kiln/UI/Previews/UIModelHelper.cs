/*
 * Runs a window model's life from load to return. Each public load calls Release first and then
 * hands over to the base class, which calls SetUp when the model arrives and Reveal when its first
 * clip begins, or at once if it has none. The canvas found through RenderqueueComponent decides
 * whether an arriving model is accepted, and which order its effects and mirror get. _layer is
 * shared by the renderers, light, mirror and camera mask, and changes when the window's alpha
 * does.
 */
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>Loads a model into a window, where the interface's camera draws it in the order of the window's canvas.</summary>
/// <remarks>Its object also needs a <see cref="RenderqueueComponent"/> that follows that canvas.</remarks>
[ScriptVisible]
public partial class UIModelHelper : UIModelHost
{
    /// <summary>The renderers' original sorting orders.</summary>
    private readonly List<(Renderer Renderer, int Order)> _orders = [];
    /// <summary>
    /// Kept across models, so one that arrives while the window is faded out is not revealed until
    /// the alpha event restores the layer.
    /// </summary>
    private int _layer = Layers.UIPreview;

    public UIModelHelper Instance => this;

    protected override bool IsShowing => WindowCanvas is { Enabled: true };

    private Canvas? WindowCanvas => GetComponent<RenderqueueComponent>()?.targetPanel;

    /// <param name="assetPath">The template's path, as the object pool expects it.</param>
    public void LoadTemplateAsync(string assetPath, Action<SceneObject>? loaded)
    {
        // Must come first: Release sets the load key to 0, so running it after LoadTemplate would
        // cancel the new load.
        Release();
        LoadTemplate(assetPath, loaded);
    }

    /// <summary>Loads any actor from the actor table.</summary>
    public UnitID? LoadTemplateAsync(uint actorId, Action<Actor>? loaded) =>
        Replace(loaded, done => ClientModel.CreateClientModelByActorIdForLua(actorId, done, isUIModel: true));

    /// <summary>Loads a copy of an actor in the world.</summary>
    public UnitID? LoadTemplateAsync(Actor actor, Action<Actor>? loaded, bool updateWithRawActor, bool isUIModel) =>
        Replace(loaded, done => ClientModel.CreateClientModelByCloneForLua(actor, done, updateWithRawActor, isUIModel, null));

    /// <summary>Loads a player assembled from parts.</summary>
    public UnitID? LoadTemplateAsync(
        uint typeId, uint uid, LuaTable? models, LuaTable? fashions, LuaTable? suitEffects, Action<Actor>? loaded, LuaTable? noShowParts) =>
        Replace(loaded, done => CreatePlayer(typeId, uid, models, fashions, suitEffects, done, noShowParts));

    public void Unspawn() => Release();

    public void SetLayer(string layer) => SetLayer(Layers.IndexOf(layer));

    public void UpdateOrder()
    {
        if (GetComponent<RenderqueueComponent>() is not { } sorter)
            return;
        sorter.LastIncreaseOrder = -1;
        if (m_EnabledReflection)
            SetReflectionOrder();
        UpdateActionEffectOrder();
    }

    public override void UpdateActionEffectOrder()
    {
        base.UpdateActionEffectOrder();
        if (PlaysActionEffects && WindowCanvas is { } canvas)
            EffectPlayer?.mOrder = canvas.SortingOrder;
    }

    /// <param name="loaded">Called with each effect of the clip.</param>
    public void PreLoadAnimEffectRes(string animation, Action<SceneObject>? loaded)
    {
        foreach (var trigger in EffectPlayer?.TriggerSettings ?? [])
        {
            if (trigger?.Animation?.Name == animation)
                EffectPlayer!.PreLoadSkillEffect(trigger, loaded);
        }
    }

    public override void DEBUGRefresh()
    {
        base.DEBUGRefresh();
        SwitchLight(m_OnLighting);
        // SwitchLight tunes only a light it creates, so an existing one needs this to take over
        // changed fields.
        if (m_OnLighting)
            TuneLight();
        UpdateReflect();
    }

    protected override void OnCreated() =>
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.WND_CANVAS_ALPHA_CHANGE, WndCanvasAlphaChange);

    protected override void OnDestroyed()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.WND_CANVAS_ALPHA_CHANGE, WndCanvasAlphaChange);
        base.OnDestroyed();
    }

    protected override void SetUp(SceneObject model)
    {
        // Recorded before UpdateOrder resets the sorter, so that Release can put back the orders
        // the model came with.
        _orders.AddRange(Renderers.Select(renderer => (renderer, renderer.SortingOrder)));
        Holder ??= PreviewObjects.NewChild("NewModelGo", Transform);
        SwitchLight(m_OnLighting);
        // Needs the holder, which is made once and reused. UpdateReflect in turn needs the model
        // seated, as it reads its world position.
        Seat();
        UpdateOrder();
        UpdateReflect();
    }

    protected override void Reveal()
    {
        if (!m_ModelGo.IsAlive() || _layer == Layers.Hide)
            return;
        SetLayer(_layer);
        UIMainCtrl.MainCam?.CullingMask |= Layers.MaskOf(_layer);
    }

    protected override void Release()
    {
        SwitchLight(false);
        // Must precede base.Release, which gives the model back. The mirror can go afterwards,
        // since it is found by _planeId and not by the model.
        foreach (var (renderer, order) in _orders)
            renderer.SortingOrder = order;
        _orders.Clear();
        base.Release();
        DestroyReflection();
    }

    private UnitID? Replace(Action<Actor>? loaded, Func<Action<Actor>, UnitID?> create)
    {
        Release();
        return LoadActor(loaded, create);
    }

    private void SetLayer(int layer)
    {
        _layer = layer;
        foreach (var renderer in Renderers)
        {
            // Shadow projectors keep their layer here; the base class puts them on the default
            // layer at release.
            if (renderer.IsAlive() && !renderer.Name.Contains(ShadowProjectorName, StringComparison.Ordinal))
                renderer.SceneObject.Layer = layer;
        }
    }

    /// <summary>A canvas group does not fade models, so they are hidden with their window.</summary>
    private void WndCanvasAlphaChange(CEventBaseArgs? args)
    {
        if (args is not CEventEventParamArgs { Values: [string window, int alpha] } || window != WindowCanvas?.Name)
            return;
        // Alpha is a whole number here, so 0 hides and 1 or more shows. After hiding, Reveal
        // returns at once; after showing, it also opens the camera's mask to the layer.
        SetLayer(alpha < 1 ? Layers.Hide : Layers.UIPreview);
        Reveal();
    }
}
