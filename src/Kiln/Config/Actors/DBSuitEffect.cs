/*
 * Builds one record per table row, keyed by id, and flattens the row's numbered column groups into
 * a list of BindInfo. The effect_count column decides how many groups Read visits.
 */
namespace zr;

/// <summary>Models that a suit's effect attaches to a figure.</summary>
public class DBSuitEffect(string fileName, string tableName)
    : KeyedTableResource<uint, DBSuitEffect.SuitEffectInfo>(fileName, tableName, "id")
{
    /// <summary>A suit's effect.</summary>
    public class SuitEffectInfo
    {
        public uint id;
        public uint effect_type;
        public List<BindInfo> bind_infos = [];
    }

    /// <summary>A model and the node that it is attached to.</summary>
    public class BindInfo
    {
        public uint model_id;
        public uint low_model_id;
        public uint ui_model_id;
        public string bind_node = "";
    }

    public SuitEffectInfo? GetEffectInfo(uint effect_id) => Find(effect_id);

    protected override SuitEffectInfo Read(TableCursor row)
    {
        var info = new SuitEffectInfo { id = row.Uint("id"), effect_type = row.Uint("effect_type") };
        var count = row.Int("effect_count");
        // Column names count from 1: a count of 2 reads model_id_1 and model_id_2, and a count of
        // 0 leaves the list empty.
        for (var i = 1; i <= count; i++)
        {
            // Kept because a ui_model_id of 0 falls back to it; low_model_id has no fallback and
            // stays 0.
            var model = row.Uint($"model_id_{i}");
            info.bind_infos.Add(new BindInfo
            {
                model_id = model,
                low_model_id = row.Uint($"low_model_id_{i}"),
                ui_model_id = row.Uint($"ui_model_id_{i}") is not 0 and var uiModel ? uiModel : model,
                bind_node = row.Text($"bind_node_{i}"),
            });
        }
        return info;
    }
}
