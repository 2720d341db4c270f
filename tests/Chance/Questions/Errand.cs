using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether the main task leads the hero to where it goes on, also on another map, and whether a person who waits for him there speaks.</summary>
internal sealed class Errand(Hands hands, Random chance)
{
    private const uint Bag = 1, TravelToken = 1005, Shardlands = 1003;
    private const string Card = "TaskBar/TaskName";
    private const float LongestWay = 150;

    private WorldGame Game => hands.Game;

    /// <summary>Beasts on the way are another matter.</summary>
    private static bool IsFighting => Hands.Hero is { } hero && (hero.IsDead() || hero.InBattleStatus);

    public void Check()
    {
        // His last steps may have led through a gate, or to somebody who speaks.
        if (!Game.IsInPlay || Hands.Windows.Count > 0)
            Rest.Come(hands);
        if (SceneHelp.Instance.IsInInstance || TaskManager.Instance.VisibleMainTasks.FirstOrDefault() is not { } task)
            return;
        if (PlaceOf(task) is { NpcId: > 0 } place)
            FindsPerson(task, place);
        else if (task.CurrentStep is { HasNavigationTag: true } step)
            FindsPlace(task, step);
        Rest.Come(hands);
    }

    private void FindsPlace(zr.Task task, TaskDefine.TaskStep step)
    {
        var way = TakeBoots() ?? hands.Click(Card);
        var arrives = Game.StepFor(LongestWay, () => IsFighting || InstanceManager.Instance.IsAutoFighting || SceneHelp.Instance.IsInInstance
            || !WaitsFor(step) || IsAt(step) || IsCutOff(step.NavigationInstanceId));
        Fault.Unless(arrives, "task leads nowhere", $"{step.NavigationInstanceId} {step.NavigationTagId} of task {task.Define.Id} after a click on {way}, {Glance.At(Game)}");
    }

    /// <summary>Whoever has to enter a map has done so when he gets there.</summary>
    private static bool WaitsFor(TaskDefine.TaskStep step) =>
        TaskManager.Instance.VisibleMainTasks.FirstOrDefault() is { WaitingNpc: null } task && task.CurrentStep == step;

    /// <summary>Boots land beside the thing or the beast, and not on the tag where a walk ends.</summary>
    private bool IsAt(TaskDefine.TaskStep step) => Game.IsInPlay && SceneHelp.Instance.CurSceneID == step.NavigationInstanceId
        && Game.ServerPlayer.Map?.Stage.Find(LevelNode.Tag, step.NavigationTagId) is { } tag
        && tag.Position.DistanceTo(new(Game.Player.Position.X, Game.Player.Position.Z)) < tag.Radius + 5;

    private string? TakeBoots() => chance.OneIn(3) && HostLuaBridge.GetGoodsNum(TravelToken, Bag) > 0 ? hands.Click("TaskBar/Boots") : null;

    private void FindsPerson(zr.Task task, NpcScenePosition place)
    {
        var way = TakeBoots() ?? (chance.OneIn(2) ? hands.Click(PersonAt(place)) : null) ?? hands.Click(Card);
        var speaks = Game.StepFor(LongestWay, () => IsFighting || Speaks(PersonAt(place)) || IsCutOff(place.SceneId));
        Fault.Unless(speaks, "person silent", $"{place.NpcId} on {place.SceneId} of task {task.Define.Id} after a click on {way}, {Glance.At(Game)}");
    }

    /// <summary>Where the person is; null if the task waits for something else.</summary>
    private static NpcScenePosition? PlaceOf(zr.Task task) =>
        task is { IsInProgress: true, CurrentGoal: GameConst.GOAL_TALK, CurrentStep: { } step }
            ? new NpcScenePosition { SceneId = step.InstanceId, NpcId = step.NpcId } : task.WaitingNpc;

    private static NpcPlayer? PersonAt(NpcScenePosition place) =>
        place.SceneId == SceneHelp.Instance.CurSceneID ? NpcManager.Instance.GetNpcByNpcId(place.NpcId) : null;

    /// <summary>Whether he reads that no path leads there. He may be on the rock above the Shardlands' ladder, or come before their bridge has its planks.</summary>
    private bool IsCutOff(uint goal) =>
        goal == Shardlands && SceneHelp.Instance.CurSceneID == Shardlands && Game.Sees(zr.TextHelper.GetConstText("MAP_POS_CAN_NOT_REACH"));

    private static bool Speaks(NpcPlayer? person) => person is not null && DialogManager.Instance.CheckIsDialogNpc(person)
        && Hands.Windows.Any(window => window.mWndName == DialogManager.WindowName);
}
