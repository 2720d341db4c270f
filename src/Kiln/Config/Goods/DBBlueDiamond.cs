namespace zr;

/// <summary>Icons of diamond memberships.</summary>
public class DBBlueDiamond(string fileName, string tableName)
    : WholeTableResource<(uint, uint), DBBlueDiamond.DBDiamondItem>(fileName, tableName, item => (item.BlueType, item.Level))
{
    /// <summary>The icon of one membership type and level.</summary>
    public class DBDiamondItem
    {
        public uint BlueType;
        public uint Level;
        public string Icon = "";
    }

    /// <summary>Empty if there is no icon.</summary>
    public string GetDiamondIcon(uint blueType, uint level) => GetDiamondData(blueType, level)?.Icon ?? "";

    public DBDiamondItem? GetDiamondData(uint blueType, uint level) => Find((blueType, level));

    protected override DBDiamondItem Read(TableCursor row) =>
        new() { BlueType = row.Uint("diamond_type"), Level = row.Uint("level"), Icon = row.Text("icon") };
}
