using Hearth;

namespace zr;

/// <summary>Questions about tasks, and ways to their goals. Only the descriptions are built so far.</summary>
[ScriptVisible]
public static partial class TaskHelper
{
    /// <summary>Walks the player to whoever gives out bounty tasks.</summary>
    public static void AcceptBountyTaskGuide()
    {
    }

    public static void AcceptGuildTaskGuide()
    {
    }

    /// <summary>Walks the player to the task's present goal.</summary>
    public static bool TaskGuide(Task? task) => false;
    public static bool TaskGuide(uint taskId) => false;
    public static void StopTaskGuideCoroutine() { }
    public static bool IsAutoMainTask { get; set; } = true;
    public static bool MainTaskIsPassed(uint id) => false;
    public static bool IsTaskAccepted(uint id) => false;
    public static bool IsTaskCanSubmit(uint id) => false;
    public static bool LocalPlayerIsInEscortTaskState() => false;

    /// <summary>Bounty tasks of a day.</summary>
    public static uint GetBountyTaskMaxTimes() => 0;

    public static string GetStepFixedDescriptionByLua(TaskDefine.TaskStep step) =>
        LuaScriptMgr.Instance.Ask<string>("TaskHelper_GetStepFixedDescription", step) ?? "";
}
