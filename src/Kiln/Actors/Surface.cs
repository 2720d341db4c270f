/*
 * Declares the actor types that the manager creates, steps and destroys, with the animation types
 * they use. Player and Monster derive from Actor, and Pet and Mercenary derive from Monster
 * through FollowActor, so a test for Monster also accepts pets and mercenaries. The manager calls
 * OnCreate, then usually AfterCreate, then Update and LateUpdate in each frame, and finally
 * Destroy. State lies in public fields that the manager reads directly, such as UID, NoUpdate and
 * IsDestroy. The methods give neutral results: false, zero, null or an empty text.
 */
using System.Numerics;
using Hearth;
using zr;


/// <summary>Not built yet.</summary>
public partial class Actor
{
    /// <summary>
    /// EVT_NONE is 0, so a new actor's VocationID starts there until it is set.
    /// </summary>
    public enum EVocationType { EVT_NONE, ROLE1, ROLE2, ROLE3 }
    /// <summary>
    /// The last member is no animation: its value, 15, is the number of those before it. Add new
    /// ones ahead of it. Inserting one in the middle renumbers those that follow.
    /// </summary>
    public enum EAnimation { idle, idle_fight, walk, walk_fight, beAtk_Backward, floating, falling, falldown, death, rideidle, riderun, create, delete, relax, idle_after_interaction, count }
    public enum ActorEvent { ENTERIDLE, EXITIDLE, BEATTACK, DEAD, REACH_TARGET, SHAPE_SHIFT, AVATAR_CHANGE_BEGIN, AVATAR_CHANGE, AFTER_CREATE, MODEL_CHANGE, SHADOW_CHANGE, BATTLE_STATE_CHANGE, RES_LOADED_CHANGE, HP_CHANGE, MP_CHANGE, BEFORE_ACTOR_DESTROY, EXIT_JUMPSCENE_STATE, EXIT_Climb_STATE }
    /// <summary>
    /// Each icon is one bit, so they combine with |: TEAM and PK give 8 + 16 = 24. ALL is 511, the
    /// sum of the bits from 1 to 256, and so leaves out BOSS_HELP at 512, which must be added by
    /// name.
    /// </summary>
    public enum EHeadIcon { NONE = 0, TITLE = 1, ARENA_GRADE = 2, MINE = 4, TEAM = 8, PK = 16, PK2 = 32, BOSS_BG = 64, BOSS = 128, PEAK = 256, BOSS_HELP = 512, ALL = 511 }
    /// <summary>
    /// Counts from 1, so a WildState field that has not been set holds 0, which matches none of
    /// these names.
    /// </summary>
    public enum EWildState { Peace = 1, Kill, Society }
    /// <summary>
    /// The conversion lets a lookup result serve directly as a skill id. An entry with muiID 5
    /// converts to 5, and null converts to uint.MaxValue instead of throwing, so test for that
    /// value and not for 0.
    /// </summary>
    public class SkillCastInfo { public uint muiID; public ushort mbtCastRate; public static implicit operator uint(SkillCastInfo? s) => s?.muiID ?? uint.MaxValue; }
    /// <summary>
    /// Camp starts at 0, which differs from NoCamp, so an actor without a camp has to be given
    /// NoCamp explicitly. DefaultFadeTime equals the default in CrossFade, but that is a separate
    /// literal; change both together.
    /// </summary>
    public const string SlotHeadName = "Bip001 Head", SlotRootName = "root_node"; public const uint FreezeFlag = 0xFFFFFFBC, NoCamp = uint.MaxValue; public const float DefaultFadeTime = 0.1f;
    protected readonly Dictionary<EAnimation, AnimationOptions> m_AnimationMaps = [];
    /// <summary>
    /// UID must stay equal to the actor's key in ActorSet. DestroyAll and the delayed destructions
    /// find the actor through it, so changing it on a registered actor would make them miss the
    /// actor or hit another one.
    /// </summary>
    protected UnitCacheInfo? mCreateInfo; public UnitID UID = new(); public ActorAttributeData ActorAttribute = new(); public string Name = "", UserName = "", MonsterSpecName = "", MateName = ""; public List<Actor> SonActors = []; public BetterList<Vector3> DestList = new();
    public virtual bool IsLocalPlayer => false; public virtual bool AutoActiveTextName => false; public virtual uint TeamId => 0; public virtual bool CanBeInterruptedWhenInInteractionAndBeAttacked { get; set; }
    public string GuildName => "";
    /// <summary>
    /// A null result has to be expected from all four. GetComponentsInChildren gives null too, not
    /// an empty array, so a foreach over it needs a check first.
    /// </summary>
    public T? GetBehavior<T>() where T : IActorBehavior => null; public T? GetComponent<T>() where T : class => null; public T? GetModelComponent<T>() where T : class => null; public T[]? GetComponentsInChildren<T>() where T : class => null;
    public MoveCtrl? MoveCtrl, MoveCtrl_;
    public AttackCtrl? AttackCtrl;
    public BeattackedCtrl? BeattackedCtrl;
    /// <summary>
    /// Two independent references: assigning one leaves the other as it was. The same goes for the
    /// pair of move controls above.
    /// </summary>
    public BuffCtrl? BuffCtrl, m_BuffCtrl;
    public ActorPerformCtrl? mActorPerformCtrl;
    public CooldownCtrl? CDCtrl;
    public MaterialEffectCtrl? m_MatEffectCtrl;
    /// <summary>
    /// On leaving a scene, the manager destroys followers through this before it destroys their
    /// owners. An actor without it is skipped in that step.
    /// </summary>
    public FollowUnitCtrl? mFollowUnitCtrl;
    /// <summary>
    /// Tells the manager whether a model is still being processed. While it is, DestroyActor parks
    /// the actor in a waiting list; a null control counts as not loading, so such an actor is ended
    /// at once.
    /// </summary>
    public AvatarCtrl? mAvatarCtrl;
    /// <summary>
    /// IsSomebodyLoading needs this to say that the actor is visible. With null here, the actor
    /// does not hold up loading.
    /// </summary>
    public VisibleCtrl? mVisibleCtrl;
    public RideCtrl? mRideCtrl;
    public ClimbCtrl? mClimbCtrl;
    public ActorMachine? ActorMachine;
    public Machine? FSM;
    public MoveImpl? MoveImplement;
    public AnimationController? AnimationCtrl;
    public SkillEffectPlayer? SkillEffectPlayer;
    public StateEffectPlayer? StateEffectPlayer;
    public Monster.CreateParam? CreateParamInfo;
    /// <summary>
    /// NoUpdate makes the manager skip both Update and LateUpdate. IsShapeShift makes CreateActor
    /// leave out AfterCreate. IsDestroy tells the manager that the end is complete; while it is
    /// false after Destroy, the actor stays in the list of those still parting.
    /// </summary>
    public bool IsDestroy, IsResLoaded, NoUpdate, InBattleStatus, IsShapeShift, IsShapeProcessing, IsMechaShift, RideState, IsActorInvisiable, IsNoStrike, DisableMoveState, IsFreezeState, IsActorBeattackDisable, CanBeForceAttack, IsShowBossBubble, HPProgressBarIsActive, IsInSafeArea, Is_Show_Name, IsUseVisualTreeAI, IsPlayingAnimation, IsTeamIconShow;
    /// <summary>
    /// The manager's GetMonsterSetByActorId and GetMonsterActorID work with TypeIdx, despite their
    /// names, and not with the ActorId field here.
    /// </summary>
    public uint TypeIdx, ActorId, SvrId, Level, WarTag, Camp, NameColor, Honor, Title, GuildId, EscortId, TransferLv, AssistUUID, MountSkinId, NormalAttackID, CurInteractNpcId, BossBubbleId, CreateTime, SpawnTimeline, MateUuid, PKLvProtect;
    public long CurLife, FullLife, CurMp, FullMp, OriFullLife;
    public ulong BitStates;
    public byte ShiftState;
    public float HpPercent, Radius, Height, CharacterHeight, MoveSpeed, AttackSpeed, Alpha;
    public Vector3 m_actorScale, MoveDir, ForwardDir;
    public Transform? Trans, transform, ActorTrans;
    public SceneObject? sceneObject;
    public Collider? collider;
    /// <summary>
    /// A plain delegate field, not an event: assigning with = replaces the handlers already there,
    /// while += keeps them. It is null when there are none.
    /// </summary>
    public Action? OnModelChangedCallBack;
    /// <summary>
    /// Removing an actor from the manager's sets does not clear references to it, so look at
    /// IsDestroy before using one that was stored earlier.
    /// </summary>
    public Actor? ParentActor, CurSelectActor;
    public EUnitType UnitType;
    public EVocationType VocationID;
    public SexType SexType;
    public EWildState WildState;
    public string? OverridingName, OverridingTargetName;
    public ActorMachine.EWalkMode WalkMode;
    /// <summary>
    /// This and the other kind tests below answer false at this level, so a kind has to override
    /// its own test to be recognised.
    /// </summary>
    public virtual bool IsBoss() => default!;
    public virtual bool IsMonster() => default!;
    public virtual bool IsPet() => default!;
    public virtual bool IsMercenary() => default!;
    public virtual bool IsPlayer() => default!;
    public virtual bool IsNpc() => default!;
    public virtual bool IsClientModel() => default!;
    public virtual bool IsUIModel() => default!;
    public virtual bool Stop() => default!;
    public virtual bool Stand() => default!;
    public virtual bool WalkAlongStop() => default!;
    public virtual bool WalkTo(Vector3 dst) => default!;
    public virtual bool WalkAlong(Vector3 dir) => default!;
    public virtual bool ReachDst() => default!;
    public virtual bool BeginInteraction(string animation) => default!;
    public virtual bool Kill() => default!;
    public virtual bool Relive() => default!;
    public virtual bool CanBeHited() => default!;
    public virtual bool CanBeChoosed() => default!;
    public virtual bool IsSkillInCD(uint skillId) => default!;
    /// <summary>
    /// Runs directly before this same actor's LateUpdate, not before everybody's, so LateUpdate
    /// cannot rely on other actors having been updated. An exception here is logged and costs the
    /// actor its LateUpdate for that frame.
    /// </summary>
    public virtual void Update() { }
    public virtual void LateUpdate() { }
    /// <summary>
    /// May be called more than once: an actor that has not set IsDestroy by the end of the first
    /// call is ended again when the scene is destroyed. An exception is logged by the manager and
    /// goes no further.
    /// </summary>
    public virtual void Destroy() { }
    public virtual void InitCtrl() { }
    public virtual void InitBehaviors() { }
    public virtual void UnInitBehaviors() { }
    public virtual void EnableBehaviors(bool enable) { }
    /// <summary>
    /// Called after model creation has been started, so the model may still be loading at this
    /// point.
    /// </summary>
    public virtual void AfterCreate() { }
    public virtual void OnResLoaded() { }
    public virtual void OnModelChanged() { }
    public virtual void InitAOIData(UnitCacheInfo info) { }
    public virtual void SyncCtrlInfo(UnitCacheInfo info, Monster.CreateParam? param) { }
    public virtual void SetPosition(Vector3 pos) { }
    public virtual void Beattacked(Damage dam) { }
    public virtual void OnBattleTrigger() { }
    public virtual void ActiveAI(bool active) { }
    public virtual void OnTriggerEnter(Collider other) { }
    public virtual void OnTriggerExit(Collider other) { }
    public virtual void OnBecomeVisible(bool bVisible) { }
    public virtual void OnBecomeNameVisible() { }
    public virtual void SetNameStyle() { }
    public virtual void UpdateNameStyle() { }
    public virtual void SetHeadIcons(EHeadIcon icon_type) { }
    public virtual void ResetEffect() { }
    public virtual void StartSkillCD(uint skillId) { }
    public virtual void RemoveSkillCD(uint skillId) { }
    public virtual void ReduceSkillCD(uint skillId, uint reduceTime) { }
    public virtual void DoDamage(uint attacker, long value, float showDelay, bool critical, Damage info) { }
    public virtual void EnterFreezeState() { }
    public virtual void ExitFreezeState() { }
    public virtual void EnterDizzyState() { }
    public virtual void ExitDizzyState() { }
    public virtual void EnterSuperState() { }
    public virtual void ExitSuperState() { }
    public virtual void EnterChaosState() { }
    public virtual void ExitChaosState() { }
    public virtual void EnterHoldState() { }
    public virtual void ExitHoldState() { }
    public virtual void EnterWrapState() { }
    public virtual void ExitWrapState() { }
    public virtual int GetModelLayer() => default!;
    public virtual SceneObject? GetModel() => default!;
    public virtual string GetColorName(string name) => "";
    public virtual CooldownCtrl.CDInstance? GetSkillCDIns(uint skillId) => default!;
    public static bool IsShowDamageWord(uint attacker, Actor? defender) => default!;
    public bool IsHighDefaultRes() => default!;
    public bool IsIdle() => default!;
    public bool IsWalking() => default!;
    public bool IsAttacking() => default!;
    public bool IsBeAttacking() => default!;
    public bool IsInInteraction() => default!;
    /// <summary>
    /// Decides whether a corpse goes. The manager asks when the delay is over, and also before
    /// creating a monster whose id is already in use.
    /// </summary>
    public bool IsDead() => default!;
    public bool IsGrounded() => default!;
    public bool CanMove() => default!;
    /// <summary>
    /// DestroyAllMonstersExceptGuardedNpc spares the monsters for which this is true, and
    /// GetGuardedNpc returns the first one it finds.
    /// </summary>
    public bool IsGuardedNpc() => default!;
    public bool IsLocalPlayerCamp() => default!;
    public bool IsMPEnough(int cost) => default!;
    public bool IsInSkillActionEndingStage() => default!;
    public bool HasBattleState(BattleStatusType type) => default!;
    public bool Attack(uint skillId) => default!;
    public bool GetAIEnable() => default!;
    public bool IsPlaying() => default!;
    public bool IsPlaying(string name) => default!;
    public bool IsInAnimationState(string name) => default!;
    public bool HasAnimation(string name) => default!;
    public bool BeginJumpScene(string animation) => default!;
    public bool MoveDirInAttacking(Vector3 dir) => default!;
    public bool MoveDstInBeAttacking(Vector3 dst, float moveSpeed) => default!;
    public bool ShowDialogBubble(string text, float seconds) => default!;
    public bool NeedUpdate(uint bits) => default!;
    public bool CheckCanAttackOtherPlayer(Actor target) => default!;
    /// <summary>
    /// Runs before the manager adds the actor to ActorSet, so GetActor cannot find it by id yet. If
    /// this throws, the manager removes the id from its sets, destroys the actor and passes the
    /// exception on.
    /// </summary>
    public void OnCreate(UnitCacheInfo info, Monster.CreateParam? param) { }
    public void AddBehavior(IActorBehavior behavior) { }
    public void SetAI(AI? ai) { }
    public void SetAIEnable(bool enable) { }
    public void Freeze(float time, uint flag) { }
    /// <summary>
    /// A single argument is the flag, not a time: Freeze(2) means flag 2 with no duration, and
    /// Freeze(2f) does not compile.
    /// </summary>
    public void Freeze(uint flag) { }
    public void UnFreeze() { }
    public void SetUpdateFlag(uint flag) { }
    public void SubscribeActorEvent(ActorEvent e, EventCtrl.EventProcessFunc handler) { }
    public void UnsubscribeActorEvent(ActorEvent e, EventCtrl.EventProcessFunc handler) { }
    /// <summary>
    /// The arguments are optional, so a handler has to cope with null, as the manager's
    /// OnMonsterDead does with args?.arg.
    /// </summary>
    public void FireActorEvent(ActorEvent e, CEventBaseArgs? args = null) { }
    public void Play(string name, float time = 0) { }
    /// <summary>
    /// A bare null does not compile as the only argument, because it fits the overload with a name
    /// equally well; cast it to AnimationOptions.
    /// </summary>
    public void Play(AnimationOptions? options) { }
    public void Play(EAnimation animation) { }
    public void CrossFade(string name, float fadeTime = 0.1f) { }
    public void CrossFade(AnimationOptions? options) { }
    public void CrossFade(EAnimation animation) { }
    public void CrossFadeRaw(string name) { }
    public void FreshLastAnimation(string name) { }
    public void PlayLastAnimation() { }
    public void PlayLastAnimation_real() { }
    public void SetAnimationSpeed(float speed) { }
    public void PlaySkillSound(string path) { }
    public void SetMoveSpeedScale(float scale, float add) { }
    public void SetFinalSpeed(float speed) { }
    public void SetMoveAnimationSpeed(float speed) { }
    public void TurnDir(Vector3 dir) { }
    public void SetRotation(Quaternion rotation) { }
    public void SetCurSkill(Skill? skill) { }
    public void FinishCastingReadyStage() { }
    /// <summary>
    /// The rate is a uint here, but SkillCastInfo holds its rate in a ushort, whose largest value
    /// is 65535.
    /// </summary>
    public void AddSkillCastInfo(uint id, uint rate) { }
    public void SetSkillCastInfo(List<uint> ids) { }
    public void UpdateFollowActorSkillCastInfo() { }
    public void ShowDamageEffect(FightEffectHelp.FightEffectType type, uint attacker, long value = 0, bool showPercent = false, string pushText = "") { }
    public void ShowDamageEffectModel(AnimationEffect.ResInitData? data) { }
    public void ShowBuffTip(uint buffId) { }
    public void SetNameText() { }
    public void ShowTextName(bool show) { }
    public void ShowTextBehaviors(bool show) { }
    public void ResetHeadInfoUI(bool needResetMoveImpl) { }
    public void UpdateAssistIcon() { }
    public void UpdatePKIconImpl() { }
    public void ShowEscortSign(string text) { }
    public void ShowTeamIcon(bool show) { }
    public void UpdateByBitState(ulong bits) { }
    public void UpdateNameColor(uint color) { }
    public void SetActorAttribute(ActorAttributeData info) { }
    public void SetAvatarParent(Transform parent, Vector3 localScale, Vector3 localPos, Vector3 localAngles) { }
    public AI? GetAI() => default!;
    public int GetLayer() => default!;
    public int GetSkillCount() => default!;
    public SceneObject? GetModelParent() => default!;
    public ActorComp? GetActorComp() => default!;
    public Transform? GetSlotTransform(string bone) => default!;
    public AnimationOptions? GetAnimationOptions(EAnimation animation) => default!;
    public AnimationOptions? GetIdleAniOptions() => default!;
    public AnimationOptions? GetWalkAniOptions() => default!;
    public float GetAnimationLength(string name) => default!;
    public float GetWalkSpeed() => default!;
    public Skill? GetCurSkill() => default!;
    public Skill? GetSelfSkill(uint skillId) => default!;
    /// <summary>
    /// A missing entry comes back as null, which turns into uint.MaxValue when the result is
    /// assigned to a uint.
    /// </summary>
    public SkillCastInfo? GetSkillCastInfo(uint skillId) => default!;
    public SkillCastInfo? GetSkillIDByIndex(int index) => default!;
    /// <summary>
    /// Entries may be null by type, so a loop has to test each one before using it.
    /// </summary>
    public List<Skill?> GetSkillList() => default!;
    public string GetNameText() => "";
    public BindEffectInfo? InitBindEffectInfo(uint buffId, string effect, int bindPos, bool followTarget, bool autoScale, int maxCount, bool isConnect, float scale, Actor? connectActor, string bindBone) => default!;
}

