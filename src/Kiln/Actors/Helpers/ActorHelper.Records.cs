/*
 * Translates server briefs and follower data into the UnitCacheInfo records used to create actors.
 * Each builder sets the unit type, ids and birth position, then fills the part that belongs to
 * that type: player, monster, pet or mercenary. The player builder also sorts the visible model
 * parts into equipment and fashions and asks a script about mecha parts. The remaining methods
 * convert between vocations and keys of the actor table.
 */
using System.Numerics;
using Net;

namespace zr;

/// <remarks>Builds the records from which the actor manager creates actors.</remarks>
public static partial class ActorHelper
{
    public static UnitCacheInfo CreateUnitCacheInfo(PkgPlayerBrief info, Vector3 pos)
    {
        var record = new UnitCacheInfo(EUnitType.UNITTYPE_PLAYER, info.uuid, info.real_uuid) { PosBorn = pos };
        // A brief without war data is treated as one with default values, so the fields below need
        // no null checks.
        var war = info.war ?? new PkgBriefWar();
        var player = record.AOIPlayer!;
        player.type_idx = RoleIdToTypeId(info.rid, info.gender);
        player.name = TextHelper.PlainName(info.name);
        player.level = (short)info.level;
        // These lists must exist before GetModelFashionList and SetModelCoverFashion fill them
        // below; the former adds nothing at all if it is given a null list.
        player.model_id_list = [];
        player.fashions = [];
        player.cover_fashions = [];
        player.suit_effects = info.effects;
        player.mount_skin_id = info.ride_skin;
        player.is_riding = info.ride == 1;
        player.name_color = info.name_color;
        player.state = info.state;
        player.honor_id = info.honor;
        player.title_id = info.title;
        player.transfer_lv = info.transfer;
        player.mate_info = info.mate;
        player.assist_uuid = info.assist_uuid;
        player.guild_id = info.guild?.guild_id ?? 0;
        player.guild_name = TextHelper.PlainName(info.guild?.guild_name);
        player.isHenshin = war.is_henshin == 1;
        player.camp = war.side;
        player.team_id = war.team_id;
        player.pet_id = war.pet_skin;
        player.escort_id = war.escort_id;
        player.mercenaryShapePair = [];
        GetModelFashionList(info.shows, player.model_id_list, player.fashions);
        SetModelCoverFashion(info, player.cover_fashions);
        // Setting by key lets a repeated mercenary id overwrite the earlier shape, where Add would
        // throw.
        foreach (var skin in war.mercenary_skin)
            player.mercenaryShapePair[skin.k] = skin.v;
        return record;
    }

    /// <summary>
    /// A father_id of 0 means no parent; any other is looked up among the players and gives null if
    /// none is found.
    /// </summary>
    public static UnitCacheInfo CreateUnitCacheInfo(PkgMonBrief info, Vector3 pos)
    {
        var record = new UnitCacheInfo(EUnitType.UNITTYPE_MONSTER, info.uuid, 0)
        {
            PosBorn = pos,
            AOIMonster = new() { type_idx = info.actor_id, camp = info.side, level = info.lv, create_time = info.create_time },
            ParentActor = info.father_id == 0 ? null : ActorManager.Instance?.GetPlayer(info.father_id),
            AttrElements = info.attr_elm,
        };
        // The brief carries no rotation, so it comes from the scene data node with the monster's
        // group id. Without such a node the record keeps its default rotation.
        if (Tessel.DataManager.Instance.Data.GetNode<Tessel.MonsterBase>((int)info.group_id) is { } node)
            record.Rotation = node.Rotation;
        return record;
    }

    /// <summary>
    /// Two keys are stored: pet_id identifies the pet, and actor_id becomes type_idx, the kind of
    /// actor. The pet is local if its parent is the local player.
    /// </summary>
    public static UnitCacheInfo CreatePetUnitCacheInfo(uint pet_uid, uint pet_id, uint actor_id, Vector3 pos, Quaternion rot, Actor? parent) =>
        new(EUnitType.UNITTYPE_PET, pet_uid, 0)
        {
            PosBorn = pos,
            Rotation = rot,
            ParentActor = parent,
            AOIPet = new() { pet_id = pet_id, type_idx = actor_id, is_local = parent?.UID == Game.Instance.LocalPlayerID },
        };

    /// <summary>
    /// The shape dictionary gets one entry, for this mercenary alone: id 5 with shape 300 gives
    /// {5:300}. Mercenary.InitAOIData later reads the id, line-up position and shapes from this
    /// part.
    /// </summary>
    public static UnitCacheInfo CreateMercenaryUnitCacheInfo(
        uint mercenary_uid, uint mercenary_id, uint fight_idx, ulong merceanry_shape, uint actor_id, Vector3 pos, Quaternion rot,
        Actor? parent) => new(EUnitType.UNITTYPE_MERCENARY, mercenary_uid, 0)
        {
            PosBorn = pos,
            Rotation = rot,
            ParentActor = parent,
            AOIMercenary = new()
            {
                mercenary_id = mercenary_id,
                fight_idx = fight_idx,
                mercenaryShapePair = { [mercenary_id] = merceanry_shape },
                type_idx = actor_id,
                is_local = parent?.UID == Game.Instance.LocalPlayerID,
            },
        };

    /// <summary>Key of the actor table for a vocation and gender; 0 if there is none.</summary>
    public static uint RoleIdToTypeId(uint rid, uint gender) => DBVocationInfo.Instance?.GetVocationInfo(rid, (byte)gender)?.role_id ?? 0;

    /// <summary>
    /// Goes back from a key of the actor table to the vocation, without the gender; 0 for an
    /// unknown key. It bypasses Find, and so its error log.
    /// </summary>
    public static uint TypeIdToRoleId(uint type_id) => RoleHelp.FindRow(type_id)?.vocation ?? 0;

    /// <summary>Appends each part's id to the list of fashions or to the list of equipment.</summary>
    public static void GetModelFashionList(List<uint>? all_model_list, List<uint>? model_list, List<uint>? fashion_list)
    {
        // With a list or the part table missing, nothing is added and the caller gets no sign of
        // it.
        if (all_model_list == null || model_list == null || fashion_list == null || DBManager.Instance.GetDB<DBAvatarPart>() == null)
            return;

        // Keeps the order of the ids and any duplicates, and leaves earlier entries in both lists.
        foreach (var id in all_model_list)
            (DBAvatarPart.IsFashion(id) ? fashion_list : model_list).Add(id);
    }

    /// <summary>Collects the player's mecha parts, and whether each is shown. Scripts decode the server's pairs.</summary>
    public static void SetModelCoverFashion(PkgPlayerBrief info, Dictionary<uint, bool> cover_fashions)
    {
        // Removes entries of an earlier call, so that the result describes this player only.
        cover_fashions.Clear();
        var scripts = LuaScriptMgr.Instance;
        foreach (var show in info.henshin_shows)
        {
            var answer = scripts.CallLuaFunction_return(
                scripts.Lua?.Global, "ConvertPartsShowState", [show.k, show.v], [typeof(uint), typeof(bool)]);
            // Skips an answer that is missing or too short, part 0, and parts that are not mecha
            // parts. A second value other than true counts as hidden, and a repeated part keeps
            // its last state.
            if (answer is [uint part and not 0, var isShown, ..] && DBAvatarPart.IsMechaPart(part))
                cover_fashions[part] = isShown is true;
        }
    }
}
