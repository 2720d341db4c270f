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

        /// <summary>Whether it is hidden only while the stores review the program.</summary>
        public bool is_audit;
    }

    private readonly Dictionary<string, List<WidgetInfo>> _windows = [];

    public static DBWidgetShield? Instance => DBManager.Instance.GetDB<DBWidgetShield>();

    public bool NeedShield(string window_name) => _windows.ContainsKey(window_name);

    public List<WidgetInfo>? GetAllWidget(string window_name) => _windows.GetValueOrDefault(window_name);

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _windows.Clear();
        while (reader.Read())
        {
            _windows.GetOrNew(reader.Text("window")).Add(
                new WidgetInfo { id = reader.Uint("id"), path = reader.Text("path"), is_audit = reader.Flag("is_audit") });
        }
    }

    public override void Unload() => _windows.Clear();
}
