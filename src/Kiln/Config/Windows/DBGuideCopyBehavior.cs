namespace zr;

/// <summary>Components that a control keeps when a guide copies it.</summary>
public class DBGuideCopyBehavior(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly List<string> _types = [];

    public bool ContainType(string typeName) => _types.Contains(typeName);

    public override void Unload() => _types.Clear();

    protected override void AddRow(TableCursor row) => _types.Add(row.Text("behavior_name"));
}
