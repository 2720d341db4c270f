using static zr.TaskDefine;

namespace zr;

/// <summary>Decides whether the player sets off for a task automatically after the server has reported a change.</summary>
internal static class TaskAutoRun
{
    private static TaskManager Tasks => TaskManager.Instance;

    private static bool IsOutdoors => SceneHelp.Instance.IsInNormalWild(0) || SceneHelp.Instance.IsInBornInstance;

    /// <summary>Whether the player may set off for the task when a list of tasks arrives. He does so only for the first one that qualifies.</summary>
    public static bool IsCandidate(Task task)
    {
        if (!IsOutdoors || task.State is GameConst.QUEST_STATE_UNACCEPT or GameConst.QUEST_STATE_INVALID)
            return false;
        if (OverrulesAll(task))
            return true;
        return RunsByItself(task) && (task.IsInProgress || task.IsDone) && !OverrulesAll(Tasks.NavigatingTask);
    }

    public static void AfterList(Task task)
    {
        if (!IsOutdoors || SitsOutOnce(task) || task.IsOver || !MayTakeOver(task, OverrulesAll(task)))
            return;

        if (OverrulesAll(task))
            TargetPathManager.Instance.StopPlayerAndReset(setAutoFightingFalse: true, isStopLocalPlayer: true);
        TaskHelper.TaskGuide(task);
    }

    /// <summary>Auto-fight is not interrupted until the step is complete.</summary>
    public static void AfterProgress(Task task, bool complete)
    {
        if (SceneHelp.Instance.IsInNormalWild(0) && (complete || !InstanceManager.Instance.IsAutoFighting)
            && RunsByItself(task) && MayTakeOver(task, overrules: false))
        {
            TaskHelper.TaskGuide(task);
        }
    }

    /// <summary>If a chain's next task arrives in a dungeon, it runs once the player has left: posted events wait until then.</summary>
    public static void AfterAccepting(Task task)
    {
        if (task.Define.Type is GameConst.QUEST_SG or GameConst.QUEST_GUILD
            && SceneHelp.Instance.IsInInstance && RunsByItself(task) && !ChainHasEnded(task))
        {
            ClientEventMgr.Instance.PostEvent(ClientEvent.TASK_GUIDE, new CEventBaseArgs(task.Define.Id));
        }
    }

    private static bool RunsByItself(Task task) => task.Define.AutoRunType switch
    {
        EAutoRunType.AutoRun => !InstanceManager.Instance.IsOnHook,
        EAutoRunType.ForceAutoRun or EAutoRunType.ForceAutoRun2 => true,
        _ => false,
    };

    private static bool OverrulesAll(Task? task) => task?.Define.AutoRunType == EAutoRunType.ForceAutoRun2;

    /// <summary>Only a main task may interrupt a main task. A walk for another type of task is interrupted only by one that overrules it.</summary>
    private static bool MayTakeOver(Task task, bool overrules)
    {
        var type = task.Define.Type;
        if (type != GameConst.QUEST_MAIN && (Tasks.IsNavigatingMainTask || TaskHelper.MainTaskIsInGuideCoroutine()))
            return false;
        return (overrules || Fits(Tasks.NavigatingTaskType)) && Fits(TaskHelper.TaskTypeInGuideCoroutine());

        bool Fits(ushort running) => running == GameConst.QUEST_NONE || running == type;
    }

    /// <summary>Whether the task does not run automatically this time. Uses up the request to skip the next bounty or guild task.</summary>
    private static bool SitsOutOnce(Task task)
    {
        var sitsOut = Tasks.IsHeldBack(task) || ChainHasEnded(task);
        if (task.Define.Type == GameConst.QUEST_SG)
            Tasks.DoNotAutoRunBountyTaskNextTime = false;
        else if (task.Define.Type == GameConst.QUEST_GUILD)
            Tasks.DoNotAutoRunGuildTaskNextTime = false;
        return sitsOut;
    }

    private static bool ChainHasEnded(Task task) => task.Define.Type switch
    {
        GameConst.QUEST_SG => Tasks.BountyTaskInfo?.id == 0,
        GameConst.QUEST_GUILD => Tasks.GuildTaskInfo?.id == 0,
        _ => false,
    };
}
