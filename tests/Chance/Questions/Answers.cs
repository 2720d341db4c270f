using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Chance.Questions;

/// <summary>Whether the main display answers, and whether people do.</summary>
internal sealed class Answers(Hands hands, Random chance)
{
    private const uint Team = 103, TravelToken = 1005;

    private WorldGame Game => hands.Game;

    public void Check()
    {
        if (!SceneHelp.Instance.IsInInstance)
            Opens("UIMapWindow", Game.Find("SmallMap"));
        if (WorldGame.Shown<UISysConfigBtn>().FirstOrDefault(button => button.UIMainBtnId == Team) is { } team)
            Opens("UITeamWindow", team.SceneObject);
        if (chance.OneIn(2) && MayRide)
            MountsOrDismounts();
        PersonSpeaks();
    }

    private void Opens(string window, SceneObject? button)
    {
        var opens = hands.Click(button) is not null && Game.StepFor(2, () => UIManager.Instance.GetWindow(window) is not null);
        Fault.Unless(opens, "button dead", $"for {window}, {Glance.At(Game)}");
        Game.Step(0.4f);
        Game.Press(KeyCode.Escape);
        Fault.Unless(Game.StepFor(1, () => UIManager.Instance.GetWindow(window) is null), "window stays", $"{window}, {Glance.At(Game)}");
        Game.Step(0.6f);
    }

    private void MountsOrDismounts()
    {
        var mount = Game.Player.mRideCtrl!;
        var rode = mount.IsRiding();
        hands.Click("MountButton/Button");
        Fault.Unless(Game.StepFor(2.5f, () => mount.IsRiding() != rode), "mount button dead", Glance.At(Game));
        Game.Step(1);
    }

    /// <summary>Whoever the task waits for speaks when the card, the boots or a click has led to him.</summary>
    private void PersonSpeaks()
    {
        if (TaskManager.Instance.VisibleMainTasks.FirstOrDefault() is not { } task)
            return;
        var (map, node) = task.WaitingNpc is { } waiting ? (waiting.SceneId, waiting.NpcId)
            : task is { IsInProgress: true, CurrentGoal: GameConst.GOAL_TALK, CurrentStep: { } step } ? (step.InstanceId, step.NpcId) : default;
        if (node == 0 || map != SceneHelp.Instance.CurSceneID || NpcManager.Instance.GetNpcByNpcId(node) is not { } person)
            return;
        var way = chance.Next(3) switch
        {
            0 when HostLuaBridge.GetGoodsNum(TravelToken, 1) > 0 => hands.Click("TaskBar/Boots"),
            1 => hands.Click(person),
            _ => null,
        } ?? hands.Click("TaskBar/TaskName");
        var speaks = Game.StepFor(80, () => IsOver || Hands.Windows.Count > 0);
        Fault.Unless(speaks, "person silent", $"{person.UserName} of task {task.Define.Id} after a click on {way}, {Glance.At(Game)}");
        Rest.Come(hands);
    }

    private bool MayRide => SceneHelp.Instance.CanRide
        && Game.Player is { IsShapeShift: false, IsMechaShift: false, InBattleStatus: false } hero
        && hero.IsIdle() && Game.Find("MountButton/Button") is not null;

    /// <summary>Beasts on the way are another matter.</summary>
    private bool IsOver => !Game.IsInPlay || Game.Player.IsDead() || Game.Player.InBattleStatus;
}
