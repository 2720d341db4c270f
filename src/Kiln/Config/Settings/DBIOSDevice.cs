namespace zr;

/// <summary>Devices of another edition; nobody reads them here.</summary>
public class DBIOSDevice(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    public static DBIOSDevice? Instance => DBManager.Instance.GetDB<DBIOSDevice>();

    public override void Load() => IsLoaded = true;
}
