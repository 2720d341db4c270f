/*
 * Chooses which shadow an actor has and keeps a rider's shadow in step with its mount's.
 * InitBehaviors and OnVisibleChange set the type, and LateUpdate turns it into a visible, hidden
 * or newly requested blob. RealShadow tells whether the real shadow is in use at the moment; its
 * changes go out as SHADOW_CHANGE events, which ShadowCull answers by moving model parts to
 * another layer.
 */
using Hearth;

namespace zr;

/// <summary>An actor's shadow: none, a blob, or a place in the projector's picture.</summary>
[ScriptVisible]
public partial class ShadowBehavior(Actor owner) : IActorBehavior(owner)
{
    /// <summary>A rider has a real shadow with the mount, or else none: the mount's blob serves both.</summary>
    public ShadowType ShadowType
    {
        get;
        set
        {
            field = value;
            RiderShadow?.ShadowType = value == ShadowType.REAL_SHADOW ? value : ShadowType.NONE;
        }
    } = ShadowType.FAKE_SHADOW;

    /// <summary>Can be switched on only while the type is that of a real shadow.</summary>
    public bool RealShadow
    {
        get;
        set
        {
            // A request to switch on under another type counts as false, so it also ends a real
            // shadow that is still on.
            var real = value && ShadowType == ShadowType.REAL_SHADOW;
            if (real != field)
            {
                field = real;
                if (mOwner is { IsDestroy: false })
                    mOwner.FireActorEvent(Actor.ActorEvent.SHADOW_CHANGE, new CEventBaseArgs(real));
            }

            // Passes on the raw request, not the result, since the rider checks it against its own
            // type.
            RiderShadow?.RealShadow = value;
        }
    }

    private ShadowBehavior? RiderShadow =>
        mOwner is { IsDestroy: false, mRideCtrl.Rider: { IsDestroy: false } rider } ? rider.GetBehavior<ShadowBehavior>() : null;

    /// <summary>
    /// The hide flag is tested first and so wins even for players; an actor without a row counts as
    /// not hidden.
    /// </summary>
    private ShadowType TypeWhenSeen =>
        mOwner is null || RoleHelp.FindRow(mOwner.ActorId) is { is_hide_shadow: true } ? ShadowType.NONE
        : mOwner.IsPlayer() ? ShadowType.REAL_SHADOW
        : ShadowType.FAKE_SHADOW;

    public override void InitBehaviors()
    {
        mOwner?.SubscribeActorEvent(Actor.ActorEvent.AFTER_CREATE, OnAfterCreate);
        mOwner?.SubscribeActorEvent(Actor.ActorEvent.DEAD, OnDead);
        ShadowType = TypeWhenSeen;
    }

    public override void UnInitBehaviors()
    {
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.AFTER_CREATE, OnAfterCreate);
        mOwner?.UnsubscribeActorEvent(Actor.ActorEvent.DEAD, OnDead);
        base.UnInitBehaviors();
        RecycleFakeShadow();
    }

    public override void LateUpdate()
    {
        if (mOwner?.Trans is null)
            return;
        var blob = ShadowType == ShadowType.FAKE_SHADOW;
        // A loaded blob also stands in for a real shadow while RealShadow is false, and stays
        // hidden while the figure is due.
        if (_blob is not null)
            CommonTool.SetActive(_blob, !mOwner.IsFigureDue && (blob || ShadowType == ShadowType.REAL_SHADOW && !RealShadow));
        else if (blob)
            EnableFakeShadow();
    }

    public void OnVisibleChange(EVisibleMode mode)
    {
        // With only the name visible, a player's REAL_SHADOW becomes FAKE_SHADOW, while NONE stays
        // NONE.
        ShadowType = (mode, TypeWhenSeen) switch
        {
            (EVisibleMode.Visible, var type) => type,
            (EVisibleMode.Name, not ShadowType.NONE) => ShadowType.FAKE_SHADOW,
            _ => ShadowType.NONE,
        };
        // Setting the type does not clear RealShadow, so it is ended here, which also notifies the
        // subscribers.
        if (mode != EVisibleMode.Visible || ShadowType == ShadowType.FAKE_SHADOW)
            RealShadow = false;
    }
}
