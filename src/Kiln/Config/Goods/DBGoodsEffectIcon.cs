namespace zr;

/// <summary>Pictures of the effects on item slots.</summary>
public class DBGoodsEffectIcon(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The picture of one effect.</summary>
    public class DBGoodsEffectIconItem
    {
        public uint Id;
        public string Path = "";

        public string EffectImagePath => "Assets/Res/L_Effects/Textures/" + Path;
    }

    private readonly Dictionary<uint, DBGoodsEffectIconItem> _icons = [];

    public DBGoodsEffectIconItem? GetOneInfo(uint icon_id) => _icons.GetValueOrDefault(icon_id);

    public override void ParseData(TableCursor? reader)
    {
        _icons.Clear();
        while (reader != null && reader.Read())
        {
            var id = reader.Uint("id");
            _icons.TryAdd(id, new DBGoodsEffectIconItem { Id = id, Path = reader.Text("path") });
        }
    }

    public override void Unload() => _icons.Clear();
}
