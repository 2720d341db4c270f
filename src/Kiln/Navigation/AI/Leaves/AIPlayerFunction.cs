/*
 * Lets auto-fight travel through an instance, choose skills, use medicine, and fetch drops and
 * collectable objects. Fetching takes two leaves: one stores an id on the blackboard, and the
 * other walks there over several passes of the tree and sets the id back to zero when the thing is
 * reached or gone. An id of zero means that nothing is chosen, so the matching condition is false
 * and a new choice may be made. The walker's flags record what a walk is for.
 */
using System.Numerics;
using BehaviourTree;
using zr;
using zr.Dungeon;
using static BehaviourMachine;
using static BehaviourTree.BehaviourReturnCode;

/// <summary>The leaves of the behaviour tree for the local player's auto-fight.</summary>
public class AIPlayerFunction(AIRunningProperty blackboard) : AIBaseFunction(blackboard)
{
    private const float FollowDistance = 3;

    public override bool ConditionHaveTargetDrop() => RunningProperty.TargetDropId != 0;

    public override bool ConditionHaveTargetCollection() => RunningProperty.TargetCollectionId != 0;

    public override bool ConditionSelfActorIsInteraction() => Self?.IsInInteraction() == true;

    /// <summary>
    /// Without a follow point there is nothing to follow. The distance includes height here, unlike
    /// in the version for people.
    /// </summary>
    public override bool ConditionIsNeedFollowPlayer() =>
        RunningProperty.TakeFollowPoint() is { } point && Vector3.Distance(RunningProperty.SelfActorPos, point) > FollowDistance;

    public BehaviourReturnCode ActionWalkToInstanceEndPosition()
    {
        if (Self is not { } self)
            return Failure;
        // A walk under way is not restarted, and a zero vector means that no end position is
        // known. Both succeed, as there is nothing to start.
        if (self.IsWalking() || InstanceHelper.GetAutoRunnerTargetLocation() is var end && end == Vector3.Zero)
            return Success;
        if (IsAt(end))
            return Switch(State.EMPTY);

        // Replaces the height of the end position with that of the scene at the same spot, so that
        // the goal lies on the ground.
        WalkTo(end with { Y = RoleHelp.GetHeightInScene(self.ActorId, end.X, end.Z) });
        return Success;
    }

    public BehaviourReturnCode ActionSetAvailableSkill()
    {
        // Asks for a skill only when none is chosen. The attack state sets the id back to zero
        // when it ends, which makes room for the next choice.
        if (RunningProperty.TargetSkillId == 0)
            RunningProperty.TargetSkillId = SkillManager.Instance.GetAvailableSkill();
        return Answer(RunningProperty.TargetSkillId != 0);
    }

    /// <summary>
    /// Resets the path walker and succeeds only while the actor is attacking.
    /// </summary>
    public BehaviourReturnCode ActionOpenChest()
    {
        Walker.Reset();
        return Answer(ConditionIsAttacking());
    }

    public BehaviourReturnCode ActionUseHpDrug()
    {
        InstanceHelper.UseDrugInInstance();
        return Success;
    }

    public BehaviourReturnCode ActionWalkToClosestMine() => Switch(State.RUN);

    /// <summary>Chooses a drop to pick up. It stays chosen until it is reached or gone, or until the player switches picking up off.</summary>
    public BehaviourReturnCode ActionSetTargetDrop()
    {
        if (Self is not { } self)
            return Success;

        var drops = InstanceDropManager.Instance;
        // Switching the setting off also gives up a drop already chosen. A new one is sought only
        // with no drop chosen, some lying about, and picking up neither in its cooldown nor held
        // back by CurIsUpCount.
        if (!HookSettingManager.Instance.AutoPickDrop)
            RunningProperty.TargetDropId = 0;
        else if (RunningProperty.TargetDropId == 0 && drops.Drops is { Count: > 0 } lying && !drops.IsInPickCd() && !drops.CurIsUpCount)
            RunningProperty.TargetDropId = NearestWantedDrop(lying, self.Position);
        return Success;
    }

