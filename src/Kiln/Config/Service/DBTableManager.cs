using Hearth;

namespace zr;

/// <summary>Says for each table which database holds it and where that database comes from.</summary>
/// <remarks>A table that is not listed lies in "data" of the table archive, with the password.</remarks>
public class DBTableManager : Singleton<DBTableManager>
{
    private readonly Dictionary<string, SqliteTableInfo> _tables = [];
    private bool _isRead;

    /// <summary>Reads the list that comes with the program, once.</summary>
    public void Init()
    {
        if (_isRead)
            return;

        _isRead = true;
        var list = Application.Assets.LoadBuiltIn<TextAsset>("sqlite_table");
        if (list == null)
            GameDebug.LogError("DBTableManager init failed");
        else
            Read(list.Text);
        EngineObject.DestroyNow(list);
    }

    public string GetSqliteFileName(string table_name) =>
        _tables.TryGetValue(table_name, out var info) ? info.sqlite_file : GlobalConfig.DBFile;

    public bool IsUsePassword(string table_name) => !_tables.TryGetValue(table_name, out var info) || info.use_password;

    public string GetBundleResName(string table_name) =>
        _tables.TryGetValue(table_name, out var info) ? info.bundle_res_name : "";

    public Bundle? GetSqliteBundle(string table_name)
    {
        if (!_tables.TryGetValue(table_name, out var info) || info.bundle_path.Length == 0)
            return DBManager.Instance.DBBundle;
        return info.bundle;
    }

    /// <summary>Columns that the list lacks have defaults; empty cells are empty.</summary>
    private void Read(string text)
    {
        var list = new csv.Table();
        list.InitFromString(text);
        for (var row = 0; row < list.Count; row++)
        {
            var info = new SqliteTableInfo
            {
                table_file = list.Select(row, "table_file"),
                sqlite_file = list.Select(row, "sqlite_file", "data"),
                use_password = list.Select(row, "use_password", "1") == "1",
                bundle_path = list.Select(row, "bundle_path", ""),
                bundle_res_name = list.Select(row, "bundle_res_name", "1"),
            };
            _tables[info.table_file] = info;
        }
    }
}
