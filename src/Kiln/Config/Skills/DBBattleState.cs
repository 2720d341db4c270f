/// <summary>Bit numbers of battle states by name.</summary>
public class DBBattleState(string fileName, string tableName) : zr.DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A state and its bit number.</summary>
    public class StateInfo
    {
        public string state = "";
        public byte value;
    }

    private readonly Dictionary<string, StateInfo> _states = [];

    public static DBBattleState? Instance => zr.DBManager.Instance.GetDB<DBBattleState>();

    public StateInfo? GetBattleStateInfo(string state) => _states.GetValueOrDefault(state);

    public override void ParseData(zr.TableCursor? reader)
    {
        _states.Clear();
        while (reader != null && reader.Read())
        {
            var info = new StateInfo { state = reader.Text("state"), value = reader.StrictByte("value") };
            _states.Add(info.state, info);
        }
    }

    public override void Unload() => _states.Clear();
}
