/*
 * Interrupts two of the sample's guides half-way and checks that nothing of the guide window stays
 * visible. Each test makes a Pupil, which enters the world at the right task, and calls WaitFor to
 * be sure that the step is showing before it disturbs it. One test runs through several
 * disturbances in a row, so each block must bring the step back before the next begins.
 */
using zr;
using zr.ui.wui;
using static Kiln.Play.Tests.Guides.Pupil;

namespace Kiln.Play.Tests.Guides;

/// <summary>Whatever happens in the middle of a guide, the player is not left behind its mask or in its pause.</summary>
public sealed class GuideTroubleTests
{
    [Fact]
    public void A_pausing_step_gives_way_to_a_hold_a_death_a_lost_link_and_a_change_of_map()
    {
        using var pupil = new Pupil(FirstBlow);
        var game = pupil.Game;
        pupil.WaitFor(FirstBlow, 1);
        // After the reset come one Resume, two Pauses and one Resume. If the early Resume were
        // saved up, the sum would be 0 and the guide would show again; the assertion demands that
        // one hold is still in force.
        Manager.ResetEnableRef();
        Manager.Resume();
        Manager.Pause();
        Manager.Pause();
        Manager.Resume();
        game.Step(0.5f);
        Assert.True(pupil.IsLeftAlone && game.IsInPlay);
        Manager.ResetEnableRef();

        pupil.WaitFor(FirstBlow, 1);
        game.CutLink();
        game.StepUntil(() => NetReconnect.Instance.IsReconnect, "loses its link");
        Assert.True(pupil.IsLeftAlone);
        Assert.False(InstanceHelper.InstanceIsInState(GameState.GS_IN_PAUSE));

        game.StepUntil(() => !NetReconnect.Instance.IsReconnect && game.ServerPlayer.IsPresent, "is back");
        pupil.WaitFor(FirstBlow, 1);
        game.OnServer((master, role) => master.Kill(role, role));
        game.Step(3);
        Assert.True(pupil.IsLeftAlone && game.IsInPlay);
        game.Click("UIReliveWindow/ReliveButton");
        game.StepUntil(() => !game.Player.IsDead(), "is back on its feet");

        // The same map and tag that Pupil picks for FirstBlow, so the step can start once more
        // before the map changes.
        game.OnServer((master, role) => master.Put(role, 1001, 102));
        pupil.WaitFor(FirstBlow, 1);
        game.GoTo(1002);
        game.Step(1);
        Assert.True(pupil.IsLeftAlone && game.IsInPlay);
        Assert.DoesNotContain(FirstBlow, pupil.FinishedOnServer);
    }

    [Fact]
    public void A_step_waits_for_its_closed_window_and_a_logout_restarts_the_guide_until_it_is_skipped()
    {
        using var pupil = new Pupil(Equipment);
        var game = pupil.Game;
        pupil.WaitFor(Equipment, 1);
        pupil.DoAsShown();
        pupil.WaitFor(Equipment, 2);
        UIManager.Instance.CloseSysWindow("UIBagWindow");
        game.Step(1);
        Assert.True(pupil.IsLeftAlone);
        UIManager.Instance.ShowSysWindow("UIBagWindow");
        pupil.WaitFor(Equipment, 2);

        game.LogOutAndIn();
        pupil.WaitFor(Equipment, 1);
        game.Click("UIGuideWindow/SkipButton");
        GuideTests.AssertOver(pupil, Equipment);
        // The default of -1 tells a missing key from a stored 0, so this passes only if the key
        // was written.
        Assert.Equal(0, UserPlayerPrefs.Instance.GetInt($"{GuideManager.C_USER_PLAYER_PREFS_PLAYING_GUIDE_KEY}_{game.ServerPlayer.Uuid}", -1));
        game.LogOutAndIn();
        game.Step(1);
        Assert.True(pupil.IsLeftAlone);
    }
}
