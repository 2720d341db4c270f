/*
 * Turns script tables into part lists and creation records, then has the shared Clone and Create
 * helpers build the figure. Only the id goes back to the script; the figure itself arrives through
 * the callback. Hidden parts are removed from the first look and also remembered on the avatar, so
 * that later look changes omit them.
 */
using Hearth;

namespace zr;

/// <remarks>The methods with which scripts create models. They return the unit's id, or null.</remarks>
public partial class ClientModel
{
    /// <summary>
    /// Used when the mount skin has no row or names no idle clip.
    /// </summary>
    private const string UsualRideIdle = "rideidle";

    /// <summary>
    /// Copies the actor's latest look and records its id as the one mirrored. Returns null if the
    /// actor is null or has no avatar control.
    /// </summary>
    public static UnitID? CreateClientModelByCloneForLua(
        Actor? actor, Action<Actor>? onLoaded, bool updateWithRawActor, bool isUIModel, LuaTable? noShowParts) =>
        Clone(actor, onLoaded, updateWithRawActor, isUIModel, BodyParts(noShowParts))?.UID;

    public static UnitID? CreateClientModelForLua(
        uint typeId, uint rawUid, LuaTable? equipment, LuaTable? fashions, LuaTable? suitEffects, Action<Actor>? onLoaded,
        LuaTable? noShowParts, bool isUIModel, bool updateWithRawActor, bool godMainShowModel)
    {
        // Needed twice: to strip the record's parts before creation, and to keep them hidden
        // afterwards.
        var hidden = BodyParts(noShowParts);
        var record = PlayerRecord(typeId, ModelParts.Of(equipment, fashions, suitEffects).Without(hidden), isUIModel, godMainShowModel);
        return Create<ClientModel>(record, onLoaded, rawUid, updateWithRawActor)?.KeepingHidden(hidden).UID;
    }

    public static UnitID? CreateClientModelForLua(
        uint typeId, uint rawUid, LuaTable? equipment, LuaTable? fashions, Action<Actor>? onLoaded,
        LuaTable? noShowParts, bool isUIModel, bool updateWithRawActor, bool godMainShowModel) =>
        CreateClientModelForLua(
            typeId, rawUid, equipment, fashions, null, onLoaded, noShowParts, isUIModel, updateWithRawActor, godMainShowModel);

    /// <summary>Creates a figure of any kind in the actor table, or of its stand-in if the kind's model has not been downloaded.</summary>
    public static UnitID? CreateClientModelByActorIdForLua(uint actorId, Action<Actor>? onLoaded, bool isUIModel)
    {
        var record = NewRecord(EUnitType.UNITTYPE_MONSTER, isUIModel);
        // For example, kind 10 without a downloaded model and with default_actor_id 7 becomes 7;
        // with default_actor_id 0 it stays 10.
        record.AOIMonster!.type_idx = CheckResourceActorId(actorId);
        return Create<ClientModel>(record, onLoaded)?.UID;
    }

    /// <summary>Creates a mount with a figure on it; returns the mount's id, and passes the figure to the callback.</summary>
    public static UnitID? CreateClientModelRideStateForLua(
        uint typeId, uint mountId, uint mountSkinId, AvatarProperty? look, Action<Actor>? onSeated, LuaTable? noShowParts)
    {
        // The mount starts as a player record without parts; its template and scale can be set
        // only once its avatar control exists.
        var mount = CreateClientModel(typeId, 0, null, null, null, null, isUIModel: true);
        // Without an avatar control no rider is created, so onSeated is not called.
        if (mount?.mAvatarCtrl is not { } avatar)
            return mount?.UID;

        avatar.ModelTemplate = RoleHelp.GetTemplateName(mountId, false) is { Length: > 0 } template ? template : null;
        avatar.ModelScale = RoleHelp.GetTemplateScale(mountId);
        var idle = DBManager.Instance.GetDB<DBNewMountSkin>()?.GetSkinItem(mountSkinId)?.IdleAnim;
        // Destroys the previous rider, since the client keeps one at a time. Seating waits until
        // both models have loaded, and onSeated follows a frame later.
        mount.CreateRidePlayer(typeId, string.IsNullOrEmpty(idle) ? UsualRideIdle : idle, look, onSeated, BodyParts(noShowParts));
        return mount.UID;
    }

    public static UnitID? CreateMechaModelForLua(uint typeId, LuaTable? coverParts, Action<Actor>? onLoaded)
    {
        var record = PlayerRecord(typeId, ModelParts.Of(null), isUIModel: true);
        // Duplicates must go first, because ToDictionary throws on a repeated key: 5, 5, 8 gives
        // entries for 5 and 8.
        record.AOIPlayer!.cover_fashions = ActorHelper.ListOf<uint>(coverParts).Distinct().ToDictionary(id => id, _ => true);
        record.AOIPlayer.isHenshin = true;
        var model = Create<ClientModel>(record, onLoaded);
        model?.mAvatarCtrl?.SetLayer(Layers.UIPreview);
        return model?.UID;
    }

    private static List<DBAvatarPart.BODY_PART> BodyParts(LuaTable? table) => ActorHelper.ListOf<DBAvatarPart.BODY_PART>(table);
}
