/*
 * Reads which bonds each pet has, what they require and what they give, and finds them by pet or
 * by skill. AddRow builds a bond from its row, looks up the vocation of each skill in the
 * catalogue, and files the bond under its pet and under each of its skills. Finish then sorts each
 * pet's bonds by Index, so the lists are in order only after the whole table has been read.
 */
using Hearth;

namespace zr;

/// <summary>Bonds among pets and what they give.</summary>
/// <remarks>Loads after the skill catalogue.</remarks>
[ScriptVisible]
public class DBPetFetter(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A skill that a bond gives.</summary>
    [ScriptVisible]
    public class FetterSkillItem
    {
        public uint skill_id;
        public uint vocation;
    }

    /// <summary>A pet's bond: its conditions, attributes and skills.</summary>
    [ScriptVisible]
    public class DBPetFetterItem
    {
        public uint PetId;

        /// <summary>Place among the pet's bonds.</summary>
        public uint Index;

        public List<DBPet.UnLockPrePetCondition> Condition = [];
        public List<DBTextResource.DBAttrItem> Attr = [];
        public SkillsByVocation<FetterSkillItem> Skills = [];

        public List<FetterSkillItem>? GetSkills(uint vocation) => Skills.Of(vocation);
    }

    private readonly Dictionary<uint, List<DBPetFetterItem>> _bonds = [];
    /// <summary>
    /// Filled by ReadSkills with the same objects as _bonds. If two bonds name the same skill, the
    /// one read last is found.
    /// </summary>
    private readonly Dictionary<uint, DBPetFetterItem> _bySkill = [];

    /// <summary>A pet's bonds in order.</summary>
    public List<DBPetFetterItem>? GetOneInfo(uint pet_id) => _bonds.GetValueOrDefault(pet_id);

    public DBPetFetterItem? GetOneInfoByTotalSkillId(uint total_skill_id) => _bySkill.GetValueOrDefault(total_skill_id);

    public override void Unload()
    {
        _bonds.Clear();
        _bySkill.Clear();
    }

    protected override void AddRow(TableCursor row)
    {
        var bond = ReadRow(row);
        ReadSkills(row, bond);
        _bonds.GetOrNew(bond.PetId).Add(bond);
    }

    protected override void Finish()
    {
        foreach (var bonds in _bonds.Values)
            bonds.Sort((a, b) => a.Index.CompareTo(b.Index));
    }

    private void ReadSkills(TableCursor row, DBPetFetterItem bond)
    {
        var catalogue = DBManager.Instance.GetDB<DBDataAllSkill>();
        foreach (var id in row.Uints("skills"))
        {
            // Falls back to 0 if the catalogue or the skill's entry is missing; the skill still
            // becomes part of the bond.
            var vocation = catalogue?.GetOneAllSkillInfo(id)?.Require_race ?? 0;
            bond.Skills.Add(vocation, new FetterSkillItem { skill_id = id, vocation = vocation });
            _bySkill[id] = bond;
        }
        bond.Skills.ShareCommon();
    }

    private static DBPetFetterItem ReadRow(TableCursor row)
    {
        var bond = new DBPetFetterItem { PetId = row.Uint("id"), Index = row.Uint("index"), Attr = row.Attributes("attr") };
        foreach (var group in row.Groups("condition"))
        {
            // A group of 7 and 3 asks for pet 7 at step 3. Shorter groups add no condition.
            if (group.Count >= 2)
                bond.Condition.Add(new DBPet.UnLockPrePetCondition { pet_id = group[0], step_level = group[1] });
        }
        return bond;
    }
}
