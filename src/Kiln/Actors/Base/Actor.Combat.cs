/*
 * Turns battle states, hits, death and revival into what an actor can do and what it shows. The
 * queries read _battleState and count a missing one as no state in force. The Enter and Exit
 * methods work in pairs, and leaving a state mostly comes down to Stop. A hit has two separate
 * paths: Beattacked for the actor's reaction, and DoDamage or ShowDamageEffect for the number,
 * which IsShowDamageWord filters. Kill and Relive both reset the battle states before they call on
 * ActorMachine, whose answer decides the result.
 */
using zr;

/// <remarks>Death, hits, and the states that buffs put an actor in.</remarks>
public partial class Actor
{
    public bool IsActorInvisiable => _battleState is { IsActorInvisiable: true };

    public bool IsNoStrike => _battleState is { IsNoStrike: true };

    public bool DisableMoveState => _battleState is { IsMoveDisable: true };

    /// <summary>Whether battle states let the actor walk to a point. A state can prevent it until the actor has reacted to the state's end.</summary>
    internal bool CanFollowPath => _battleState is not { EndsWalks: true };

    public bool IsFreezeState => _battleState is { IsFreezeState: true };

    public bool IsActorBeattackDisable => _battleState is { IsActorBeattackDisable: true } || IsDead();

    /// <summary>Shows the actor for any value above 0; there is no transparency.</summary>
    public float Alpha
    {
        set => mVisibleCtrl?.SetActorVisible(value > 0, VisiblePriority.BUFF_STATE);
    }

    /// <summary>Whether to show a hit's number: for the selected target, guarded people, and fights of the local player and his followers.</summary>
    public static bool IsShowDamageWord(uint attacker, Actor? defender)
    {
        // Without this check, a null defender would equal the null selection of a local player who
        // has none, and would count as the selected target.
        if (defender == null)
            return false;
        if (defender == Game.Instance.GetLocalPlayer()?.CurSelectActor || defender.IsGuardedNpc())
            return true;

        var local = Game.Instance.LocalPlayerID;
        // Until there is a local id, every hit on an actor is shown. Otherwise one side must be
        // the local player or have him as its direct ParentActor: his pet's hit counts, but not
        // that of an actor whose parent is the pet.
        return local == null || attacker == local.obj_idx || defender.UID == local
            || ActorManager.Instance?.GetActor(attacker)?.ParentActor?.UID == local || defender.ParentActor?.UID == local;
    }

    public bool HasBattleState(BattleStatusType type) => _battleState?.HasBattleState(type) ?? false;

    /// <summary>
    /// The table's flag wins over the rest: with CanBeForceAttack set, even an invisible actor or
    /// an NPC can be hit. Death is not looked at here; Beattacked drops hits on the dead itself.
    /// </summary>
    public virtual bool CanBeHited() => CanBeForceAttack || !(IsActorInvisiable || IsNpc() || IsNoStrike);

    public virtual bool CanBeChoosed() => CanBeForceAttack;

    public virtual bool Kill()
    {
        // If the reset sets off exit methods such as ExitFreezeState, their Stop and idle clip
        // come before the death and not on top of it.
        _battleState?.Reset();
        SonActors.Clear();
        mActorPerformCtrl?.OnKill();
        mRideCtrl?.OnKill();
        FireActorEvent(ActorEvent.DEAD);
        if (IsLocalPlayer)
            ClientEventManager<ClientEvent>.Instance.FireEvent(ClientEvent.PLAYER_DEAD, null);
        // Also false if there is no machine, as after Destroy. The events above have been fired in
        // either case.
        return ActorMachine?.Kill() ?? false;
    }

    public virtual bool Relive()
    {
        _battleState?.Reset();
        if (ActorMachine?.Relive() != true)
            return false;

        ApplyMoveSpeedAttributes();
        // Written to the data and not through CurLife and CurMp, so the refill itself fires
        // neither HP_CHANGE nor MP_CHANGE.
        ActorAttribute.HP = ActorAttribute.HPMax;
        ActorAttribute.MP = ActorAttribute.MPMax;
        GetBehavior<ShadowBehavior>()?.InitColor();
        return true;
    }

    public virtual void Beattacked(Damage dam)
    {
        if (IsDead())
            return;

        m_MatEffectCtrl?.BeginHitEffect(dam.HitNodeName);
        ActorMachine?.BeattackState(dam);
        _ai?.BeAttack(dam);
        FireActorEvent(ActorEvent.BEATTACK);
        if (IsLocalPlayer)
            ClientEventManager<ClientEvent>.Instance.FireEvent(ClientEvent.PLAYER_BE_ATTACKED, null);
    }

