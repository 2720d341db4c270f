using Hearth;

namespace zr;

/// <summary>Previews of systems that open soon.</summary>
[ScriptVisible]
public class DBSysPreview(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A system's texts and reward.</summary>
    [ScriptVisible]
    public class DBSysPreviewInfo
    {
        public uint SysId;
        public string Notice = "";
        public string UiNotice = "";
        public uint RewardId;
        public string SysDesc = "";
    }

    public Dictionary<uint, DBSysPreviewInfo> Data = [];

    public DBSysPreviewInfo? GetData(uint id) => Data.GetValueOrDefault(id);

    public override void ParseData(TableCursor? reader)
    {
        Data.Clear();
        while (reader != null && reader.Read())
        {
            Data.Add(reader.Uint("sys_id"), new DBSysPreviewInfo
            {
                SysId = reader.Uint("sys_id"),
                Notice = reader.Text("notice"),
                UiNotice = reader.Text("ui_notice"),
                RewardId = reader.Uint("reward_id"),
                SysDesc = reader.Text("sys_desc"),
            });
        }
    }

    public override void Unload() => Data.Clear();
}
