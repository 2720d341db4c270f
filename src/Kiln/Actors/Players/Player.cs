/*
 * Holds what local and remote players share: battle state, name plate, PK mode and the link to
 * followers. A hit with a known source goes from Beattacked to OnBattleTrigger, which starts or
 * restarts one timer; OnBattleTimeOut ends the state when no time remains. Moves over a long
 * distance, death and revival are passed on to the followers after the base class has handled
 * them. Subclasses extend these steps and rely on the base calls for the shared part.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>A figure in the shape of a player: it stays in battle for a while after a hit, and has followers.</summary>
[ScriptVisible]
public partial class Player : Actor
{
    private const float BattleTick = 1000;

    /// <summary>
    /// Null until the first hit and again after Destroy.
    /// </summary>
    private Utils.Timer? _battleTimer;

    /// <summary>Milliseconds in battle after the last hit.</summary>
    public static uint ExitBattleStateTime => GameConstHelper.GetUint("GAME_BATTLE_STATE_TIME_CLIENT");

    public override bool AutoActiveTextName => InstanceManager.Instance.InstanceSubType != GameConst.WAR_SUBTYPE_BATTLE_FIELD;

    /// <summary>Sets whether the plate shows the PvP health bar.</summary>
    public virtual bool OpenPVPBlood
    {
        set
        {
            // An unchanged value is skipped, which spares the plate a new style; without a plate
            // the value is lost.
            if (NamePlate?.DataStyleInfo is { } style && style.IsShowBar != value)
                ShowBar(value);
        }
    }

    /// <summary>Whether to show the health bar, by the PvP rules or because the instance shows all bars.</summary>
    protected bool WantsHpBar => PKModeManagerEx.Instance.CanShowPVPBlood(this) || SceneHelp.Instance.ForceShowHpBar;

    public override bool IsPlayer() => true;

    public override bool CanBeChoosed() => true;

    public override void InitBehaviors()
    {
        AddBehavior(new PKModeBehavior(this));
        base.InitBehaviors();
    }

    public override void AfterCreate()
    {
        base.AfterCreate();
        mFollowUnitCtrl?.CreateAllTypeFollowActor();
    }

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        // A player who is already riding when his model arrives is mounted now. A subclass's own
        // work in OnResLoaded follows this.
        if (MountSkinId != 0 && RideState)
            mRideCtrl!.Ride(false, null);
        UpdatePKIconImpl();
        // Two calls are needed: TEAM and PEAK combined in one would update only the team icon.
        SetHeadIcons(EHeadIcon.TEAM);
        SetHeadIcons(EHeadIcon.PEAK);
        if (IsLocalPlayer)
            UpdateEscortNPC();
    }

    public override void Destroy()
    {
        base.Destroy();
        DestroyEscortNPC();
        // A timer left running would go on calling OnBattleTimeOut on a destroyed player.
        _battleTimer?.Destroy();
        _battleTimer = null;

        // Notifies nobody: the actor's events have ended.
        InBattleStatus = false;
        FinishPickUpEffect();
    }

    public override void SetPosition(Vector3 pos)
    {
        // The distance is taken from Position after the base call, not from the argument, so it
        // measures the move actually made.
        var before = Position;
        base.SetPosition(pos);

        // Over a shorter distance, followers walk.
        if (Vector3.Distance(before, Position) > ActorHelper.FurthestFollower)
            mFollowUnitCtrl?.CtrlAllFollowActor(FollowUnitCtrl.E_FollowActorCtrlType.SetToOwnerPosition);
    }

    public override bool Kill()
    {
        var died = base.Kill();
        // Followers are told and the event is fired whatever the base returned; that result only
        // goes back to the caller.
        mFollowUnitCtrl?.CtrlAllFollowActor(FollowUnitCtrl.E_FollowActorCtrlType.Kill);
        ClientEventMgr.FireWith(ClientEvent.CE_PLAYERDEAD, UID);
        return died;
    }

    public override bool Relive()
    {
        var revived = base.Relive();
        mFollowUnitCtrl?.CtrlAllFollowActor(FollowUnitCtrl.E_FollowActorCtrlType.Relive);
        return revived;
    }

    public override void Beattacked(Damage dam)
    {
        base.Beattacked(dam);
        // Damage without a source does not start the battle state.
        if (dam.src is not { } source)
            return;

        // Covers the local player hitting somebody else; LocalPlayer.Beattacked covers the
        // opposite direction.
        if (source.IsLocalPlayer && !source.IsDead() && !IsLocalPlayer)
            PKModeManagerEx.Instance.IsPVPBattleState = true;
        OnBattleTrigger();
    }

    public override void OnBattleTrigger()
    {
        base.OnBattleTrigger();
        // A hit during battle extends it rather than adding a second timer. With a time of 5000,
        // hits at 0 and 3000 milliseconds end the battle at about 8000. A timer that has run out
        // is replaced, not reset.
        if (_battleTimer is { IsDead: false })
            _battleTimer.Reset(ExitBattleStateTime);
        else
            _battleTimer = new Utils.Timer(ExitBattleStateTime, false, BattleTick, OnBattleTimeOut);
        InBattleStatus = true;
    }

    /// <param name="remain">Milliseconds.</param>
    public virtual void OnBattleTimeOut(float remain)
    {
        if (remain <= 0)
            InBattleStatus = false;
    }

    public PKModeBehavior? GetPKModeBehavior() => GetBehavior<PKModeBehavior>();

    public void UpdatePKMode(ulong mBitStates) => GetPKModeBehavior()?.UpdatePKMode(mBitStates);

    public void SetPKMode(uint new_pk_mode) => GetPKModeBehavior()?.SetPKMode(new_pk_mode);

    /// <summary>
    /// A player without the behavior counts as peaceful.
    /// </summary>
    public uint GetPKMode() => GetPKModeBehavior()?.PkModeType ?? PeaceMode;

    /// <summary>Updates one kind of icon per call; the team's comes first.</summary>
    public override void SetHeadIcons(EHeadIcon icon_type)
    {
        if (NamePlate is not { } plate)
            return;

        if ((icon_type & EHeadIcon.TEAM) != 0)
        {
            var sprite = TeamSprite();
            // An empty name hides the icon, so a player who has left the team loses his.
            plate.ShowTeamIcon(sprite, sprite.Length > 0);
        }
        else if ((icon_type & EHeadIcon.PEAK) != 0)
        {
            plate.ShowPeakTeamIcon(TransferHelper.IsPeak(Level, TransferLv));
        }
    }

    /// <summary>
    /// IsEnemyRelation must be set in the style before this call, as it decides between the enemy's
    /// and the friend's bar. The local player's own bar ignores it.
    /// </summary>
    public void SetShowBar(UI3DText.StyleInfo info, bool is_show_bar)
    {
        info.IsShowBar = is_show_bar;
        info.HpBarName = IsLocalPlayer ? UI3DText.LocalPlayerHpName : info.IsEnemyRelation ? UI3DText.EnemyHpName : UI3DText.FriendHpName;
    }

    public void UpdatePVPBlood() => UpdatePKIconImpl();

    /// <summary>Does nothing; kept for scripts.</summary>
    public void RefreshPVPBlood()
    {
    }

    protected void ShowBar(bool show)
    {
        if (NamePlate is not { } plate || plate.DataStyleInfo is not { } style)
            return;

        // Changes the plate's existing style object in place and then applies it again, so the
        // other style settings stay.
        SetShowBar(style, show);
        plate.SetStyle(style);
    }

    /// <summary>The team icon; empty for players outside the local player's team.</summary>
    private string TeamSprite()
    {
        // Either of the two ids may match. Leadership is tested first, so a leader who is also
        // listed as a member gets the leader's icon.
        var team = TeamManager.Instance;
        if (team.IsLeader(UID.obj_idx) || team.IsLeader(UID.real_obj_idx))
            return "Mainwindow@TeamWindow@LeaderTag";
        return team.IsMember(UID.obj_idx) || team.IsMember(UID.real_obj_idx) ? "Mainwindow@TeamWindow@LeaderTag2" : "";
    }
}
