using Hearth;

namespace zr;

/// <summary>Experience that each player level needs.</summary>
[ScriptVisible]
public class DBLevelExp(string fileName, string tableName)
    : KeyedTableResource<uint, DBLevelExp.LevelExpInfo>(fileName, tableName, "lv")
{
    /// <summary>Experience and skill score of a level.</summary>
    [ScriptVisible]
    public class LevelExpInfo
    {
        public uint Level;

        /// <summary>Experience that fills the level.</summary>
        public ulong Exp;

        public uint SkillScore;
    }

    public static DBLevelExp? Instance => DBManager.Instance.GetDB<DBLevelExp>();

    public static DBLevelExp? GetInstance() => Instance;

    public LevelExpInfo? GetLevelInfo(uint lv) => Find(lv);

    protected override LevelExpInfo Read(TableCursor row) => new()
    {
        Level = row.Uint("lv"),
        Exp = DBTextResource.ParseUL_s(row.Text("exp"), 0),
        SkillScore = row.Uint("skill_score"),
    };
}
