using System.Numerics;
using Hearth;
using static zr.GameConst;

namespace zr;

/// <summary>One step of an automatic walk: a scene, and one target in it.</summary>
[ScriptVisible]
public class TargetPathNode(uint sceneId, uint lineId, Task? relateTask)
{
    public uint SceneId { get; set; } = sceneId;

    /// <summary>The line of the scene; 0 for any.</summary>
    public uint LineId { get; set; } = lineId;

    public uint TargetNpcId { get; set; }
    public uint TargetTriggerId { get; set; }

    /// <summary>The kind of beast to find, by its row in the actor table.</summary>
    public uint TargetMonsterId { get; set; }

    public uint TargetTagId { get; set; }

    /// <summary>The fixed position to walk to; zero for none.</summary>
    public Vector3 TargetConstPos { get; set; }

    /// <summary>The instance to enter from this scene; such a step is never walked, but left to the scripts.</summary>
    public uint WantEnterMapId { get; set; }

    public bool Reached { get; set; }

    /// <summary>If false, the step counts as done.</summary>
    public bool NeedWork { get; set; } = true;

    /// <summary>Whether the walk to the target has started in this scene.</summary>
    public bool IsRunning { get; set; }

    /// <summary>Whether the walk must wait until travel boots have put the player down.</summary>
    internal bool AwaitsBoots { get; set; }

    public Task? RelateTask { get; set; } = relateTask;
    public Action? FinishedCallback { get; set; }

    internal bool IsHere => SceneId == SceneHelp.Instance.CurSceneID && (LineId == 0 || LineId == SceneHelp.Instance.CurLine);

    /// <summary>Called when the player has been put elsewhere, from where the walk starts anew.</summary>
    internal void StartAnew() => IsRunning = AwaitsBoots = false;

    /// <summary>Called at the end of the walk: starts what the player came for.</summary>
    public void NotifyLastPathNodeReached()
    {
        Reached = true;
        if (RelateTask is { CurrentStep: { } step } task)
            FollowUp(task, step);
        else if (TargetMonsterId != 0)
            FightTargetMonster();

        FinishedCallback?.Invoke();
        IsRunning = false;
    }

    private void FollowUp(Task task, TaskDefine.TaskStep step)
    {
        // The server replaces a task's record at every change, so the one from the start of the walk may be out of date.
        var live = TaskManager.Instance.GetTask(task.Define.Id);
        var inProgress = live is { IsInProgress: true };
        var inScene = step.InstanceId == SceneHelp.Instance.CurSceneID;
        var atTag = step.NavigationTagId == TargetTagId;
        switch (step.Goal)
        {
            case GOAL_KILL_MON or GOAL_KILL_COLLECT when inScene && TargetMonsterId == step.MonsterId:
            case GOAL_KILL_GROUP_MON when inScene:
                if (inProgress)
                    FightTargetMonster();
                TargetPathManager.Instance.NotifyMetMonster(step.MonsterId);
                break;
            case GOAL_KILL_MON or GOAL_KILL_COLLECT when inScene && atTag:
            case GOAL_COLLECT_GOODS when atTag:
                if (inProgress)
                    InstanceManager.Instance.IsAutoFighting = true;
                TargetPathManager.Instance.NotifyMetTag(TargetTagId);
                break;
            case GOAL_WAR_WIN or GOAL_WAR_ENTER or GOAL_WAR_GRADE when inScene && atTag:
                if (live != null && live.State != task.State)
                    GameDebug.LogError("Error!!! RelateTask's state is not the same!!!");
                if (inProgress)
                    TargetPathManager.Instance.JumpToScene(true, step.InstanceId2, 0, task);
                TargetPathManager.Instance.NotifyMetTag(TargetTagId);
                break;
        }
    }

    private void FightTargetMonster()
    {
        var instance = InstanceManager.Instance;
        if (instance.IsAutoFighting)
            return;

        instance.IsAutoFighting = true;
        instance.SetAutoFightingTargetMonsterId(TargetMonsterId);
    }
}
