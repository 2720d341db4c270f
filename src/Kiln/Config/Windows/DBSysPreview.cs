/*
 * Loads the preview rows into a dictionary by system id, from which GetData answers until Unload
 * empties it.
 */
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

    /// <summary>
    /// Null for a system without a preview. Callers get the stored object itself, so a change to it
    /// is seen by later callers.
    /// </summary>
    public DBSysPreviewInfo? GetData(uint id) => Data.GetValueOrDefault(id);

    public override void Unload() => Data.Clear();

    /// <summary>
    /// Dictionary.Add throws on a key it already holds, so each sys_id may occur only once in the
    /// table.
    /// </summary>
    protected override void AddRow(TableCursor row) => Data.Add(row.Uint("sys_id"), new DBSysPreviewInfo
    {
        SysId = row.Uint("sys_id"),
        Notice = row.Text("notice"),
        UiNotice = row.Text("ui_notice"),
        RewardId = row.Uint("reward_id"),
        SysDesc = row.Text("sys_desc"),
    });
}
