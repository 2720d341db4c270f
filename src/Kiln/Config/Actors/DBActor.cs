/*
 * Turns rows of the actor table into ActorData records, which GetData finds by id. Read copies the
 * plain columns first and then settles the fields that depend on them: attr_des on attr_param, and
 * the two skill arrays on skill_count. The other lookups, by text and ContainsKey, go through
 * GetData(uint), so they agree on which actors exist.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Looks, strength and behaviour of each kind of unit, by actor id.</summary>
[ScriptVisible]
public partial class DBActor(string fileName, string tableName) : KeyedTableResource<uint, DBActor.ActorData>(fileName, tableName, "id")
{
    /// <summary>A kind of unit: its looks, strength and skills.</summary>
    [ScriptVisible]
    public class ActorData
    {
        public string name = "";
        public byte vocation;
        public byte gender;
        public uint level;
        /// <summary>
        /// Cast from the table's byte without a check, so a number outside the enum is kept as it
        /// is.
        /// </summary>
        public Monster.QualityColor color;
        public byte type;
        public byte war_tag;
        public uint race_id;
        /// <summary>
        /// The length of skill_idx and cast_rate, and the number of column pairs that ReadSkills
        /// reads.
        /// </summary>
        public byte skill_count;

        /// <summary>Null if the actor has no skills; cast_rate is null then as well.</summary>
        public uint[]? skill_idx;

        public byte[]? cast_rate;
        public uint model_id;
        /// <summary>
        /// Read as a float and cast, which drops the fraction: 4.8 becomes 4.
        /// </summary>
        public ushort runspeed;
        public byte motion_radius;
        public string behaviour_tree = "";
        public string summon_behaviour_tree = "";
        public byte attack_rotaion;
        public byte hp_bar_count;
        /// <summary>
        /// Starts from the shared DBActor.Gravity, which Read also passes as the column's default.
        /// The value is copied, so a later change of the static does not reach records already
        /// built.
        /// </summary>
        public ushort gravity = DBActor.Gravity;
        public byte[]? dead_notify;
        public uint spawn_timeline;
        public uint dead_timeline;
        public bool is_hide_shadow;
        public bool is_hide_select_effect;
        public uint attr_param;
        public uint default_actor_id;
        public string create_ani = "";
        public uint boss_bubble_id;
        public string special_death_fx = "";
        public Vector3 special_death_fx_scale;

        /// <summary>The actor's own attributes; null if attr_param holds a number above 0 in their place.</summary>
        public List<DBTextResource.DBAttrItem>? attr_des;

        /// <summary>
        /// Filled from the column can_force_attack, whose name differs from the field's.
        /// </summary>
        public bool canBeForceAttack;
        public List<List<uint>> modify_attr = [];
    }

    protected override bool RemembersMisses => false;

    public bool ContainsKey(uint id) => GetData(id) != null;

    public ActorData? GetData(string id) => GetData(DBTextResource.ParseUI(id));

    public ActorData? GetData(uint id) => Find(id);

    protected override ActorData Read(TableCursor row)
    {
        var actor = new ActorData
        {
            name = row.Text("name"),
            vocation = row.StrictByte("vocation"),
            gender = row.StrictByte("gender"),
            level = row.Uint("level"),
            color = (Monster.QualityColor)row.Byte("color"),
            type = row.StrictByte("type"),
            war_tag = row.StrictByte("war_tag"),
            race_id = row.Uint("race_id"),
            skill_count = row.StrictByte("skill_count"),
            model_id = row.Uint("model_id"),
            runspeed = (ushort)row.RawFloat("runspeed"),
            motion_radius = row.StrictByte("motion_radius"),
            behaviour_tree = row.Text("behaviour_tree"),
            create_ani = row.Text("create_ani"),
            special_death_fx = row.Text("special_death_fx"),
            boss_bubble_id = row.Uint("boss_bubble_id"),
            summon_behaviour_tree = row.Text("summon_behaviour_tree"),
            attack_rotaion = row.StrictByte("attack_rotaion"),
            hp_bar_count = row.StrictByte("hp_bar_count"),
            gravity = row.Ushort("gravity", Gravity),
            dead_notify = DBTextResource.ParseByteArray(row.Text("dead_notify")),
            spawn_timeline = row.Uint("spawn_timeline"),
            special_death_fx_scale = row.Vector3("special_death_fx_scale"),
            dead_timeline = row.Uint("dead_timeline"),
            canBeForceAttack = row.Flag("can_force_attack"),
            is_hide_shadow = row.IsSet("is_hide_shadow"),
            is_hide_select_effect = row.IsSet("is_hide_select_effect"),
            attr_param = row.Uint("attr_param"),
            default_actor_id = row.Uint("default_actor_id"),
            modify_attr = row.Groups("modify_attr"),
        };
        // One column serves two purposes. It is read as a number first, and only if that gives 0
        // is its text parsed as a list of attributes. With 1200 in the column, attr_param is 1200
        // and attr_des stays null.
        if (actor.attr_param == 0)
            actor.attr_des = DBTextResource.ParseDBAttrItems(row.Text("attr_param"));
        // Must follow the initializer, because it relies on skill_count.
        ReadSkills(row, actor);
        return actor;
    }

    private static void ReadSkills(TableCursor row, ActorData actor)
    {
        // Leaves both arrays null rather than empty, so users of skill_idx have to test for null,
        // as SkillManager does.
        if (actor.skill_count == 0)
            return;

        // Both arrays get the same length, so one index gives a skill and its rate.
        actor.skill_idx = new uint[actor.skill_count];
        actor.cast_rate = new byte[actor.skill_count];
        for (var i = 0; i < actor.skill_count; i++)
        {
            // The columns are numbered from 0: a count of 3 reads skill_idx_0 to skill_idx_2 and
            // the matching cast_rate columns. SkillManager puts the skill at index i on button i +
            // 1, so the order matters.
            actor.skill_idx[i] = row.Uint($"skill_idx_{i}");
            actor.cast_rate[i] = row.StrictByte($"cast_rate_{i}");
        }
    }
}
