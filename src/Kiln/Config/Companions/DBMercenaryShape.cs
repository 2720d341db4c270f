using Hearth;

namespace zr;

/// <summary>Looks and voices of mercenaries by skin step.</summary>
[ScriptVisible]
public class DBMercenaryShape(string fileName, string tableName)
    : KeyedTableResource<uint, List<DBMercenaryShape.MercenaryShapeInfo>>(fileName, tableName, "id")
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

    protected override bool RemembersMisses => false;

    /// <summary>Null for a mercenary without rows.</summary>
    public List<MercenaryShapeInfo>? GetMercenaryShapeInfos(uint id) => Find(id);

    protected override List<MercenaryShapeInfo> Read(TableCursor row)
    {
        var shapes = new List<MercenaryShapeInfo>();
        do
        {
            shapes.Add(new MercenaryShapeInfo
            {
                CsvId = row.Text("csv_id"),
                Id = row.Uint("id"),
                SkinStep = row.Uint("skin_step"),
                Voices = row.Uints("voice"),
            });
        }
        while (row.Read());
        return shapes;
    }
}
