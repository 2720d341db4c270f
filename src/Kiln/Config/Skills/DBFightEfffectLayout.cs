namespace zr;

/// <summary>Layers of the numbers shown in fights, by kind.</summary>
public class DBFightEfffectLayout(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A kind of number and its layer.</summary>
    public class DBFightEfffectLayoutItem
    {
        public string FightTypeStr = "";
        public int Level;
    }

    private readonly Dictionary<string, DBFightEfffectLayoutItem> _kinds = [];

    public DBFightEfffectLayoutItem? GetOneItem(string fight_type_str) => _kinds.GetValueOrDefault(fight_type_str);

    public override void ParseData(TableCursor? reader)
    {
        _kinds.Clear();
        while (reader != null && reader.Read())
        {
            var kind = reader.Text("type");
            _kinds.TryAdd(kind, new DBFightEfffectLayoutItem { FightTypeStr = kind, Level = reader.Int("level") });
        }
    }

    public override void Unload() => _kinds.Clear();
}
