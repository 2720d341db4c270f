/*
 * Reads a package's login window settings when they are first asked for: GetData calls Find, which
 * queries the row by app_id and hands it to Read. The result, even a missing row, is kept until
 * Unload.
 */
namespace zr;

/// <summary>What the login window of a package shows.</summary>
public class DBAndroidMajia(string fileName, string tableName)
    : KeyedTableResource<uint, DBAndroidMajia.DBAndroidMajiaItem>(fileName, tableName, "app_id")
{
    /// <summary>The settings of one package.</summary>
    public class DBAndroidMajiaItem
    {
        public uint AppID;
        public bool ShowUserCenter;
        public bool ShowLogo;
        public bool ShowKv;
        public bool ShowEffect;
    }

    public static DBAndroidMajia? Instance => DBManager.Instance.GetDB<DBAndroidMajia>();

    /// <summary>
    /// Null for a package without a row, which is not the same as a row with all flags off.
    /// </summary>
    public DBAndroidMajiaItem? GetData(uint app_id) => Find(app_id);

    protected override DBAndroidMajiaItem Read(TableCursor row) => new()
    {
        AppID = row.Uint("app_id"),
        ShowUserCenter = row.Flag("show_user_center"),
        ShowLogo = row.Flag("show_logo"),
        ShowKv = row.Flag("show_kv"),
        ShowEffect = row.Flag("show_effect"),
    };
}
