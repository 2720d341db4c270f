namespace zr;

/// <summary>Lists all table readers in the order in which they load.</summary>
public static class DBRegister
{
    public static void RegisterAllDB()
    {
        var file = GlobalConfig.DBFile;
        Add(new DBCharIndex(file, "data_chars_index"));
        Add(new DBConstText(file, "const_text"));
    }

    private static void Add(DBManager.DBBase reader) => DBManager.Instance.RegisterDB(reader);
}
