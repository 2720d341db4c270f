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

        /// <summary>Parameter of the window; empty for any.</summary>
        public string classfly = "";

        public string win_param = "";
        public Vector3 pos_offset;
    }

    private readonly List<QuickJumpInfo> _buttons = [];

    public QuickJumpInfo? GetQuickJumpInfo(string wnd, string? last_params) =>
        _buttons.Find(row => row.win_name == wnd && (row.classfly.Length == 0 || row.classfly == last_params));

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _buttons.Clear();
        while (reader.Read())
        {
            _buttons.Add(new QuickJumpInfo
            {
                win_name = reader.Text("win_name"),
                origin_id = reader.Text("origin_id"),
                open_day = reader.Text("open_day"),
                jump_id = reader.Text("jump_id"),
                parent_node = reader.Text("parent_node"),
                source_img = reader.Text("source_img"),
                show_text = reader.Text("show_text"),
                classfly = reader.Text("classfly"),
                win_param = reader.Text("win_param"),
                pos_offset = reader.Vector3("pos_offset"),
            });
        }
    }

    public override void Unload() => _buttons.Clear();
}
