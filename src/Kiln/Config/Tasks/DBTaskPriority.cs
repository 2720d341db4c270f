using Hearth;

namespace zr;

/// <summary>Order of the task types in the task bar.</summary>
[ScriptVisible]
public class DBTaskPriority(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The priorities of a type; the second one counts first.</summary>
    [ScriptVisible]
    public class TaskPriorityInfo
    {
        public byte Priority;
        public byte Priority2;
    }

    private readonly Dictionary<int, TaskPriorityInfo> _kinds = [];

    public byte GetTaskPriority(int taskType) => _kinds.GetValueOrDefault(taskType)?.Priority ?? 0;

    public byte GetTaskPriority2(int taskType) => _kinds.GetValueOrDefault(taskType)?.Priority2 ?? 0;

    public override void ParseData(TableCursor? reader)
    {
        _kinds.Clear();
        while (reader != null && reader.Read())
        {
            _kinds.Add(reader.Int("type"), new TaskPriorityInfo
            {
                Priority = reader.Byte("priority"),
                Priority2 = reader.Byte("priority2"),
            });
        }
    }
}
