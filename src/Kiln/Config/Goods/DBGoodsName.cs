namespace zr;

/// <summary>Ids of goods by name, in a separate database.</summary>
public class DBGoodsName(string fileName, string tableName)
    : KeyedTableResource<string, List<uint>>(fileName, tableName, "name")
{
    public List<uint>? GetGidArray(string name) => Find(name);

    protected override List<uint> Read(TableCursor row) => DBTextResource.ParseArrayUint(row.Text("gid"), ",", false);
}
