using Hearth;

namespace zr;

/// <summary>Attribute lines that passive skills give.</summary>
[ScriptVisible]
public class DBPassiveSkill(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A passive skill and its attribute lines.</summary>
    [ScriptVisible]
    public class DBPassiveSkillInfo
    {
        public uint Id;
        public List<uint> Exotics = [];
    }

    private readonly Dictionary<uint, DBPassiveSkillInfo> _skills = [];

    public DBPassiveSkillInfo? GetDBPassiveSkillInfo(uint passive_skill_id) => _skills.GetValueOrDefault(passive_skill_id);

    /// <summary>An unknown id is logged.</summary>
    public DBPassiveSkillInfo? GetOneDBPassiveSkillInfo(uint id)
    {
        var skill = GetDBPassiveSkillInfo(id);
        if (skill == null)
            GameDebug.LogError("[GetOneDBPassiveSkillInfo] Can not get info by id: " + id);
        return skill;
    }

    public override void ParseData(TableCursor? reader)
    {
        _skills.Clear();
        while (reader != null && reader.Read())
        {
            var id = reader.Uint("id");
            if (id != 0)
                _skills.TryAdd(id, new DBPassiveSkillInfo { Id = id, Exotics = reader.Uints("exotics") });
        }
    }

    public override void Unload() => _skills.Clear();
}
