namespace zr;

/// <summary>Components that a control keeps when a guide copies it.</summary>
public class DBGuideCopyBehavior(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly List<string> _types = [];

    public bool ContainType(string typeName) => _types.Contains(typeName);

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _types.Clear();
        while (reader.Read())
            _types.Add(reader.Text("behavior_name"));
    }
}
