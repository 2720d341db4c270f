using static zr.DBDataAllSkill;

namespace zr;

public partial class SkillManager
{
    /// <summary>Skills of hallowed equipment that auto-fight may cast.</summary>
    private readonly HashSet<uint> _autoUsedHallows = [];

    /// <summary>The skills to choose from; refilled for every choice.</summary>
    private readonly List<uint> _candidates = [];

    private static DBSkillSelection? Selection => DBManager.Instance.GetDB<DBSkillSelection>();

    public void AddAutoUseHallowSkillId(uint allSkillId) => _autoUsedHallows.Add(allSkillId);

    public void RemoveAutoUseHallowSkillId(uint allSkillId) => _autoUsedHallows.Remove(allSkillId);

    public bool CanHallowSkillAutoUse(uint allSkillId) => _autoUsedHallows.Contains(allSkillId);

    /// <summary>The skill that auto-fight should cast now; 0 for none.</summary>
    public uint GetAvailableSkill() => Selection?.SelectSkill(Fight.LocalPlayer, ReadySkills(forAutoFight: true), true) ?? 0;

    /// <summary>The skill that the normal attack's button casts before its own; 0 for none.</summary>
    public uint GetRelatedSkill() => Selection?.SelectSkillWithRelated(Fight.LocalPlayer, ReadySkills(forAutoFight: false)) ?? 0;

    /// <summary>Adds the skill if it has cooled down and the player has enough mana.</summary>
    public void TryAddSkillIds(List<uint> skillIds, uint subSkillId)
    {
        if (_player is { CDCtrl: not null, AttackCtrl: { } attack } && !_player.IsSkillInCD(subSkillId) && attack.IsMpEnough(subSkillId))
            skillIds.Add(subSkillId);
    }

    /// <summary>Adds the skill if it may be chosen: never fury or mate skills, and a mercenary's only with enough fury in its slot.</summary>
    public void TryAddSkillIds(List<uint> skillIds, AllSkillInfo? entry, DBSkillSev.SkillInfoSev? row)
    {
        if (row == null || entry is null or { SetSlotType: SET_SLOT_TYPE.FurySkill or SET_SLOT_TYPE.MateSKill })
            return;
        if (entry.SetSlotType != SET_SLOT_TYPE.MercenarySKill || HasFuryFor(row))
            TryAddSkillIds(skillIds, row.Id);
    }

    private bool HasFuryFor(DBSkillSev.SkillInfoSev row) =>
        Fight.Catalogue?.GetSubSkillIdByAllSkillId(row.Id) is { } skill && GetSkillHold(skill) is not 0 and var hole
        && LocalPlayerManager.Instance.GetFuryBySkillHole(hole) >= row.CostFury;

    private List<uint> ReadySkills(bool forAutoFight)
    {
        _candidates.Clear();
        if (_player is not { IsDestroy: false })
            return _candidates;

        if (ShapeShifted)
            OfferShapeSkills(forAutoFight);
        else
            OfferLearnedSkills(forAutoFight);
        return _candidates;
    }

    private void OfferShapeSkills(bool forAutoFight)
    {
        foreach (var slot in ShiftSkillConfig.Values)
        {
            var isMechaSkill = Fight.Catalogue?.GetOneAllSkillInfoBySubId(slot.Id)
                is { SkillType: SKILL_TYPE.Active, SetSlotType: SET_SLOT_TYPE.MechaShiftSkill };
            if (slot.Id != 0 && (isMechaSkill || !forAutoFight))
                TryAddSkillIds(_candidates, slot.Id);
        }
    }

    private void OfferLearnedSkills(bool forAutoFight)
    {
        foreach (var learned in RockCommandSystem.Instance.DataSkillsInfoArray ?? [])
        {
            if (Fight.Catalogue?.GetOneAllSkillInfo(learned.id) is not { SkillType: SKILL_TYPE.Active } entry)
                continue;

            var skill = entry.Sub_id;
            var isByHandOnly = IsMercenarySkill(skill) || (IsHallowEquipSkill(skill) && !CanHallowSkillAutoUse(learned.id));
            if (!(forAutoFight && isByHandOnly))
                TryAddSkillIds(_candidates, entry, Fight.SkillRow(skill));
        }
    }
}
