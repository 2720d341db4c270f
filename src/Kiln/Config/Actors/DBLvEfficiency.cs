using Hearth;

namespace zr;

/// <summary>Factors for rewards that grow with the player's level.</summary>
[ScriptVisible]
public class DBLvEfficiency(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Factors of one level.</summary>
    [ScriptVisible]
    public class DBLvEfficiencyInfo
    {
        public uint Lv;
        public float Exp;
        public float Coin;
    }

    private readonly Dictionary<uint, DBLvEfficiencyInfo> _levels = [];

    public override void ParseData(TableCursor? reader)
    {
        _levels.Clear();
        while (reader != null && reader.Read())
        {
            var info = new DBLvEfficiencyInfo
            {
                Lv = reader.Uint("Lv"),
                Exp = reader.RawFloat("exp"),
                Coin = reader.RawFloat("coin"),
            };
            if (!_levels.TryAdd(info.Lv, info))
                GameDebug.LogError("DBLvEfficiency has the same lv data " + info.Lv);
        }
    }

    public override void Unload() => _levels.Clear();

    public DBLvEfficiencyInfo? GetOneDBLvEfficiencyInfo(uint id) => _levels.GetValueOrDefault(id);
}
