namespace zr;

/// <remarks>Every list is new, except that of <see cref="GetTasksByType"/>.</remarks>
public partial class TaskManager
{
    /// <summary>Sub-types of transfer tasks that the player never sees.</summary>
    private static readonly uint[] _hiddenTransfers = [54, 56];

    public List<Task> AllTasks => [.. Held];

    public List<Task> VisibleMainTasks => Visible(GameConst.QUEST_MAIN);
    public List<Task> VisibleBranchTasks => Visible(GameConst.QUEST_BRANCH);
    public List<Task> VisibleBountyTasks => Visible(GameConst.QUEST_SG);
    public List<Task> VisibleGuildTasks => Visible(GameConst.QUEST_GUILD);
    public List<Task> VisibleGuideTasks => Visible(GameConst.QUEST_GUIDE);
    public List<Task> VisibleEscortTasks => Visible(GameConst.QUEST_ESCORT);
    public List<Task> AcceptedBranchTasks => VisibleBranchTasks.FindAll(task => !task.IsOffered);
    public List<Task> UnAcceptedBranchTasks => VisibleBranchTasks.FindAll(task => task.IsOffered);
    public List<Task> VisibleTitleTasks => GetTasksByType(GameConst.QUEST_TITLE).FindAll(task => task.IsInProgress || task.IsDone);
    public Task? DoingEscortTask => GetTasksByType(GameConst.QUEST_ESCORT).Find(task => task.IsInProgress);

    public List<Task> VisibleTransferTasks =>
        Visible(GameConst.QUEST_TRANSFER).FindAll(task => !_hiddenTransfers.Contains(task.Define.SubType));

    /// <summary>What the task bar shows, from the top down.</summary>
    public List<Task> VisibleOnBarTasks
    {
        get
        {
            Task[] tasks =
            [
                .. VisibleMainTasks, .. AcceptedBranchTasks, .. VisibleBountyTasks, .. VisibleGuildTasks,
                .. VisibleTransferTasks, .. VisibleTitleTasks, .. VisibleEscortTasks, .. VisibleGuideTasks,
            ];
            return [.. tasks.Order()];
        }
    }

    /// <summary>All tasks by type, in the order in which the types and their tasks arrived.</summary>
    internal IEnumerable<Task> Held => _tasksByType.Values.SelectMany(tasks => tasks);

    public Task? GetTask(uint id) => Held.FirstOrDefault(task => task.Define.Id == id);

    public bool HasTask(uint id) => GetTask(id) != null;

    public Task? GetTaskByTypeAndId(ushort taskType, uint id) => GetTasksByType(taskType).Find(task => task.Define.Id == id);

    /// <summary>The manager's own list, which callers must not change.</summary>
    public List<Task> GetTasksByType(ushort taskType) => _tasksByType.GetValueOrDefault(taskType) ?? [];

    public List<Task> GetTasksByState(uint taskState) => [.. Held.Where(task => task.State == taskState)];

    public int GetTaskNumByState(uint state) => Held.Count(task => task.State == state);

    public int GetTaskNumByTypeAndState(ushort type, uint state) => GetTasksByType(type).Count(task => task.State == state);

    public bool HaveTasksByGoal(string goal) => Held.Any(task => task.CurrentGoal == goal);

    /// <summary>True once the player holds a later main task.</summary>
    public bool IsMainTaskFinished(uint id) => GetTasksByType(GameConst.QUEST_MAIN).Exists(task => task.Define.Id > id);

    /// <summary>Number of tasks still to be done that rank above this one in the task bar by ShowPriority2.</summary>
    public int GetVisibleOnBarHigherPriority2TasksNum(uint taskId) =>
        TaskDefine.MakeDefine(taskId) is { } define
            ? VisibleOnBarTasks.Count(task => task.Define.ShowPriority2 < define.ShowPriority2 && TakesAPlace(task))
            : 0;

    /// <summary>Tasks that a person gives or takes, or that need a talk with them; scene 0 is the current one.</summary>
    public List<Task> GetNpcRelateCurrentStepTasks(uint npcId, uint sceneId)
    {
        var npc = new NpcScenePosition { SceneId = sceneId == 0 ? SceneHelp.Instance.CurSceneID : sceneId, NpcId = npcId };
        return [.. Held.Where(task => Concerns(task, npc))];
    }

    /// <summary>Level nodes of this scene that tasks now ask the player to use; a node wanted by two tasks appears twice.</summary>
    public List<int> GetNpcIdsByCurrentInteractGoal() => [.. Held.SelectMany(InteractTargets)];

    public List<int> GetNpcIdsByCurrentInteractGoal(uint taskId) => GetTask(taskId) is { } task ? [.. InteractTargets(task)] : [];

    private List<Task> Visible(ushort type) => GetTasksByType(type).FindAll(task => !task.IsOver);

    private static bool TakesAPlace(Task task)
    {
        var type = task.Define.Type;
        if (task.State == GameConst.QUEST_STATE_UNACCEPT && type is not (GameConst.QUEST_MAIN or GameConst.QUEST_BRANCH))
            return false;
        return !task.IsDone && (type != GameConst.QUEST_GUILD || LocalPlayerManager.Instance.GuildID != 0);
    }

    private static bool Concerns(Task task, NpcScenePosition npc)
    {
        if (task.IsOffered)
            return task.Define.ReceiveNpc.Equals(npc);
        if ((task.IsInProgress || task.IsDone) && task.Define.SubmitNpc.Equals(npc))
            return true;
        return task is { IsInProgress: true, CurrentStep: { Goal: GameConst.GOAL_TALK } step }
            && step.NpcId == npc.NpcId && step.InstanceId == npc.SceneId;
    }

    private static IEnumerable<int> InteractTargets(Task task)
    {
        if (task is not { IsInProgress: true, CurrentStep: { Goal: GameConst.GOAL_INTERACT } step }
            || step.InstanceId != SceneHelp.Instance.CurSceneID || Tessel.DataManager.Instance.Data is not { } level)
        {
            return [];
        }
        return level.NodesOf<Tessel.NPC>().Where(node => node.ExcelId == step.NpcId).Select(node => node.Id);
    }
}
