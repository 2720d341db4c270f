namespace zr;

/// <summary>Device list of another edition; nothing reads it here.</summary>
public class DBIOSDevice(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    public static DBIOSDevice? Instance => DBManager.Instance.GetDB<DBIOSDevice>();

    public override void Load() => IsLoaded = true;
}
