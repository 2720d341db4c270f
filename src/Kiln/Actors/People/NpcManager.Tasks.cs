using System.Collections;
using System.Numerics;
using SafeCoroutine;

namespace zr;

/// <remarks>Adds, removes and moves people as the player's tasks require.</remarks>
public partial class NpcManager
{
    /// <summary>Level nodes whose people must not draw the player to them when they appear; one entry for each appearance.</summary>
    private readonly List<int> _doNotGuide = [];

    private Coroutine? _taskRefresh;

    /// <summary>Whether the list of tasks has arrived, which determines who belongs in a scene.</summary>
    public bool CanRefreshTaskNpc() => TaskNet.HaveReceivedTaskInfo;

    public bool NpcCanGuide(int npcId) => !_doNotGuide.Contains(npcId);

    public void RemoveNpcInDoNotGuideList(int npcId) => _doNotGuide.Remove(npcId);

    /// <summary>Brings a new scene up to date with the story.</summary>
    private IEnumerator RefreshTaskNpc()
    {
        yield return new WaitForCondition(CanRefreshTaskNpc);

        RefreshCurrentInteractNpcs();
        foreach (var task in TaskManager.Instance.GetTasksByType(GameConst.QUEST_MAIN).ToArray())
        {
            var define = task.Define;
            CreateAcceptedTaskNpcs(define.Id, doNotGuide: true);
            CreateDoneTaskNpcs(define.Id, doNotGuide: true);
            if (task.IsInProgress)
                Place(define.ReceiveNPCPos, define.ReceiveNPCOrientation, direct: true);
            if (TaskHelper.MainTaskIsPassed(define.Id))
                Place(define.SubmitNPCPos, define.SubmitNPCOrientation, direct: true);
        }
    }

    /// <summary>Recreates the things that tasks ask the player to use.</summary>
    private void RefreshCurrentInteractNpcs()
    {
        foreach (var npcId in TaskManager.Instance.GetNpcIdsByCurrentInteractGoal())
        {
            if (!NpcHelper.RemovedNpc(npcId))
                DestroyNpc(GetNpcByNpcId((uint)npcId));
            Bring(npcId, doNotGuide: true);
        }
    }

    private void OnTaskChanged(CEventBaseArgs? args)
    {
        foreach (var npc in People.ToArray())
            npc.OnTaskChanged();
    }

    private void OnTaskNewAccepted(CEventBaseArgs? args)
    {
        var tasks = TaskManager.Instance;
        var taskId = args?.arg as uint? ?? 0;
        foreach (var npcId in tasks.GetNpcIdsByCurrentInteractGoal(taskId))
        {
            if (GetNpcByNpcId((uint)npcId) == null)
                Bring(npcId, doNotGuide: tasks.IsHeldBack(tasks.GetTask(taskId)!));
        }

        CreateAcceptedTaskNpcs(taskId, doNotGuide: false);
        SendAway(StorySoFar(taskId, define => define.DeleteNpcsWhenReceived));
        TaskHelper.CheckTaskAndActiveNpcFollowAI(taskId, true);
        if (MainTask(taskId)?.Define is { } accepted)
            Place(accepted.ReceiveNPCPos, accepted.ReceiveNPCOrientation, direct: false);
    }

    private void OnTaskCanSubmit(CEventBaseArgs? args)
    {
        foreach (var task in args?.arg as List<Task> ?? [])
        {
            var taskId = task.Define.Id;
            CreateDoneTaskNpcs(taskId, doNotGuide: false);
            SendAway(StorySoFar(taskId, define => define.DeleteNpcsWhenDone));
            TaskHelper.CheckTaskAndActiveNpcFollowAI(taskId, false);
            if (MainTask(taskId)?.Define is { } done)
                Place(done.SubmitNPCPos, done.SubmitNPCOrientation, direct: false);
        }
    }

    private void CreateAcceptedTaskNpcs(uint taskId, bool doNotGuide)
    {
        foreach (var npcId in StorySoFar(taskId, define => define.CreateNpcsWhenReceived))
            Bring((int)npcId, doNotGuide);
    }

    private void CreateDoneTaskNpcs(uint taskId, bool doNotGuide)
    {
        var isDone = MainTask(taskId) is { HasMetItsGoals: true };
        foreach (var npcId in StorySoFar(taskId, define => define.Id != taskId || isDone ? define.CreateNpcsWhenDone : null))
            Bring((int)npcId, doNotGuide);
    }

    /// <summary>Creates a person, unless he has been removed or is already queued.</summary>
    private void Bring(int npcId, bool doNotGuide)
    {
        var unit = new UnitID((byte)EUnitType.UNITTYPE_NPC, (uint)npcId, 0);
        if (NpcHelper.RemovedNpc(npcId) || ActorManager.Instance?.GetUnitCacheInfo(unit) != null)
            return;

        CreateNPC(npcId, null);
        if (doNotGuide)
            _doNotGuide.Add(npcId);
    }

    private void SendAway(IEnumerable<uint> npcIds)
    {
        foreach (var npcId in npcIds)
            DestroyNpc(GetNpcByNpcId(npcId));
    }

    private void Place(Dictionary<uint, Vector3>? positions, Dictionary<uint, Vector3>? orientations, bool direct)
    {
        foreach (var (excelId, position) in positions ?? [])
            SetNpcNewPos(excelId, position, direct);
        foreach (var (excelId, angles) in orientations ?? [])
            SetNpcNewOri(excelId, angles, direct);
    }

    /// <summary>The level nodes of this scene from one list of a current main task, then from the same list of all main tasks before it.</summary>
    private static IEnumerable<uint> StorySoFar(uint taskId, Func<TaskDefine, List<NpcScenePosition>?> list) =>
        TaskHelper.GetPreMainTasksId(taskId).Select(TaskDefine.MakeDefine).Prepend(MainTask(taskId)?.Define)
            .OfType<TaskDefine>().SelectMany(define => NpcScenePosition.InCurrentScene(list(define)));

    private static Task? MainTask(uint taskId) => TaskManager.Instance.GetTaskByTypeAndId(GameConst.QUEST_MAIN, taskId);
}