/// <summary>Not built yet.</summary>
public partial class Player : Actor
{
    /// <summary>
    /// Can be written but not read, and this setter discards the value. A subclass that needs it
    /// must override the setter and store it.
    /// </summary>
    public virtual bool OpenPVPBlood { set { } }
    public bool IsShowPickUpBossChip;
    /// <summary>
    /// These are ids and not actors. CreatePet and CreateMercenary return an id while the creation
    /// is still queued, so GetActor can give null for one at first, and again after the follower is
    /// gone.
    /// </summary>
    public UnitID? CurrentPet, CurrentMercenary, CurrentEscortNPC;
    public uint GetPKMode() => default!;
    public Actor? GetEscortNPC() => default!;
    public Pet? GetPet() => default!;
    public void SetPKMode(uint mode) { }
    public void UpdatePVPBlood() { }
    public void UpdateEscortNPC() { }
    public void DestroyEscortNPC() { }
    public void StartPickUpBossChipEffect(Vector3 pos) { }
    public void FinishPickUpEffect() { }
}

/// <summary>Not built yet.</summary>
public partial class LocalPlayer : Player
{
    /// <summary>
    /// Static, so it outlives the player object and carries over to the next one until it is set
    /// again. It starts at 0, not at NoCamp.
    /// </summary>
    public static uint NowCamp;
    public float PrepearAutoSelectSearchRadius;
    public bool IsFriendOrEnermy(Actor? actor) => default!;
    public void RefreshPlayerHpBar() { }
}

