using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Chance.Questions;

/// <summary>Whether the buttons of the main display answer.</summary>
internal sealed class Answers(Hands hands, Random chance)
{
    private const uint Team = 103;

    private WorldGame Game => hands.Game;

    public void Check()
    {
        if (!SceneHelp.Instance.IsInInstance)
            Opens("UIMapWindow", Game.Find("SmallMap"));
        if (WorldGame.Shown<UISysConfigBtn>().FirstOrDefault(button => button.UIMainBtnId == Team) is { } team)
            Opens("UITeamWindow", team.SceneObject);
        if (chance.OneIn(2) && MayRide)
            MountsOrDismounts();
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
        // So it is while another shape of his ends.
        var isRefused = zr.TextHelper.GetConstText("NEW_MOUNT_RIDE_FAIL_FIGHTING");
        Fault.Unless(Game.StepFor(2.5f, () => mount.IsRiding() != rode || Game.Sees(isRefused)), "mount button dead", Glance.At(Game));
        Game.Step(1);
    }

    private bool MayRide => SceneHelp.Instance.CanRide
        && Game.Player is { IsShapeShift: false, IsMechaShift: false, InBattleStatus: false } hero
        && hero.IsIdle() && Game.Find("MountButton/Button") is not null;
}
