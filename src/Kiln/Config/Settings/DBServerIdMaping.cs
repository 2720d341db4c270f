namespace zr;

/// <summary>A server's id and the number that players see.</summary>
public class ServerMapInfo
{
    public uint ServerId;
    public uint ServerZoneId;
}

/// <summary>Server numbers that players see, by server id.</summary>
public class DBServerIdMaping(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<uint, ServerMapInfo> _servers = [];

    public static DBServerIdMaping? Instace => DBManager.Instance.GetDB<DBServerIdMaping>();

    /// <summary>The id itself for a server that is not listed.</summary>
    public uint GetServerZoneId(uint svr_id) => _servers.TryGetValue(svr_id, out var server) ? server.ServerZoneId : svr_id;

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _servers.Clear();
        while (reader.Read())
        {
            var id = reader.Uint("svr_id");
            _servers[id] = new ServerMapInfo { ServerId = id, ServerZoneId = reader.Uint("svr_no") };
        }
    }
}
