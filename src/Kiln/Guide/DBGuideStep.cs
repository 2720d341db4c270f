namespace zr;

/// <summary>The steps of the guides.</summary>
public partial class DBGuideStep(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
}
