using System.Collections;
using SafeCoroutine;
using zr.ui.wui;
using Coroutine = SafeCoroutine.Coroutine;

namespace zr;

public static partial class TaskHelper
{
    /// <summary>Seconds from reaching a drop to continuing.</summary>
    private const float PauseAtDrop = 0.1f;

    /// <summary>Key of the tip for players without a guild.</summary>
    private const string NeedsGuild = "TASK_ENTER_GUILD_TO_DO_TASK";

    private static Coroutine? _guide;

    private static bool HasGuild => LocalPlayerManager.Instance.GuildID != 0;

    /// <summary>The task whose guide was started last; still set while the player walks to take or hand in a task.</summary>
    public static uint TaskIdInGuideCoroutine { get; set; }

    public static ushort TaskTypeInGuideCoroutine() =>
        TaskIdInGuideCoroutine == 0 ? GameConst.QUEST_NONE : TaskDefine.GetTaskType(TaskIdInGuideCoroutine);

    public static bool MainTaskIsInGuideCoroutine() => TaskTypeInGuideCoroutine() == GameConst.QUEST_MAIN;

    public static bool TaskGuide(uint taskId) => Tasks.GetTask(taskId) is { } task && TaskGuide(task);

    /// <summary>Leads the player to what the task needs next, once the current blow has ended; false if that is not possible now.</summary>
    public static bool TaskGuide(Task? task)
    {
        if (FindRefusal(task) is { } refusal)
        {
            if (refusal.Tip != null)
                UINotice.TipOnce(refusal.Tip);
            GameDebug.LogWarning(refusal.Reason);
            return false;
        }
        if (task == null)
        {
            GameDebug.LogError("Task guide error!!! Task is null!!!");
            return false;
        }

        var wasAutoFighting = InstanceManager.Instance.IsAutoFighting;
        if (wasAutoFighting)
            InstanceManager.Instance.IsAutoFighting = false;
        StopTaskGuideCoroutine();
        if (FetchDropFirst(task))
            return true;

        TaskIdInGuideCoroutine = task.Define.Id;
        _guide = CoroutineManager.StartCoroutine(TaskGuideCoroutine(task, wasAutoFighting));
        return true;
    }

    public static void StopTaskGuideCoroutine()
    {
        if (_guide == null)
            return;

        _guide.Stop();
        _guide = null;
        TaskIdInGuideCoroutine = 0;
    }

    public static IEnumerator TaskGuideCoroutine(Task task, bool needRecoverAutoFight)
    {
        yield return new WaitForCondition(Fight.BlowIsOver);

        if (needRecoverAutoFight)
            InstanceManager.Instance.IsAutoFighting = true;
        if (SysConfigManager.Instance.IsWaiting())
        {
            GameDebug.LogWarning("TaskHelper.TaskGuideCoroutine SysConfigManager is waiting!!");
            yield break;
        }

        TargetPathManager.KeepAutoFightForExitPrompt();
        if (task.WaitingNpc != null)
        {
            TaskUnProcessingGuide(task);
            yield break;
        }
        if (task.CurrentStep is not { Goal.Length: > 0 } step)
        {
            GameDebug.LogError("Task guide error, current step or goal is null!!!");
            yield break;
        }

        if (!WalkToTag(task, step))
            GuideByGoal(task, step);
        _guide = null;
        TaskIdInGuideCoroutine = 0;
        SceneHelp.Instance.IsAutoFightingWhenShowExitTips = false;
    }

