/*
 * Indexes text columns by table name so that HasChineseChars can tell whether a column needs
 * translation; in simplified Chinese nothing is indexed and the answer is no.
 */
namespace zr;

/// <summary>Knows which columns of which tables hold texts that need translation.</summary>
public class DBCharIndex(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<string, List<string>> _columns = [];

    public static DBCharIndex? Instance => DBManager.Instance.GetDB<DBCharIndex>();

    /// <summary>
    /// An unloaded index, an unknown table and an unlisted column all give false.
    /// </summary>
    public static bool HasChineseChars(string tableName, string columnName) =>
        Const.Language != LanguageType.SIMPLE_CHINESE
        && Instance?._columns.GetValueOrDefault(tableName)?.Contains(columnName) == true;

    public override void Unload() => _columns.Clear();

    protected override void AddRow(TableCursor row)
    {
        if (Const.Language != LanguageType.SIMPLE_CHINESE)
            _columns.GetOrNew(row.Text("table_name")).Add(row.Text("column_name"));
    }
}
