using Hearth;

namespace zr;

/// <summary>Hints shown while a task is in a given state.</summary>
[ScriptVisible]
public class DBTaskGuide(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A hint; types 1 to 3 belong to the task bar.</summary>
    [ScriptVisible]
    public class TaskGuideInfo
    {
        public uint Id;
        public uint TaskId;
        public uint State;
        public uint Type;
        public string DelayTime = "";
        public string Param = "";
        public string ShowByStatus = "";
    }

    private readonly OrderedDictionary<uint, TaskGuideInfo> _hints = [];

    /// <param name="taskGuideType">0 for any.</param>
    public TaskGuideInfo? GetTaskGuideInfo(uint taskId, uint taskState, uint taskGuideType) =>
        _hints.Values.FirstOrDefault(hint => hint.TaskId == taskId && hint.State == taskState
            && (taskGuideType == 0 || hint.Type == taskGuideType));

    public TaskGuideInfo? GetTaskBarGuideInfo(uint taskId, uint taskState) =>
        _hints.Values.FirstOrDefault(hint => hint.TaskId == taskId && hint.State == taskState && hint.Type is >= 1 and <= 3);

    public override void ParseData(TableCursor? reader)
    {
        _hints.Clear();
        while (reader != null && reader.Read())
        {
            var hint = new TaskGuideInfo
            {
                Id = reader.Uint("id"),
                TaskId = reader.Uint("task_id"),
                State = reader.Uint("state"),
                Type = reader.Uint("type"),
                DelayTime = reader.Text("delay_show_time"),
                Param = reader.Text("param"),
                ShowByStatus = reader.Text("show_by_status"),
            };
            _hints.Add(hint.Id, hint);
        }
    }
}
