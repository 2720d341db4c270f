/// <summary>Bit numbers of battle states by name.</summary>
public class DBBattleState(string fileName, string tableName)
    : zr.WholeTableResource<string, DBBattleState.StateInfo>(fileName, tableName, info => info.state)
{
    /// <summary>A state and its bit number.</summary>
    public class StateInfo
    {
        public string state = "";
        public byte value;
    }

    public static DBBattleState? Instance => zr.DBManager.Instance.GetDB<DBBattleState>();

    public StateInfo? GetBattleStateInfo(string state) => Find(state);

    protected override StateInfo Read(zr.TableCursor row) =>
        new() { state = row.Text("state"), value = row.StrictByte("value") };
}
