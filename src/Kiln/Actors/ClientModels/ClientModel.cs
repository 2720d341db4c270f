using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A figure that the server does not know, such as a role to choose, a preview in a window or a rider.</summary>
[ScriptVisible]
public partial class ClientModel : Actor
{
    /// <summary>Whether the figure represents a riding player in the world, and is no preview in a window.</summary>
    public bool IsRidePlayer;

    /// <summary>The id of the actor that the figure mirrors; 0 for none.</summary>
    public uint RawUID;

    /// <summary>Whether the figure changes its look with the local player, if it mirrors him.</summary>
    public bool UpdateWithRawActor;

    public bool GodMainShowModel;

    /// <summary>Only stored.</summary>
    protected bool mIsRidePlayer;

    private bool _canBeChoosed;

    public static ClientModel? CreateClientModel(
        uint typeId, uint rawUid, List<uint>? equipment, List<uint>? fashions, List<uint>? suitEffects, Action<Actor>? onLoaded,
        bool updateWithRawActor = false, bool isUIModel = false, bool godMainShowModel = false)
    {
        var record = PlayerRecord(typeId, new ModelParts(equipment ?? [], fashions ?? [], suitEffects), isUIModel, godMainShowModel);
        return Create<ClientModel>(record, onLoaded, rawUid, updateWithRawActor);
    }

    public static ClientModel? CreateClientModel(
        uint typeId, uint rawUid, List<uint>? equipment, List<uint>? fashions, List<uint>? suitEffects, Action<Actor>? onLoaded,
        bool updateWithRawActor, bool isUIModel, Vector3 bornPos, bool isHighDefaultRes)
    {
        var record = PlayerRecord(typeId, new ModelParts(equipment ?? [], fashions ?? [], suitEffects), isUIModel);
        record.PosBorn = bornPos;
        record.IsHighDefaultRes = isHighDefaultRes;
        return Create<ClientModel>(record, onLoaded, rawUid, updateWithRawActor);
    }

    /// <summary>Creates a figure with an empty parent, for a model that it receives later.</summary>
    public static ClientModel? CreateClientModelWithoutModel(
        uint typeId, uint rawUid, List<uint>? equipment, List<uint>? fashions, List<uint>? suitEffects, Action<Actor>? onLoaded,
        bool updateWithRawActor = false, bool isUIModel = false, bool godMainShowModel = false)
    {
        var record = PlayerRecord(typeId, new ModelParts(equipment ?? [], fashions ?? [], suitEffects), isUIModel, godMainShowModel);
        return Create<ClientModel>(record, onLoaded, rawUid, updateWithRawActor, withModel: false);
    }

    public static ClientModel? CreateClientModelByClone(Actor? actor, Action<Actor>? onLoaded) =>
        Clone(actor, onLoaded, updateWithRawActor: true, isUIModel: false, hidden: []);

    /// <summary>The kind itself, or its stand-in if its own model has not been downloaded.</summary>
    public static uint CheckResourceActorId(uint actorId) =>
        RoleHelp.GetTemplateName(actorId, false) is { Length: > 0 } name && !ActorUtils.HasTemplate(name)
        && RoleHelp.FindRow(actorId) is { default_actor_id: not 0 and var standIn } ? standIn : actorId;

    /// <summary>Whether the kind's own model, or that of a stand-in, is on this device.</summary>
    public static bool HasExistResourceActorId(uint actorId)
    {
        var seen = new HashSet<uint>();
        while (seen.Add(actorId) && RoleHelp.GetTemplateName(actorId, false) is { Length: > 0 } name)
        {
            if (ActorUtils.HasTemplate(name))
                return true;
            if ((actorId = RoleHelp.FindRow(actorId)?.default_actor_id ?? 0) == 0)
                break;
        }
        return false;
    }

    public override bool IsClientModel() => true;

    public override bool CanBeChoosed() => _canBeChoosed;

    public void SetCanBeChoosed(bool canBeChoosed) => _canBeChoosed = canBeChoosed;

    public void SetRidePlayer(bool isRidePlayer) => mIsRidePlayer = isRidePlayer;

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        GodMainShowModel = info.GodMainShowModel;
        if (ActorManager.Instance?.ClientModelSet.TryAdd(UID, this) == false)
            GameDebug.LogError("ClientModel has conflict key " + UID.obj_idx);
    }

    public override void AfterCreate()
    {
        base.AfterCreate();
        Camp = NoCamp;
    }

    private protected static UnitCacheInfo PlayerRecord(uint typeId, ModelParts parts, bool isUIModel, bool godMainShowModel = false)
    {
        var record = NewRecord(EUnitType.UNITTYPE_PLAYER, isUIModel);
        var player = record.AOIPlayer!;
        player.type_idx = typeId;
        (player.model_id_list, player.fashions, player.suit_effects) = parts;
        record.GodMainShowModel = godMainShowModel;
        return record;
    }

    private protected static T? Create<T>(
        UnitCacheInfo record, Action<Actor>? onLoaded, uint rawUid = 0, bool updateWithRawActor = false, bool withModel = true)
        where T : ClientModel, new()
    {
        var model = withModel
            ? ActorManager.Instance?.CreateActor<T>(record, Quaternion.Identity, cbResloaded: onLoaded)
            : ActorManager.Instance?.CreateActorWithoutModel<T>(record, Quaternion.Identity, cbResloaded: onLoaded);
        if (model == null)
            return null;

        model.GetBehavior<ShadowBehavior>()?.HideFakeShadow = true;
        model.RawUID = rawUid;
        model.UpdateWithRawActor = updateWithRawActor;
        return model;
    }

    private static UnitCacheInfo NewRecord(EUnitType type, bool isUIModel) =>
        new(type, ActorManager.GetAvailableModelId((byte)type).obj_idx, 0) { IsUIModel = isUIModel };

    private static ClientModel? Clone(
        Actor? actor, Action<Actor>? onLoaded, bool updateWithRawActor, bool isUIModel, List<DBAvatarPart.BODY_PART> hidden)
    {
        if (actor?.mAvatarCtrl is not { } avatar)
            return null;

        var record = PlayerRecord(actor.TypeIdx, ModelParts.Of(avatar.GetLatestAvatartProperty()).Without(hidden), isUIModel);
        return Create<ClientModel>(record, onLoaded, actor.UID.obj_idx, updateWithRawActor)?.KeepingHidden(hidden);
    }

    /// <summary>Makes later changes of the look omit the given parts, too.</summary>
    private ClientModel KeepingHidden(List<DBAvatarPart.BODY_PART> hidden)
    {
        if (hidden.Count > 0)
            mAvatarCtrl?.mNoShowParts = hidden;
        return this;
    }
}
