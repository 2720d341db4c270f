namespace zr;

/// <summary>Keys of the buttons on a PC.</summary>
public class DBPCKeyCode(string fileName, string tableName)
    : KeyedTableResource<string, DBPCKeyCode.DBPCKeyCodeInfo>(fileName, tableName, "name")
{
    /// <summary>One button.</summary>
    public class DBPCKeyCodeInfo
    {
        public string Name = "";
        public uint KeyCode;

        /// <summary>What stands on the button.</summary>
        public string ShowChar = "";
    }

    public DBPCKeyCodeInfo? GetKeyCodeInfo(string name) => Find(name);

    protected override DBPCKeyCodeInfo Read(TableCursor row) =>
        new() { Name = row.Text("name"), KeyCode = row.Uint("key"), ShowChar = row.Text("show") };
}