    /// <summary>Called for everything that puts a player in fighting stance; does nothing for other actors.</summary>
    public virtual void OnBattleTrigger()
    {
    }

    public virtual void EnterFreezeState()
    {
        _curSkill?.Interrupt();
        SkillEffectPlayer?.ClearEffects(false);
        // An infinite freeze does not run out, so it lasts until UnFreeze, which ExitFreezeState
        // and Destroy call.
        Freeze(float.PositiveInfinity, FreezeFlag);
        FireActorEvent(ActorEvent.EXITIDLE);
        if (IsLocalPlayer)
            FinishCastingReadyStage();
    }

    public virtual void ExitFreezeState()
    {
        Stop();
        UnFreeze();
        // Idle is started explicitly here, unlike in the other exits. The clip is chosen now, so
        // an actor in fighting stance can get fightidle.
        Play(GetIdleAniOptions());
    }

    public virtual void EnterDizzyState() => BecomeHelpless("stun");

    public virtual void ExitDizzyState() => Stop();

    public virtual void EnterHoldState() => BecomeHelpless("hold");

    public virtual void ExitHoldState() => Stop();

    public virtual void EnterWrapState()
    {
        Stop();
        Play("jingu");
    }

    public virtual void ExitWrapState() => Stop();

    public virtual void EnterSuperState() => RefreshPKMarks();

    public virtual void ExitSuperState() => RefreshPKMarks();

    public virtual void EnterChaosState()
    {
        FireActorEvent(ActorEvent.EXITIDLE);
        AnnounceChaos(true);
    }

    public virtual void ExitChaosState()
    {
        Stop();
        AnnounceChaos(false);
    }

    /// <summary>Queues the rising number for a hit on this actor.</summary>
    public virtual void DoDamage(uint attacker, long value, float showDelay, bool critical, Damage info)
    {
        if (IsShowDamageWord(attacker, this))
            mActorPerformCtrl?.AddDamageFlyItem(attacker, value, showDelay, critical, info);
    }

    public void ShowDamageEffect(
        FightEffectHelp.FightEffectType type, uint attacker, long value = 0, bool showPercent = false, string pushText = "")
    {
        if (IsShowDamageWord(attacker, this))
            mActorPerformCtrl?.ShowDamageEffect(type, attacker, value, showPercent, pushText);
    }

    public void ShowDamageEffectModel(AnimationEffect.ResInitData? data)
    {
        if (data != null && Trans is { } place)
            EffectManager.Instance.AddAnimationEffect(new AnimationEffect(data.Clone(), place.SceneObject, Radius, null));
    }

    public void ShowBuffTip(uint buffId) => mActorPerformCtrl?.ShowBuffTip(buffId);

    /// <summary>Recreates the effects of the actor's buffs for a new model.</summary>
    public virtual void ResetEffect() => BuffCtrl?.ResetAllEffectObj();

    public BindEffectInfo? InitBindEffectInfo(
        uint buffId, string effect, DBBuffSev.BindPos bindPos, bool followTarget, bool autoScale, int maxCount, bool isConnect,
        float scale, Actor? connectActor, string bindBone) =>
        GetBehavior<BindEffectBehavior>()?.InitBindEffectInfo(
            buffId, effect, bindPos, followTarget, autoScale, maxCount, isConnect, scale, connectActor, bindBone);

    private void BecomeHelpless(string animation)
    {
        // Stop goes first, so that it cannot cut off the clip played below.
        Stop();
        FireActorEvent(ActorEvent.EXITIDLE);
        Play(animation);
        if (IsLocalPlayer)
            FinishCastingReadyStage();
    }

    /// <summary>Refreshes the PvP marks; the local player's state affects everybody else's plate.</summary>
    private void RefreshPKMarks()
    {
        if (IsLocalPlayer)
            PKModeManagerEx.Instance.UpdatePKIcons();
        else
            UpdatePKIconImpl();
    }

    /// <summary>
    /// Listeners get the arguments by position: the actor first, then whether it is in chaos now.
    /// </summary>
    private void AnnounceChaos(bool inChaos) =>
        ClientEventMgr.Fire(ClientEvent.CE_ACTOR_SET_CHAOS_MODE, new CEventObjectArgs([this, inChaos]));
}
