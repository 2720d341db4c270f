using Hearth;

namespace zr;

/// <summary>Says for each table which database holds it and where that database comes from.</summary>
/// <remarks>A table that is not listed lies in "data" of the table archive, with the password.</remarks>
public class DBTableManager : Singleton<DBTableManager>
{
    private readonly Dictionary<string, SqliteTableInfo> _tables = [];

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

    public void Add(SqliteTableInfo info) => _tables[info.table_file] = info;
}
