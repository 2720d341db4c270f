namespace zr;

/// <summary>Widgets that some editions hide, by window.</summary>
public class DBWidgetShield(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A widget and when it is hidden.</summary>
    public class WidgetInfo
    {
        public uint id;

        /// <summary>Path below the window's root.</summary>
        public string path = "";

        /// <summary>Whether the widget is hidden only while the stores review the program.</summary>
        public bool is_audit;
    }

    private readonly Dictionary<string, List<WidgetInfo>> _windows = [];

    public static DBWidgetShield? Instance => DBManager.Instance.GetDB<DBWidgetShield>();

    public bool NeedShield(string window_name) => _windows.ContainsKey(window_name);

    public List<WidgetInfo>? GetAllWidget(string window_name) => _windows.GetValueOrDefault(window_name);

    public override void Unload() => _windows.Clear();

    protected override void AddRow(TableCursor row) => _windows.GetOrNew(row.Text("window")).Add(
        new WidgetInfo { id = row.Uint("id"), path = row.Text("path"), is_audit = row.Flag("is_audit") });
}
