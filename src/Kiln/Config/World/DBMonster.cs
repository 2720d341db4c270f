namespace zr;

/// <summary>Groups of monsters that appear together.</summary>
public class DBMonster(string fileName, string tableName)
    : WholeTableResource<uint, DBMonster.MonsterInfo>(fileName, tableName, group => group.Id)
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

    public MonsterInfo? GetMonsterInfo(uint id) => Find(id);

    protected override MonsterInfo Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Times = row.Uint("times"),
        Num = row.Uint("num"),
        ActorId = row.Uint("actor"),
    };

    protected override void Add(uint key, MonsterInfo record) => Records.TryAdd(key, record);
}
