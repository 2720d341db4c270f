using Hearth;

namespace zr;

/// <summary>Order of the task types in the task bar.</summary>
[ScriptVisible]
public class DBTaskPriority(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The priorities of a type; the second one outweighs the first.</summary>
    [ScriptVisible]
    public class TaskPriorityInfo
    {
        public byte Priority;
        public byte Priority2;
    }

    private readonly Dictionary<int, TaskPriorityInfo> _kinds = [];

    public byte GetTaskPriority(int taskType) => _kinds.GetValueOrDefault(taskType)?.Priority ?? 0;

    public byte GetTaskPriority2(int taskType) => _kinds.GetValueOrDefault(taskType)?.Priority2 ?? 0;

    public override void Unload() => _kinds.Clear();

    protected override void AddRow(TableCursor row) =>
        _kinds.Add(row.Int("type"), new TaskPriorityInfo { Priority = row.Byte("priority"), Priority2 = row.Byte("priority2") });
}
