/*
 * Turns task rows into TaskDefine objects and keeps them by id and by type. Loading passes rows to
 * AddRow, which builds just the main and escort tasks; GetTaskDefine queries any other task by id
 * on first request. Both ways go through ReadReader, which calls Build and then fills the two
 * dictionaries. A row that fails to parse is logged and not kept.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Tasks: the main line and escorts are read at start-up, others when first needed.</summary>
/// <remarks>Loads after the task priorities.</remarks>
[ScriptVisible]
public class DBTask(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<uint, TaskDefine> _tasks = [];
    /// <summary>
    /// Holds the same objects as _tasks, grouped by type; ReadReader adds to both and Unload clears
    /// both.
    /// </summary>
    private readonly Dictionary<ushort, Dictionary<uint, TaskDefine>> _byType = [];

    /// <summary>Null for an unknown or unreadable task; it is queried again each time.</summary>
    public TaskDefine? GetTaskDefine(uint taskId)
    {
        if (_tasks.TryGetValue(taskId, out var task))
            return task;

        // Reached only when the id is not kept yet, so ReadReader can add the task without meeting
        // a duplicate.
        using var row = Select("id = @1", taskId);
        if (row == null || !row.Read())
            return null;
        try
        {
            return ReadReader(row);
        }
        catch (Exception e)
        {
            GameDebug.LogError($"Read task db error, id:{taskId}, msg:{e.Message}");
            return null;
        }
    }

    /// <summary>Tasks of a type by id; for most types, only those read so far.</summary>
    public Dictionary<uint, TaskDefine>? GetTaskDefineListByType(ushort taskType) => _byType.GetValueOrDefault(taskType);

    public override void Unload()
    {
        // Both must be emptied together: an id left behind would make ReadReader's Add throw when
        // the table is loaded again.
        _tasks.Clear();
        _byType.Clear();
    }

    /// <summary>Only main and escort tasks are read at start-up.</summary>
    protected override void AddRow(TableCursor row)
    {
        if (row.Ushort("type") is not (GameConst.QUEST_MAIN or GameConst.QUEST_ESCORT))
            return;
        // Caught row by row, so one unreadable task doesn't keep the following ones from loading.
        try
        {
            ReadReader(row);
        }
        catch (Exception e)
        {
            GameDebug.LogError("Read task db error, msg:" + e.Message);
        }
    }

    /// <summary>Builds the current row's task and keeps it.</summary>
    public TaskDefine ReadReader(TableCursor reader)
    {
        // The cursor must already stand on a row. Building comes before storing, so a failed parse
        // leaves both dictionaries untouched.
        var task = Build(reader);
        // Missing steps are only reported; the task is still kept and returned.
        if (task.Steps is not { Count: > 0 })
            GameDebug.LogError($"Parse task {task.Id} error, step is empty!!!");

        // Throws if the id is already kept. In AddRow this means that the first row wins and the
        // duplicate is logged.
        _tasks.Add(task.Id, task);
        _byType.GetOrNew(task.Type).Add(task.Id, task);
        return task;
    }

    private static TaskDefine Build(TableCursor row)
    {
        // PC releases take the automatic submit and run settings from their own columns.
        var isPc = Const.PCReleaseChannel != PCReleaseChannelType.NotPCRelease;
        var type = row.Ushort("type");
        // Priorities are copied into the task when it is built, so they must be available by then;
        // without the table both are 0.
        var priorities = DBManager.Instance.GetDB<DBTaskPriority>();
        var task = new TaskDefine
        {
            Type = type,
            Id = row.Uint("id"),
            DescriptionBytes = row.Bytes("description"),
            NameBytes = row.Bytes("name"),
            SubType = row.Uint("sub_type"),
            RequestLevelMin = row.Int("lv_min"),
            PreviousId = row.Uint("pre_id"),
            NextId = row.Uint("next_id"),
            Steps = TaskDefine.TaskStep.CreateStepsByRawString(row.Text("goals"), row.Text("steps"), row.Text("navigation_points")),
            RewardIds = row.Uints("reward_ids"),
            GetSkills = row.Uints("get_skills"),
            IsShowGetSkillProgress = row.Int("is_show_get_skill_progress") != 0,
            ReceiveDialogId = row.Uint("receive_dialog_id"),
            SubmitDialogId = row.Uint("submit_dialog_id"),
            ReceiveNpc = NpcScenePosition.Make(row.Text("receive_npc")),
            ReceiveNPCPos = ReadPoints(row.Text("receive_npc_pos")),
            ReceiveNPCOrientation = ReadPoints(row.Text("receive_npc_orientation")),
            SubmitNpc = NpcScenePosition.Make(row.Text("submit_npc")),
            SubmitNPCPos = ReadPoints(row.Text("submit_npc_pos")),
            SubmitNPCOrientation = ReadPoints(row.Text("submit_npc_orientation")),
            AutoSubmitType = (TaskDefine.EAutoSubmitType)row.Byte(isPc ? "auto_submit_pc" : "auto_submit"),
            AutoRunType = (TaskDefine.EAutoRunType)row.Byte(isPc ? "auto_run_pc" : "auto_run"),
            ShowPriority = priorities?.GetTaskPriority(type) ?? 0,
            ShowPriority2 = priorities?.GetTaskPriority2(type) ?? 0,
            IsTemporaryOnTop = row.IsSet("is_temporary_on_top"),
            CreateNpcsWhenReceived = TaskDefine.MakeNpcScenePositions(row.Text("create_npcs_when_received")),
            DeleteNpcsWhenReceived = TaskDefine.MakeNpcScenePositions(row.Text("delete_npcs_when_received")),
            CreateNpcsWhenDone = TaskDefine.MakeNpcScenePositions(row.Text("create_npcs_when_done")),
            DeleteNpcsWhenDone = TaskDefine.MakeNpcScenePositions(row.Text("delete_npcs_when_done")),
            FollowNpcs = TaskDefine.MakeNpcScenePositions(row.Text("follow_npcs")),
            CanUseBoots = row.Int("can_use_boots") >= 1,
            ReceivedTimelineId = row.Uint("received_timeline_id"),
            SubmitedTimelineId = row.Uint("submited_timeline_id"),
            Costs = row.Text("cost") is { Length: > 0 } cost ? DBTextResource.ParseArrayStringString(cost) : null,
            JumpSysId = row.Uint("jump_sys_id"),
        };
        // Fills the task's reward dictionaries, which can't be done in the initializer because
        // each group feeds three of them.
        ReadShownReward(row, task);
        return task;
    }

    /// <summary>Reads one group of goods, number and bound flag for each vocation, from 1.</summary>
    private static void ReadShownReward(TableCursor row, TaskDefine task)
    {
        // Counts the groups that are used: {5,1,0},{6,2,1} shows goods 5, number 1, unbound for
        // vocation 1, and goods 6, number 2, bound for vocation 2.
        var vocation = 0u;
        foreach (var group in row.Groups("show_reward_goods_id"))
        {
            if (group.Count < 3)
                continue;

            vocation++;
            task.ShowRewardGoodsIds[vocation] = group[0];
            task.ShowRewardGoodsNums[vocation] = group[1];
            task.ShowRewardGoodsIsBinds[vocation] = (byte)group[2];
        }
    }

    /// <summary>Reads groups {id,x,y,z}; null for an empty cell.</summary>
    private static Dictionary<uint, Vector3>? ReadPoints(string cell)
    {
        if (cell.Length == 0)
            return null;

        var points = new Dictionary<uint, Vector3>();
        foreach (var group in DBTextResource.ParseArrayStringString(cell))
        {
            // A short group makes the whole task unreadable: the exception passes through Build
            // and ReadReader, and their callers log it.
            if (group.Count < 4)
                throw new FormatException($"'{cell}' holds a group that is not {{id,x,y,z}}");

            // {7,1.5,0,2} is stored under id 7 as the point (1.5, 0, 2). An id that occurs twice
            // in the cell throws as well.
            points.Add(DBTextResource.ParseUI(group[0]), new Vector3(
                DBTextResource.ParseF_s(group[1], 0), DBTextResource.ParseF_s(group[2], 0), DBTextResource.ParseF_s(group[3], 0)));
        }
        return points;
    }
}
