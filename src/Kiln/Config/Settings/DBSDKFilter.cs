namespace zr;

/// <summary>Features switched off for one publisher SDK.</summary>
public class SDKFilterInfo
{
    public string sdk_name = "";
    public bool disable_share;
}

/// <summary>Features switched off for publisher SDKs, whose names the table writes in lower case.</summary>
public class DBSDKFilter(string fileName, string tableName)
    : WholeTableResource<string, SDKFilterInfo>(fileName, tableName, filter => filter.sdk_name)
{
    public static DBSDKFilter? Instace => DBManager.Instance.GetDB<DBSDKFilter>();

    public bool DisableShareSys(string sdk_name) => Find(sdk_name.ToLowerInvariant())?.disable_share == true;

    protected override SDKFilterInfo Read(TableCursor row) =>
        new() { sdk_name = row.Text("sdk_name"), disable_share = row.Flag("disable_share") };

    protected override void Add(string key, SDKFilterInfo record) => Records[key] = record;
}
