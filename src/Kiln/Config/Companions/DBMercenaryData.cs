/*
 * Finds a mercenary's common and fury skill ids by mercenary id, taking the first number of each
 * group in the two skill columns.
 */
using Hearth;

namespace zr;

/// <summary>Skills of mercenaries.</summary>
[ScriptVisible]
public class DBMercenaryData(string fileName, string tableName)
    : KeyedTableResource<uint, DBMercenaryData.MercenaryInfo>(fileName, tableName, "id")
{
    /// <summary>The skills of one mercenary.</summary>
    [ScriptVisible]
    public class MercenaryInfo
    {
        public uint Id;
        public List<uint> MercenaryCommonSkillIDs = [];
        public List<uint> MercenaryFurySkillIDs = [];
    }

    protected override bool RemembersMisses => false;

    public MercenaryInfo? GetMercenaryInfo(uint mercenaryId) => Find(mercenaryId);

    /// <summary>If a mercenary has several rows, the last one counts.</summary>
    protected override MercenaryInfo Read(TableCursor row)
    {
        // The cursor already stands on the first row when this method is called, so the loop reads
        // that row before it moves on.
        MercenaryInfo mercenary;
        do
        {
            mercenary = new MercenaryInfo
            {
                Id = row.Uint("id"),
                MercenaryCommonSkillIDs = FirstNumbers(row, "mercenry_skill"),
                MercenaryFurySkillIDs = FirstNumbers(row, "skill_list"),
            };
        }
        while (row.Read());
        return mercenary;
    }

    /// <summary>
    /// Groups of 101, 1 and 102, 1 give 101 and 102. Each group must hold at least one number.
    /// </summary>
    private static List<uint> FirstNumbers(TableCursor row, string column) => row.Groups(column).ConvertAll(group => group[0]);
}
