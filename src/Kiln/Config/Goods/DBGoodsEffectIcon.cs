/*
 * Maps an icon id to a picture, whose stored path is completed with the textures folder when
 * EffectImagePath is read.
 */
namespace zr;

/// <summary>Pictures of the effects on item slots.</summary>
public class DBGoodsEffectIcon(string fileName, string tableName)
    : WholeTableResource<uint, DBGoodsEffectIcon.DBGoodsEffectIconItem>(fileName, tableName, icon => icon.Id)
{
    /// <summary>The picture of one effect.</summary>
    public class DBGoodsEffectIconItem
    {
        public uint Id;
        public string Path = "";

        /// <summary>
        /// An empty Path yields just the folder.
        /// </summary>
        public string EffectImagePath => "Assets/Res/L_Effects/Textures/" + Path;
    }

    public DBGoodsEffectIconItem? GetOneInfo(uint icon_id) => Find(icon_id);

    protected override DBGoodsEffectIconItem Read(TableCursor row) => new() { Id = row.Uint("id"), Path = row.Text("path") };

    /// <summary>
    /// The first row with an id wins; later ones are ignored without an error.
    /// </summary>
    protected override void Add(uint key, DBGoodsEffectIconItem record) => Records.TryAdd(key, record);
}
