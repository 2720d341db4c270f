/*
 * Finds the hint that belongs to a task in a given state. The base class fills Records from the
 * table, using Read for each row and the hint's Id as key. Both lookups scan the records by task
 * and state and differ only in the types they accept.
 */
using Hearth;

namespace zr;

/// <summary>Hints shown while a task is in a given state.</summary>
[ScriptVisible]
public class DBTaskGuide(string fileName, string tableName)
    : WholeTableResource<uint, DBTaskGuide.TaskGuideInfo>(fileName, tableName, hint => hint.Id)
{
    /// <summary>A hint; types 1 to 3 belong to the task bar.</summary>
    [ScriptVisible]
    public class TaskGuideInfo
    {
        public uint Id;
        public uint TaskId;
        /// <summary>
        /// Compared with the task state that the caller passes; a hint applies to that one state.
        /// </summary>
        public uint State;
        public uint Type;
        public string DelayTime = "";
        public string Param = "";
        public string ShowByStatus = "";
    }

    /// <param name="taskGuideType">0 for any.</param>
    public TaskGuideInfo? GetTaskGuideInfo(uint taskId, uint taskState, uint taskGuideType) =>
        Records.Values.FirstOrDefault(hint => hint.TaskId == taskId && hint.State == taskState
            && (taskGuideType == 0 || hint.Type == taskGuideType));

    /// <summary>
    /// Accepts types 1, 2 and 3 alike and returns the first match, or null if there is none. To get
    /// one particular type, use GetTaskGuideInfo.
    /// </summary>
    public TaskGuideInfo? GetTaskBarGuideInfo(uint taskId, uint taskState) =>
        Records.Values.FirstOrDefault(hint => hint.TaskId == taskId && hint.State == taskState && hint.Type is >= 1 and <= 3);

    protected override TaskGuideInfo Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        TaskId = row.Uint("task_id"),
        State = row.Uint("state"),
        Type = row.Uint("type"),
        DelayTime = row.Text("delay_show_time"),
        Param = row.Text("param"),
        ShowByStatus = row.Text("show_by_status"),
    };
}
