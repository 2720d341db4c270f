/*
 * Answers graphics level questions from three tables through one shared lookup, Find, which takes
 * one column of the row that matches a device or chip name. An unlisted name gives -1 for a level
 * but 0 for the limit.
 */
namespace zr;

/// <summary>Graphics levels known to suit devices and chips.</summary>
public class DBDeviceList : Singleton<DBDeviceList>
{
    private const int Unknown = -1;

    public int GetGLLevelByDevice(string device) => Find("device_list", "device", device, "gl_level", Unknown);

    public int GetGLLevelByChip(string chip_type) => Find("chip_list", "chip_type", chip_type, "gl_level", Unknown);

    /// <summary>0 when there is no limit.</summary>
    public int GetGLMaxLevelByChip(string chip_type) => Find("chip_limit_list", "chip_type", chip_type, "gl_max_level", 0);

    private static int Find(string table, string keyColumn, string key, string column, int otherwise)
    {
        if (string.IsNullOrEmpty(key))
            return otherwise;

        var rows = DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, table, keyColumn, key);
        // If several rows match, the first counts. A row without the column is treated like no
        // row, while a cell that is there goes to ParseI whatever its text.
        return rows is [var row, ..] && row.TryGetValue(column, out var level) ? DBTextResource.ParseI(level) : otherwise;
    }
}
