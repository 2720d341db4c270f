/*
 * Gives other code one set of calls for an actor's looks, mount and material effects, and answers
 * them with fixed values. The controllers' methods return null, false or another constant, or have
 * an empty body, so they can be called in any order and leave no state behind. What does persist
 * is whatever callers assign to the settable properties and the public list. ModelHelper differs:
 * its getters look a row up in DBModel on each call and substitute a neutral value when there is
 * none.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Owns how one actor looks. Not built yet.</summary>
[ScriptVisible]
public partial class AvatarCtrl(Actor? owner) : BaseCtrl(owner)
{
    /// <summary>
    /// Constants are copied into the code that uses them at compile time, so assemblies that refer
    /// to these names must be rebuilt after a change.
    /// </summary>
    public const string ROOT_NODE = "root_node", BODY_NAME = "suits", WEAPON_NAME = "weapon_mount", MOUNT_POINT_WING = "wing_link",
        MOUNT_POINT_NAME = "mount_link", BOSS_CHIP_HAND_NAME = "Bip001 R Hand", HEADWEAR_LINK = "head_link", SKELETON = "Bip001";

    public List<BODY_PART>? mNoShowParts;

    /// <summary>
    /// This flag and ModelIsLoaded are stored independently: setting one does not clear the other,
    /// and IsLoading() consults neither. Whoever sets them has to keep them consistent.
    /// </summary>
    public bool ModelIsLoading { get; set; }
    public bool ModelIsLoaded { get; set; }
    public bool IsProcessingModel { get; private set; }
    /// <summary>
    /// Can be set from outside but read only inside this class; GetLatestAvatarTemplate does not
    /// return it.
    /// </summary>
    public string? ModelTemplate { private get; set; }
    /// <summary>
    /// Starts as (0, 0, 0), not (1, 1, 1), because a Vector3 without an initializer is all zeros.
    /// Assign it before using it as a factor.
    /// </summary>
    public Vector3 ModelScale { get; set; }
    public AvatarShowType CurShowType { get; set; }
    public bool IsShowSkinEffect { get; set; }
    public bool IsShapeShift { get; private set; }
    public bool IsShapeProcessing { get; private set; }
    /// <summary>
    /// Derived from CurShowType on each read, so it changes as soon as that property is assigned
    /// and needs no reset of its own. IsShapeShift is stored separately and does not follow it.
    /// </summary>
    public bool IsMechaShift => CurShowType == AvatarShowType.MECHA;
    public byte ShiftState { get; private set; }
    public uint ShiftTargetActorId { get; private set; }

    /// <summary>
    /// Null means that there is no model object, so callers must check before they reach for its
    /// transform or components. The same holds for the parent and the property getters below.
    /// </summary>
    public SceneObject? GetModel() => null;
    public SceneObject? GetModelParent() => null;
    public AvatarProperty? GetAvatartProperty() => null;
    public AvatarProperty? GetAvatartProperty_onlySelf() => null;
    public AvatarProperty? GetLatestAvatartProperty() => null;
    public string? GetLatestAvatarTemplate() => null;
    /// <summary>
    /// False for either value of the argument, so a caller that waits for loading to finish goes on
    /// at once.
    /// </summary>
    public bool IsLoading(bool considerNotInit = true) => false;
    public bool IsModelVisible() => false;
    public bool IsLocalPlayerModel() => false;
    public bool IsUIModel() => false;
    public bool GodMainShowModel() => false;
    public bool IsShiftRoleTypeIsPlayer() => false;
    public ObjCachePoolType GetModelCachePoolType() => ObjCachePoolType.ACTOR;
    public void SetAvatarProperty(List<uint>? equipIds, List<uint>? fashionIds, List<uint>? suitEffectIds, VocationGenderPair pair, bool changeRiderFirst) { }
    public void SetAvatarProperty(AvatarProperty? property, VocationGenderPair pair, bool changeRiderFirst) { }
    public void ChangeEquipPart(BODY_PART part, uint modelId, VocationGenderPair pair) { }
    public void ChangeEquipParts(Dictionary<BODY_PART, uint> parts, VocationGenderPair pair) { }
    public void ChangeFashionPart(BODY_PART part, uint dressId, VocationGenderPair pair) { }
    public void ChangeFacade(List<uint>? equipIds, List<uint>? fashionIds, List<uint>? suitEffectIds, VocationGenderPair pair) { }
    public void CloneAvatar(Actor actor, bool changeRiderFirst) { }
    public void SetVisible(bool visible) { }
    public void UpdateVisibleState() { }
    /// <summary>
    /// Scale comes before position here, whereas InitEmptyModel and the Create methods take
    /// position, rotation, scale. Swapped vectors still compile, as they share one type.
    /// </summary>
    public void SetParent(Transform? parent, Vector3 localScale, Vector3 localPosition, Vector3 localEulerAngles) { }
    public void SetLayer(int layer) { }
    public void SetLayer(SceneObject? obj, int layer) { }
    public void SetRenderLayer(SceneObject? obj, int layer, bool ignoreMatReplace, bool castShadow) { }
    public void ResetTrails(SceneObject? obj) { }
    public void ResetSuitPos(bool wait, uint delayFrames) { }
    public void ResetAllFlyActorItem() { }
    public void DynamicBonesOn(bool flag) { }
    public void SetFootprintShow(bool show) { }
    public void RemoveFootPrintEffect() { }
    public void UnloadModel() { }
    public void ReloadModel() { }
    public void ShapeShift(bool shift, uint type_id, byte shift_state, uint model_id) { }
    /// <summary>
    /// A bare null as first argument is ambiguous between this overload and the list one; cast it
    /// or pass a typed variable.
    /// </summary>
    public void SetMechaProperty(Dictionary<uint, bool>? fashions, bool isReset) { }
    public void SetMechaProperty(List<uint>? fashions, bool isReset) { }
    public void InitEmptyModel(Vector3 pos, Quaternion rot, Vector3 scale, bool hideParent) { }
    public void CreateEmptyParentModel(Vector3 pos, Quaternion rot, Vector3 scale, bool hideParent) { }
    /// <summary>
    /// Returns without invoking cbResLoaded, so no later step may depend on that callback.
    /// </summary>
    public void CreateMechaModelFromModleList(Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded) { }
    /// <summary>
    /// The yield break makes this an iterator: the caller receives an enumerator that is not null
    /// and can be run as a routine, but it ends on its first step without invoking cbResLoaded.
    /// </summary>
    public IEnumerator CreateModelFromModleList(Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded) { yield break; }
    public IEnumerator CreateModelFromModleList(Vector3 pos, Quaternion rot, Vector3 scale, List<uint>? equipIds, List<uint>? fashionIds, List<uint>? suitEffectIds, VocationGenderPair pair, Action<Actor>? cbResLoaded) { yield break; }
    public IEnumerator CreateModelFromTemplate(string? templateName, Vector3 pos, Quaternion rot, Vector3 scale, Action<Actor>? cbResLoaded, bool hideParent) { yield break; }
}

/// <summary>A player's mount. Not built yet.</summary>
[ScriptVisible]
public partial class RideCtrl(Actor owner) : BaseCtrl(owner)
{
    public DBNewMountSkin.MountSkinItem? MountSkinItem { get; private set; }
    public uint PlayerUsingMountSkinId { get; set; }
    /// <summary>
    /// Holds only what callers assign; IsRiding() does not read it, so the two can differ.
    /// </summary>
    public bool IsPlayerRiding { get; set; }
    public ClientRider? Rider { get; private set; }

    public static bool IsUnrideScene() => false;
    public void Init(UnitCacheInfo info) { }
    /// <summary>
    /// Together these answers describe an actor on foot with nothing pending: riding and the
    /// loading checks are false, and only IsInUnRideAndResLoaded is true. Keep them in agreement
    /// when one changes, or callers may wait for a state that is never reported.
    /// </summary>
    public bool IsRiding() => false;
    public bool IsLoadingRide() => false;
    public bool IsLoadingRideUp() => false;
    public bool IsLoadingRideDown() => false;
    public bool IsInRideAndResLoaded() => false;
    public bool IsInUnRideAndResLoaded() => true;
    public bool IsRideTobeLoaded() => false;
    public bool RemotePlayerShouldRiding() => false;
    public string GetRunActionWhenRidingName() => "run";
    public string GetIdleActionWhenRidingName() => "idle";
    /// <summary>
    /// Neither this method nor UnRide invokes finishCallback, so work placed there does not run.
    /// </summary>
    public void Ride(bool isPlayerOperateRide, Action? finishCallback) { }
    public void UnRide(bool isPlayerOperateRide, Action? finishCallback) { }
    public void SyncAnim(string anim) { }
    public void ForceSyncCSRide() { }
    public void ClearAutoRideUpCD() { }
    public void ResetAutoRideUpCD() { }
    public void OnExitAttackingState() { }
}

/// <summary>An actor's timed material effects. Not built yet.</summary>
[ScriptVisible]
public partial class MaterialEffectCtrl(Actor owner) : BaseCtrl(owner)
{
    public enum MAT_TYPE { OUTLING, DEAD_DISSOLVE, DEAD_TOMBSTONE }
    /// <summary>
    /// Numbered differently from MAT_TYPE, so never cast between them: DEAD_DISSOLVE is 1 there,
    /// but 1 here is TOMB. AddEffectMat therefore takes both.
    /// </summary>
    public enum Priority { OUTLING, TOMB, DEAD, HURT }

    public static Material? MAT_TOMB_STONE => null;

    public void AddEffectMat(float time, MAT_TYPE type, Priority pri) { }
    public void RemoveEffectMat(MAT_TYPE type) { }
    public void BeginHitEffect(string hit_node_name) { }
    public void ClearHitEffect() { }
    public void ClearMat() { }
    public void InitMat() { }
}

/// <summary>Rows of the model table, and work on model objects. Not built yet.</summary>
[ScriptVisible]
public static partial class ModelHelper
{
    /// <summary>
    /// Null when the table is not available or yields no row. The getters below pass that null
    /// along with ?. and replace it with their own default.
    /// </summary>
    public static ModelInfo? GetModel(uint id) => DBManager.Instance.GetDB<DBModel>()?.GetModel(id);
    /// <summary>
    /// The empty string stands for a missing row as well as for a row without a template, so test
    /// for emptiness, not null. The result is the same for both values of is_ui_model.
    /// </summary>
    public static string GetModelTemplate(uint id, bool is_ui_model) => GetModel(id)?.Model ?? "";
    public static string GetModelIcon(uint id) => GetModel(id)?.Icon ?? "";
    /// <summary>
    /// Falls back to 1, which leaves a size unchanged when multiplied. Only a missing row triggers
    /// this; a stored 0 is returned as 0.
    /// </summary>
    public static float GetModelScale(uint id) => GetModel(id)?.Scale ?? 1;
    /// <summary>
    /// A missing row gives a zero offset, which adds nothing to a camera position; the rotation
    /// below does likewise.
    /// </summary>
    public static Vector3 GetModelCamOffsetInDialogWnd(uint id) => GetModel(id)?.CamOffsetInDialogWnd ?? Vector3.Zero;
    public static Vector3 GetModelCamRotateInDialogWnd(uint id) => GetModel(id)?.CamRotateInDialogWnd ?? Vector3.Zero;
    public static Transform? FindChildInHierarchy(Transform? parent, string name) => CommonTool.FindChildInHierarchy(parent, name);
    public static void ClearChildren(Transform? node) { }
    public static void ChangePlayerModelOwner(Actor? srcActor, Actor? tarActor) { }
}

/// <summary>The effect under a walker's feet. Not built yet.</summary>
public partial class FootprintBehavior(Actor owner) : IActorBehavior(owner);

/// <summary>The prints that a walker leaves behind. Not built yet.</summary>
public partial class FootprintCopyBehavior(Actor owner) : IActorBehavior(owner);
