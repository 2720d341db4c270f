using Hearth;

namespace zr;

/// <summary>Answers questions about tasks, and leads the player to their goals.</summary>
[ScriptVisible]
public static partial class TaskHelper
{
    static TaskHelper() => Kiln.Singletons.Register(() =>
    {
        _guide = null;
        TaskIdInGuideCoroutine = 0;
        TransferingNpcId = 0;
        IsAutoMainTask = true;
    });

    /// <summary>Kept for the scripts.</summary>
    public static bool IsAutoMainTask { get; set; } = true;

    private static TaskManager Tasks => TaskManager.Instance;

    private static TargetPathManager Paths => TargetPathManager.Instance;

    private static uint CurrentScene => SceneHelp.Instance.CurSceneID;

    private static Task? CurrentMainTask => Tasks.GetTasksByType(GameConst.QUEST_MAIN).FirstOrDefault();

    public static bool TaskCanAccept(uint taskId) => Tasks.GetTask(taskId)?.State == GameConst.QUEST_STATE_ACCEPT;

    public static bool IsTaskAccepted(uint taskId) => Tasks.GetTask(taskId) is { IsInProgress: true };

    public static bool IsTaskCanSubmit(uint taskId) => Tasks.GetTask(taskId) is { IsDone: true };

    /// <summary>Whether a main task is handed in, or comes before the one that the player holds.</summary>
    public static bool MainTaskIsPassed(uint taskId) =>
        Tasks.GetTaskByTypeAndId(GameConst.QUEST_MAIN, taskId) is { } held
            ? held.State == GameConst.QUEST_STATE_FIN
            : taskId < CurrentMainTask?.Define.Id;

    /// <summary>All main tasks of the table that come before this one.</summary>
    public static List<uint> GetPreMainTasksId(uint taskId) =>
        [.. DBManager.Instance.GetDB<DBTask>()?.GetTaskDefineListByType(GameConst.QUEST_MAIN)?.Keys.Where(id => id < taskId) ?? []];

    /// <summary>Whether the story so far has removed this level node from the scene.</summary>
    public static bool ShouldDeleteNpcInCurMainTask(int npcId)
    {
        if (CurrentMainTask is not { } task)
            return false;

        var npc = new NpcScenePosition { SceneId = CurrentScene, NpcId = (uint)npcId };
        var done = task.State is GameConst.QUEST_STATE_DONE or GameConst.QUEST_STATE_FIN;
        return Deletes(task.Define, done || task.IsInProgress, done)
            || GetPreMainTasksId(task.Define.Id).Exists(id => Deletes(TaskDefine.MakeDefine(id), received: true, finished: true));

        bool Deletes(TaskDefine? define, bool received, bool finished) =>
            (received && define?.DeleteNpcsWhenReceived?.Contains(npc) == true) || (finished && define?.DeleteNpcsWhenDone?.Contains(npc) == true);
    }

    public static bool LocalPlayerIsInEscortTaskState() => Tasks.DoingEscortTask != null;

    public static uint GetTaskNumByState(List<Task> tasks, uint state) => (uint)tasks.Count(task => task.State == state);

    /// <summary>Bounty tasks per day.</summary>
    public static uint GetBountyTaskMaxTimes() => ActivityHelper.GetActivityInfo<uint>(GameConst.SYS_OPEN_REC_SG, "GetMaxTimes");

    public static uint GetGuildTaskMaxTimes() => ActivityHelper.GetActivityInfo<uint>(GameConst.SYS_OPEN_QUEST_GUILD, "GetMaxTimes");

    public static bool GetEscortTaskIsDone() => ActivityHelper.GetActivityInfo<bool>(GameConst.SYS_DUNGEON_ESCORT, "IsDone");

    public static bool StepGoalIsRelateSearchNpc(string goal) => goal == GameConst.GOAL_TALK;

    /// <summary>Passes goals that only scripts know to the scripts.</summary>
    public static void GotoTaskByLua(Task task) => LuaScriptMgr.Instance.CallLuaFunction("TaskHelper_GotoTask", task);

    public static string GetStepFixedDescriptionByLua(TaskDefine.TaskStep step) =>
        LuaScriptMgr.Instance.Ask<string>("TaskHelper_GetStepFixedDescription", step) ?? "";

    /// <summary>Does nothing, since the task bar shows the progress; scripts may still call it.</summary>
    public static void ShowTaskProgressTips(Task task)
    {
    }
}
