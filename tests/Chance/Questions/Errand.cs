using Kiln.Harness;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether the main task leads the hero to the person who waits for him, also on another map, and whether that person speaks.</summary>
internal sealed class Errand(Hands hands, Random chance)
{
    private const uint Bag = 1, TravelToken = 1005, Shardlands = 1003;
    private const float LongestWay = 150;

    private WorldGame Game => hands.Game;

    /// <summary>Beasts on the way are another matter.</summary>
    private static bool IsFighting => Hands.Hero is { } hero && (hero.IsDead() || hero.InBattleStatus);

    public void Check()
    {
        // His last steps may have led through a gate.
        if (!Game.IsInPlay)
            Rest.Come(hands);
        if (SceneHelp.Instance.IsInInstance || TaskManager.Instance.VisibleMainTasks.FirstOrDefault() is not { } task
            || PlaceOf(task) is not { NpcId: > 0 } place)
            return;
        var way = chance.Next(3) switch
        {
            0 when HostLuaBridge.GetGoodsNum(TravelToken, Bag) > 0 => hands.Click("TaskBar/Boots"),
            1 => hands.Click(PersonAt(place)),
            _ => null,
        } ?? hands.Click("TaskBar/TaskName");
        var speaks = Game.StepFor(LongestWay, () => IsFighting || Speaks(PersonAt(place)) || IsCutOff(place));
        Fault.Unless(speaks, "person silent", $"{place.NpcId} on {place.SceneId} of task {task.Define.Id} after a click on {way}, {Glance.At(Game)}");
        Rest.Come(hands);
    }

    /// <summary>Where the person is; null if the task waits for something else.</summary>
    private static NpcScenePosition? PlaceOf(zr.Task task) =>
        task is { IsInProgress: true, CurrentGoal: GameConst.GOAL_TALK, CurrentStep: { } step }
            ? new NpcScenePosition { SceneId = step.InstanceId, NpcId = step.NpcId } : task.WaitingNpc;

    private static NpcPlayer? PersonAt(NpcScenePosition place) =>
        place.SceneId == SceneHelp.Instance.CurSceneID ? NpcManager.Instance.GetNpcByNpcId(place.NpcId) : null;

    /// <summary>Whether he reads that no path leads there. He may be on the rock above the Shardlands' ladder, or come before their bridge has its planks.</summary>
    private bool IsCutOff(NpcScenePosition place) =>
        place.SceneId == Shardlands && SceneHelp.Instance.CurSceneID == Shardlands && Game.Sees(zr.TextHelper.GetConstText("MAP_POS_CAN_NOT_REACH"));

    private static bool Speaks(NpcPlayer? person) => person is not null && DialogManager.Instance.CheckIsDialogNpc(person)
        && Hands.Windows.Any(window => window.mWndName == DialogManager.WindowName);
}