    public BehaviourReturnCode ActionWalkToTargetDrop()
    {
        // Whatever walk is in progress is left to finish, and the drop stays chosen meanwhile.
        if (Machine.IsWalking)
            return Failure;

        var place = InstanceDropManager.Instance.GetDrop((uint)RunningProperty.TargetDropId)?.Transform.Position;
        // A drop that has vanished counts as done, just like one that has been reached; both give
        // Success and free the choice below.
        var answer = place == null ? Success : WalkUnlessThere(place.Value);
        // Failure can only mean here that a walk to the drop has just begun.
        Walker.IsWalkingToDropPos = answer == Failure;
        if (answer == Success)
            RunningProperty.TargetDropId = 0;
        return answer;
    }

    public BehaviourReturnCode ActionSetTargetCollection()
    {
        if (Self == null)
            return Success;

        // Both the instance's rules and the collection manager must allow collecting; otherwise an
        // earlier choice is dropped.
        if (InstanceManager.Instance.Rules is not { m_AutoCollect: true } || !CollectionObjectManager.Instance.Enable)
            RunningProperty.TargetCollectionId = 0;
        else if (RunningProperty.TargetCollectionId < 1 && AIHelper.GetNearstAutoCollectableCollectionObject(RunningProperty) is { } thing)
            RunningProperty.TargetCollectionId = thing.Id;
        return Success;
    }

    public BehaviourReturnCode ActionWalkToTargetCollection()
    {
        if (Machine.IsWalking)
            return Failure;

        var thing = CollectionObjectManager.Instance.GetCollectionObject(RunningProperty.TargetCollectionId)?.Gathering;
        // An object already being touched needs no walk. If the actor is at the object's position,
        // WalkUnlessThere succeeds and control goes on to the interaction below.
        if (thing is { IsTouching: false } && WalkUnlessThere(thing.Transform.Position) == Failure)
        {
            Walker.IsWalkingToCollectionPos = thing.IsClickedTouch = true;
            return Failure;
        }

        // Forgotten before the interaction starts, so the next pass may choose another object. An
        // object that has vanished ends here with Success.
        RunningProperty.TargetCollectionId = 0;
        if (thing == null)
            return Success;

        Walker.IsWalkingToCollectionPos = false;
        // The actor comes to rest in EMPTY before the interaction starts, so no walking or
        // fighting state is active beside it.
        Switch(State.EMPTY);
        thing.StartInteract(showPauseTips: false);
        return Success;
    }

    /// <summary>Skips unreachable drops: the player would choose one, and stand still until it is gone.</summary>
    private ulong NearestWantedDrop(List<DropComponent> drops, Vector3 from)
    {
        // With a full bag, drops that take no room are still wanted.
        var isBagFull = HostLuaBridge.BagIsFull(1, GameConst.GIVE_TYPE_GOODS);
        var nearest = new Nearest<DropComponent>(from);
        foreach (var drop in drops)
        {
            // The test for a path comes last because it is costly: a drop that is unwanted or no
            // nearer than the best so far never gets to it. Offering a drop before the test would
            // let an unreachable one push out a reachable one.
            if (drop is { DropInfo: { } record, CanPick: true, IsBossChip: false } && !(isBagFull && DropComponent.TakesRoom(record))
                && HookSettingManager.Instance.CheckIsInAutoPickDropGoodsSettingInfo(record.gid)
                && nearest.IsNearer(drop.Transform.Position) && RunningProperty.CanReach(drop.Transform.Position))
            {
                nearest.Offer(drop, drop.Transform.Position);
            }
        }

        // The radius is checked once for the nearest drop. Zero means that none qualifies, which
        // the caller stores as no choice.
        return nearest.Within(RunningProperty.MotionRadius)?.DropInfo?.oid ?? 0;
    }
}
