using System.Collections;
using System.Text;
using Hearth;
using Kiln.Protocol;
using Net;
using SafeCoroutine;
using Coroutine = SafeCoroutine.Coroutine;

namespace zr;

/// <summary>Sends task requests to the server, and turns its messages into the task manager's records and events.</summary>
[ScriptVisible]
public partial class TaskNet : Singleton<TaskNet>
{
    /// <summary>Whether the last list came while the player's data was still arriving, and so announced no task as new, accepted or done.</summary>
    public static bool IsFirstReceiveTaskInfo = true;

    public static bool IsFirstReceiveBountyTaskInfo = true;
    public static bool IsFirstReceiveGuildTaskInfo = true;

    /// <summary>Whether the first list of tasks has arrived. People who appear only for a task wait for it.</summary>
    public static bool HaveReceivedTaskInfo;

    /// <summary>Seconds after which an answer is no longer awaited.</summary>
    private const float Patience = 2;

    private static Coroutine? _pendingChange;

    /// <summary>Delay of the event TASK_CHANGED in seconds; read only once.</summary>
    private static float? _changeDelay;

    private static float _awaitsUntil;

    static TaskNet() => Kiln.Singletons.Register(() =>
    {
        AwaitFirstMessages();
        (_pendingChange, _changeDelay, _awaitsUntil) = (null, null, 0);
    });

    /// <summary>Whether the player has just accepted, handed in or advanced a task, and the server has neither changed it nor refused.</summary>
    public static bool IsAwaitingAnswer => Application.Clock.Time < _awaitsUntil;

    private static TaskManager Tasks => TaskManager.Instance;

    private static float ChangeDelay => _changeDelay ??= GameConstHelper.GetFloat("GAME_TASK_CHANGED_EVENT_DELAY");

    public void RegisterMessages()
    {
        var game = Game.Instance;
        game.On<S2CTaskInfo>(OnTaskList);
        game.On<S2CTaskDelete>(OnTaskDeleted);
        game.On<S2CTaskValue>(OnProgress);
        game.On<S2CTaskSgInfo>(OnBountySummary);
        game.On<S2CTaskRewardSg>(OnBountyReward);
        game.On<S2CTaskGuildInfo>(OnGuildSummary);
        game.On<S2CTaskRewardGuild>(OnGuildReward);
        game.On<S2CTaskTransferInfo>(OnTransferSummary);
        game.On<S2CTaskRewardTransfer>(OnTransferReward);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_ERROR, _ => _awaitsUntil = 0);
    }

    public void AcceptTask(TaskDefine taskDefine) => Ask(new C2STaskAccept { id = taskDefine.Id });

    public void SubmitTask(TaskDefine taskDefine) => Ask(new C2STaskSubmit { id = taskDefine.Id });

    /// <summary>Reports an action that only the client sees, such as a talk.</summary>
    public void DoTaskGoal(string goal, int arg) => Ask(new C2STaskCgoal { type = Encoding.UTF8.GetBytes(goal), args = { arg } });

    public void DoTaskGoal(string goal) => DoTaskGoal(goal, 0);

    public void AcceptBountyTask() => Send(new C2STaskAcceptSg());

    public void ReceiveBountyTaskReward() => Send(new C2STaskRewardSg());

    public void FinishBounty() => Send(new C2STaskFinishSg());

    public void AcceptGuildTask() => Send(new C2STaskAcceptGuild());

    public void ReceiveGuildTaskReward() => Send(new C2STaskRewardGuild());

    public void FinishGuild() => Send(new C2STaskFinishGuild());

    public void AcceptTransferTask() => Send(new C2STaskAcceptTransfer());

    public void ReceiveTransferTaskReward(int school) => Send(new C2STaskRewardTransfer { school = (uint)school });

    public void FinishTransfer() => Send(new C2STaskFinishTransfer());

    /// <summary>Announces TASK_CHANGED after a short delay, so that a burst of messages announces it once.</summary>
    public static void StartTaskChangedCoroutine()
    {
        _pendingChange?.Stop();
        _pendingChange = null;
        if (ChangeDelay == 0)
            ClientEventMgr.Fire(ClientEvent.TASK_CHANGED);
        else
            _pendingChange = CoroutineManager.StartCoroutine(TaskChangedCoroutine());
    }

    public static IEnumerator TaskChangedCoroutine()
    {
        yield return new SafeWaitForSeconds(ChangeDelay);
        _pendingChange = null;
        ClientEventMgr.Fire(ClientEvent.TASK_CHANGED);
    }

    /// <summary>Treats the next messages as the first after a login.</summary>
    internal static void AwaitFirstMessages()
    {
        IsFirstReceiveTaskInfo = IsFirstReceiveBountyTaskInfo = IsFirstReceiveGuildTaskInfo = true;
        HaveReceivedTaskInfo = false;
    }

    private static void OnTaskDeleted(S2CTaskDelete message)
    {
        _awaitsUntil = 0;
        if (Tasks.NavigatingTask?.Define.Id == message.id)
        {
            Tasks.NavigatingTask = null;
            TargetPathManager.Instance.StopPlayerAndReset(setAutoFightingFalse: false, isStopLocalPlayer: true);
        }
        Tasks.DeleteTask(message.id);
        StartTaskChangedCoroutine();
    }

    private static void OnProgress(S2CTaskValue message)
    {
        _awaitsUntil = 0;
        foreach (var other in Tasks.Held)
            other.IsOnTop &= other.Define.Id == message.id;

        var value = message.value.FirstOrDefault();
        var complete = Tasks.ChangeTaskCurStepValue(message.id, value);
        if (Tasks.GetTask(message.id) is { } task)
        {
            task.Raise();
            if (value != 0)
                TaskAutoRun.AfterProgress(task, complete);
        }
        ClientEventMgr.FireWith(ClientEvent.TASK_PROGRESS_CHANGED, message.id);
    }

    private static void Ask<T>(T request) where T : IClientMessage
    {
        _awaitsUntil = Application.Clock.Time + Patience;
        Send(request);
    }

    private static void Send<T>(T request) where T : IClientMessage => NetClient.BaseClient.Send(request);
}
