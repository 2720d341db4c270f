using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Base class for behaviours that keep something above an actor's head, and so follow its height.</summary>
[ScriptVisible]
public abstract class HeadBehavior(Actor owner) : IActorBehavior(owner)
{
    /// <summary>Offset from the actor's feet to the top of its head.</summary>
    protected Vector3 HeadTop => new(0, mOwner?.Height ?? 0, 0);

    public override void InitBehaviors()
    {
        mOwner?.SubscribeActorEvent(Actor.ActorEvent.AFTER_CREATE, OnAfterCreate);
        mOwner?.SubscribeActorEvent(Actor.ActorEvent.MODEL_CHANGE, OnModelChange);
        mOwner?.SubscribeActorEvent(Actor.ActorEvent.RES_LOADED_CHANGE, OnModelChange);
    }

    public override void UnInitBehaviors()
    {
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.AFTER_CREATE, OnAfterCreate);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.MODEL_CHANGE, OnModelChange);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.RES_LOADED_CHANGE, OnModelChange);
        base.UnInitBehaviors();
    }

    public abstract void OnAfterCreate(CEventBaseArgs? args);

    public virtual void OnModelChange(CEventBaseArgs? args)
    {
    }
}
