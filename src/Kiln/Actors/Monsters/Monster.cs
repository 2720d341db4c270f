/*
 * Sets up a monster according to who controls it. InitAOIData enters it in the manager's sets, and
 * InitCtrl must have created the controllers before SetMonsterType can assign their roles.
 * AfterCreate then reads the creation record and parameters and hands over to SetUpSummon or
 * SetUpUnsummoned; both choose a type, start the AI where it is needed and announce the monster.
 * The _isInShow flag, shared with the entrance and death shows, decides whether the monster can be
 * selected or hit.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>A beast, boss or summon, and the base of pets and mercenaries.</summary>
[ScriptVisible]
public partial class Monster : Actor
{
    public BeSummonType BeSummonedType;

    private Vector3 _spawnCenter;
    private Utils.Timer? _hpBarTimer;

    public MonsterType InstMonsterType { get; private set; }

    public MonsterSpawnType SpawnType { get; set; }

    public QualityColor Color { get; set; }

    public bool IsSummonMonster { get; private set; }

    /// <summary>Only stored, for scripts.</summary>
    public List<uint> SkillIds { get; set; } = [];

    public bool AlwaysShowHpBar
    {
        get;
        // Setting this also switches the bar at once, so false hides it.
        set => field = HPProgressBarIsActive = value;
    }

    public int MotionRadius => ActorAttribute.DefaultMotionRadius;

    public int MaxChaseDistance => MotionRadius;

    /// <summary>The centre around which the monster roams: its master, or the local player if it is on his side, or its own starting point.</summary>
    public Vector3 CenterSpawnPos
    {
        get => (ParentActor ?? (Camp == LocalPlayer.NowCamp ? Game.Instance.GetLocalPlayer() : null))?.Position ?? _spawnCenter;
        // Replaces only the last fallback: while there is a master, or the local player is on the
        // same side, reading returns that actor's position instead.
        set => _spawnCenter = value;
    }

    public override bool AutoActiveTextName => IsShowBossBubble;

    public static void OnSummonMonsterDisappear(UnitID id) => ActorManager.Instance?.DestroyActor(id);

    public override bool IsMonster() => true;

    /// <summary>
    /// Reads the rank from the attributes, so setting Color alone does not make a monster a boss.
    /// </summary>
    public override bool IsBoss() => (QualityColor)ActorAttribute.Quality == QualityColor.BOSS;

    public bool IsWorldBoss() => WarTag == ActorHelper.WorldBossTag;

    public string GetMonsterColorStr() => Color == QualityColor.COMMON ? "ffffff" : "FF3F40";

    public override bool CanBeChoosed() => !_isInShow;

    /// <summary>
    /// CanBeForceAttack overrules everything else, even a running show. Without it, summons of
    /// players cannot be hit, while summons of monsters follow the same rule as ordinary ones.
    /// </summary>
    public override bool CanBeHited() => CanBeForceAttack
        || (BeSummonedType is not (BeSummonType.BE_SUMMON_BY_PLAYER or BeSummonType.BE_SUMMON_BY_ROBOT) && !_isInShow && base.CanBeHited());

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        if (ActorManager.Instance is not { } actors)
            return;

        // On a conflict the earlier monster keeps its entry and this one is not registered.
        // Followers go into their own set and so do not appear in MonsterSet.
        if (actors.MonsterSet.ContainsKey(UID))
            GameDebug.LogError("MonsterSet has conflict key " + UID.obj_idx);
        else if (this is FollowActor follower)
            actors.FollowActorSet[UID] = follower;
        else
            actors.MonsterSet[UID] = this;
    }

    /// <summary>Creates the monster's controllers, which neither send nor receive until <see cref="SetMonsterType"/> is called.</summary>
    public override void InitCtrl()
    {
        base.InitCtrl();
        SetRoles(sends: false, receives: false);
    }

    public void SetMonsterType(MonsterType type)
    {
        // Stands before the early return, so it is applied even when the type does not change.
        AttackCtrl!.IsUseMP = false;
        if (type == InstMonsterType)
            return;

        InstMonsterType = type;
        if (type is < MonsterType.LocalMonster or > MonsterType.SummonRemoteMonster)
            return;

        // A local summon sends, the two remote types receive, and LocalMonster does neither and
        // keeps its IsUseCD setting.
        var isOwn = type == MonsterType.SummonLocalMonster;
        SetRoles(sends: isOwn, receives: type is MonsterType.RemoterMonster or MonsterType.SummonRemoteMonster);
        if (type != MonsterType.LocalMonster)
            AttackCtrl.IsUseCD = isOwn;
    }

    /// <summary>Completes the monster. The second call, after the model has loaded, does nothing: it would announce the monster twice.</summary>
    public override void AfterCreate()
    {
        if (HasPlace)
            return;

        base.AfterCreate();
        if (CreateParamInfo is not { } param || mCreateInfo is not { } info)
            return;

        IsSummonMonster = param.summon;
        if (!param.summon)
        {
            SetUpUnsummoned(info, param);
            return;
        }

        SetUpSummon(info, param);
        // Must follow SetUpSummon, which sets ParentActor. A summon whose master was not found
        // also obeys the display option; only the local player's own summons are exempt.
        if (ParentActor is not { IsLocalPlayer: true })
            FollowDisplayOption(ShieldManager.Instance.SummonMonsterVisible);
    }

    /// <summary>
    /// An AI that already exists is kept, so activating twice does not restart its behaviour.
    /// </summary>
    public override void ActiveAI(bool active)
    {
        if (!active)
            SetAI(null);
        else if (GetAI() == null)
            StartAI(new BehaviourMonsterAI(this));
    }

    public override void EnterFreezeState()
    {
        SetAIEnable(false);
        base.EnterFreezeState();
    }

    public override void ExitFreezeState()
    {
        SetAIEnable(true);
        base.ExitFreezeState();
    }

    public override void EnterDizzyState()
    {
        SetAIEnable(false);
        base.EnterDizzyState();
    }

    public override void ExitDizzyState()
    {
        SetAIEnable(true);
        base.ExitDizzyState();
    }

    public override void SetHeadIcons(EHeadIcon icon_type) =>
        GetBehavior<HeadIconsBehavior>()?.EnableBehaviors(mVisibleCtrl is { IsVisible: true } && !IsDead());

    public void ShowHPProgressBarForAWhile(float seconds)
    {
        // Without this, an earlier timer would hide the bar too soon: after calls for 3 seconds at
        // 0 and at 2, it should vanish at 5, not at 3.
        _hpBarTimer?.Destroy();
        HPProgressBarIsActive = true;
        _hpBarTimer = Utils.Timer.Once(seconds * 1000, () => HPProgressBarIsActive = false);
    }

    private void SetRoles(bool sends, bool receives)
    {
        AttackCtrl!.SetRole(sends, receives);
        MoveCtrl!.SetRole(sends, receives);
        // Being hit matters to both sides, so this controller gets both roles as soon as the
        // monster either sends or receives.
        BeattackedCtrl!.SetRole(sends || receives, sends || receives);
    }

    private void SetUpUnsummoned(UnitCacheInfo info, CreateParam param)
    {
        Camp = info.AOIMonster?.camp ?? NoCamp;
        CreateTime = info.AOIMonster?.create_time ?? 0;
        var isFollower = param.is_pet || param.is_mercenary;
        // Bosses are exempt from the display option for normal monsters, and their bar is not
        // switched on here.
        if (!IsBoss())
        {
            if (!isFollower)
                FollowDisplayOption(ShieldManager.Instance.NomralMonsterVisible);
            HPProgressBarIsActive = true;
        }

        SetMonsterType(isFollower ? MonsterType.LocalMonster : MonsterType.RemoterMonster);
        if (!isFollower)
            Announce(ClientEvent.CE_REMOTEMONSTERCREATEED);
        else if (param.hasAI)
            ActiveAI(true);
    }

    private void SetUpSummon(UnitCacheInfo info, CreateParam param)
    {
        var actors = ActorManager.Instance!;
        var master = actors.GetActor(param.master);
        // The order matters: a monster's summon is recognised before the master is looked at, and
        // a master who is not found counts as another player.
        BeSummonedType = param.summonByMonster ? BeSummonType.BE_SUMMON_BY_MONSTER
            : master is { IsLocalPlayer: true } ? BeSummonType.BE_SUMMON_BY_PLAYER
            : BeSummonType.BE_SUMMON_BY_ROBOT;
        Camp = master?.Camp ?? info.AOIMonster?.camp ?? NoCamp;

        var isRemote = param.summonType == MonsterType.SummonRemoteMonster;
        SetMonsterType(param.summonType);
        ActiveAI(!isRemote);
        if (param.summonByMonster)
        {
            _spawnCenter = info.PosBorn;
            actors.CalledMonsterSet.TryAdd(UID, this);
        }
        else if (this is not FollowActor)
        {
            actors.SummonMonsterSet.TryAdd(UID, this);
        }

        master?.AddSonActor(this);
        // Set before the announcement, so that listeners can already read the master.
        ParentActor = master;
        Announce(isRemote ? ClientEvent.CE_REMOTEMONSTERCREATEED : ClientEvent.CE_LOCALMONSTERCREATEED);
    }

    /// <summary>Applies the player's display option to the monster. The selected target keeps its plate even when it is hidden.</summary>
    private void FollowDisplayOption(bool visible) =>
        mVisibleCtrl?.SetActorVisible(visible, false, LockTargetManager.Instance.SelectActor == this, VisiblePriority.CULL);

    private void Announce(ClientEvent created)
    {
        ClientEventMgr.FireWith(created, this);
        if (SpawnTimeline != 0)
            ClientEventMgr.Fire(ClientEvent.CE_MONSTER_SPAWN_TIMELINE, new CEventObjectArgs([UID.obj_idx, SpawnTimeline]));
    }
}
