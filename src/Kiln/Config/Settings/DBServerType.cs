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
public class DBServerType(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, ServerTypeInfo> _platforms = [];

    /// <param name="run_env">"test_id", "official_id" or "audit_id"; anything else gives 0.</param>
    public int GetServerType(string platform, string run_env)
    {
        if (_platforms.TryGetValue(platform, out var info))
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
        GameDebug.Log($"GetServerType error: {platform} {run_env}");
        return 0;
    }

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _platforms.Clear();
        while (reader.Read())
        {
            var platform = reader.Text("platform");
            _platforms[platform] = new ServerTypeInfo
            {
                platform = platform,
                test_id = reader.Int("test_id"),
                official_id = reader.Int("official_id"),
                audit_id = reader.Int("audit_id"),
            };
        }
    }
}