/// <summary>Not built yet.</summary>
public partial class RemotePlayer : Player
{
}

/// <summary>Not built yet.</summary>
public partial class Monster : Actor
{
    public enum QualityColor : byte { COMMON, ELITE, BOSS }
    /// <summary>
    /// NULL is 0, so BeSummonedType says "not summoned" until it is set.
    /// </summary>
    public enum BeSummonType : byte { NULL, BE_SUMMON_BY_MONSTER, BE_SUMMON_BY_PLAYER, BE_SUMMON_BY_ROBOT }
    /// <summary>
    /// CreateMonster fills this in: the two kind flags follow from the record, and master is set
    /// for summons, pets and mercenaries but stays null for an ordinary monster.
    /// </summary>
    public class CreateParam { public bool is_pet, is_mercenary, summon; public UnitID? master; }
    public int DeathShowCode;
    public BeSummonType BeSummonedType;
    public QualityColor Color;
    public bool IsSummonMonster, AlwaysShowHpBar;
    /// <summary>
    /// If true, OnMonsterDead schedules no removal, and the dead boss stays until something else
    /// destroys it, such as the arrival of a new boss of its type.
    /// </summary>
    public bool IsWorldBoss() => default!;
    public void ShowHPProgressBarForAWhile(float seconds) { }
}

