using Net;
using static zr.DBDataAllSkill;

namespace zr;

public partial class RockCommandSystem
{
    /// <summary>Skills that the server currently replaces, with their replacements, in the order of its message.</summary>
    private readonly OrderedDictionary<uint, uint> _standIns = [];

    /// <summary>Maps lower levels of a skill to the learned level that has replaced them.</summary>
    private readonly Dictionary<uint, uint> _outgrown = [];

    private readonly HashSet<uint> _activeSkills = [];
    private List<PkgSkillsPos>? _placed;

    /// <summary>Skills learned but not yet looked at; saved in the preferences.</summary>
    private List<uint>? _unseen;

    /// <summary>The server's assignment of skills to slots.</summary>
    public List<PkgSkillsPos>? DataSkillsUsingArray
    {
        get => _placed;
        set
        {
            _placed = value;
            foreach (var slot in GameConstHelper.GetUintList("NEED_CLEAR_SLOT_LIST"))
                SkillManager.Instance.SetOpeningSkill(DBCommandList.BtnToOPFlag(slot), 0, true);
            foreach (var entry in value ?? [])
            {
                if (RowOf(entry.id) is { } row)
                    SetSkillToOpeningList(row, entry.pos);
            }
            ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_SKILL_SLOT_LIST);
        }
    }

    /// <summary>The learned skills; null until the server has sent them.</summary>
    public List<PkgSkillsOne>? DataSkillsInfoArray { get; private set; }

    private static string UnseenKey => $"{Game.Instance.LocalPlayerID.obj_idx}NewSkillList";

    public void Reset()
    {
        (_placed, DataSkillsInfoArray, _unseen) = (null, null, null);
        _activeSkills.Clear();
        _outgrown.Clear();
        _standIns.Clear();
    }

    /// <summary>Adds learned skills, or updates their levels. The first call passes all that the role knows.</summary>
    public void AddSkillList(List<PkgSkillsOne> skills)
    {
        uint justLearned = 0;
        if (DataSkillsInfoArray == null)
            _unseen ??= LoadUnseen();
        else
            justLearned = NoteNew(skills);

        var learned = DataSkillsInfoArray ??= [];
        foreach (var skill in skills)
        {
            // After a reconnect, the server sends all skills again.
            if (GetOneSkillsInfo(skill.id) is { } known)
                known.lv = skill.lv;
            else
                learned.Add(skill);
        }

        foreach (var skill in learned.ToArray())
        {
            if (RowOf(skill.id) is { SkillType: SKILL_TYPE.Active } row)
                Equip(row, isNew: skill.id == justLearned);
        }
        RefreshSkillLevel();
    }

    public void DeleteOneSkill(uint skill_id)
    {
        if (GetOneSkillsInfo(skill_id) is { } learned)
            DataSkillsInfoArray!.Remove(learned);
        if (GetOneSkillsUsing(skill_id) is { } placed)
            _placed!.Remove(placed);
        RefreshSkillLevel();
        if (SkillManager.Instance.IsMateSkill(skill_id))
            SkillHoleManager.Instance.DeleteSkill(skill_id);
    }

    public void OnSkillsReplace(List<PkgKvMin> pairs)
    {
        SetSkillsReplace(pairs);
        RefreshAllUsingSkillId();
    }

    public void SetSkillsReplace(List<PkgKvMin> pairs)
    {
        _standIns.Clear();
        foreach (var pair in pairs)
            _standIns[pair.k] = pair.v;
        Fight.SlotEvents.FireEvent(ClientEvent.CE_ON_SKILL_REPLACE, null);
    }

    public void RefreshAllUsingSkillId()
    {
        foreach (var entry in _placed ?? [])
        {
            if (RowOf(entry.id) is { SkillType: SKILL_TYPE.Active } row)
                SetSkillToOpeningList(row, entry.pos);
        }
    }

    public void RefreshSkillLevel()
    {
        _outgrown.Clear();
        foreach (var skill in DataSkillsInfoArray ?? [])
        {
            foreach (var lower in RowOf(skill.id)?.ReplaceIds ?? [])
            {
                if (!_outgrown.TryAdd(lower, skill.id))
                    GameDebug.LogError($"old_skill_id = {lower} new_skill_id = {skill.id}");
            }
        }
    }

    /// <summary>Puts the skill into a slot; 0 means its own slot, unless the player has put another skill there.</summary>
    public void SetSkillToOpeningList(AllSkillInfo row, uint new_set_pos)
    {
        if (new_set_pos == 0 && row.Can_set_key)
        {
            new_set_pos = SkillHoleManager.Instance.GetOpenSkillHole(row.Id);
            if (new_set_pos == 0 || !MayTake(row, new_set_pos))
                return;
        }
        else if (new_set_pos == 0)
        {
            new_set_pos = row.FixedKeyPos != 0 ? row.FixedKeyPos : row.OpenHole;
        }
        SkillManager.Instance.SetOpeningSkill(DBCommandList.BtnToOPFlag(new_set_pos), row.Sub_id, false);
    }

    /// <summary>The skill's replacement; the skill itself if it has none.</summary>
    public uint GetReplaceSkillId(uint skillId) => _standIns.TryGetValue(skillId, out var standIn) ? standIn : skillId;

    /// <summary>The first skill that the given one replaces; the given one if it replaces none.</summary>
    public uint GetReplaceSkillIdReverse(uint skillId)
    {
        foreach (var (original, standIn) in _standIns)
        {
            if (standIn == skillId)
                return original;
        }
        return skillId;
    }

    /// <summary>The learned level that has replaced the skill, or else the skill itself.</summary>
    public uint GetLastestSkillId(uint all_skill_id) => _outgrown.GetValueOrDefault(all_skill_id, all_skill_id);

    public bool IsInReplaceIds(uint all_skill_id) => _outgrown.ContainsKey(all_skill_id);

    public PkgSkillsPos? GetOneSkillsUsing(uint id) => _placed?.Find(entry => entry.id == id);

    public uint GetSetTotalSkillId_bySkillPos(uint pos) => _placed?.Find(entry => entry.pos == pos)?.id ?? 0;

    public PkgSkillsOne? GetOneSkillsInfo(uint id) => DataSkillsInfoArray?.Find(skill => skill.id == id);

    public bool IsLearnedSkill(uint skill_total_id) => GetOneSkillsInfo(skill_total_id) != null;

    public bool IsNewLearnSkill(uint skill_total_id) => _unseen?.Contains(skill_total_id) == true;

    public void RemoveFromNewLearnSkillList(uint skill_total_id)
    {
        if (_unseen?.Remove(skill_total_id) == true)
            SaveNewSkillList();
    }

    public void SaveNewSkillList()
    {
        UserPlayerPrefs.Instance.SetString(UnseenKey, string.Join(',', _unseen ?? []));
        UserPlayerPrefs.Instance.Save();
    }

    private static AllSkillInfo? RowOf(uint id) => Fight.Catalogue?.GetOneAllSkillInfo(id);

    private static List<uint> LoadUnseen() =>
    [
        .. (UserPlayerPrefs.Instance.GetString(UnseenKey, "") ?? "").Split(',')
            .Select(part => DBTextResource.TryUint(part, out var id) ? id : 0)
            .Where(id => id != 0),
    ];

    /// <summary>Whether the skill may take the slot. A slot holding another skill only accepts a higher level of that skill.</summary>
    private static bool MayTake(AllSkillInfo row, uint slot)
    {
        var held = SkillManager.Instance.GetNormalFitSkillId(slot);
        return held == 0 || Fight.Catalogue?.GetOneAllSkillInfo_byActiveSkillId(held) is not { } holder
            || holder == row || row.ReplaceIds.Contains(holder.Id);
    }

    /// <returns>The last active skill that is new to the role, or 0.</returns>
    private uint NoteNew(List<PkgSkillsOne> skills)
    {
        var unseen = _unseen ??= [];
        var count = unseen.Count;
        uint justLearned = 0;
        foreach (var skill in skills)
        {
            if (!unseen.Contains(skill.id) && GetOneSkillsInfo(skill.id)?.lv != skill.lv)
                unseen.Add(skill.id);
            if (RowOf(skill.id) is { SkillType: SKILL_TYPE.Active } && !_activeSkills.Contains(skill.id))
                justLearned = skill.id;
        }
        if (unseen.Count > count)
            SaveNewSkillList();
        return justLearned;
    }

    private void Equip(AllSkillInfo row, bool isNew)
    {
        _activeSkills.Add(row.Id);
        SetSkillToOpeningList(row, 0);
        if (isNew)
            SkillHoleManager.Instance.OpenNewSkill(row.Id);
        else
            SkillHoleManager.Instance.OpenSkill(row.Id);
    }
}
