namespace zr;

/// <summary>Keys of the short texts that the server can show to a player in a fight.</summary>
public class DBFlyWord(string fileName, string tableName) : KeyedTableResource<uint, string>(fileName, tableName, "id")
{
    /// <summary>Empty for an unknown word.</summary>
    public static string GetFlyWordById(uint id) =>
        DBManager.Instance.GetDB<DBFlyWord>()?.GetFlyWordKey(id) is { } key ? TextHelper.GetConstText(key) : "";

    public string? GetFlyWordKey(uint id) => Find(id);

    protected override string Read(TableCursor row) => row.Text("name");
}
