namespace zr;

/// <summary>Names and messages of the server's error codes.</summary>
public class DBErrorCode(string fileName, string tableName)
    : KeyedTableResource<uint, DBErrorCode.ErrorInfo>(fileName, tableName, "id")
{
    /// <summary>An error code as the player reads it.</summary>
    public class ErrorInfo
    {
        public uint mId;
        public string mName = "";
        public string mDesc = "";
    }

    /// <summary>Empty for an unknown code.</summary>
    public static string GetErrorString(uint id) => DBManager.Instance.GetDB<DBErrorCode>()?.GetErrorInfo(id)?.mDesc ?? "";

    public ErrorInfo? GetErrorInfo(uint id) => Find(id);

    protected override ErrorInfo Read(TableCursor row) =>
        new() { mId = row.Uint("id"), mName = row.Text("name"), mDesc = row.Text("desc") };
}
