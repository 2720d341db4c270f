/*
 * Drives this device's own player: its controllers take input and send to the server, and managers
 * elsewhere find it as the local player. InitAOIData and InitCtrl register it and set the roles;
 * AfterCreate and OnResLoaded then bring in stored attributes, camera, mount and AI. Each Update
 * may look for a new target before the base update runs. Battle and PvP flags live in shared
 * managers, not in this object, so Destroy must reset them along with the event subscriptions.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>The actor of this device's player: it obeys the input, and reports its actions to the server.</summary>
[ScriptVisible]
public partial class LocalPlayer : Player
{
    private readonly Subscriptions _events = new();

    /// <summary>Seconds, or units walked, after which a new target is chosen.</summary>
    private float _selectInterval = 3, _selectDistance = 5;

    /// <summary>
    /// Grows only while a target is held outside battle and auto-fighting; IsSelectionDue zeroes it
    /// during a fight.
    /// </summary>
    private float _sinceSelection;
    private Vector3 _placeOfSelection;

    public LocalPlayer()
    {
        // Held in _events so that Destroy can drop the subscriptions with one Clear.
        _events.Add(OnLevelUp, ClientEvent.CE_ACTOR_LEVEL_UPDATE);
        _events.Add(AddOneEnemy, ClientEvent.CE_LOCAL_PLAYER_ADD_ENEMY);
        _events.Add(RefreshMountId, ClientEvent.CE_MOUNT_LOCAL_PLAYER_CHANGED_ID_IN_SCENE);
    }

    public static uint NowCamp => Game.Instance.GetLocalPlayer()?.Camp ?? NoCamp;

    public override bool IsLocalPlayer => true;

    public override uint TeamId => TeamManager.Instance.TeamId;

    public float PrepearAutoSelectSearchRadius { get; private set; } = 10;

    public override bool CanBeChoosed() => false;

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        var game = Game.Instance;
        game.SetLocalPlayer(this);
        game.LocalPlayerAOIInfo = info.AOIPlayer;
        ActorManager.Instance?.PlayerSet[game.LocalPlayerID] = this;
        SkillManager.Instance.InitSkillOwner(this);
    }

    /// <summary>
    /// The controllers are used without a null check, so they must exist once the base call
    /// returns. The constants read here replace the initial values 3, 5 and 10.
    /// </summary>
    public override void InitCtrl()
    {
        base.InitCtrl();
        _selectInterval = GameConstHelper.GetFloat("GAME_BF_PREPEAR_AUTO_SELECT_INTERVAL");
        _selectDistance = GameConstHelper.GetFloat("GAME_BF_PREPEAR_AUTO_SELECT_MOVE_MAX_DIST");
        PrepearAutoSelectSearchRadius = GameConstHelper.GetFloat("GAME_BF_PREPEAR_AUTO_SELECT_SEARCH_RADIUS");
        mVisibleCtrl!.SetActorVisible(true, VisiblePriority.NORMAL);
        AttackCtrl!.SetRole(sends: true, receives: false, takesInput: true);
        BeattackedCtrl!.SetRole(sends: true, receives: true);
        MoveCtrl!.SetRole(sends: true, receives: false, takesInput: true);
    }

    public override void AfterCreate()
    {
        // The four values this actor already carries are written into the stored attributes before
        // those are applied; otherwise applying them could overwrite the actor's values. This
        // comes before the base call, which creates the followers.
        if (LocalPlayerManager.Instance.LocalActorAttribute is { } known)
        {
            (known.Camp, known.GuildName, known.EscortId, known.TransferLv) = (Camp, GuildName, EscortId, TransferLv);
            SetActorAttribute(known);
        }

        base.AfterCreate();
        NameSceneObject("LocalPlayer");
        Game.Instance.CameraControl?.Target = transform;
        SkillManager.Instance.InitSkillOwner(this);
    }

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        if (mRideCtrl?.RemotePlayerShouldRiding() == true)
            mRideCtrl.RideOnArrival();
        ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_CREATED, new CEventActorArgs(this));
        Game.Instance.LocalPlayerRadius = Radius;
        // Either reason suffices: an AI already enabled on this actor, or an instance that is
        // fighting automatically.
        if (GetAIEnable() || InstanceManager.Instance.IsAutoFighting)
            ActiveAI(true);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_MODEL_CHANGE, new CEventActorArgs(this));
    }

    public override void Update()
    {
        if (AttackCtrl is { } attack && IsSelectionDue(attack))
        {
            // Time and place restart before the search, whether or not it finds anybody. If it
            // finds nobody, the missing target alone makes the next frame search again.
            _placeOfSelection = Position;
            _sinceSelection = 0;
            attack.AutoFindTarget(PrepearAutoSelectSearchRadius);
        }
        PKModeManagerEx.Instance.UpdatePVPBattleState();
        PKModeManagerEx.Instance.UpdateEnemyList();
        base.Update();
    }

    /// <summary>
    /// A second call returns at once, so the shared flags below are reset only by the first and
    /// cannot disturb a later local player.
    /// </summary>
    public override void Destroy()
    {
        if (IsDestroy)
            return;

        base.Destroy();
        _events.Clear();
        LocalPlayerManager.Instance.InBallteStatus = false;
        PKModeManagerEx.Instance.IsPVPBattleState = false;
        TargetPathManager.Instance.TaskNavigationActive(false);
    }

    /// <summary>
    /// The base call has already started the battle state for any known source. PvP needs a living
    /// player as the source; damage from himself counts for the PvP flag but does not make him his
    /// own enemy. The enemy travels as an event and comes back to AddOneEnemy through the
    /// constructor's subscription.
    /// </summary>
    public override void Beattacked(Damage dam)
    {
        base.Beattacked(dam);
        if (dam.src is not { } source || !source.IsPlayer() || source.IsDead())
            return;

        PKModeManagerEx.Instance.IsPVPBattleState = true;
        if (source != this)
            ClientEventMgr.FireWith(ClientEvent.CE_LOCAL_PLAYER_ADD_ENEMY, source.UID);
    }

    public override void OnBattleTrigger()
    {
        base.OnBattleTrigger();
        LocalPlayerManager.Instance.InBallteStatus = true;
    }

    /// <summary>
    /// Calls with time remaining change nothing; the shared flag falls together with
    /// InBattleStatus, which the base clears under the same condition.
    /// </summary>
    public override void OnBattleTimeOut(float remain)
    {
        base.OnBattleTimeOut(remain);
        if (remain <= 0)
            LocalPlayerManager.Instance.InBallteStatus = false;
    }

    public override string GetColorName(string name)
    {
        ActorHelper.GetPKColorName(PKModeManagerEx.Instance.LocalPlayerNameColor, ref name, true);
        return name;
    }

    public void RefreshPlayerHpBar() => ShowBar(WantsHpBar);

    /// <summary>True for the player himself and for his own summons.</summary>
    public bool IsFriendOrEnermy(Actor? actor) => actor == this
        || (actor is Monster { BeSummonedType: Monster.BeSummonType.BE_SUMMON_BY_PLAYER, ParentActor: { } master } && master.Camp == Camp);

    /// <summary>Switches the AI on or off; a disabled AI is kept, and continues when enabled again.</summary>
    public override void ActiveAI(bool active)
    {
        // Switching off never creates an AI. Only switching on while none exists goes on to build
        // one below.
        if (!active || GetAI() != null)
        {
            SetAIEnable(active);
            return;
        }

        IsUseVisualTreeAI = InstanceManager.Instance.IsEscortInstance();
        StartAI(new BehaviourPlayerAI(this));
    }

    public void AddOneEnemy(CEventBaseArgs? data)
    {
        if (data?.arg is UnitID enemy)
            PKModeManagerEx.Instance.AddOneEnemy(enemy);
    }

    /// <summary>
    /// The event's data is ignored; the id is read from the manager.
    /// </summary>
    public void RefreshMountId(CEventBaseArgs? data) => MountSkinId = LocalPlayerManager.Instance.MountId;

    /// <summary>Does nothing: a script shows the new level.</summary>
    public void OnLevelUp(CEventBaseArgs? data)
    {
    }

    /// <summary>Whether to look for a target now. One is kept ready while the player roams, and never replaced during a fight.</summary>
    private bool IsSelectionDue(AttackCtrl attack)
    {
        // Without a target the interval and distance do not matter: the search is due every frame,
        // except while the current skill is still in the stage asked for here.
        if (attack.CurSelectActor == null)
            return GetCurSkill()?.IsInBeforeSkillActionEndingStage() != true;
        if (InBattleStatus || InstanceManager.Instance.IsAutoFighting)
        {
            // After a fight the full interval must pass again. The place is not reset, so distance
            // covered during the fight still counts and can make a selection due at once.
            _sinceSelection = 0;
            return false;
        }

        _sinceSelection += Application.Clock.Delta;
        // The distance is a straight line from the last selection, so walking in a circle may
        // never reach it. With 3 and 5, exactly 3 seconds is not yet enough, but exactly 5 units
        // is.
        return _sinceSelection > _selectInterval || Vector3.Distance(Position, _placeOfSelection) >= _selectDistance;
    }
}
