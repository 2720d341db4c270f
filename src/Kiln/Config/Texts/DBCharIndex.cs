namespace zr;

/// <summary>Knows which columns of which tables hold texts that need translation.</summary>
public class DBCharIndex(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, List<string>> _columns = [];

    public static DBCharIndex? Instance => DBManager.Instance.GetDB<DBCharIndex>();

    public static bool HasChineseChars(string tableName, string columnName) =>
        Const.Language != LanguageType.SIMPLE_CHINESE
        && Instance?._columns.GetValueOrDefault(tableName)?.Contains(columnName) == true;

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _columns.Clear();
        if (Const.Language == LanguageType.SIMPLE_CHINESE)
            return;

        while (reader.Read())
            _columns.GetOrNew(reader.Text("table_name")).Add(reader.Text("column_name"));
    }

    public override void Unload() => _columns.Clear();
}
