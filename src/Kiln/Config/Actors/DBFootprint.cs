using Hearth;

namespace zr;

/// <summary>Effects that move along under a figure's feet.</summary>
[ScriptVisible]
public class DBFootprint(string fileName, string tableName)
    : WholeTableResource<uint, DBFootprint.DBFootprintItem>(fileName, tableName, item => item.Id)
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

    public static DBFootprint? Instance => DBManager.Instance.GetDB<DBFootprint>();

    public static DBFootprintItem? GetFootprintItem(uint id) => Instance?.Find(id);

    protected override DBFootprintItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        EffectFile = row.Text("effect_file"),
        LowEffectFile = row.Text("low_effect_file"),
    };
}
