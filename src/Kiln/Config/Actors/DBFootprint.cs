using Hearth;

namespace zr;

/// <summary>Effects that footsteps leave behind.</summary>
[ScriptVisible]
public class DBFootprint(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The effects of one footprint.</summary>
    [ScriptVisible]
    public class DBFootprintItem
    {
        public uint Id;
        public string EffectFile = "";
        public string LowEffectFile = "";

        /// <summary>The full effect for the player's own figure, except on the lowest graphics level; otherwise the simple one, if any.</summary>
        public string SuitablePath(bool is_local_player) =>
            (is_local_player && QualitySetting.GraphicLevel != QualitySetting.Low) || LowEffectFile.Length == 0 ? EffectFile : LowEffectFile;
    }

    private readonly Dictionary<uint, DBFootprintItem> _footprints = [];

    public static DBFootprint? Instance => DBManager.Instance.GetDB<DBFootprint>();

    public static DBFootprintItem? GetFootprintItem(uint id) => Instance?._footprints.GetValueOrDefault(id);

    public override void ParseData(TableCursor? reader)
    {
        _footprints.Clear();
        while (reader != null && reader.Read())
        {
            _footprints.Add(reader.Uint("id"), new DBFootprintItem
            {
                Id = reader.Uint("id"),
                EffectFile = reader.Text("effect_file"),
                LowEffectFile = reader.Text("low_effect_file"),
            });
        }
    }
}
