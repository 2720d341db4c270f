/*
 * Reads the pet table, links pets into evolution chains and answers lookups by id, by unlocking
 * goods and by chain. Read builds one pet at a time: plain columns, unlock condition, its own
 * skills, then the player's skills, with both skill steps consulting the skill catalogue. Finish
 * works across pets, so it needs all records in place before it links the chains and sorts the
 * display list. Groups that are too short and the pet's own skills that are unknown are logged,
 * and reading goes on.
 */
using Hearth;

namespace zr;

/// <summary>Companions that follow the player.</summary>
/// <remarks>Loads after the skill catalogue.</remarks>
[ScriptVisible]
public partial class DBPet(string fileName, string tableName)
    : WholeTableResource<uint, DBPet.PetInfo>(fileName, tableName, pet => pet.Id)
{
    /// <summary>Pets in display order.</summary>
    public List<PetInfo> mSortInfos = [];

    /// <summary>Ids of each evolution chain, by its first pet.</summary>
    private readonly Dictionary<uint, List<uint>> _chains = [];

    /// <summary>
    /// Hands out the records themselves, not a copy. DBPetStep relies on their order: if the first
    /// steps of several pets cost the same goods, the first pet wins.
    /// </summary>
    public OrderedDictionary<uint, PetInfo> Infos => Records;

    public PetInfo? GetOnePetInfo(uint id) => Find(id);

    /// <summary>The pet that these goods unlock.</summary>
    public PetInfo? GetOnePetInfoByGoodsId(uint goods_id) =>
        Records.Values.FirstOrDefault(pet => pet.UnLockGoodsConditionArray?.Exists(goods => goods.goods_id == goods_id) == true);

    /// <summary>
    /// Null for a pet that does not start a chain, even if it belongs to one; pass its
    /// FirstPetIdInEvolution instead.
    /// </summary>
    public List<uint>? GetEvolutionIds(uint first_pet_id) => _chains.GetValueOrDefault(first_pet_id);

    public override void Unload()
    {
        base.Unload();
        mSortInfos.Clear();
        // Link appends to these lists, so without the clearing another load would add each id to
        // its chain a second time.
        _chains.Clear();
    }

    protected override PetInfo Read(TableCursor row)
    {
        // May be null; then ReadSkills logs each skill as not found, and ReadPlayerSkills files
        // each one under vocation 0.
        var skills = DBManager.Instance.GetDB<DBDataAllSkill>();
        var pet = ReadRow(row);
        ReadUnlock(row, pet);
        ReadSkills(row, pet, skills);
        ReadPlayerSkills(row, pet, skills);
        return pet;
    }

    protected override void Finish()
    {
        LinkEvolutions();
        mSortInfos = [.. Records.Values.OrderBy(pet => (pet.Rank, pet.Id))];
    }

    /// <summary>Each pass links first pets, and pets whose predecessor is linked. Those left over lead to no first pet and stay unlinked.</summary>
    private void LinkEvolutions()
    {
        // Pets of other types take no part, so the first pet of a chain must be of type
        // EvolutionReplace too, with 0 as its condition.
        var open = Records.Values.Where(pet => pet.UnlockType == PetUnLockType.EvolutionReplace).ToList();
        // RemoveAll calls Link on each open pet and drops those that it linked. With rows in the
        // order 12 from 11, 11 from 10, 10 from 0, the first pass links 10, the second 11 and the
        // third 12; the fourth removes nothing and ends the loop. Pets that evolve from each other
        // are never linked, so they cannot keep it running.
        while (open.RemoveAll(Link) > 0)
        {
        }
        foreach (var pet in open)
            GameDebug.LogError($"[DBPet] pet {pet.Id} evolves from {pet.PreIdInEvolution}, which leads to no first pet");
    }

    private bool Link(PetInfo pet)
    {
        // A predecessor that is missing and one that is not linked yet both give 0, which leaves
        // the pet for a later pass.
        var first = pet.PreIdInEvolution == 0 ? pet.Id : GetOnePetInfo(pet.PreIdInEvolution)?.FirstPetIdInEvolution ?? 0;
        if (first == 0)
            return false;

        pet.HasCheckEvolution = true;
        pet.FirstPetIdInEvolution = first;
        // The predecessor has been added by now, so a chain lists each pet after the one that it
        // evolves from.
        _chains.GetOrNew(first).Add(pet.Id);
        return true;
    }

    private static void ReadUnlock(TableCursor row, PetInfo pet)
    {
        switch (pet.UnlockType)
        {
            case PetUnLockType.PlayerLevel:
                pet.UnlockPlayerLevel = row.Uint("unlock_condition");
                break;
            case PetUnLockType.EvolutionReplace:
                pet.PreIdInEvolution = row.Uint("unlock_condition");
                break;
            // Matches two or more numbers and ignores those after the second. A shorter list falls
            // to the next case, which logs it and leaves the condition null.
            case PetUnLockType.PrePetDegree when row.Uints("unlock_condition") is [var previous, var step, ..]:
                pet.UnLockPrePetConditionData = new UnLockPrePetCondition { pet_id = previous, step_level = step };
                break;
            case PetUnLockType.PrePetDegree:
                LogGroup(pet, "unlock_condition");
                break;
            case PetUnLockType.CostGoods:
                pet.UnLockGoodsConditionArray = [];
                foreach (var group in PairsOf(row, pet, "unlock_condition"))
                    pet.UnLockGoodsConditionArray.Add(new UnLockGoodsCondition { goods_id = group[0], goods_num = group[1] });
                break;
        }
    }

    private static void ReadSkills(TableCursor row, PetInfo pet, DBDataAllSkill? skills)
    {
        foreach (var group in PairsOf(row, pet, "skills"))
        {
            var item = new PetSkillItem { skill_id = group[0], open_degree = group[1] };
            pet.AllSkills.Add(item);
            switch (skills?.GetOneAllSkillInfo(item.skill_id)?.SkillType)
            {
                case DBDataAllSkill.SKILL_TYPE.Active:
                    pet.Skills.Add(item);
                    break;
                case DBDataAllSkill.SKILL_TYPE.Passive:
                    pet.PassivitySkills.Add(item);
                    break;
                // Reached if the catalogue is missing or does not know the skill; the skill then
                // stays in AllSkills only.
                case null:
                    GameDebug.LogError($"[DBPet] can't find the skill! pet_id = {pet.Id} skill_id = {item.skill_id}");
                    break;
            }
        }
    }

    private static void ReadPlayerSkills(TableCursor row, PetInfo pet, DBDataAllSkill? skills)
    {
        foreach (var group in PairsOf(row, pet, "player_skills"))
        {
            // The vocation comes from the skill's entry in the catalogue, not from the pet's row,
            // and is 0 if there is no entry.
            var vocation = skills?.GetOneAllSkillInfo(group[0])?.Require_race ?? 0;
            pet.PlayerSkills.Add(vocation, new PetSkillItem { skill_id = group[0], open_degree = group[1] });
        }
        pet.PlayerSkills.ShareCommon();
    }

    /// <summary>Groups of two or more numbers; shorter ones are logged and skipped.</summary>
    private static IEnumerable<List<uint>> PairsOf(TableCursor row, PetInfo pet, string column)
    {
        // Runs lazily: a short group is logged when the caller's loop gets to it, after the groups
        // before it have been handled.
        foreach (var group in row.Groups(column))
        {
            if (group.Count >= 2)
                yield return group;
            else
                LogGroup(pet, column);
        }
    }

    private static void LogGroup(PetInfo pet, string column) =>
        GameDebug.LogError($"There is error {column} (id = {pet.Id}) in data_pet");
}
