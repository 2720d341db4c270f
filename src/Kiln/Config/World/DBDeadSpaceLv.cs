using Hearth;

namespace zr;

/// <summary>Levels of the dead space.</summary>
[ScriptVisible]
public class DBDeadSpaceLv(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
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

        public int CompareTo(DeadSpaceLvInfo? other) => other == null ? 1 : Id.CompareTo(other.Id);
    }

    private readonly OrderedDictionary<uint, DeadSpaceLvInfo> _levels = [];
    private DeadSpaceLvInfo? _best;

    public static DBDeadSpaceLv? Instance => DBManager.Instance.GetDB<DBDeadSpaceLv>();

    public DeadSpaceLvInfo? GetDeadSpaceLvInfo(uint id) => _levels.TryGetValue(id, out var level) ? level : null;

    /// <summary>The first level with the highest score; null if no level has a score.</summary>
    public DeadSpaceLvInfo? GetMaxScoreDeadSpaceLvInfo() =>
        _best ??= _levels.Values.Where(level => level.Score > 0).MaxBy(level => level.Score);

    public override void ParseData(TableCursor? reader)
    {
        Unload();
        while (reader != null && reader.Read())
        {
            var level = new DeadSpaceLvInfo
            {
                Id = reader.Uint("id"),
                Score = reader.Uint("score"),
                mRewards = reader.Uints("reward"),
                Name = reader.Text("name"),
                Grid = reader.Uint("grid"),
            };
            _levels.Add(level.Id, level);
        }
    }

    public override void Unload()
    {
        _levels.Clear();
        _best = null;
    }
}
