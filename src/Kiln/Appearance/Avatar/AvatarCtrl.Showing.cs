using Hearth;

namespace zr;

/// <summary>A change of visibility that is still to be carried out.</summary>
public enum VisibleDirty
{
    NONE = 0,
    VISIBLE = 1,
    INVISIBLE = 2,
}

/// <summary>Controls whether the model is drawn, and on which layers.</summary>
public partial class AvatarCtrl
{
    /// <summary>Stands for the usual layers of the owner's kind.</summary>
    private const int OwnLayers = -1;

    private bool _isVisible;
    private VisibleDirty _pendingVisibility;

    /// <summary>False until the first figure is complete, and on its mount if it rides.</summary>
    private bool _hasAppeared;

    /// <summary>Whether loaded objects are drawn at once.</summary>
    internal bool IsDrawn => _isVisible && IsComplete;

    /// <summary>A new figure is not drawn before it is complete, nor is a rider before his mount.</summary>
    private bool IsComplete =>
        (_hasAppeared || !ModelIsLoading) && mOwner is not ClientRider { RideParentActor.mAvatarCtrl.IsComplete: false };

    private int ParentLayer => _parent.IsAlive() ? _parent.Layer : Layers.Default;

    public bool IsModelVisible() => _isVisible;

    public void SetVisible(bool visible)
    {
        _pendingVisibility = visible ? VisibleDirty.VISIBLE : VisibleDirty.INVISIBLE;
        RiderAvatar?.SetVisible(visible);
    }

    public void UpdateVisibleState()
    {
        if (_pendingVisibility != VisibleDirty.NONE)
            ShowModel(_pendingVisibility == VisibleDirty.VISIBLE);
        _pendingVisibility = VisibleDirty.NONE;
    }

    /// <summary>Shows the model, or has it shown as soon as it is complete.</summary>
    public void VisibleModel()
    {
        _isVisible = true;
        if (!IsComplete)
            return;
        SetSceneObjectVisible(_parent, true);
        SetAllFlyItemSceneObjectVisiable(true);
    }

    public void InVisibleModel()
    {
        _isVisible = false;
        if (!_parent.IsAlive())
            return;
        EnableRenderers(_parent, false);
        SetAllFlyItemSceneObjectVisiable(false);
    }

    public void SetSceneObjectVisible(SceneObject? obj, bool visible)
    {
        if (!obj.IsAlive())
            return;
        EnableRenderers(obj, visible);
        ResetTrails(obj);
    }

    public void ResetTrails(SceneObject? obj) => ModelNodes.ClearTrails(obj);

    /// <param name="layer">-1 for the owner's usual layers.</param>
    public void SetLayer(int layer)
    {
        if (!_model.IsAlive() || mOwner is null)
            return;
        var (actorLayer, modelLayer) = LayersFor(layer);
        _parent?.Layer = actorLayer;
        _model.Layer = modelLayer;
        SetRenderLayer(_model, modelLayer, ignoreMatReplace: true, castShadow: true);
        SetAllFlyItemRenderLayer(modelLayer);
        SetRenderLayer(_plane.Object, modelLayer, ignoreMatReplace: false, castShadow: false);
    }

    /// <summary>Puts the object itself on the model's layer, and the renderers below it on the actor's.</summary>
    public void SetLayer(SceneObject? obj, int layer)
    {
        if (!obj.IsAlive())
            return;
        var (actorLayer, modelLayer) = LayersFor(layer);
        obj.Layer = modelLayer;
        SetRenderLayer(obj, actorLayer, ignoreMatReplace: false, castShadow: true);
    }

    /// <param name="ignoreMatReplace">Makes only renderers with the tag "MatReplace" cast a shadow.</param>
    public void SetRenderLayer(SceneObject? obj, int layer, bool ignoreMatReplace, bool castShadow)
    {
        if (!obj.IsAlive())
            return;
        foreach (var renderer in obj.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            var node = renderer.SceneObject;
            node.Layer = layer;
            if (castShadow && (!ignoreMatReplace || node.Tag == MaterialEffectCtrl.Tag))
                ShadowOf(node).SetLayer(layer);
        }
    }

    private static void EnableRenderers(SceneObject obj, bool enabled)
    {
        foreach (var renderer in obj.GetComponentsInChildren<Renderer>())
        {
            if (renderer.Enabled != enabled)
                renderer.Enabled = enabled;
        }
    }

    private static void DestroyShadows(SceneObject obj)
    {
        foreach (var shadow in obj.GetComponentsInChildren<ShadowCull>(includeInactive: true))
            EngineObject.DestroyNow(shadow);
    }

    private void ShowModel(bool visible)
    {
        if (visible)
            VisibleModel();
        else
            InVisibleModel();
    }

    private (int Actor, int Model) LayersFor(int layer) =>
        layer != OwnLayers ? (layer, layer) : (mOwner?.GetLayer() ?? Layers.Default, mOwner?.GetModelLayer() ?? Layers.Default);

    private ShadowCull ShadowOf(SceneObject node)
    {
        if (node.GetComponent<ShadowCull>() is { } known)
            return known;
        var shadow = node.AddComponent<ShadowCull>();
        shadow.Init(mOwner);
        return shadow;
    }
}
