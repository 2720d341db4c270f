namespace zr;

/// <summary>The steps of the guides. Not built yet.</summary>
public partial class DBGuideStep(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Forgets what the player has done of it.</summary>
    public void Reset()
    {
    }
}