    /// <summary>The first reason why the player cannot be led now; null if there is none.</summary>
    private static Refusal? FindRefusal(Task? task)
    {
        if (Game.Instance.GetLocalPlayer() is not { } player || player.IsDead())
            return new("TaskHelper.TaskGuide, Local player is null!!");
        if (task?.Define.Type == GameConst.QUEST_GUILD && !HasGuild)
            return new(TextHelper.GetConstText(NeedsGuild), NeedsGuild);
        if (SysConfigManager.Instance.IsWaiting())
            return new("TaskHelper.TaskGuide SysConfigManager is waiting!!");
        if (InstanceManager.Instance.PollInfo != null)
            return new("TaskHelper.TaskGuide is in enter instance polling!!");
        if (UIManager.Instance.GetWindow("UIGetNewEquipFashionWindow") != null)
            return new("TaskHelper.TaskGuide is showing UIGetNewEquipFashionWindow!!");

        var idle = "Task can not guide, state is + " + task?.State;
        return task?.State switch
        {
            GameConst.QUEST_STATE_INVALID => new(idle, "TASK_TIPS_INVALID"),
            GameConst.QUEST_STATE_FIN => new(idle, "TASK_TIPS_FINISHED"),
            GameConst.QUEST_STATE_UNACCEPT => new(idle, "LEVEL_NOT_ENOUGH"),
            _ => null,
        };
    }

    /// <summary>First fetches a nearby drop that can be reached; the guide then starts again from there.</summary>
    private static bool FetchDropFirst(Task task)
    {
        var drops = InstanceDropManager.Instance;
        if (!HookSettingManager.Instance.AutoPickDrop || drops.DropNum < 1 || HostLuaBridge.BagIsFull(1, GameConst.GIVE_TYPE_GOODS))
            return false;
        if (drops.GetNearestDrop(GameConstHelper.GetFloat("GAME_AUTO_PICK_DROP_RANGE")) is not { } drop
            || !InstanceHelper.CanWalkTo(drop.Transform.Position))
        {
            return false;
        }

        Tasks.NavigatingTask = task;
        Paths.GoToConstPosition(
            CurrentScene, SceneHelp.Instance.CurLine, drop.Transform.Position, null,
            () => CoroutineManager.StartCoroutine(TaskGuideDelayCoroutine(task)));
        return true;
    }

    private static IEnumerator TaskGuideDelayCoroutine(Task task)
    {
        yield return new SafeWaitForSeconds(PauseAtDrop);
        TaskGuide(task);
    }

    /// <summary>Walks to whoever gives or takes the task; if nobody does, the task continues on the spot.</summary>
    private static void TaskUnProcessingGuide(Task task)
    {
        if (task.WaitingNpc is { } npc and not { SceneId: 0, NpcId: 0 })
        {
            WalkToNpc(task, npc.SceneId, npc.NpcId);
        }
        else if (task.IsDone)
        {
            SubmitTask(task, null);
        }
        else if (task.Define.ReceiveDialogId == 0)
        {
            TaskNet.Instance.AcceptTask(task.Define);
        }
        else
        {
            InstanceManager.Instance.IsAutoFighting = false;
            Paths.ClearAllTargetPathNodes();
            OfferTask(task, null);
        }
    }

    /// <summary>False if the step has no tag that the player can reach.</summary>
    private static bool WalkToTag(Task task, TaskDefine.TaskStep step)
    {
        if (!step.HasNavigationTag)
            return false;
        if (step.NavigationInstanceId == CurrentScene
            && !(TaskPlaces.Tag(CurrentScene, step.NavigationTagId) is { } tag && InstanceHelper.CanWalkTo(tag)))
        {
            return false;
        }
        if (!TakeOver(task, step.NavigationInstanceId))
            return false;

        Paths.GoToTagPos(step.NavigationInstanceId, step.NavigationTagId, task, null);
        return true;
    }

    private static void WalkToNpc(Task task, uint sceneId, uint npcId, uint npcExcelId = 0)
    {
        if (TakeOver(task, sceneId))
            Paths.GoToNpcPos(sceneId, npcId, task, npcExcelId);
    }

    /// <summary>Makes this the task that the player is led to; false, with a notice, if the scene cannot be entered from here.</summary>
    private static bool TakeOver(Task task, uint sceneId)
    {
        if (!SceneHelp.CheckCanSwitch(sceneId, true))
            return false;

        Tasks.NavigatingTask = task;
        InstanceManager.Instance.IsAutoFighting = false;
        Paths.ClearAllTargetPathNodes();
        return true;
    }

    /// <param name="Reason">For the log.</param>
    /// <param name="Tip">Key of the notice for the player, if any.</param>
    private sealed record Refusal(string Reason, string? Tip = null);
}
