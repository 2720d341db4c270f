namespace zr;

/// <summary>Goods by name, in a database of its own.</summary>
public class DBGoodsName(string fileName, string tableName)
    : KeyedTableResource<string, List<uint>>(fileName, tableName, "name")
{
    public List<uint>? GetGidArray(string name) => Find(name);

    protected override List<uint> Read(TableCursor row) => DBTextResource.ParseArrayUint(row.Text("gid"), ",", false);
}
