using Hearth;
using zr;

/// <summary>Moves a part of a model to the shadow projector's layer while its actor has a real shadow.</summary>
public class ShadowCull : Behaviour
{
    private WeakRef<Actor>? _actor;
    private int _layer;

    public void Init(Actor? actor = null)
    {
        if (actor is null)
            return;
        Unsubscribe();
        _actor = new WeakRef<Actor>(actor);
        actor.SubscribeActorEvent(Actor.ActorEvent.SHADOW_CHANGE, OnShadowChange);
    }

    /// <summary>Sets the layer used without a real shadow.</summary>
    public void SetLayer(int layer)
    {
        _layer = layer;
        Apply(IsRealShadow());
    }

    public bool IsRealShadow() => _actor?.Target?.GetBehavior<ShadowBehavior>() is { RealShadow: true };

    public void OnShadowChange(CEventBaseArgs? args)
    {
        if (this.IsAlive())
            Apply(args?.arg is true);
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void Apply(bool real) => SceneObject.Layer = real ? Layers.ShadowCaster : _layer;

    private void Unsubscribe() => _actor?.Target?.UnsubscribeActorEvent(Actor.ActorEvent.SHADOW_CHANGE, OnShadowChange);
}
