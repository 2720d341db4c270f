/*
 * Reads what is shown of a skill, one SkillBasicInfo for a row, and finds it by skill id. The key
 * is taken from the finished record, so Read has to set Id.
 */
namespace zr;

/// <summary>Names, icons and types of skills.</summary>
public class DBSkillTotal(string fileName, string tableName)
    : WholeTableResource<uint, DBSkillTotal.SkillBasicInfo>(fileName, tableName, skill => skill.Id)
{
    /// <summary>A skill's name, icon and types.</summary>
    public class SkillBasicInfo
    {
        public uint Id;
        public uint ShowInUI;
        public string Name = "";
        public ushort Type;
        public ushort SubType;
        public string Icon = "";
        public string SkillTypeDescript = "";
    }

    /// <summary>
    /// Can be null, as can the result of GetSkillBasicInfo, so callers must check both.
    /// </summary>
    public static DBSkillTotal? Instance => DBManager.Instance.GetDB<DBSkillTotal>();

    public SkillBasicInfo? GetSkillBasicInfo(uint id) => Find(id);

    protected override SkillBasicInfo Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        ShowInUI = row.Uint("show_in_ui"),
        Name = row.Text("name"),
        Type = row.Ushort("type", 1),
        SubType = row.Ushort("sub_type", 1),
        Icon = row.Text("icon"),
        SkillTypeDescript = row.Text("skill_type_descript"),
    };
}
