/*
 * Puts a UI3DProgressBar on the actor's model object, only for guarded persons and for monsters
 * that are not bosses. A guarded person gets it from the AFTER_CREATE event, to which the base
 * class subscribes; a monster gets it when a selection event carries its UID. Both ways end in
 * CreateHPComponent, which replaces the old bar and calls OnModelChange to place the new one.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Gives a life bar to a guarded person at once, and to an ordinary beast when it is first selected.</summary>
[ScriptVisible]
public class HPProgressBarBehavior(Actor owner) : HeadBehavior(owner)
{
    private static readonly Vector3 _belowHeadTop = new(0, -0.2f, 0);

    private UI3DProgressBar? _bar;

    public override void InitBehaviors()
    {
        base.InitBehaviors();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SELECTACTOR_CHANGE, OnSelectActorChange);
    }

    public override void UnInitBehaviors()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SELECTACTOR_CHANGE, OnSelectActorChange);
        base.UnInitBehaviors();
        EngineObject.DestroyNow(_bar);
        _bar = null;
    }

    public override void EnableBehaviors(bool enable)
    {
        if (_bar.IsAlive())
            _bar.Enabled = enable;
    }

    public void CreateHPComponent()
    {
        // The && binds tighter than ||, so the boss test limits only monsters; a guarded person
        // passes without it.
        if (mOwner?.GetModelParent() is not { } carrier || !(mOwner.IsGuardedNpc() || mOwner.IsMonster() && !mOwner.IsBoss()))
            return;
        EngineObject.DestroyNow(_bar);
        _bar = carrier.AddComponent<UI3DProgressBar>();
        _bar.SetTargetActor(mOwner);
        UpdateHeadTrans(carrier.Transform);
        OnModelChange(null);
    }

    public void UpdateHeadTrans(Transform? trans) => _bar?.SetHeadTrans(trans);

    public override void OnAfterCreate(CEventBaseArgs? args)
    {
        if (mOwner?.IsGuardedNpc() == true && !_bar.IsAlive())
            CreateHPComponent();
    }

    /// <summary>
    /// An actor of height 2 gets its bar at 1.8.
    /// </summary>
    public override void OnModelChange(CEventBaseArgs? args) => _bar?.HeadOffset = HeadTop + _belowHeadTop;

    public void OnSelectActorChange(CEventBaseArgs? data)
    {
        if (mOwner is null || data.SelectedActor()?.UID.Equals(mOwner.UID) != true)
            return;
        if (!_bar.IsAlive())
            CreateHPComponent();
        // Also turns on a bar that was disabled before. If CreateHPComponent refused the actor,
        // _bar is still null and nothing happens.
        EnableBehaviors(true);
    }
}
