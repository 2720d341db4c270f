/*
 * Loads every skill level as a record and builds several indexes over the same objects: by type
 * and vocation, by the skill that is cast, by vocation and slot, and by chain of levels. Add files
 * each record in the indexes while rows come in and registers active skills as slot defaults.
 * Finish then does what needs all records in place: it links the levels and copies the common
 * skills into the lists of the other vocations. Since the indexes share the records, a change to
 * one shows in all of them. Unload must empty every index.
 */
using Hearth;

namespace zr;

/// <summary>The catalogue of all skills that players and their followers can own.</summary>
/// <remarks>Loads after the skill slots and gives them their default skills.</remarks>
[ScriptVisible]
public partial class DBDataAllSkill(string fileName, string tableName)
    : WholeTableResource<uint, DBDataAllSkill.AllSkillInfo>(fileName, tableName, skill => skill.Id)
{
    /// <summary>Skills of this vocation belong to players of every vocation.</summary>
    public const uint CommonVocationType = 0;

    public const uint PetVocationType = 100;

    /// <summary>
    /// Active skills by their Sub_id at the time of loading; if two rows share one, the later row
    /// wins.
    /// </summary>
    private readonly Dictionary<uint, AllSkillInfo> _activeSkills = [];
    private readonly Dictionary<SKILL_TYPE, SkillsByVocation<AllSkillInfo>> _byType = [];
    private readonly Dictionary<uint, OneVocationActiveSkillInfos> _byVocation = [];

    /// <summary>All levels of a skill, by the id of the first.</summary>
    private readonly Dictionary<uint, List<AllSkillInfo>> _chains = [];

    public AllSkillInfo? GetOneAllSkillInfo(uint id) => Find(id);

    /// <summary>
    /// Gives 0 for an unknown id; otherwise the result follows the replacement in force at the time
    /// of the call.
    /// </summary>
    public uint GetSubSkillIdByAllSkillId(uint all_skill_id) => GetOneAllSkillInfo(all_skill_id)?.Sub_id ?? 0;

    /// <summary>Also accepts the id of a skill that replaces another at present.</summary>
    public AllSkillInfo? GetOneAllSkillInfo_byActiveSkillId(uint active_skill_id) =>
        GetOneAllSkillInfoBySubId(RockCommandSystem.Instance.GetReplaceSkillIdReverse(active_skill_id));

    public AllSkillInfo? GetOneAllSkillInfoBySubId(uint sub_id) => _activeSkills.GetValueOrDefault(sub_id);

    /// <summary>A vocation's own skills, then the common ones; pets have only their own.</summary>
    public List<AllSkillInfo>? GetAllSkillInfo(SKILL_TYPE skill_type, uint vocation)
    {
        var skills = _byType.GetValueOrDefault(skill_type);
        return vocation == PetVocationType ? skills?.GetValueOrDefault(vocation) : skills?.Of(vocation);
    }

    /// <summary>
    /// Null if the vocation has no active skills of its own, since only then is there no entry for
    /// it, or if none go into this kind of slot.
    /// </summary>
    public List<AllSkillInfo>? GetAllActiveSkillInfoBySetSlotType(uint vocation, SET_SLOT_TYPE set_slot_type) =>
        _byVocation.GetValueOrDefault(vocation)?.mSkills.GetValueOrDefault(set_slot_type);

    /// <summary>
    /// The indexes have to go together with the records: a chain left behind would make the Add to
    /// _chains throw on the next load, and the lists would hold each skill twice.
    /// </summary>
    public override void Unload()
    {
        base.Unload();
        _activeSkills.Clear();
        _byType.Clear();
        _byVocation.Clear();
        _chains.Clear();
    }

    protected override AllSkillInfo Read(TableCursor row)
    {
        // Kept in a local because it decides two fields: BasicSkill, for example, gives
        // Can_set_key true, while None, MateSKill and MechaShiftSkill give false.
        var slot = (SET_SLOT_TYPE)row.Uint("set_slot_type");
        return new AllSkillInfo
        {
            Id = row.Uint("id"),
            SkillType = row.StrictEnum<SKILL_TYPE>("type"),
            Sub_id = row.Uint("sub_id"),
            SortId = row.Ushort("sort_id"),
            Name = row.Text("name"),
            Source = row.Text("source"),
            Desc = row.Text("desc"),
            Icon = row.Text("icon"),
            ModelId = row.Uint("model_id"),
            ModelAction = row.Text("model_action"),
            Require_race = row.Uint("require_race"),
            Skill_type_descript = row.Text("skill_type_descript"),
            Slot_Icon = row.Text("slot_icon"),
            zhuhun_txt = row.Text("zhuhun_txt"),
            SetSlotType = slot,
            Can_set_key = slot is not (SET_SLOT_TYPE.None or SET_SLOT_TYPE.MateSKill or SET_SLOT_TYPE.MechaShiftSkill),
            ReplaceIds = row.Uints("replace_ids"),
            Level = row.Uint("level"),
            ShowInPanel = row.Flag("show_in_panel", 1),
            IsHideMercenary = row.Flag("is_hide_mercenary", 1),
            LevelNotice = row.Text("level_notice"),
            FixedKeyPos = row.Uint("fixed_key_pos"),
            OpenHole = row.Uint("open_hole"),
            StopHookWhenGain = row.Uint("stop_hook_when_gain"),
            Attrs = row.Groups("attrs"),
        };
    }

    protected override void Add(uint key, AllSkillInfo record)
    {
        base.Add(key, record);
        _byType.GetOrNew(record.SkillType).Add(record.Require_race, record);
        // Only a first level starts a chain; higher levels join in LinkLevels, because their rows
        // may come before the first level's row.
        if (record.Level == 1)
            _chains.Add(record.Id, [record]);
        // The indexes below serve active skills only; passive ones are found by id, type and
        // chain.
        if (record.SkillType != SKILL_TYPE.Active)
            return;

        _activeSkills[record.Sub_id] = record;
        if (!_byVocation.TryGetValue(record.Require_race, out var vocation))
            _byVocation.Add(record.Require_race, vocation = new OneVocationActiveSkillInfos(record.Require_race));
        vocation.AddSkillInfo(record);
        DBManager.Instance.GetDB<DBSkillSlot>()?.AddSlotDefaultSkillId(record.Require_race, record.OpenHole, record.Id);
    }

    protected override void Finish()
    {
        // Relies on every record having been added, as a skill may name ids from any row.
        LinkLevels();
        foreach (var skills in _byType.Values)
            skills.ShareCommon(except: PetVocationType);
        ShareCommonSlots();
    }

    /// <summary>Links the levels of each skill; higher ones name the first level among those that they replace.</summary>
    private void LinkLevels()
    {
        foreach (var skill in Records.Values)
        {
            if (skill.Level <= 1)
                continue;

            // Only ids of first levels have a chain. A level 3 skill that replaces 101 (level 1)
            // and 102 (level 2) joins the chain of 101, and 102 is skipped. If several first
            // levels are named, the skill joins each chain and keeps the last id.
            foreach (var id in skill.ReplaceIds)
            {
                if (!_chains.TryGetValue(id, out var chain))
                    continue;
                skill.MinLevelTotalSkillId = id;
                chain.Add(skill);
            }
        }

        foreach (var chain in _chains.Values)
        {
            // Rows join in table order, so levels 1, 3, 2 must be sorted before neighbours can be
            // linked; the highest level gets null as its next.
            chain.Sort((a, b) => a.Level.CompareTo(b.Level));
            for (var i = 0; i < chain.Count; i++)
                chain[i].NextLevelSkillTmpl = i + 1 < chain.Count ? chain[i + 1] : null;
        }
    }

    private void ShareCommonSlots()
    {
        if (!_byVocation.TryGetValue(CommonVocationType, out var common))
            return;

        foreach (var vocation in _byVocation.Values)
        {
            // Adding the common lists to themselves would double them, and pets keep only their
            // own skills.
            if (vocation.mVocation is CommonVocationType or PetVocationType)
                continue;
            foreach (var (slot, skills) in common.mSkills)
                vocation.mSkills.GetOrNew(slot).AddRange(skills);
        }
    }
}
