namespace zr;

/// <summary>Groups of monsters that appear together.</summary>
public class DBMonster(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A group of monsters of one kind.</summary>
    public class MonsterInfo
    {
        public uint Id;
        public uint Times;

        /// <summary>Number of monsters in the group.</summary>
        public uint Num;

        public uint ActorId;
    }

    private readonly Dictionary<uint, MonsterInfo> _groups = [];

    public MonsterInfo? GetMonsterInfo(uint id) => _groups.GetValueOrDefault(id);

    public override void ParseData(TableCursor? reader)
    {
        _groups.Clear();
        while (reader != null && reader.Read())
        {
            var id = reader.Uint("id");
            _groups.TryAdd(id, new MonsterInfo
            {
                Id = id,
                Times = reader.Uint("times"),
                Num = reader.Uint("num"),
                ActorId = reader.Uint("actor"),
            });
        }
    }

    public override void Unload() => _groups.Clear();
}
