using Hearth;

namespace zr;

public partial class DBDataAllSkill
{
    /// <summary>Kinds of skills.</summary>
    [ScriptVisible]
    public enum SKILL_TYPE : byte
    {
        None = 0,
        Active = 1,
        Passive = 2,
    }

    /// <summary>Kinds of slots that a skill goes into.</summary>
    [ScriptVisible]
    public enum SET_SLOT_TYPE
    {
        None = 0,
        BasicSkill = 1,
        FurySkill = 2,
        MateSKill = 3,
        MercenarySKill = 4,
        HallowEquipSKill = 5,
        MechaShiftSkill = 6,
    }

    /// <summary>A skill at one level.</summary>
    [ScriptVisible]
    public class AllSkillInfo
    {
        public uint Id;
        public SKILL_TYPE SkillType;
        public ushort SortId;
        public string Name = "";
        public string Source = "";
        public string Desc = "";
        public string Icon = "";
        public uint ModelId;
        public string ModelAction = "";

        /// <summary>Vocation that the skill belongs to.</summary>
        public uint Require_race;

        public string Skill_type_descript = "";
        public bool Can_set_key;
        public uint FixedKeyPos;

        /// <summary>Slot that the skill opens.</summary>
        public uint OpenHole;

        public SET_SLOT_TYPE SetSlotType;

        /// <summary>Lower levels that the skill replaces.</summary>
        public List<uint> ReplaceIds = [];

        public uint Level;
        public bool ShowInPanel;
        public bool IsHideMercenary;
        public string LevelNotice = "";

        /// <summary>Id of the skill's first level; 0 for the first level itself.</summary>
        public uint MinLevelTotalSkillId;

        public AllSkillInfo? NextLevelSkillTmpl;
        public uint StopHookWhenGain;
        public List<List<uint>> Attrs = [];
        public string zhuhun_txt = "";
        public string Slot_Icon = "";

        private uint _subId;

        /// <summary>The skill that is cast, or the one that replaces it at present.</summary>
        public uint Sub_id
        {
            get => RockCommandSystem.Instance.GetReplaceSkillId(_subId) is not 0 and var id ? id : _subId;
            set => _subId = value;
        }
    }

    /// <summary>Active skills of a vocation by kind of slot.</summary>
    [ScriptVisible]
    public class OneVocationActiveSkillInfos(uint vocation)
    {
        public uint mVocation = vocation;
        public Dictionary<SET_SLOT_TYPE, List<AllSkillInfo>> mSkills = [];

        public void AddSkillInfo(AllSkillInfo info) => mSkills.GetOrNew(info.SetSlotType).Add(info);
    }
}
