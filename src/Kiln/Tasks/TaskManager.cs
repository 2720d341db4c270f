using Hearth;

namespace zr;

/// <summary>Holds the local player's tasks, and knows which of them the player is being led to.</summary>
[ScriptVisible]
public partial class TaskManager : Singleton<TaskManager>
{
    private static readonly (ushort Type, ClientEvent Changed)[] _announcedTypes =
    [
        (GameConst.QUEST_MAIN, ClientEvent.NAVIGATING_MAIN_TASK_CHANGED),
        (GameConst.QUEST_SG, ClientEvent.NAVIGATING_BOUNTY_TASK_CHANGED),
        (GameConst.QUEST_GUILD, ClientEvent.NAVIGATING_GUILD_TASK_CHANGED),
    ];

    private readonly Subscriptions _events = new();
    private readonly OrderedDictionary<ushort, List<Task>> _tasksByType = [];
    private Task? _navigatingTask;

    /// <summary>The task that the player is being led to; a change is announced for main, bounty and guild tasks.</summary>
    public Task? NavigatingTask
    {
        get => _navigatingTask;
        set
        {
            var old = _navigatingTask;
            _navigatingTask = value;
            if (old?.Define.Id == value?.Define.Id)
                return;

            foreach (var (type, changed) in _announcedTypes)
            {
                if (old?.Define.Type == type || value?.Define.Type == type)
                    ClientEventMgr.Fire(changed);
            }
        }
    }

    public ushort NavigatingTaskType => _navigatingTask?.Define.Type ?? GameConst.QUEST_NONE;
    public bool IsNavigatingMainTask => NavigatingTaskType == GameConst.QUEST_MAIN;
    public bool IsNavigatingBountyTask => NavigatingTaskType == GameConst.QUEST_SG;
    public bool IsNavigatingGuildTask => NavigatingTaskType == GameConst.QUEST_GUILD;

    /// <summary>The task chosen in the task bar.</summary>
    public uint SelectedTaskId { get; set; }

    /// <summary>Null until the server has sent it.</summary>
    public BountyTaskInfo? BountyTaskInfo { get; set; }

    public bool IsNavigatingAcceptBountyTask { get; set; }
    public bool FinishBountyTaskNoConfirm { get; set; }
    public uint BountyTaskCoinReward { get; set; }
    public bool DoNotAutoRunBountyTaskNextTime { get; set; }

    public GuildTaskInfo? GuildTaskInfo { get; set; }
    public bool IsNavigatingAcceptGuildTask { get; set; }
    public bool FinishGuildTaskNoConfirm { get; set; }

    /// <summary>Guild contribution of the last reward.</summary>
    public uint GuildTaskCtbReward { get; set; }

    public bool DoNotAutoRunGuildTaskNextTime { get; set; }

    public Net.S2CTaskTransferInfo? TransferTaskInfo { get; set; }
    public bool IsNavigatingAcceptEscortTask { get; set; }

    public void RegisterAllMessage()
    {
        _events.Clear();
        _events.Add(OnPlayerControlled, PlayerControl.Events);
        _events.Add(OnStartSwitchScene, ClientEvent.CE_START_SWITCHSCENE);
    }

    public void OnPlayerControlled(CEventBaseArgs? args)
    {
        SelectedTaskId = 0;
        NavigatingTask = null;
        IsNavigatingAcceptBountyTask = IsNavigatingAcceptGuildTask = IsNavigatingAcceptEscortTask = false;
    }

    public void OnStartSwitchScene(CEventBaseArgs? args) => TaskHelper.StopTaskGuideCoroutine();

    /// <summary>The records of the guild and transfer chains stay until the next login's messages replace them.</summary>
    public void Reset()
    {
        ClearAllTasks();
        _navigatingTask = null;
        SelectedTaskId = 0;
        BountyTaskInfo = null;
        IsNavigatingAcceptBountyTask = IsNavigatingAcceptGuildTask = IsNavigatingAcceptEscortTask = false;
        FinishBountyTaskNoConfirm = FinishGuildTaskNoConfirm = false;
        DoNotAutoRunBountyTaskNextTime = DoNotAutoRunGuildTaskNextTime = false;
        BountyTaskCoinReward = GuildTaskCtbReward = 0;
        TaskNet.AwaitFirstMessages();
        TaskDefine.ClearCache();
    }

    public void AddTask(Task? task)
    {
        if (task == null)
            return;

        if (!_tasksByType.TryGetValue(task.Define.Type, out var tasks))
            _tasksByType[task.Define.Type] = tasks = [];
        if (!tasks.Contains(task))
            tasks.Add(task);
    }

    public void DeleteTask(uint id)
    {
        if (GetTask(id) is { } task)
            _tasksByType[task.Define.Type].Remove(task);
    }

    public void ClearAllTasks()
    {
        foreach (var tasks in _tasksByType.Values)
            tasks.Clear();
        _tasksByType.Clear();
    }

    /// <summary>True if the value is exactly what the current step asks for.</summary>
    public bool ChangeTaskCurStepValue(uint id, uint value)
    {
        if (GetTask(id) is not { CurrentStepProgress: { } progress } task)
            return false;

        progress.CurrentValue = value;
        return task.CurrentStep?.ExpectResult == value;
    }

    /// <summary>Sorts each type's list in the order of the task bar.</summary>
    public void SortTaskList()
    {
        foreach (var tasks in _tasksByType.Values)
        {
            var sorted = tasks.Order().ToArray();
            tasks.Clear();
            tasks.AddRange(sorted);
        }
    }

    /// <summary>Whether the next task of this task's chain should not run automatically.</summary>
    internal bool IsHeldBack(Task task) => task.Define.Type switch
    {
        GameConst.QUEST_SG => DoNotAutoRunBountyTaskNextTime,
        GameConst.QUEST_GUILD => DoNotAutoRunGuildTaskNextTime,
        _ => false,
    };

    public void Update() => AllTasks.ForEach(task => task.Update());

    /// <summary>Clears the bounty chain's current task at midnight.</summary>
    public bool TryResetBountyTaskInfo()
    {
        if (BountyTaskInfo == null || !DateHelper.IsServerDateTimeZero())
            return false;

        BountyTaskInfo.id = 0;
        return true;
    }
}
