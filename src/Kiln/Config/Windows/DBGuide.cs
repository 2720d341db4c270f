namespace zr;

/// <summary>The guides for new players. Not built yet.</summary>
public partial class DBGuide(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Forgets what the player has done of it.</summary>
    public void Reset()
    {
    }
}
