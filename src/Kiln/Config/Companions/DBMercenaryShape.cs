using Hearth;

namespace zr;

/// <summary>Looks and voices of mercenaries by skin step.</summary>
[ScriptVisible]
public class DBMercenaryShape(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A mercenary's look and voices at one skin step.</summary>
    [ScriptVisible]
    public class MercenaryShapeInfo
    {
        public string CsvId = "";
        public uint Id;
        public uint SkinStep;
        public List<uint> Voices = [];
    }

    private readonly Dictionary<uint, List<MercenaryShapeInfo>> _mercenaries = [];

    public override void Load() => IsLoaded = true;

    public override void Unload() => _mercenaries.Clear();

    /// <summary>Null for a mercenary without rows; it is queried again each time.</summary>
    public List<MercenaryShapeInfo>? GetMercenaryShapeInfos(uint id)
    {
        if (_mercenaries.TryGetValue(id, out var shapes))
            return shapes;

        shapes = [];
        using var rows = Select("id = @1", id);
        while (rows != null && rows.Read())
        {
            shapes.Add(new MercenaryShapeInfo
            {
                CsvId = rows.Text("csv_id"),
                Id = rows.Uint("id"),
                SkinStep = rows.Uint("skin_step"),
                Voices = rows.Uints("voice"),
            });
        }
        return shapes.Count == 0 ? null : _mercenaries[id] = shapes;
    }
}
