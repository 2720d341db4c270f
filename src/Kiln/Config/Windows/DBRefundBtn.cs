/*
 * Keeps the refund button rows in table order and picks one for a window through
 * WindowRows.Choose. There a row must match panel_name exactly; one whose panel_param1 equals the
 * parameter wins wherever it stands, and the first with an empty panel_param1 is the fallback.
 */
using System.Numerics;

namespace zr;

/// <summary>Buttons with a notice on refunds, by window.</summary>
public class DBRefundBtn(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A button and its texts.</summary>
    public class RefundBtnInfo
    {
        public string panel_name = "";
        public uint open_type;
        /// <summary>
        /// An empty value makes the row the window's fallback; a null parameter is compared as
        /// empty, so it picks such a row directly.
        /// </summary>
        public string panel_param1 = "";
        public string panel_node = "";
        public Vector3 btn_panel_pos;
        public Vector3 tips_panel_pos;
        public string btn_text = "";
        public string tips_panel_text = "";
        public string message_box_text = "";
        public string url = "";
    }

    /// <summary>
    /// Row order counts: when two rows carry the same window and parameter, the earlier one is
    /// returned.
    /// </summary>
    private readonly List<RefundBtnInfo> _buttons = [];

    /// <summary>The row for the window's parameter, or else the one for any parameter.</summary>
    public RefundBtnInfo? GetSuitableInfo(string wnd, string? param) =>
        WindowRows.Choose(_buttons, wnd, param, row => row.panel_name, row => row.panel_param1);

    public override void Unload() => _buttons.Clear();

    protected override void AddRow(TableCursor row) => _buttons.Add(new RefundBtnInfo
    {
        panel_name = row.Text("panel_name"),
        open_type = row.Uint("open_type"),
        panel_param1 = row.Text("panel_param1"),
        panel_node = row.Text("panel_node"),
        btn_panel_pos = row.Vector3("btn_panel_pos"),
        tips_panel_pos = row.Vector3("tips_panel_pos"),
        btn_text = row.Text("btn_text"),
        tips_panel_text = row.Text("tips_panel_text"),
        message_box_text = row.Text("message_box_text"),
        url = row.Text("url"),
    });
}
