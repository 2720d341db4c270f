/*
 * Follows the ceremony by which a system's button joins the main display: a panel announces it, a
 * tap sends the button flying, and after the landing the system can be used. The tests start it by
 * a skipped task, a server message, a client event or ForceOpenSys, and then disturb it with
 * clicks, talks, windows or a closing. Two states tell how far it has come:
 * SysConfigManager.IsWaiting holds while an opening is pending or under way, and
 * GuideManager.IsPause keeps the guides back from the flight on.
 */
using Kiln.Harness;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Display;

/// <summary>How systems join the main display one by one.</summary>
public sealed class SystemOpeningTests
{
    /// <summary>
    /// Ids of systems; Skills and Mounts also name the buttons' nodes in paths such as
    /// SystemButtons/18.
    /// </summary>
    private const uint Skills = 2;
    private const uint Mounts = 18;
    private const uint Duels = 105;
    private const uint FirstTalk = 1061, NextTalk = 1062;
    private const string NewSkill = "You have learned something", TaskDone = "Done: Learn to Strike";

    [Fact]
    public void A_system_is_announced_opened_and_used()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 104) });
        game.Step(1);
        game.Shot("village");
        Assert.Equal("After the practice pots", game.Read("SysPreviewBtn/LevelLabel"));
        Assert.Equal(UISysConfigBtn.SysState.NotOpenLock, ButtonOf(Skills).CurrentState);

        // This one skip finishes the task, teaches the skill and opens the system, so three
        // messages compete for the screen. The checks below expect them one after another: system,
        // skill, task.
        game.OnServer((master, player) => master.SkipToTask(player, 105));
        game.StepUntil(() => game.Read("SysBtnText") == "Skills", "sees the announcement");
        game.Step(0.5f);
        game.Shot("announced");
        Assert.False(game.Sees(NewSkill), "two announcements lie over each other");
        game.Click("SysPanel");
        game.StepUntil(() => ButtonOf(Skills).CurrentState == UISysConfigBtn.SysState.Open, "sees the landing", within: 4);
        game.StepUntil(() => game.Sees(NewSkill), "sees the new skill", within: 1);
        // The guides stay paused beyond the landing, while the new skill is shown.
        Assert.True(GuideManager.Instance.IsPause);
        Assert.False(game.Sees(TaskDone), "the finished task does not wait its turn");
        game.StepUntil(() => !GuideManager.Instance.IsPause, "is free for the guides", within: 4);
        // Although the guides are free again, nothing may make the player walk off by himself.
        var place = game.Player.Position;
        game.Step(2);
        Assert.Equal(place, game.Player.Position);

        game.Click("SysPreviewBtn");
        game.StepUntil(() => game.Sees("Take the gift"), "sees the forecast");
        game.Step(0.3f);
        game.Shot("forecast");
        Assert.NotNull(game.Find("Disc/Picture")!.GetComponent<Hearth.Image>()!.Sprite);
        game.Click("UIForecastWindow/ActionButton");
        // Taking the gift moves the forecast on to the next system and closes its window.
        game.StepUntil(() => game.Read("SysPreviewBtn/NameLabel") == "Companions", "sees the next forecast");
        Assert.Null(UIManager.Instance.GetWindow("UIForecastWindow"));

        game.Click($"LBSysBtns/{Skills}/SysBtn");
        game.StepUntil(() => UIManager.Instance.GetWindow("UISkillWindow") is not null, "sees the skills");
    }

    [Fact]
    public void Whoever_clicks_on_his_task_while_a_new_button_flies_sets_off_as_soon_as_it_has_landed()
    {
        using var game = WorldGame.Enter();
        SysConfigManager.Instance.ForceOpenSys(Mounts);
        game.StepUntil(() => game.Read("SysBtnText") == "Mounts", "sees the announcement");
        game.Click("SysPanel");
        // One second after the tap the button is still flying, so the click on the card comes too
        // early to be obeyed at once.
        game.Step(1);
        Assert.True(SysConfigManager.Instance.IsWaiting());
        game.Click(game.ScreenPointOf(game.Find("TaskCard1")!));
        // No second click follows, so the first has to be remembered until the landing.
        game.StepUntil(() => game.Player.IsWalking(), "sets off", within: 3);
        Assert.False(SysConfigManager.Instance.IsWaiting());
    }

    [Fact]
    public void An_interrupted_opening_holds_up_neither_guides_nor_the_story()
    {
        using var game = WorldGame.Enter();
        SysConfigManager.Instance.ForceOpenSys(Mounts);
        game.StepUntil(() => game.Read("SysBtnText") == "Mounts", "sees the announcement");
        game.Click("SysPanel");
        game.StepUntil(() => GuideManager.Instance.IsPause, "sees the flight");

        // Enabling the behaviour again in mid-flight is the interruption.
        UIManager.Instance.GetWindow(GlobalConfig.MainPanel)!.GetBehaviour(nameof(UIMainMapSysOpenBehaviour))!.EnableBehaviour(true);

        // Checked without a step in between, so the call itself has to lift the pause.
        Assert.False(GuideManager.Instance.IsPause);
        // The opening still has to be completed, though nobody taps again.
        game.StepUntil(() => !SysConfigManager.Instance.IsWaiting(), "sees it open without a tap", within: 15);
        Assert.True(RouterManager.Instance.IsRegisterSysId(Mounts));
        RouterManager.Instance.GenericGoToSysWindow(Mounts);
        game.Step();
    }

    /// <summary>
    /// The last value is the seconds of flight before the closing. With 0 the panel is never
    /// tapped, so the system closes while still being announced.
    /// </summary>
    [Theory]
    [InlineData(Mounts, 0)]
    [InlineData(Mounts, 1)]
    [InlineData(Duels, 1.8f)]
    public void A_system_that_the_server_closes_during_its_ceremony_stays_closed(uint system, float flight)
    {
        using var game = WorldGame.Enter();
        // Rewriting the row before the message arrives gives both systems the same place and
        // flight, so Duels also lands on the button with the id of Mounts.
        var row = SysConfigManager.Instance.GetSysConfigById(system)!;
        (row.MainMapSysBtnId, row.Pos, row.SubPos, row.NeedAnim) = (Mounts, DBSysConfig.ESysBtnPos.SYS_LBBTN_POS, 1, true);
        game.Receive(new S2CPlayerNotifySysOpen { sys_ids = { system } });
        game.StepUntil(() => game.Find("SysPanel") is not null, "sees the announcement");
        if (flight > 0)
        {
            game.Click("SysPanel");
            game.StepUntil(() => GuideManager.Instance.IsPause, "sees the flight");
            game.Step(flight);
        }

        SysConfigManager.Instance.ForceCloseSys(system);
        game.StepUntil(() => game.Find("SysPanel") is null, "sees the panel gone", within: 1);
        // Time for a late landing, which would bring the closed system back.
        game.Step(2);
        Assert.False(SysConfigManager.Instance.CheckSysHasOpened(system) || GuideManager.Instance.IsPause);
        Assert.Null(game.Find($"SystemButtons/{Mounts}"));
    }

    [Fact]
    public void A_new_system_waits_for_the_end_of_a_talk_and_the_next_talk_does_not_wait_for_it()
    {
        using var game = WorldGame.Enter();
        game.Step(1);
        var talks = DialogManager.Instance;
        var goesOn = false;
        // The end of the first talk starts the second from within its callback, and goesOn keeps
        // whether that was accepted.
        talks.TriggerDialog(FirstTalk, () => goesOn = talks.TriggerDialog(NextTalk));
        game.StepUntil(() => UIManager.Instance.GetWindow(DialogManager.WindowName) is not null, "sees the talk");
        ClientEventMgr.Fire(ClientEvent.CE_UNLOCK_HORSE);
        // Eleven seconds of talk must neither let the opening begin nor make it forgotten.
        game.Step(11);
        Assert.True(SysConfigManager.Instance.IsWaiting());

        talks.FinishDialog();
        // The second talk follows directly, and the waiting opening may not slip in between.
        game.Step(1);
        Assert.True(goesOn);
        Assert.NotNull(UIManager.Instance.GetWindow(DialogManager.WindowName));
        Assert.Null(game.Find("SysPanel"));

        talks.FinishDialog();
        game.StepUntil(() => game.Find("SysPanel") is not null && game.Read("SysBtnText") == "Mounts", "sees the announcement", within: 1);
        // A window over the announcement keeps it waiting too; after it closes, the panel can be
        // tapped as usual.
        RouterManager.Instance.GenericGoToSysWindow(GameConst.SYS_OPEN_BAG);
        game.Step(11);
        Assert.True(SysConfigManager.Instance.IsWaiting());
        UIManager.Instance.CloseTopWindow();
        game.Step(0.5f);
        game.Click("SysPanel");
        game.StepUntil(() => !SysConfigManager.Instance.IsWaiting(), "sees it open", within: 3);
    }

    [Fact]
    public void Folded_buttons_come_back_and_a_list_drops_down()
    {
        using var game = WorldGame.Enter();
        // Collects the side that each finished animation names, to be compared with the order of
        // the clicks.
        var folded = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(
            ClientEvent.CE_MAINMAP_ANIMATION_PLAY_END, args => folded.Add(((CEventEventParamArgs)args!).GetMoreParam(0)));
        game.Click("TRRect/FoldButton");
        game.Click("LBRect/FoldButton");
        game.Step(0.5f);
        Assert.Null(game.Find("TRSysBtns/301"));
        Assert.Equal(["TRRect", "LBRect"], folded);

        // A lost and restored link must not unfold what the player has folded.
        game.CutLink();
        game.StepUntil(() => NetReconnect.Instance.IsReconnect, "loses its link");
        game.StepUntil(() => !NetReconnect.Instance.IsReconnect && game.IsInPlay, "is back");
        game.Step(1);
        Assert.Null(game.Find("TRSysBtns/301"));

        game.Click("TRRect/FoldButton");
        game.Step(0.5f);
        game.Click("TRSysBtns/301/SysBtn");
        game.StepUntil(() => game.Sees("Teahouse"), "sees the list");
        game.Step(0.3f);
        game.Shot("outings");
        Assert.NotNull(game.Find("55/Lock"));
        Assert.Null(game.Find("302/Lock"));
    }

    [Fact]
    public void Late_in_the_story_every_button_is_free_and_does_something()
    {
        using var game = WorldGame.Enter(new() { Size = (1024, 768), Prepare = (master, player) => master.SkipToTask(player, 114) });
        game.Step(1);
        var shown = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.SHOW_WIN, args => shown.Add(args?.arg));
        // The list is made before the first click, since the windows opened later could change
        // what is shown.
        var systems = WorldGame.Shown<UISysConfigBtn>().Select(button => button.UIMainBtnId).ToList();
        // Without this, an empty list would let the loop pass with hardly anything clicked.
        Assert.True(systems.Count > 10);

        foreach (var path in systems.Select(id => $"SystemButtons/{id}/SysBtn").Concat(["ChatButton", "SmallMap", "SysPreviewBtn"]))
        {
            // Forgets the window of the previous button, which would otherwise count for this one.
            shown.Clear();
            game.Click(path);
            game.StepUntil(() => shown.Count > 0, $"sees a window for {path}", within: 2);
            // An open window could cover the next button.
            UIManager.Instance.CloseWindow((string)shown[0]!);
        }
    }

    [Fact]
    public void A_new_mount_leaves_the_old_one_to_be_chosen_again()
    {
        const uint Ram = 1, Jar = 2, JarLid = 3112;
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 114) });
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Belongings>().Give(player, new Sample.Server.Gift(JarLid, 1)));
        // The lid alone brings the jar and seats the player on it, without a click.
        game.StepUntil(() => game.Player.MountSkinId == Jar, "has the jar");
        game.Click($"SystemButtons/{Mounts}/SysBtn");
        game.Step(0.5f);
        game.Shot("mounts");
        game.Click("Card1/CallButton");
        game.StepUntil(() => game.Player.MountSkinId == Ram, "is back on the ram");
    }

    /// <summary>
    /// A system without a button gives null here, and the caller's access to its state then throws.
    /// </summary>
    private static UISysConfigBtn ButtonOf(uint system) => UIHelper.GetMainUISysBtnBySysId(system)!;
}
