namespace zr;

/// <summary>Evil values of actors, shown on the bars of bosses.</summary>
public class DBEvilValue(string fileName, string tableName)
    : KeyedTableResource<uint, DBEvilValue.DBEvilValueItem>(fileName, tableName, "actor_id")
{
    /// <summary>The evil value of one actor.</summary>
    public class DBEvilValueItem
    {
        public uint ActorId;
        public uint Value;
    }

    public DBEvilValueItem? GetData(uint id) => Find(id);

    protected override DBEvilValueItem Read(TableCursor row) =>
        new() { ActorId = row.Uint("actor_id"), Value = row.Uint("evil_value") };
}
