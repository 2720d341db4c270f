/*
 * Loads the passive skill table and finds records by id, each holding the list of numbers from its
 * "exotics" column. The two getters return the same result, null for an unknown id, but
 * GetOneDBPassiveSkillInfo also logs an error.
 */
using Hearth;

namespace zr;

/// <summary>Attribute lines that passive skills give.</summary>
[ScriptVisible]
public class DBPassiveSkill(string fileName, string tableName)
    : WholeTableResource<uint, DBPassiveSkill.DBPassiveSkillInfo>(fileName, tableName, skill => skill.Id)
{
    /// <summary>A passive skill and its attribute lines.</summary>
    [ScriptVisible]
    public class DBPassiveSkillInfo
    {
        public uint Id;
        public List<uint> Exotics = [];
    }

    public DBPassiveSkillInfo? GetDBPassiveSkillInfo(uint passive_skill_id) => Find(passive_skill_id);

    /// <summary>An unknown id is logged.</summary>
    public DBPassiveSkillInfo? GetOneDBPassiveSkillInfo(uint id)
    {
        var skill = GetDBPassiveSkillInfo(id);
        if (skill == null)
            GameDebug.LogError("[GetOneDBPassiveSkillInfo] Can not get info by id: " + id);
        return skill;
    }

    protected override DBPassiveSkillInfo Read(TableCursor row) => new() { Id = row.Uint("id"), Exotics = row.Uints("exotics") };

    /// <summary>
    /// Rows with id 0 are dropped, and of several rows with the same id the first is kept without
    /// an error.
    /// </summary>
    protected override void Add(uint key, DBPassiveSkillInfo record)
    {
        if (key != 0)
            Records.TryAdd(key, record);
    }
}
