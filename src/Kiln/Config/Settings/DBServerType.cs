/*
 * Holds each platform's server type numbers in memory and picks one by platform and environment.
 * At loading the base class passes each row to Read and files the record through Add;
 * GetServerType looks only at these records, so before loading or after Unload it logs and gives
 * 0.
 */
namespace zr;

/// <summary>Server type numbers of one platform in its three environments.</summary>
public class ServerTypeInfo
{
    public string platform = "";
    public int test_id;
    public int official_id;
    public int audit_id;
}

/// <summary>Server type numbers of the platforms.</summary>
public class DBServerType(string fileName, string tableName)
    : WholeTableResource<string, ServerTypeInfo>(fileName, tableName, info => info.platform)
{
    /// <param name="run_env">"test_id", "official_id" or "audit_id"; anything else gives 0.</param>
    public int GetServerType(string platform, string run_env)
    {
        if (Records.TryGetValue(platform, out var info))
        {
            switch (run_env)
            {
                case "test_id":
                    return info.test_id;
                case "official_id":
                    return info.official_id;
                case "audit_id":
                    return info.audit_id;
            }
        }
        // Reached for an unknown platform and for an unknown environment of a known one. A stored
        // 0 is returned above without a log entry.
        GameDebug.Log($"GetServerType error: {platform} {run_env}");
        return 0;
    }

    protected override ServerTypeInfo Read(TableCursor row) => new()
    {
        platform = row.Text("platform"),
        test_id = row.Int("test_id"),
        official_id = row.Int("official_id"),
        audit_id = row.Int("audit_id"),
    };

    /// <summary>
    /// A repeated platform replaces the earlier record, so the last row counts; the inherited Add
    /// would throw and end the loading.
    /// </summary>
    protected override void Add(string key, ServerTypeInfo record) => Records[key] = record;
}
