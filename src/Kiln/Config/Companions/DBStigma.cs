/*
 * Turns stigma rows into records and keeps them in two views, by id in Records and by rank in
 * mSortInfos. Read builds one record and passes it to ReadSkills, which looks up each listed skill
 * in DBDataAllSkill to learn which vocation it belongs to. Finish sorts the completed records, so
 * both views share the same objects and a change to one shows in the other.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Stigmas and the skills that they give.</summary>
/// <remarks>Loads after the skill catalogue.</remarks>
[ScriptVisible]
public class DBStigma(string fileName, string tableName)
    : WholeTableResource<uint, DBStigma.DBStigmaInfo>(fileName, tableName, stigma => stigma.Id)
{
    /// <summary>A skill and the stigma's level that unlocks it.</summary>
    [ScriptVisible]
    public class DBStigmaSkillItemSkillItem
    {
        public uint skill_id;
        public uint open_level;
    }

    /// <summary>A stigma with its looks and skills.</summary>
    [ScriptVisible]
    public class DBStigmaInfo
    {
        public uint Id;
        public string Name = "";
        public uint Quality;
        public uint CostGoodsId;
        public uint Exp;
        public uint Rank;
        public uint Actor_id;
        public Vector3 ModelLocalPos;
        public Vector3 ModelLocalScale;
        public Vector3 ModelLocalAngles;
        public Vector3 ModelParentDefaultAngles;
        public Vector3 ModelParentLocalPos;
        public string Icon = "";
        /// <summary>
        /// Filed under each skill's Require_race, which comes from the skill catalogue and not from
        /// the stigma's own row.
        /// </summary>
        public SkillsByVocation<DBStigmaSkillItemSkillItem> PlayerSkills = [];

        public List<DBStigmaSkillItemSkillItem>? GetVocationPlayerSkills(uint vocation) => PlayerSkills.Of(vocation);
    }

    /// <summary>Stigmas in order of rank.</summary>
    public List<DBStigmaInfo> mSortInfos = [];

    /// <summary>An unknown id is logged.</summary>
    public DBStigmaInfo? GetOneDBStigmaInfo(uint id)
    {
        // A miss leaves stigma null, so the caller gets null besides the log line and has to check
        // for it.
        if (!Records.TryGetValue(id, out var stigma))
            GameDebug.LogError("[GetOneDBStigmaInfo] Can not get info by id: " + id);
        return stigma;
    }

    public override void Unload()
    {
        base.Unload();
        // Empties the list in place, so a caller that still holds mSortInfos sees it become empty.
        mSortInfos.Clear();
    }

    protected override DBStigmaInfo Read(TableCursor row)
    {
        var stigma = new DBStigmaInfo
        {
            Id = row.Uint("id"),
            Name = row.Text("name"),
            Quality = row.Uint("quality"),
            CostGoodsId = row.Uint("cost"),
            Exp = row.Uint("exp"),
            Rank = row.Uint("rank"),
            Actor_id = row.Uint("actor_id"),
            ModelLocalPos = row.Vector3("model_local_pos"),
            ModelLocalScale = row.Vector3("model_local_scale"),
            ModelLocalAngles = row.Vector3("model_local_angles"),
            ModelParentDefaultAngles = row.Vector3("model_parent_default_angles"),
            ModelParentLocalPos = row.Vector3("model_parent_local_pos"),
            Icon = row.Text("icon"),
        };
        ReadSkills(row, stigma);
        return stigma;
    }

    /// <summary>
    /// OrderBy is stable, so stigmas of equal rank keep the order in which Records yields them.
    /// </summary>
    protected override void Finish() => mSortInfos = [.. Records.Values.OrderBy(stigma => stigma.Rank)];

    private static void ReadSkills(TableCursor row, DBStigmaInfo stigma)
    {
        // If this is null, each well-formed group ends in the last branch below: it is logged, and
        // the stigma is kept without those skills.
        var skills = DBManager.Instance.GetDB<DBDataAllSkill>();
        foreach (var group in row.Groups("skills"))
        {
            // A group is a skill id followed by its opening level, so 1203 and 5 mean that skill
            // 1203 opens at level 5. Further numbers are ignored; a shorter group is logged and
            // skipped without stopping the rest.
            if (group.Count < 2)
                GameDebug.LogError($"There is error player_skills (id = {stigma.Id}) in DBStigma");
            else if (skills?.GetOneAllSkillInfo(group[0]) is { } skill)
                stigma.PlayerSkills.Add(
                    skill.Require_race, new DBStigmaSkillItemSkillItem { skill_id = group[0], open_level = group[1] });
            else
                GameDebug.LogError("Can't find the DBAllSkill = " + group[0]);
        }
        stigma.PlayerSkills.ShareCommon();
    }
}
