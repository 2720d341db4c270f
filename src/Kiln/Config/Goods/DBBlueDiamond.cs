namespace zr;

/// <summary>Icons of diamond memberships.</summary>
public class DBBlueDiamond(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The icon of one membership type and level.</summary>
    public class DBDiamondItem
    {
        public uint BlueType;
        public uint Level;
        public string Icon = "";
    }

    private readonly Dictionary<(uint, uint), DBDiamondItem> _diamonds = [];

    /// <summary>Empty if there is no icon.</summary>
    public string GetDiamondIcon(uint blueType, uint level) => GetDiamondData(blueType, level)?.Icon ?? "";

    public DBDiamondItem? GetDiamondData(uint blueType, uint level) => _diamonds.GetValueOrDefault((blueType, level));

    public override void ParseData(TableCursor? reader)
    {
        _diamonds.Clear();
        while (reader != null && reader.Read())
        {
            var item = new DBDiamondItem
            {
                BlueType = reader.Uint("diamond_type"),
                Level = reader.Uint("level"),
                Icon = reader.Text("icon"),
            };
            _diamonds.Add((item.BlueType, item.Level), item);
        }
    }

    public override void Unload() => _diamonds.Clear();
}
