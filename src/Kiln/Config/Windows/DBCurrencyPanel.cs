using System.Numerics;

namespace zr;

/// <summary>Which kinds of money a window shows, and where.</summary>
public class DBCurrencyPanel(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The money bar of one window.</summary>
    public class CurrencyPanelInfo
    {
        public string panel_name = "";
        public string money_type_list = "";
        public string panel_node = "";
        public Vector3 panel_pos;
        public string panel_param1 = "";
        public string id = "";
    }

    private readonly List<CurrencyPanelInfo> _panels = [];

    /// <summary>The row for the window's parameter, or else the one for any parameter.</summary>
    public CurrencyPanelInfo? GetSuitableInfo(string wnd, string? param) =>
        WindowRows.Choose(_panels, wnd, param, row => row.panel_name, row => row.panel_param1);

    public CurrencyPanelInfo? GetSuitableInfo(string id) => _panels.Find(row => row.id == id);

    public override void Unload() => _panels.Clear();

    protected override void AddRow(TableCursor row) => _panels.Add(new CurrencyPanelInfo
    {
        panel_name = row.Text("panel_name"),
        money_type_list = row.Text(Const.Region == RegionType.KOREA ? "money_type_list_kr" : "money_type_list"),
        panel_node = row.Text("panel_node"),
        panel_pos = row.Vector3("panel_pos"),
        panel_param1 = row.Text("panel_param1"),
        id = row.Text("id"),
    });
}
