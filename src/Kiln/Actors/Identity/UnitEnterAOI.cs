/*
 * Holds plain data without logic: UnitCacheInfo creates the one part that fits its unit's kind,
 * and whoever fills the record writes the fields. RoleHelp.GetActorId later reads type_idx from
 * that part to find the actor's row, so a part left unfilled yields id 0.
 */
using Hearth;

namespace zr;

/// <summary>The data about a player, monster, pet or mercenary that comes into view, with a class for each.</summary>
[ScriptVisible]
public class UnitEnterAOI
{
    /// <summary>The part for players.</summary>
    [ScriptVisible]
    public class _Player
    {
        public uint type_idx;
        public string name = "";
        public uint hp;
        public short level;
        public uint camp;
        public uint team_id;
        /// <summary>
        /// The collections of a player stay null until they are assigned, unlike the strings, which
        /// start empty; readers must allow for both.
        /// </summary>
        public List<uint>? model_id_list;
        public List<uint>? fashions;
        public List<uint>? suit_effects;
        public List<LeaveBuff>? leave_buff_id_list;
        public uint pet_id;
        public Dictionary<uint, ulong>? mercenaryShapePair;
        public uint mount_skin_id;
        public bool is_riding;
        public uint name_color;
        public uint state;
        public string guild_name = "";
        public uint guild_id;
        public uint honor_id;
        public uint title_id;
        public uint escort_id;
        public uint transfer_lv;
        public Net.PkgMateInfo? mate_info;
        public uint assist_uuid;
        public Dictionary<uint, bool>? cover_fashions;
        public bool isHenshin;
    }

    /// <summary>The part for monsters.</summary>
    [ScriptVisible]
    public class _Monster
    {
        public uint type_idx;
        public uint hp;
        public uint level;
        /// <summary>
        /// A monster whose camp is not filled in belongs to camp 1, whereas a player's camp starts
        /// at 0.
        /// </summary>
        public uint camp = 1;
        public List<LeaveBuff>? leave_buff_id_list;
        public uint create_time;
    }

    /// <summary>The part for pets.</summary>
    public class _Pet
    {
        public uint pet_id;
        public uint type_idx;
        public bool is_local;
    }

    /// <summary>The part for mercenaries.</summary>
    public class _Mercenary
    {
        /// <summary>
        /// Starts as an empty dictionary, so entries can be added at once; the player's field of
        /// the same name starts as null.
        /// </summary>
        public Dictionary<uint, ulong> mercenaryShapePair = [];
        public uint mercenary_id;
        public uint fight_idx;
        public uint type_idx;
        public bool is_local;
    }
}
