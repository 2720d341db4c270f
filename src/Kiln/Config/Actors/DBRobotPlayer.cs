namespace zr;

/// <summary>Looks of units that behave like players.</summary>
public class DBRobotPlayer(string fileName, string tableName)
    : KeyedTableResource<uint, DBRobotPlayer.RobotPlayerInfo>(fileName, tableName, "id")
{
    /// <summary>The looks of one unit.</summary>
    public class RobotPlayerInfo
    {
        public uint Id;
        public uint Rid;

        /// <summary>Parts that the unit wears.</summary>
        public List<uint> Shows = [];
    }

    public static DBRobotPlayer? Instance => DBManager.Instance.GetDB<DBRobotPlayer>();

    public RobotPlayerInfo? GetRobotPlayerInfo(uint id) => Find(id);

    protected override RobotPlayerInfo Read(TableCursor row) =>
        new() { Id = row.RawUint("id"), Rid = row.Uint("rid"), Shows = row.Uints("show") };
}
