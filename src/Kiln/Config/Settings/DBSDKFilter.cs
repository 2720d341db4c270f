namespace zr;

/// <summary>Features switched off for one publisher SDK.</summary>
public class SDKFilterInfo
{
    public string sdk_name = "";
    public bool disable_share;
}

/// <summary>Features switched off for publisher SDKs, whose names the table writes in lower case.</summary>
public class DBSDKFilter(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, SDKFilterInfo> _filters = [];

    public static DBSDKFilter? Instace => DBManager.Instance.GetDB<DBSDKFilter>();

    public bool DisableShareSys(string sdk_name) => _filters.GetValueOrDefault(sdk_name.ToLowerInvariant())?.disable_share == true;

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _filters.Clear();
        while (reader.Read())
        {
            var name = reader.Text("sdk_name");
            _filters[name] = new SDKFilterInfo { sdk_name = name, disable_share = reader.Flag("disable_share") };
        }
    }
}
