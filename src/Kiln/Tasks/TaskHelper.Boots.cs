using System.Numerics;
using zr.Dungeon;
using static zr.GameConst;
using TaskStep = zr.TaskDefine.TaskStep;

namespace zr;

/// <remarks>Travel boots jump to where a task continues.</remarks>
public static partial class TaskHelper
{
    private const uint BootsLine = 1;
    private const uint BagOfGoods = 1;

    /// <summary>Up to this distance the player walks and keeps the boots.</summary>
    private const float WalkingDistance = 10;

    /// <summary>Distance inside a person's radius at which the jump ends.</summary>
    private const float InsideRadius = 0.1f;

    /// <summary>The level node that the last jump aimed at, which speaks when the player lands; 0 for none.</summary>
    public static int TransferingNpcId { get; set; }

    /// <summary>Whether the task has a place that boots may jump to.</summary>
    public static bool CanTransfer(uint taskId)
    {
        if (Tasks.GetTask(taskId) is not { Define.CanUseBoots: true } task || task.Define.FollowNpcs is [_, ..])
            return false;
        if (task.WaitingNpc is { } npc)
            return npc.NpcId != 0;

        return task.CurrentStep switch
        {
            { HasNavigationTag: true } => true,
            { NeedsWorldBoss: true } => false,
            { Goal: GOAL_TALK or GOAL_INTERACT } => true,
            { Goal: GOAL_WAR_WIN or GOAL_WAR_ENTER or GOAL_WAR_GRADE } step => step.NpcId != 0,
            var step => step is { IsFight: true },
        };
    }

    public static void TransferToTaskTarget(uint taskId)
    {
        if (!VipHelper.GetIsFlyFree() && HostLuaBridge.GetGoodsNum(GameConstHelper.GetUint("GAME_ITEM_TRAVEL_BOOTS"), BagOfGoods) == 0)
        {
            UINotice.TipOnce("TASK_TRAVEL_NO_BOOTS");
            return;
        }

        TransferingNpcId = 0;
        if (Tasks.GetTask(taskId) is not { } task)
            return;
        if (FindBootsTarget(task) is not { } target)
        {
            UINotice.TipOnce("TASK_TIPS_INVALID");
            return;
        }

        var isHere = target.SceneId == CurrentScene;
        if (isHere && Game.Instance.GetLocalPlayer() is { } player && Vector3.Distance(player.Position, target.Position) <= WalkingDistance)
        {
            UINotice.TipOnce("TASK_NO_NEED_TRANSFER");
            TaskGuide(task);
            return;
        }

        var landing = target.Npc is { } npc ? InFrontOf(npc, isHere) : target.Position;
        var fights = task is { WaitingNpc: null, CurrentStep.IsFight: true };
        Paths.StopPlayerAndReset(setAutoFightingFalse: true, isStopLocalPlayer: true);
        if (!SceneHelp.TravelBootsJump(landing, target.SceneId, false, BootsLine, fights))
            return;

        NpcManager.Instance.ExpectPlayerAt((uint)target.NpcId, byBoots: true);
        Tasks.NavigatingTask = task;
        if (!fights)
            Paths.TargetPathNodes.Add(RestOfWay(task, target));
    }

    /// <summary>Leads the player on from where the boots put him down, as a walk all the way would have.</summary>
    private static TargetPathNode RestOfWay(Task task, BootsTarget target) => new(target.SceneId, 0, task)
    {
        TargetNpcId = (uint)target.NpcId,
        TargetTagId = target.Npc == null ? task.CurrentStep!.NavigationTagId : 0,
        AwaitsBoots = true,
    };

    private static BootsTarget? FindBootsTarget(Task task)
    {
        if (task.WaitingNpc is { } npc)
            return BootsTarget.At(npc.SceneId, TaskPlaces.Npc(npc.SceneId, npc.NpcId));
        if (task.CurrentStep is not { } step)
            return null;

        // If the goal names no place of its own, even a tag that cannot be reached on foot will do.
        var tag = step.HasNavigationTag
            ? BootsTarget.At(step.NavigationInstanceId, TaskPlaces.Tag(step.NavigationInstanceId, step.NavigationTagId))
            : null;
        return tag != null && InstanceHelper.CanWalkTo(tag.Position) ? tag : PlaceOfGoal(step) ?? tag;
    }

    private static BootsTarget? PlaceOfGoal(TaskStep step)
    {
        var scene = step.InstanceId;
        return step.Goal switch
        {
            GOAL_TALK or GOAL_WAR_WIN or GOAL_WAR_ENTER or GOAL_WAR_GRADE => BootsTarget.At(scene, TaskPlaces.Npc(scene, step.NpcId)),
            GOAL_INTERACT => BootsTarget.At(scene, TaskPlaces.NpcOfRow(scene, step.NpcId)),
            GOAL_KILL_MON or GOAL_KILL_COLLECT when TaskPlaces.Level(scene) is { } level =>
                BootsTarget.At(scene, LevelObjectHelper.GetNearestMonsterPositionByActorId(step.MonsterId, level)),
            GOAL_KILL_GROUP_MON when TaskPlaces.Level(scene) is { } level =>
                BootsTarget.At(scene, LevelObjectHelper.GetMonsterPosition(step.MonsterId, level)),
            GOAL_COLLECT_GOODS when DBHang.Instance?.GetSuitableHangInfo() is { } ground && ground.GetRandomTag() is { } tag =>
                BootsTarget.At(ground.Dungeon, TaskPlaces.Tag(ground.Dungeon, tag.Id)),
            _ => null,
        };
    }

    /// <summary>A place face to face with a person. On another map, whose mesh is not loaded, the server finds the free ground there.</summary>
    private static Vector3 InFrontOf(Tessel.NPC node, bool isHere)
    {
        if (NpcHelper.MakeNpcDefine(node.ExcelId) is not { } define)
            return node.Position;

        var seen = isHere ? NpcManager.Instance.GetNpcByNpcId((uint)node.Id) : null;
        var reach = define.Radius - InsideRadius;
        var place = node.Position + (seen?.ForwardDir ?? Vector3.Transform(Vector3.UnitZ, node.Rotation)) * reach;
        return isHere ? InstanceHelper.ClampInWalkableRange(place, place, reach) : place;
    }

    /// <summary>Where boots jump to, and the person at that place.</summary>
    private sealed record BootsTarget(uint SceneId, Vector3 Position, Tessel.NPC? Npc = null)
    {
        public int NpcId => Npc?.Id ?? 0;

        public static BootsTarget? At(uint sceneId, Tessel.NPC? node) => node == null ? null : new(sceneId, node.Position, node);

        /// <summary>The origin means no place.</summary>
        public static BootsTarget? At(uint sceneId, Vector3? position) =>
            position is { } place && place != Vector3.Zero ? new(sceneId, place) : null;
    }
}
