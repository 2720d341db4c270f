using Hearth;
using zr;

/// <summary>Base of every unit in the world: it owns controllers, behaviours and a state machine, and drives them.</summary>
/// <remarks>
/// The actor manager calls <see cref="OnCreate"/>, then <see cref="AfterCreate"/> once the model's parent exists. The
/// appearance calls <see cref="OnModelChanged"/> for each model, and <see cref="OnResLoaded"/> for the first one and for
/// those taken over from another actor. A destroyed actor has no parts and never comes back.
/// </remarks>
[ScriptVisible]
public partial class Actor : IControlDelegate
{
    /// <summary>The update mask of a frozen actor.</summary>
    public const uint FreezeFlag = ~(DBActor.UF_ACTION | DBActor.UF_ANIMATION | DBActor.UF_AI);

    private readonly EventCtrl _events = new();
    private uint _updateFlag = DBActor.UF_ALL;
    private bool _isFrozen;
    private float _freezeTime;

    public bool IsDestroy { get; private set; }

    /// <summary>Whether the first model has loaded.</summary>
    public bool IsResLoaded { get; private set; }

    /// <summary>Excludes the actor from all updates.</summary>
    public bool NoUpdate { get; set; }

    /// <summary>Whether the actor manager has dropped the actor, whose destruction may still wait for a model to load.</summary>
    internal bool IsForgotten { get; set; }

    public virtual bool IsLocalPlayer => false;

    public virtual bool IsBoss() => false;

    public virtual bool IsMonster() => false;

    public virtual bool IsPet() => false;

    public virtual bool IsMercenary() => false;

    /// <summary>False for the people of a map, although their class derives from the players'.</summary>
    public virtual bool IsPlayer() => false;

    public virtual bool IsNpc() => false;

    public virtual bool IsClientModel() => false;

    /// <summary>Whether the actor is a model in a window.</summary>
    public virtual bool IsUIModel() => mCreateInfo is { IsUIModel: true };

    public bool IsHighDefaultRes() => mCreateInfo is { IsHighDefaultRes: true };

    /// <remarks>The update mask is read again before each step, since a step may freeze the actor.</remarks>
    public virtual void Update()
    {
        if (NoUpdate)
            return;

        mAvatarCtrl?.Update();
        mRideCtrl?.Update();
        UpdateFreeze();
        if (!IsDead())
            UpdateLiving();

        if (NeedUpdate(DBActor.UF_ACTION))
            ActorMachine?.Update();
        if (NeedUpdate(DBActor.UF_BATTLESTATE))
            _battleState?.UpdateBattleState();

        CDCtrl?.Update();
        m_MatEffectCtrl?.Update();
        mActorPerformCtrl?.Update();
        for (var i = 0; i < _steppedBehaviors.Count; i++)
            _steppedBehaviors[i].Update();
    }

    public virtual void LateUpdate()
    {
        for (var i = 0; i < _steppedBehaviors.Count; i++)
            _steppedBehaviors[i].LateUpdate();
    }

    /// <param name="flag">The UF bits of <see cref="DBActor"/>.</param>
    public void SetUpdateFlag(uint flag)
    {
        _updateFlag = flag;
        AnimationCtrl?.Pause(!NeedUpdate(DBActor.UF_ANIMATION));
    }

    public bool NeedUpdate(uint bits) => (_updateFlag & bits) != 0;

    /// <summary>Replaces the update mask for some seconds.</summary>
    public void Freeze(float time, uint flag)
    {
        SetUpdateFlag(flag);
        _freezeTime = Math.Max(time, 0);
        _isFrozen = true;
    }

    /// <summary>Replaces the update mask until the next update.</summary>
    public void Freeze(uint flag) => Freeze(0, flag);

    public void UnFreeze()
    {
        _isFrozen = false;
        _freezeTime = 0;
        SetUpdateFlag(DBActor.UF_ALL);
    }

    public void SubscribeActorEvent(ActorEvent e, EventCtrl.EventProcessFunc handler)
    {
        if (!IsDestroy)
            _events.SubscribeEvent((int)e, handler);
    }

    public void UnsubscribeActorEvent(ActorEvent e, EventCtrl.EventProcessFunc handler) => _events.UnSubscribeEvent((int)e, handler);

    public void UnsubscribeAllActorEvent(ActorEvent e) => _events.UnSubscribeAllEvent((int)e);

    public void FireActorEvent(ActorEvent e, CEventBaseArgs? args = null) => _events.FireEvent((int)e, args);

    public void NotifyTriggerEnter(Collider other) => OnTriggerEnter(other);

    public void NotifyTriggerExit(Collider other) => OnTriggerExit(other);

    public virtual void OnTriggerEnter(Collider other)
    {
    }

    public virtual void OnTriggerExit(Collider other)
    {
    }

    public virtual void OnBecomeVisible(bool bVisible)
    {
    }

    /// <summary>Called when the model is hidden and only the name stays visible.</summary>
    public virtual void OnBecomeNameVisible()
    {
    }

    private void UpdateFreeze()
    {
        if (!_isFrozen)
            return;

        _freezeTime -= Application.Clock.Delta;
        if (_freezeTime <= 0)
            UnFreeze();
    }

    private void UpdateLiving()
    {
        mClimbCtrl?.Update();
        if (NeedUpdate(DBActor.UF_ATTACK))
            AttackCtrl?.Update();
        if (NeedUpdate(DBActor.UF_BEATTACK))
            BeattackedCtrl?.Update();
        if (NeedUpdate(DBActor.UF_MOVE))
            MoveCtrl?.Update();
        if (NeedUpdate(DBActor.UF_BUFF))
            BuffCtrl?.Update();
        if (NeedUpdate(DBActor.UF_AI))
            _ai?.Update();
        if (NeedUpdate(DBActor.UF_SKILL))
            _curSkill?.Update();
    }
}
