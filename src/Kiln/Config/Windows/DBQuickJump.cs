/*
 * Keeps the table's shortcut buttons in one list, in the order in which rows are added, and finds
 * the button for a window and its parameter. AddRow fills the list, GetQuickJumpInfo searches it
 * from the start, and Unload empties it.
 */
using System.Numerics;

namespace zr;

/// <summary>Buttons that lead from one window straight to another.</summary>
public class DBQuickJump(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A button and the window that it opens.</summary>
    public class QuickJumpInfo
    {
        public string win_name = "";
        public string origin_id = "";
        public string open_day = "";
        public string jump_id = "";
        public string parent_node = "";
        public string source_img = "";
        public string show_text = "";

        /// <summary>Parameter of the window that shows the button; empty for any.</summary>
        public string classfly = "";

        public string win_param = "";
        public Vector3 pos_offset;
    }

    private readonly List<QuickJumpInfo> _buttons = [];

    /// <summary>
    /// The first matching row wins, so order matters: if a row with an empty classfly stands before
    /// one with "2", it is returned even for the parameter "2". A null parameter matches only rows
    /// with an empty classfly.
    /// </summary>
    public QuickJumpInfo? GetQuickJumpInfo(string wnd, string? last_params) =>
        _buttons.Find(row => row.win_name == wnd && (row.classfly.Length == 0 || row.classfly == last_params));

    public override void Unload() => _buttons.Clear();

    protected override void AddRow(TableCursor row) => _buttons.Add(new QuickJumpInfo
    {
        win_name = row.Text("win_name"),
        origin_id = row.Text("origin_id"),
        open_day = row.Text("open_day"),
        jump_id = row.Text("jump_id"),
        parent_node = row.Text("parent_node"),
        source_img = row.Text("source_img"),
        show_text = row.Text("show_text"),
        classfly = row.Text("classfly"),
        win_param = row.Text("win_param"),
        pos_offset = row.Vector3("pos_offset"),
    });
}