/// <summary>Not built yet.</summary>
public partial class FollowActor : Monster
{
}

/// <summary>Not built yet.</summary>
public partial class Pet : FollowActor
{
}

/// <summary>Not built yet.</summary>
public partial class Mercenary : FollowActor
{
    /// <summary>
    /// Has the same key and value types as the shapes passed to UpdateMercenaryId. Assigning that
    /// dictionary here would share it, so later changes would show in both places.
    /// </summary>
    public Dictionary<uint, ulong> MercenaryShapeId = [];
    public uint MercenaryId, FightIdx;
    public bool IsExtendFurySkill(uint skillId) => default!;
}

/// <summary>Not built yet.</summary>
public partial class AnimationOptions
{
    /// <summary>
    /// Speed starts at 1 but OriSpeed at 0, so set OriSpeed before restoring Speed from it, or the
    /// animation would get speed 0.
    /// </summary>
    public string Name = ""; public float Speed = 1, OriSpeed;
}

/// <summary>Not built yet.</summary>
public partial class AnimationController : Behaviour
{
    /// <summary>
    /// Plain delegate fields again: use += to keep handlers that others have set, and allow for
    /// null when invoking.
    /// </summary>
    public Action? mPlayEndAction, mPlayBeginAction;
    public Animator? mAnimator;
    public AnimatorCulling CullMode;
    public bool PlayAnimation(string name, float time) => default!;
    public bool CrossfadeAnimation(string name, float fadeTime, bool playAniEffect) => default!;
    public bool HasAnimation(string ani) => default!;
    public bool IsLoop(string ani) => default!;
    public bool IsPlaying() => default!;
    public bool IsPlaying(string name) => default!;
    public bool IsInAnimationState(string ani) => default!;
    public float GetAnimationLength(string ani) => default!;
    public void Pause(bool pause) { }
    public void Reset() { }
    public void Rebind() { }
    public void SetAnimationSpeed(float speed) { }
    public void SetMoveSpeed(float speed) { }
    public void RefreshDesignationDeltaTime(string name, float deltaTime, int layer, float normalizedTime) { }
}

/// <summary>Not built yet.</summary>
public partial class Actor
{
    public Net.PkgMateInfo? MateInfo;
    /// <summary>
    /// The list may be null, which is not the same as an empty one, so check before looping.
    /// </summary>
    public void UpdateAOIAttrElement(List<Net.PkgAttrElm>? elements) { }
}

public partial class Player
{
    /// <summary>
    /// Takes a plain number, while CurrentPet holds a UnitID, so the two cannot be assigned to each
    /// other directly.
    /// </summary>
    public void UpdatePetId(uint new_pet_id) { }
    public void UpdateMercenaryId(Dictionary<uint, ulong> shapes) { }
    public void UpdateFollowActorAttribute() { }
}

public partial class Monster
{
    /// <summary>
    /// Gives an empty text and not null, so the result can be joined to a name without a check.
    /// </summary>
    public string GetMonsterColorStr() => "";
}
