using Hearth;

namespace zr;

/// <summary>Footprints that appear now and then.</summary>
[ScriptVisible]
public class DBFootprintCopy(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A footprint and when it appears.</summary>
    [ScriptVisible]
    public class DBFootprintItemCopy : DBFootprint.DBFootprintItem
    {
        /// <summary>Seconds.</summary>
        public float DelayTime;

        public float CDTime;
        public float MinDistance;
    }

    private readonly Dictionary<uint, DBFootprintItemCopy> _footprints = [];

    public static DBFootprintCopy? Instance => DBManager.Instance.GetDB<DBFootprintCopy>();

    public static DBFootprintItemCopy? GetFootprintItem(uint id) => Instance?._footprints.GetValueOrDefault(id);

    public override void ParseData(TableCursor? reader)
    {
        _footprints.Clear();
        while (reader != null && reader.Read())
        {
            _footprints.Add(reader.Uint("id"), new DBFootprintItemCopy
            {
                Id = reader.Uint("id"),
                EffectFile = reader.Text("effect_file"),
                LowEffectFile = reader.Text("low_effect_file"),
                DelayTime = reader.StrictFloat("delay_time"),
                CDTime = reader.StrictFloat("cd_time"),
                MinDistance = reader.StrictFloat("min_distance"),
            });
        }
    }
}
