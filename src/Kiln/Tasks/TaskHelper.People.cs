using zr.ui.wui;
using static zr.GameConst;

namespace zr;

/// <remarks>Handles the tasks of people whom the player meets.</remarks>
public static partial class TaskHelper
{
    /// <summary>Finds the tasks whose current step is at this person, and those the person gives or takes, in the order of the task bar.</summary>
    /// <remarks>If the player was led here for a task, the lists hold only that one; the result is still for the whole lists.</remarks>
    public static bool GetNpcRelatedTasks(NpcPlayer npc, out List<Task> needDoTasks, out List<Task> needAcceptAndSubmitTasks)
    {
        var here = new NpcScenePosition { SceneId = CurrentScene, NpcId = npc.NodeId };
        var tasks = Tasks.Held.Order().ToList();
        needDoTasks = tasks.FindAll(task => IsAskedFor(npc, task));
        needAcceptAndSubmitTasks = tasks.FindAll(task => here.Equals(task.WaitingNpc));
        var any = needDoTasks.Count + needAcceptAndSubmitTasks.Count > 0;

        if (npc.IsInNavigating && Tasks.NavigatingTask is { } led)
        {
            if (led.WaitingNpc != null)
                (needDoTasks, needAcceptAndSubmitTasks) = ([], [led]);
            else if (led.IsInProgress || StepGoalIsRelateSearchNpc(led.CurrentGoal))
                (needDoTasks, needAcceptAndSubmitTasks) = ([led], []);
        }
        return any;
    }

    /// <summary>Called when the player addresses a person; false if no task concerns that person.</summary>
    public static bool ProcessTouchTasksNpc(NpcPlayer npc)
    {
        if (AskForChainTask(npc, onlyWhenLed: true))
            return true;

        GetNpcRelatedTasks(npc, out var toDo, out var toSettle);
        switch (toDo, toSettle)
        {
            case ([], []):
                return AskForChainTask(npc, onlyWhenLed: false);
            case ([], [{ IsDone: true } done]):
                SubmitTask(done, npc);
                break;
            case ([], [var offered]):
                OfferTask(offered, npc);
                break;
            case ([var only], _):
                DoGoalAt(npc, only);
                break;
            default:
                UIManager.Instance.ShowSysWindow("UINpcDialogWindow", npc.Define, npc, npc.NpcData, toDo.Count > 0 ? toDo : toSettle);
                break;
        }
        return true;
    }

    /// <summary>Lets scripts offer the use of this thing, if a task asks for it.</summary>
    public static bool ProcessTouchInteractTasksNpc(NpcPlayer npc)
    {
        if (!Tasks.Held.Any(task => task.CurrentGoal == GOAL_INTERACT && IsAskedFor(npc, task)))
            return false;

        ClientEventMgr.FireWith(ClientEvent.INTERACT_TASK_NPC_TOUCHED, npc);
        return true;
    }

    /// <summary>Leads the player to a person who has just appeared, if their first task runs automatically.</summary>
    public static void TaskNpcGuide(NpcPlayer npc)
    {
        GetNpcRelatedTasks(npc, out var toDo, out var toSettle);
        if ((toDo.FirstOrDefault() ?? toSettle.FirstOrDefault()) is not { } task)
            return;

        if (!Tasks.IsHeldBack(task) && task.Define.AutoRunType != TaskDefine.EAutoRunType.None)
            TaskGuide(task);
        Tasks.DoNotAutoRunBountyTaskNextTime = Tasks.DoNotAutoRunGuildTaskNextTime = false;
    }

    /// <summary>Lets a person follow the player if a running task says so.</summary>
    public static void CheckNpcAndActiveNpcFollowAI(NpcPlayer npc)
    {
        if (Tasks.Held.Any(task => task.IsInProgress && NpcScenePosition.InCurrentScene(task.Define.FollowNpcs).Contains(npc.NodeId)))
            npc.ActiveFollowAI(true);
    }

    public static void CheckTaskAndActiveNpcFollowAI(uint taskId, bool active)
    {
        foreach (var npcId in NpcScenePosition.InCurrentScene(Tasks.GetTask(taskId)?.Define.FollowNpcs))
            NpcManager.Instance.GetNpcByNpcId(npcId)?.ActiveFollowAI(active);
    }

    /// <summary>A step that uses a thing names a row of the npc table; all others name a level node.</summary>
    private static bool IsAskedFor(NpcPlayer npc, Task task) =>
        task is { IsInProgress: true, CurrentStep: { } step } && step.InstanceId == CurrentScene && step.Goal switch
        {
            GOAL_TALK or GOAL_WAR_WIN or GOAL_WAR_ENTER or GOAL_WAR_GRADE => step.NpcId == npc.NodeId,
            GOAL_INTERACT => step.NpcId == npc.ExcelId,
            _ => false,
        };

    private static void OfferTask(Task task, NpcPlayer? npc) =>
        Talk(npc, task.Define.ReceiveDialogId, null, () => TaskNet.Instance.AcceptTask(task.Define));

    private static void DoTalkTask(Task task, TaskDefine.TaskStep step, NpcPlayer? npc)
    {
        if (step.DialogId == 0)
            TaskNet.Instance.DoTaskGoal(step.Goal);
        else
            Talk(npc, step.DialogId, task, () => TaskNet.Instance.DoTaskGoal(step.Goal, (int)step.DialogId));
    }

    private static void SubmitTask(Task task, NpcPlayer? npc)
    {
        if (task.Define.SubmitDialogId == 0)
        {
            TaskNet.Instance.SubmitTask(task.Define);
            return;
        }

        InstanceManager.Instance.IsAutoFighting = false;
        Talk(npc, task.Define.SubmitDialogId, task, () => TaskNet.Instance.SubmitTask(task.Define));
    }

    /// <summary>A skipped dialogue leaves the task as it is.</summary>
    private static void Talk(NpcPlayer? npc, uint dialogId, Task? about, Action? finished) =>
        DialogManager.Instance.TriggerDialog(dialogId, "", npc, npc?.ActorId ?? 0, finished, null, about);
}
