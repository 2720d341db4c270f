namespace zr;

/// <summary>The guides for new players.</summary>
public partial class DBGuide(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
}
