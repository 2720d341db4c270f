namespace zr;

/// <summary>Keyboard keys of the buttons on a PC.</summary>
public class DBPCKeyCode(string fileName, string tableName)
    : KeyedTableResource<string, DBPCKeyCode.DBPCKeyCodeInfo>(fileName, tableName, "name")
{
    /// <summary>A button and its key.</summary>
    public class DBPCKeyCodeInfo
    {
        public string Name = "";
        public uint KeyCode;

        /// <summary>Text shown on the button.</summary>
        public string ShowChar = "";
    }

    public DBPCKeyCodeInfo? GetKeyCodeInfo(string name) => Find(name);

    protected override DBPCKeyCodeInfo Read(TableCursor row) =>
        new() { Name = row.Text("name"), KeyCode = row.Uint("key"), ShowChar = row.Text("show") };
}
