using Hearth;

namespace zr;

/// <summary>Footprints that a figure leaves on the ground as it walks.</summary>
[ScriptVisible]
public class DBFootprintCopy(string fileName, string tableName)
    : WholeTableResource<uint, DBFootprintCopy.DBFootprintItemCopy>(fileName, tableName, item => item.Id)
{
    /// <summary>A footprint and when it appears.</summary>
    [ScriptVisible]
    public class DBFootprintItemCopy : DBFootprint.DBFootprintItem
    {
        /// <summary>Seconds for which the footprint stays on the ground.</summary>
        public float DelayTime;

        public float CDTime;
        public float MinDistance;
    }

    public static DBFootprintCopy? Instance => DBManager.Instance.GetDB<DBFootprintCopy>();

    public static DBFootprintItemCopy? GetFootprintItem(uint id) => Instance?.Find(id);

    protected override DBFootprintItemCopy Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        EffectFile = row.Text("effect_file"),
        LowEffectFile = row.Text("low_effect_file"),
        DelayTime = row.StrictFloat("delay_time"),
        CDTime = row.StrictFloat("cd_time"),
        MinDistance = row.StrictFloat("min_distance"),
    };
}
