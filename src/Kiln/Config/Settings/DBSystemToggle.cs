using Hearth;

namespace zr;

/// <summary>Named switches for the client's behaviour; those not listed are on.</summary>
[ScriptVisible]
public class DBSystemToggle(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A switch and its state.</summary>
    [ScriptVisible]
    public class SystemToggle
    {
        public string Id = "";
        public bool Toggle;
    }

    private readonly List<SystemToggle> _toggles = [];

    public static DBSystemToggle? Instance => DBManager.Instance.GetDB<DBSystemToggle>();

    public static bool IsOpen(string key) => Instance?._toggles.Find(toggle => toggle.Id == key)?.Toggle != false;

    public override void ParseData(TableCursor? reader)
    {
        _toggles.Clear();
        while (reader != null && reader.Read())
            _toggles.Add(new SystemToggle { Id = reader.Text("id"), Toggle = reader.Text("toggle") != "0" });
    }
}
