using System.Numerics;

namespace zr;

/// <summary>Buttons that open a page on probabilities, by window.</summary>
public class DBProbabilityBtn(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A button and where it appears.</summary>
    public class ProbabilityBtnInfo
    {
        public string panel_name = "";
        public uint sys_id;
        public string panel_node = "";
        public Vector3 panel_pos;
        public string url = "";
        public string panel_param1 = "";
    }

    private readonly List<ProbabilityBtnInfo> _buttons = [];

    /// <summary>The row for the window's parameter, or else the one for any parameter.</summary>
    public ProbabilityBtnInfo? GetSuitableInfo(string wnd, string? param) =>
        WindowRows.Choose(_buttons, wnd, param, row => row.panel_name, row => row.panel_param1);

    public override void Unload() => _buttons.Clear();

    protected override void AddRow(TableCursor row) => _buttons.Add(new ProbabilityBtnInfo
    {
        panel_name = row.Text("panel_name"),
        sys_id = row.Uint("sys_id"),
        panel_node = row.Text("panel_node"),
        panel_pos = row.Vector3("panel_pos"),
        url = row.Text("url"),
        panel_param1 = row.Text("panel_param1"),
    });
}
