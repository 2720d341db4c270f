using System.Numerics;
using Hearth;
using zr.Dungeon;

namespace zr;

public partial class TargetPathManager
{
    /// <summary>How far from a target to search for walkable ground.</summary>
    private const float TargetSearchRange = 30;

    private const float DestinationSearchRange = 10;

    public void Update()
    {
        if (Game.Instance.GetLocalPlayer() is not { } player)
            return;

        PathWalker ??= new AIActorPathWalker(player);
        if (PathWalker.TargetActor != player)
            PathWalker.TargetActor = player;

        if (RunningTargetPathNode is { IsHere: false } left)
        {
            TargetPathNodes.Remove(left);
            RunningTargetPathNode = null;
        }
        if (IsNavigating && !PathWalker.IsOnItsWay)
            OnDiverted(player);
        if (RunningTargetPathNode is { IsRunning: false, AwaitsBoots: false } waiting && WalkToTarget(waiting, player))
            return;

        if (TargetPathNodes.Count == 0)
            PathWalker.Reset();
        else
            ChooseNextStep();
    }

    /// <summary>Walks to the point. If there is no path, says so, or teleports a newcomer with a task, who must never get stuck.</summary>
    public void LocalPlayerWalkToDestination(Vector3 position, Task? task)
    {
        if (Game.Instance.GetLocalPlayer() is not { } player)
            return;

        position = InstanceHelper.ClampInWalkableRange(RoleHelp.GetPositionInScene(player.ActorId, position.X, position.Z), DestinationSearchRange);
        if (InstanceHelper.CanWalkTo(position))
        {
            InstanceManager.Instance.IsAutoFighting = false;
            PathWalker ??= new AIActorPathWalker(player);
            PathWalker.WalkTo(position);
            TaskNavigationActive(true);
            IsNavigating = true;
            IsNeedRidingNavigating = PathWalker.IsFarNeedRideToTarget;
            return;
        }

        var noWay = TextHelper.GetConstText("MAP_POS_CAN_NOT_REACH");
        if (task == null || !SceneHelp.Instance.IsInBornInstance)
        {
            StopPlayerAndReset(setAutoFightingFalse: false);
            UINotice.Instance.ShowMessage(noWay);
            return;
        }

        GameDebug.LogWarning(noWay + "，该场景是新手场景，直接瞬移过去");
        player.MoveCtrl?.SendFly(position);
        player.SetPosition(position);
    }

    /// <summary>Called while a led player is not on his way. Whoever has stopped him, he walks on from there once he is idle; who walks elsewhere is led no more.</summary>
    private void OnDiverted(Actor player)
    {
        // A person within reach leads him beside others who stand there, and then speaks.
        if (RunningTargetPathNode is { TargetNpcId: not 0 and var npcId }
            && NpcManager.Instance.GetNpcByNpcId(npcId) is { IsLocalPlayerCloseEnoughToEnter: true })
        {
            return;
        }

        if (player.IsWalking() || TargetPathNodes.Count == 0)
            StopPlayerAndReset(setAutoFightingFalse: false, isStopLocalPlayer: false);
        else if (player.IsIdle())
            RunningTargetPathNode?.IsRunning = false;
    }

    /// <summary>Chooses the first step in this scene whose target is known; its walk starts in the next frame.</summary>
    private void ChooseNextStep()
    {
        foreach (var step in TargetPathNodes)
        {
            if (step == RunningTargetPathNode)
                return;
            if (!step.IsHere || !CanLocate(step))
                continue;

            if (step.TargetNpcId != 0)
                NpcManager.Instance.ExpectPlayerAt(step.TargetNpcId);
            RunningTargetPathNode = step;
            return;
        }
    }

    private static bool CanLocate(TargetPathNode step) => step switch
    {
        { TargetNpcId: not 0 } => NpcManager.GetNpcPos(step.TargetNpcId, out _),
        { TargetTriggerId: not 0 } or { WantEnterMapId: not 0 } => false,
        { TargetMonsterId: not 0 } => LevelHasMonster(step.TargetMonsterId),
        { TargetTagId: not 0 } => FindTag(step.TargetTagId) != null,
        _ => step.TargetConstPos != Vector3.Zero,
    };

    /// <summary>Starts the walk of a step. Returns false if the walk cannot start yet.</summary>
    private bool WalkToTarget(TargetPathNode step, Actor player)
    {
        if (step.Reached || !step.NeedWork)
            return true;
        if (!player.IsResLoaded || SceneLoader.Instance is { IsLoading: true } || TimelineManager.Instance.IsLoading()
            || !GameInput.Instance.GetEnableInput())
            return false;
        // Travel boots may have put him inside somebody who stands there.
        if (NpcManager.Instance.GetNpcByNpcId(step.TargetNpcId) is { IsLeadingAside: true })
            return false;
        // Such a walk would be refused.
        if (!player.CanFollowPath || player.mRideCtrl?.IsLoadingRide() == true || Locate(step) is not { } target)
            return false;

        var thisFrame = player.MoveSpeed * Application.Clock.Delta;
        if (target == step.TargetConstPos && AIHelper.DistanceSquare(player.Position, target) <= thisFrame * thisFrame)
        {
            NotifyLastPathNodeReached();
            return true;
        }

        step.IsRunning = true;
        LocalPlayerWalkToDestination(target, step.RelateTask);
        return true;
    }

    private static Vector3? Locate(TargetPathNode step) => step switch
    {
        { TargetNpcId: not 0 } => NpcManager.GetNpcPos(step.TargetNpcId, out var position) ? position : null,
        { TargetTriggerId: not 0 } or { WantEnterMapId: not 0 } => null,
        { TargetMonsterId: not 0 } => Walkable(LevelObjectHelper.GetNearestMonsterPositionByActorId(step.TargetMonsterId)),
        { TargetTagId: not 0 } => FindTag(step.TargetTagId) is { } tag && tag.Position != Vector3.Zero
            ? Walkable(AIHelper.RandomPointOnCircle(tag.Position, tag.SphereRadius))
            : null,
        _ => step.TargetConstPos == Vector3.Zero ? null : step.TargetConstPos,
    };

    /// <summary>The nearest walkable point; null for the origin, which means "no place".</summary>
    private static Vector3? Walkable(Vector3 near) => near == Vector3.Zero ? null : InstanceHelper.ClampInWalkableRange(near, TargetSearchRange);
}
