namespace zr;

/// <summary>Layers of the numbers shown in fights, by kind.</summary>
public class DBFightEfffectLayout(string fileName, string tableName)
    : WholeTableResource<string, DBFightEfffectLayout.DBFightEfffectLayoutItem>(fileName, tableName, item => item.FightTypeStr)
{
    /// <summary>A kind of number and its layer.</summary>
    public class DBFightEfffectLayoutItem
    {
        public string FightTypeStr = "";
        public int Level;
    }

    public DBFightEfffectLayoutItem? GetOneItem(string fight_type_str) => Find(fight_type_str);

    protected override DBFightEfffectLayoutItem Read(TableCursor row) =>
        new() { FightTypeStr = row.Text("type"), Level = row.Int("level") };

    protected override void Add(string key, DBFightEfffectLayoutItem record) => Records.TryAdd(key, record);
}
