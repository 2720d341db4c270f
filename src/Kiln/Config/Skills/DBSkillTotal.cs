namespace zr;

/// <summary>Names and icons of skills.</summary>
public class DBSkillTotal(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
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

    private readonly Dictionary<uint, SkillBasicInfo> _skills = [];

    public static DBSkillTotal? Instance => DBManager.Instance.GetDB<DBSkillTotal>();

    public SkillBasicInfo? GetSkillBasicInfo(uint id) => _skills.GetValueOrDefault(id);

    public override void ParseData(TableCursor? reader)
    {
        while (reader != null && reader.Read())
        {
            _skills.Add(reader.Uint("id"), new SkillBasicInfo
            {
                Id = reader.Uint("id"),
                ShowInUI = reader.Uint("show_in_ui"),
                Name = reader.Text("name"),
                Type = reader.Ushort("type", 1),
                SubType = reader.Ushort("sub_type", 1),
                Icon = reader.Text("icon"),
                SkillTypeDescript = reader.Text("skill_type_descript"),
            });
        }
    }
}
