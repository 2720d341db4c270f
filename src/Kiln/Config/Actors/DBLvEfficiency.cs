/*
 * Holds the experience and coin factors of each level, found by level number; Read builds a record
 * and Add files it under its Lv.
 */
using Hearth;

namespace zr;

/// <summary>Factors for rewards that grow with the player's level.</summary>
[ScriptVisible]
public class DBLvEfficiency(string fileName, string tableName)
    : WholeTableResource<uint, DBLvEfficiency.DBLvEfficiencyInfo>(fileName, tableName, level => level.Lv)
{
    /// <summary>Factors of one level.</summary>
    [ScriptVisible]
    public class DBLvEfficiencyInfo
    {
        public uint Lv;
        public float Exp;
        public float Coin;
    }

    public DBLvEfficiencyInfo? GetOneDBLvEfficiencyInfo(uint id) => Find(id);

    protected override DBLvEfficiencyInfo Read(TableCursor row) => new()
    {
        Lv = row.Uint("Lv"),
        Exp = row.RawFloat("exp"),
        Coin = row.RawFloat("coin"),
    };

    protected override void Add(uint key, DBLvEfficiencyInfo record)
    {
        // The first row of a level wins. A repeated level is logged and skipped, so it does not
        // stop the loading with an exception.
        if (!Records.TryAdd(key, record))
            GameDebug.LogError("DBLvEfficiency has the same lv data " + key);
    }
}
