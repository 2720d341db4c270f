/*
 * Serves the levels of the dead space by id and finds the one with the highest score. That search
 * runs over the loaded records on first demand, and its result is kept in a field until Unload.
 */
using Hearth;

namespace zr;

/// <summary>Levels of the dead space.</summary>
[ScriptVisible]
public class DBDeadSpaceLv(string fileName, string tableName)
    : WholeTableResource<uint, DBDeadSpaceLv.DeadSpaceLvInfo>(fileName, tableName, level => level.Id)
{
    /// <summary>A level with its score and rewards.</summary>
    [ScriptVisible]
    public class DeadSpaceLvInfo : IComparable<DeadSpaceLvInfo>
    {
        public uint Id;
        public uint Score;
        public List<uint> mRewards = [];
        public string Name = "";
        public uint Grid;

        /// <summary>
        /// Orders by id, not by score; null sorts first.
        /// </summary>
        public int CompareTo(DeadSpaceLvInfo? other) => other == null ? 1 : Id.CompareTo(other.Id);
    }

    /// <summary>
    /// Null means not searched yet or no level with a score; in the second case each call searches
    /// again.
    /// </summary>
    private DeadSpaceLvInfo? _best;

    public static DBDeadSpaceLv? Instance => DBManager.Instance.GetDB<DBDeadSpaceLv>();

    public DeadSpaceLvInfo? GetDeadSpaceLvInfo(uint id) => Find(id);

    /// <summary>The first level with the highest score; null if no level has a score.</summary>
    public DeadSpaceLvInfo? GetMaxScoreDeadSpaceLvInfo() =>
        _best ??= Records.Values.Where(level => level.Score > 0).MaxBy(level => level.Score);

    public override void Unload()
    {
        base.Unload();
        // The kept level belongs to the records just dropped; without this reset it would still be
        // returned after the table is loaded again.
        _best = null;
    }

    protected override DeadSpaceLvInfo Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Score = row.Uint("score"),
        mRewards = row.Uints("reward"),
        Name = row.Text("name"),
        Grid = row.Uint("grid"),
    };
}
