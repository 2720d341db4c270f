namespace zr;

/// <summary>Evil values of actors in the element area.</summary>
public class DBElementAreaEvilValue(string fileName, string tableName)
    : KeyedTableResource<uint, DBElementAreaEvilValue.DBElementAreaEvilValueItem>(fileName, tableName, "actor_id")
{
    /// <summary>The evil value of one actor.</summary>
    public class DBElementAreaEvilValueItem
    {
        public uint ActorId;
        public uint Value;
    }

    public DBElementAreaEvilValueItem? GetData(uint id) => Find(id);

    protected override DBElementAreaEvilValueItem Read(TableCursor row) =>
        new() { ActorId = row.Uint("actor_id"), Value = row.Uint("evil_value") };
}
