using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Says for each table which database holds it and where that database comes from.</summary>
/// <remarks>Tables that are not listed are in the database "data" of the table archive, with the password.</remarks>
public class DBTableManager : Singleton<DBTableManager>
{
    private readonly Dictionary<string, SqliteTableInfo> _tables = [];
    private bool _isRead;

    /// <summary>One table of each database in the table archive.</summary>
    public IEnumerable<string> TablesToOpen => _tables.Values
        .Where(info => info.bundle_path.Length == 0)
        .Select(info => info.table_file)
        .Prepend(DBManager.CharIndexTable)
        .DistinctBy(GetSqliteFileName);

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
        if (info.bundle == null)
            LoadTableBundle(info);
        return info.bundle;
    }

    /// <summary>Opens the table's own bundle, if it has one; this needs the asset loader, so it works only in the game.</summary>
    public void LoadTableBundle(SqliteTableInfo info)
    {
        if (info.bundle_path.Length > 0 && !TakeBundle(info, ResourceLoader.Instance?.LoadAsset(PathOf(info), typeof(EngineObject))))
            GameDebug.LogError($"load table {info.bundle_path} error");
    }

    /// <summary>Opens the bundles of all tables that have their own, in the background.</summary>
    public IEnumerator Preload()
    {
        foreach (var info in _tables.Values.Where(info => info.bundle_path.Length > 0))
        {
            var handle = new AssetResource();
            yield return ResourceLoader.Instance?.load_asset(PathOf(info), typeof(EngineObject), handle);
            if (!TakeBundle(info, handle))
                GameDebug.LogError($"Preload table {info.bundle_path} error");
        }
    }

    private static string PathOf(SqliteTableInfo info) => "Assets/Res/" + info.bundle_path;

    /// <summary>Keeps the bundle of a loaded asset and destroys the asset; the handle is not released, so the bundle stays open.</summary>
    private static bool TakeBundle(SqliteTableInfo info, AssetResource? handle)
    {
        if (handle?.get_obj() is not { } loaded)
            return false;
        if (loaded.get_dependence_bundles_ is [var first, ..])
            info.bundle = first.get_asset_bundle_;
        EngineObject.DestroyNow(handle.asset);
        return true;
    }

    /// <summary>Missing columns have defaults; empty cells stay empty.</summary>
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
