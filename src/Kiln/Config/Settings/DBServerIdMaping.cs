namespace zr;

/// <summary>A server's id and the number that players see.</summary>
public class ServerMapInfo
{
    public uint ServerId;
    public uint ServerZoneId;
}

/// <summary>Server numbers that players see, by server id.</summary>
public class DBServerIdMaping(string fileName, string tableName)
    : WholeTableResource<uint, ServerMapInfo>(fileName, tableName, server => server.ServerId)
{
    public static DBServerIdMaping? Instace => DBManager.Instance.GetDB<DBServerIdMaping>();

    /// <summary>The id itself for a server that is not listed.</summary>
    public uint GetServerZoneId(uint svr_id) => Find(svr_id)?.ServerZoneId ?? svr_id;

    protected override ServerMapInfo Read(TableCursor row) =>
        new() { ServerId = row.Uint("svr_id"), ServerZoneId = row.Uint("svr_no") };

    protected override void Add(uint key, ServerMapInfo record) => Records[key] = record;
}
