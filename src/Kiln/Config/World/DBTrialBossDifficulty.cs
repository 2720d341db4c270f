/*
 * Reads the trial difficulty table into items looked up by id. The base class gets "id" as the
 * key, Read turns one row into one item, and GetItem searches through Find, whose result may be
 * null.
 */
namespace zr;

/// <summary>Names and colours of trial difficulties.</summary>
public class DBTrialBossDifficulty(string fileName, string tableName)
    : KeyedTableResource<uint, DBTrialBossDifficulty.DBTrialBossDifficultyItem>(fileName, tableName, "id")
{
    /// <summary>A difficulty's name and colour.</summary>
    public class DBTrialBossDifficultyItem
    {
        public uint DifficultyId;
        public string Name = "";
        public uint Color;
    }

    public DBTrialBossDifficultyItem? GetItem(uint diff_id) => Find(diff_id);

    protected override DBTrialBossDifficultyItem Read(TableCursor row) =>
        new() { DifficultyId = row.Uint("id"), Name = row.Text("name"), Color = row.Uint("color") };
}
