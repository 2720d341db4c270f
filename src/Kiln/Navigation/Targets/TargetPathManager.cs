using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Walks the local player to a place, a person, a beast or a tag, even in another scene or on another line.</summary>
/// <remarks>A step for another scene waits in the list until the player arrives there.</remarks>
[ScriptVisible]
public partial class TargetPathManager : Singleton<TargetPathManager>
{
    private const string FirstJumpPreference = "IsFirstNavigatingJumpToScene";

    /// <summary>The state last reported to the listeners; null to report the next one in any case.</summary>
    private bool? _reportedActive;

    public TargetPathManager()
    {
        var events = ClientEventMgr.Instance;
        foreach (var control in PlayerControl.Events)
            events.SubscribeClientEvent(control, OnPlayerControlled);
        events.SubscribeClientEvent(ClientEvent.CE_SYS_ERROR, OnRefused);
        events.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, _ => IsNavigating = IsNeedRidingNavigating = false);
        events.SubscribeClientEvent(ClientEvent.CE_FINISH_SWITCHSCENE, _ => CurrentSceneTargetPathNode?.StartAnew());
    }

    public List<TargetPathNode> TargetPathNodes { get; } = [];
    public TargetPathNode? RunningTargetPathNode { get; private set; }
    public TargetPathNode? CurrentSceneTargetPathNode => TargetPathNodes.Find(step => step.IsHere);

    /// <summary>The fixed position of the last step; zero if it has none.</summary>
    public Vector3 TargetPos => TargetPathNodes is [.., var last] ? last.TargetConstPos : Vector3.Zero;

    /// <summary>Null until there has been a local player.</summary>
    public AIActorPathWalker? PathWalker { get; private set; }

    /// <summary>Grows with every request and whenever the player takes over, so that a waiting routine can tell when it is outdated.</summary>
    public uint Counter { get; private set; }

    public bool IsNavigating { get; set; }

    /// <summary>Whether the walk is long enough for a mount.</summary>
    public bool IsNeedRidingNavigating { get; set; }

    /// <summary>Whether this role has never been led to another scene on this device.</summary>
    public bool IsFirstNavigatingJumpToScene => UserPlayerPrefs.Instance.GetInt(FirstJumpKey, 0) == 0;

    private static string FirstJumpKey => $"{FirstJumpPreference}_{LocalPlayerManager.Instance.LocalActorAttribute.UnitId?.obj_idx ?? 0}";

    public void SetIsFirstNavigatingJumpToScene(bool isFirst)
    {
        UserPlayerPrefs.Instance.SetInt(FirstJumpKey, isFirst ? 0 : 1);
        UserPlayerPrefs.Instance.Save();
    }

    /// <summary>Notifies the listeners when the player starts or stops being led.</summary>
    public void TaskNavigationActive(bool active)
    {
        if (_reportedActive == active)
            return;

        _reportedActive = active;
        ClientEventMgr.FireWith(ClientEvent.TASK_NAVIGATION_ACTIVE, active);
    }

    /// <summary>True if the player was being led to this person.</summary>
    public bool NotifyMetNpc(uint npcId)
    {
        if (RunningTargetPathNode?.TargetNpcId != npcId)
            return false;

        NpcManager.Instance.ExpectPlayerAt(0);
        EndRunningStep();
        return true;
    }

    public void NotifyMetTrigger(uint triggerId)
    {
        if (RunningTargetPathNode?.TargetTriggerId == triggerId)
            EndRunningStep();
    }

    public void NotifyMetMonster(uint monsterId)
    {
        if (RunningTargetPathNode?.TargetMonsterId == monsterId)
            EndRunningStep();
    }

    public void NotifyMetTag(uint tagId)
    {
        if (RunningTargetPathNode?.TargetTagId == tagId)
            EndRunningStep();
    }

    /// <summary>Called at the end of the walk.</summary>
    public void NotifyLastPathNodeReached()
    {
        RunningTargetPathNode?.NotifyLastPathNodeReached();
        ClearAllTargetPathNodes();
        ReportStopped();
    }

    public void ClearAllTargetPathNodes()
    {
        TargetPathNodes.Clear();
        RunningTargetPathNode = null;
    }

    /// <summary>Called when the player may not enter a scene: he is not led on if he comes there later. Steps that the scripts act on stay.</summary>
    public void ForgetWayTo(uint sceneId) =>
        TargetPathNodes.RemoveAll(step => step.SceneId == sceneId && step is { IsHere: false, WantEnterMapId: 0 });

    /// <summary>Forgets where the player was going; a walk in progress continues to its end.</summary>
    public void Reset()
    {
        _reportedActive = null;
        ClearAllTargetPathNodes();
        PathWalker?.Reset();
    }

    /// <summary>Stops everything that leads the player.</summary>
    public void StopPlayerAndReset(bool setAutoFightingFalse = true, bool isStopLocalPlayer = true)
    {
        TaskHelper.StopTaskGuideCoroutine();
        MainmapManager.Instance.StopLocalPlayerWalkCoroutine();
        if (isStopLocalPlayer)
            Game.Instance.GetLocalPlayer()?.Halt();
        Reset();
        if (setAutoFightingFalse)
            InstanceManager.Instance.IsAutoFighting = false;
        ReportStopped();
        TaskManager.Instance.NavigatingTask = null;
        NpcManager.Instance.ExpectPlayerAt(0);
    }

    /// <summary>Has auto-fight resume if the exit prompt is declined, since the caller is about to end it.</summary>
    internal static void KeepAutoFightForExitPrompt()
    {
        var scene = SceneHelp.Instance;
        if ((scene.IsInInstance || scene.IsCanExitBtnInWild) && InstanceManager.Instance.IsAutoFighting)
            scene.IsAutoFightingWhenShowExitTips = true;
    }

    private void EndRunningStep()
    {
        TargetPathNodes.Remove(RunningTargetPathNode!);
        RunningTargetPathNode = null;
        if (TargetPathNodes.Count == 0)
            NotifyLastPathNodeReached();
    }

    private void ReportStopped()
    {
        TaskNavigationActive(false);
        IsNavigating = IsNeedRidingNavigating = false;
    }

    private void OnPlayerControlled(CEventBaseArgs? args)
    {
        if (!GameInput.Instance.GetEnableInput() || UIInputEvent.TouchedUI(UIInputEvent.AnyFinger))
            return;

        NpcManager.Instance.ExpectPlayerAt(0);
        Counter++;
        ClearAllTargetPathNodes();
        PathWalker?.Reset();
        ReportStopped();
    }

    /// <summary>Whoever is refused travel boots has nothing left to do at the next place where the server puts him.</summary>
    private void OnRefused(CEventBaseArgs? args)
    {
        // He is on his way to another map, so it was something else.
        if (!InstanceHelper.InstanceIsInState(GameState.GS_IN_PLAY))
            return;

        SceneHelp.Instance.IsAutoFightingAfterSwitchInstance = false;
        if (!IsNavigating && TargetPathNodes.Exists(static step => step.AwaitsBoots))
            StopPlayerAndReset(setAutoFightingFalse: false, isStopLocalPlayer: false);
    }
}
