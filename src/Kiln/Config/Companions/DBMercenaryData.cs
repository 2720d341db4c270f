using Hearth;

namespace zr;

/// <summary>Skills of mercenaries.</summary>
[ScriptVisible]
public class DBMercenaryData(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The skills of one mercenary.</summary>
    [ScriptVisible]
    public class MercenaryInfo
    {
        public uint Id;
        public List<uint> MercenaryCommonSkillIDs = [];
        public List<uint> MercenaryFurySkillIDs = [];
    }

    private readonly Dictionary<uint, MercenaryInfo> _mercenaries = [];

    public override void Load() => IsLoaded = true;

    public override void Unload() => _mercenaries.Clear();

    /// <summary>If there are several rows, the last one counts; an id without rows is queried again each time.</summary>
    public MercenaryInfo? GetMercenaryInfo(uint mercenaryId)
    {
        if (_mercenaries.TryGetValue(mercenaryId, out var mercenary))
            return mercenary;

        using var rows = Select("id = @1", mercenaryId);
        while (rows != null && rows.Read())
        {
            _mercenaries[mercenaryId] = mercenary = new MercenaryInfo
            {
                Id = rows.Uint("id"),
                MercenaryCommonSkillIDs = FirstNumbers(rows, "mercenry_skill"),
                MercenaryFurySkillIDs = FirstNumbers(rows, "skill_list"),
            };
        }
        return mercenary;
    }

    private static List<uint> FirstNumbers(TableCursor row, string column) => row.Groups(column).ConvertAll(group => group[0]);
}
