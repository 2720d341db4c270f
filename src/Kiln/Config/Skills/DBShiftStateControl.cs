using Kiln;

namespace zr;

/// <summary>Which targets an actor may attack while in another shape.</summary>
public class DBShiftStateControl(string fileName, string tableName)
    : KeyedTableResource<uint, DBShiftStateControl.ShiftStateInfo>(fileName, tableName, "shift_state")
{
    /// <summary>What an actor in one shape may attack.</summary>
    public class ShiftStateInfo
    {
        public uint state;
        public uint target_type;
    }

    private static DBShiftStateControl? _instance;

    static DBShiftStateControl() => Singletons.Register(() => _instance = null);

    public static DBShiftStateControl Instance =>
        _instance ??= new DBShiftStateControl(GlobalConfig.DBFile, "shift_state_control");

    public ShiftStateInfo? GetInfo(uint state) => Find(state);

    protected override ShiftStateInfo Read(TableCursor row) =>
        new() { state = row.Uint("shift_state"), target_type = row.Uint("target_type") };
}
