/*
 * Keeps named on/off switches in a list that is filled row by row at loading and searched by exact
 * id in IsOpen. If an id repeats, its first row counts.
 */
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

    /// <summary>
    /// Comparing with false lets null count as on, so a missing reader, an empty list and an
    /// unlisted id all give true.
    /// </summary>
    public static bool IsOpen(string key) => Instance?._toggles.Find(toggle => toggle.Id == key)?.Toggle != false;

    public override void Unload() => _toggles.Clear();

    /// <summary>
    /// Just the text "0" switches off; an empty cell leaves the switch on.
    /// </summary>
    protected override void AddRow(TableCursor row) =>
        _toggles.Add(new SystemToggle { Id = row.Text("id"), Toggle = row.Text("toggle") != "0" });
}
