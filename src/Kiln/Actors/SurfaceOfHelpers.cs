/*
 * Declares the types through which actor code reaches navigation, movement, the state machine, the
 * actor registry, attribute data and lookup helpers. State lives mainly in public fields, which
 * callers read and write directly, with no method here keeping related fields in step. Three
 * places act on something: a behavior's teardown, the loading of a navigation image, and the
 * manager's creation and destruction hooks, which maintain its shared instance. The other methods
 * leave their arguments and objects as they are and give back a constant or default, so callers
 * must cope with false, zero, null and callbacks that do not run.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>
/// Despite the prefix this is an abstract class, so a behavior can have no other base class.
/// Teardown clears the owner and sets mIsDestroy in one assignment, and nothing here reverses it.
/// An override that still needs mOwner must use it before calling the base method, and work that
/// outlives the teardown has to test mIsDestroy or a null owner.
/// </summary>
public abstract class IActorBehavior(Actor? owner) { protected Actor? mOwner = owner; protected bool mIsDestroy; public virtual void InitBehaviors() { } public virtual void Update() { } public virtual void LateUpdate() { } public virtual void UnInitBehaviors() => (mOwner, mIsDestroy) = (null, true); public virtual void EnableBehaviors(bool enable) { } }
/// <summary>
/// PathComplete is the zero value, so it is also what a status field holds before anything has
/// assigned it.
/// </summary>
public enum ZNavMeshPathStatus { PathComplete, PathPartial, PathInvalid }
public struct ZNavMeshHit { public Vector3 position, normal; }

/// <summary>Not built yet.</summary>
public partial class ZNavMeshPath
{
    /// <summary>
    /// The readonly modifier fixes the list object, not its contents. The corners property does not
    /// read this list; it yields an empty array, never null.
    /// </summary>
    public readonly List<Vector3> mCorners = []; public Vector3[] corners => [];
    /// <summary>
    /// Starts as PathComplete, because that is zero in the enum. A fresh path therefore looks
    /// complete, and the status alone does not prove that a calculation took place.
    /// </summary>
    public ZNavMeshPathStatus status;
    public void ClearCorners() { }
}

/// <summary>Not built yet.</summary>
public partial class ZNavMesh
{
    /// <summary>
    /// The result is false for every segment, and hit is zeroed because an out parameter must be
    /// assigned. With b at (5, 0, 5), hit.position is still (0, 0, 0), so read hit only after a
    /// true result.
    /// </summary>
    public static bool Raycast(Vector3 a, Vector3 b, out ZNavMeshHit hit, ushort exclude) { hit = default; return false; }
    public static bool SamplePosition(Vector3 p, out ZNavMeshHit hit, float maxDistance, ushort exclude) { hit = default; return false; }
    /// <summary>
    /// Hands the image to the engine's navigation and passes its verdict back, so a caller learns
    /// of a failed load only through the returned value.
    /// </summary>
    public static bool LoadBuffer(byte[] image) => Application.Navigation.Load(image);
    /// <summary>
    /// For a bool, default is false. The path keeps the corners and status it had before the call,
    /// so test the result before using either.
    /// </summary>
    public static bool CalculatePath(Vector3 a, Vector3 b, ushort exclude, ZNavMeshPath path) => default!;
    public static void UnLoad() { }
}

/// <summary>Not built yet.</summary>
public partial class ClientModel : Actor
{
    /// <summary>
    /// Accepts every id, 0 included, so a true result says nothing about whether the id is known.
    /// </summary>
    public static bool HasExistResourceActorId(uint id) => true;
    public bool IsRidePlayer, UpdateWithRawActor, GodMainShowModel;
    public uint RawUID;
}

/// <summary>Not built yet.</summary>
public partial class ClientRider : ClientModel
{
    public Actor? RideParentActor;
    /// <summary>
    /// Gives null and does not invoke onLoaded, so a caller must neither use the rider unchecked
    /// nor wait for the callback.
    /// </summary>
    public static ClientRider? CreateRiderByCloneForRide(Actor? actor, Action<Actor>? onLoaded) => default!;
}

/// <summary>Not built yet.</summary>
public partial class FollowUnitCtrl
{
    public void ProcessSkillUse(Net.S2CNwarSkill message, Action<Actor> play) { }
}

/// <summary>Not built yet.</summary>
public partial class FollowUnitHelper
{
    public static Actor? GetSkillRealOwner(uint skillId, Actor caster) => default!;
    public static bool CheckIsFollowUnitSkillUse(uint originType) => default!;
}

/// <summary>Not built yet.</summary>
public partial class MoveImpl
{
    public float CharacterRadius, CharacterHeight;
    public Vector3 CharacterCenter, BoundCenter;
    public bool IsGrounded;
    public void OnResLoaded() { }
    public void OnModelChanged() { }
    public void SetPosition(Vector3 pos) { }
    public void Move(Vector3 offset, bool on_ground, bool slider) { }
}

/// <summary>Not built yet.</summary>
public partial class MoveCtrl(Actor owner) : BaseCtrl(owner)
{
    public delegate void MoveDirCallback();
    /// <summary>
    /// These are plain delegate fields, not events: assigning with = drops the handlers that others
    /// have added, so subscribe with += and unsubscribe with -=. Both are null while nobody
    /// listens, so invoke them with a null check.
    /// </summary>
    public MoveDirCallback? OnMoveDirChange, OnMoveEnd;
    public bool IsMoving;
    public static void RegisterAllMessage() { }
    public bool TryWalkAlong(Vector3 dir, bool force = false) => default!;
    public bool TryWalkAlongStop() => default!;
    /// <summary>
    /// Returns 0 and leaves the callback uncalled, so follow-up work placed in the callback does
    /// not run.
    /// </summary>
    public int TryWalkToAlong(Vector3 point, Action? callback = null) => default!;
    public void Interrupt() { }
    public void SendWalkBegin(Vector3 dir, bool force = false) { }
    public void SendWalkEnd() { }
    public void SendFly(Vector3 point) { }
    public void SendSkillMoveBegin(Vector3 dir) { }
    public void SendSkillMoveEnd() { }
    public void MoveDirInAttacking(Vector3 dir) { }
}

/// <summary>Not built yet.</summary>
public partial class ActorMachine
{
    /// <summary>
    /// The numbers follow from the order: DS_NULL is 0, DS_Idle is 5 and DS_Climb is 11. Inserting
    /// a name in the middle shifts the ones after it, so any value kept or sent as a byte would
    /// change its meaning.
    /// </summary>
    public enum EFSMState : byte { DS_NULL, DS_Normal, DS_Attacking, DS_BeAttacking, DS_Death, DS_Idle, DS_Walking, DS_Interaction, DS_JumpScene, DS_BeAtkBackward, DS_NormalAttack, DS_Climb }
    /// <summary>
    /// DS_BeAtkNormal is an event, number 4, in spite of its state-like prefix. Events and states
    /// are both bytes with overlapping numbers, so a cast from one enum to the other compiles and
    /// gives an unrelated name.
    /// </summary>
    public enum EFSMEvent : byte { DE_Walk, DE_ResetWalk, DE_ReachDst, DE_Stop, DS_BeAtkNormal, DE_BeAtkBackward, DE_Death, DE_Relive, DE_NormalAttack, DE_Interaction, DE_JumpScene, DE_JumpSceneFinish, DE_Climb, DE_ClimbStop }
    public enum EWalkMode : byte { EWM_Uninit, EWM_Dst, EWM_Dir }
    public class DeathInfo { public bool IsFlying; public float MoveXSpeed, MoveXFric, MoveYSpeed; public Vector3 MoveDir; }
    public string InteractionAniName = ""; public BetterList<Vector3> DestList = new(); public const string DeathAnimation = "die";
    public Machine? FSM;
    /// <summary>
    /// Independent flags that all start as false, CanWalk included. Nothing here derives them from
    /// FSM or excludes contradictory pairs, so whoever changes the state must set each affected
    /// flag.
    /// </summary>
    public bool IsIdle, IsWalking, IsAttacking, IsBeattacking, IsInInteraction, IsClimbing, IsDead, CanWalk;
    public Vector3 MoveDir;
    public float MoveSpeed;
    /// <summary>
    /// Starts as EWM_Uninit, the zero value, which tells a machine that has not chosen a mode from
    /// one that walks to a point or in a direction.
    /// </summary>
    public EWalkMode WalkMode;
    public DeathInfo? DeathFlyInfo;
    public Action<Vector3>? OnWalkToPointChange, OnReachTarget;
    public bool ClimbTo(string name) => default!;
    public bool Stop() => default!;
    public void TurnDirImmediate(Vector3 dir) { }
}

/// <summary>Not built yet.</summary>
public partial class ActorManager : Behaviour
{
    /// <summary>
    /// Null before a manager is created and again after it is destroyed, so code that may run
    /// during startup or shutdown has to check it.
    /// </summary>
    public delegate bool UnitCacheDataFilter(UnitCacheInfo info); public static ActorManager? Instance { get; private set; }
    protected override void OnCreated() => Instance = this; protected override void OnDestroyed() => Instance = null; public Dictionary<UnitID, Actor> ActorSet = [], MonsterSet = [], PlayerSet = [], SummonMonsterSet = [], CalledMonsterSet = []; public Dictionary<UnitID, ClientModel> ClientModelSet = []; public Dictionary<UnitID, FollowActor> FollowActorSet = [];
    /// <summary>
    /// The result is null whatever T is, and cbResloaded is not called; the nullable return type
    /// makes callers handle this.
    /// </summary>
    public T? CreateActor<T>(UnitCacheInfo info, Quaternion rot, Monster.CreateParam? createParam = null, bool showFashion = false, Action<Actor>? cbResloaded = null) where T : Actor, new() => null;
    public Actor? GetActor(UnitID? id) => default!;
    public Actor? GetActor(uint uid) => default!;
    public Actor? GetPlayer(uint uid) => default!;
    public Actor? GetGuardedNpc() => default!;
    public UnitCacheInfo? GetUnitCacheInfo(UnitID id) => default!;
    public uint GetMonsterActorID(uint uid) => default!;
    /// <summary>
    /// The result is null here, not an empty dictionary, so check it before enumerating.
    /// </summary>
    public Dictionary<UnitID, Actor> GetMonsterSetByActorId(uint actorId) => default!;
    public bool RemoveUnitCacheData(UnitCacheDataFilter filter) => default!;
    public static UnitID GetAvailableModelId(byte actor_type) => default!;
    public void PushUnitCacheData(UnitCacheInfo data) { }
    public void UpdateUnitCache(bool doAll) { }
    public void ClearUnitCache() { }
    public void DestroyActor(UnitID? id, float delayTime = 0) { }
    public void DestroyAllMonsters() { }
    public void DestroyAllMonstersExceptGuardedNpc() { }
    public void OnEnterScene() { }
    public void OnDestroyScene() { }
    public void DynamicBonesOn(bool flag) { }
    public void UpdateLocalPlayerClientModels() { }
}

/// <summary>Not built yet.</summary>
public static partial class ActorHelper
{
    public static UnitCacheInfo CreateUnitCacheInfo(Net.PkgPlayerBrief info, Vector3 pos) => default!;
    public static UnitCacheInfo CreateUnitCacheInfo(Net.PkgMonBrief info, Vector3 pos) => default!;
    public static uint RoleIdToTypeId(uint rid, uint gender) => default!;
    public static uint TypeIdToRoleId(uint type_id) => default!;
    public static void GetModelFashionList(List<uint>? all, List<uint>? models, List<uint>? fashions) { }
    /// <summary>
    /// The ref parameter lets a name be replaced in place; with this body the caller's string comes
    /// back unchanged.
    /// </summary>
    public static void GetPKColorName(uint nameColor, ref string name, bool isLocalPlayer) { }
    public static void SetModelCoverFashion(Net.PkgPlayerBrief info, Dictionary<uint, bool> map) { }
    public static ActorComp? GetActorComp(SceneObject? o) => default!;
    public static ActorComp? GetActorComp(Transform? t) => default!;
    public static bool GetIsHideShadow(uint id) => default!;
    public static bool GetIsHideSelectEffect(uint id) => default!;
    public static bool IsBoss(uint id) => default!;
    public static bool IsWorldBoss(uint id) => default!;
    public static bool IsEliteMonster(uint id) => default!;
    public static bool IsHomeBoss(uint id) => default!;
    public static bool IsSouthLandBoss(uint id) => default!;
    public static bool IsElementAreaBoss(uint id) => default!;
    public static bool IsServerBoss(uint id, bool isLocal) => default!;
    /// <summary>
    /// Yields an empty string rather than null, so the result can be joined to other text without a
    /// check.
    /// </summary>
    public static string GetColorNameDiff(uint id, int bk_type) => "";
}

/// <summary>Not built yet.</summary>
public partial class ActorUtils
{
    public bool HasExistResourceAvatarPartId(uint id) => default!;
    public string? GetFileNameByModelId(uint id) => default!;
}

/// <summary>Not built yet.</summary>
public partial class ActorAttributeData
{
    /// <summary>
    /// Created together with its owner, so it can be used before InitAttributeData has been called.
    /// </summary>
    public ActorAttribute Attribute = new();
    public uint Camp, AssistUUID, AttackRotaion, Quality, TransferLv, GuildId, EscortId, TeamId;
    public byte Gender;
    /// <summary>
    /// Signed 64-bit values, all zero at first. HPMax is zero too, so a ratio such as HP / HPMax
    /// needs a guard until it has been filled.
    /// </summary>
    public long HP, MP, HPMax, MPMax, BattlePower;
    public int MoveSpeedScale, MoveSpeedAdd, DefaultMotionRadius;
    public string? BehaviourTree;
}


public partial class ActorAttributeData
{
    public uint State, BlueDiamondLv, BlueDiamondType, YearBlueDiamond, FormerLevel;
    /// <summary>
    /// Starts empty, whereas BehaviourTree starts as null, so the two need different tests for "not
    /// set".
    /// </summary>
    public string GuildName = "";
    public void InitAttributeData(uint type_id) { }
}

public partial class ActorAttribute
{
    public void Add(uint id, long value, bool bMerge, uint sortId) { }
}

public partial class MoveCtrl
{
    /// <summary>
    /// This part of the class omits the constructor's parameter list, because only one part of a
    /// partial type may carry it.
    /// </summary>
    public void ReceiveWalkBegin(Net.PkgNwarMove move) { }
}

public static partial class ActorHelper
{
    /// <summary>
    /// Answers false for every uuid, so callers take the branch for summons that are not the
    /// player's own.
    /// </summary>
    public static bool IsMySummon(uint uuid) => false;
}
