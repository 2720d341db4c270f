/*
 * Breaks off dialogues, gathering, climbs and journeys halfway and checks that client and server
 * agree afterwards. Each test enters its own WorldGame, mostly skipped to a task, and brings about
 * the trouble by keys and clicks, by work on the server through OnServer, or by messages given to
 * the client through Receive. Several tests are about the moment when a fulfilled task leads the
 * hero to another map, and they depend on how much time is stepped before and after it.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using Net;
using zr;
using zr.Dungeon;
using zr.ui.wui;

namespace Kiln.Play.Tests.Story;

/// <summary>People, gathering and climbing, and what goes wrong in the middle of them.</summary>
public sealed class TaskTroubleTests
{
    private const uint Water = 103, CorrasTask = 109, Osk = 4, Tessera = 6, PracticePot = 2000, Stag = 2003, Ram = 1;
    private const uint Village = 1001, Slipmere = 1002, Kiln = 2001;

    [Fact]
    public void A_closed_dialogue_an_interrupted_bar_a_lost_link_and_a_logout_leave_the_task_in_the_servers_state()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, Water) });
        var newcomer = new Newcomer(game);
        newcomer.PlayUntil(() => Newcomer.IsInDialog);
        game.Step(1);
        var place = game.Player.Position;
        game.Press(KeyCode.W, 0.5f);
        // The key is held for half a second, yet he must not move at all while the dialogue is
        // open.
        Assert.Equal(place, game.Player.Position);
        game.Click("UIDialogWindow/CloseButton");
        game.Step(1);
        // Closing the dialogue is not agreeing: the task can still be accepted and has not been.
        Assert.True(TaskHelper.TaskCanAccept(Water));

        newcomer.PlayUntil(() => game.Find("UseBar") != null);
        // Noted while the bar is shown, because the button that returns after the interruption
        // must appear at the very same place.
        var sign = game.ScreenPointOf(game.Find("UseBar")!);
        game.Press(KeyCode.W, 0.05f);
        game.Step(3);
        // The interrupted bar must not go on unseen and complete the step during these three
        // seconds.
        Assert.True(TaskHelper.IsTaskAccepted(Water));

        Assert.Equal(sign, game.ScreenPointOf(game.Find("UseButton")!));
        game.Click("UseButton");
        game.Step(0.5f);
        // Half a second into the second try. After the login the task is still merely accepted,
        // and no bar is left over from before.
        game.LogOutAndIn();
        game.Step(3);
        Assert.True(TaskHelper.IsTaskAccepted(Water));
        Assert.Null(game.Find("UseBar"));

        newcomer.PlayUntil(() => game.Sees("Full to the brim"));
        // Announced before the cut, since losing the link logs this error.
        game.ExpectErrors("Disconnect to");
        game.CutLink();
        game.Step(8);
        newcomer.PlayThrough(Water);
        game.Step(1);
        // An exact number, so that goods lost or given twice around the cut link would show.
        Assert.Equal(3u, HostLuaBridge.GetGoodsNum(1001, GameConst.BAG_TYPE_NORMAL));
    }

    /// <param name="delay">Seconds until the server's answer arrives.</param>
    /// <param name="isRefused">Whether a refusal comes at once.</param>
    /// <param name="next">What is to be done then.</param>
    [Theory]
    [InlineData(0.5f, false, "Cross the lake")]
    [InlineData(60, false, "Talk to Osk")]
    [InlineData(60, true, "Talk to Osk")]
    public void After_a_talk_the_task_is_seen_as_the_server_answers_or_as_before_if_it_does_not(float delay, bool isRefused, string next)
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 107) });
        var newcomer = new Newcomer(game);
        newcomer.PlayUntil(() => game.Sees("taking the post"));
        // With 60 seconds the answer comes long after the test has ended, which stands for a
        // server that does not answer.
        game.SlowDown(() => delay);
        game.Click("UIDialogWindow/DoneButton");
        // The refusal is handed to the client directly, so the slow link does not hold it up.
        if (isRefused)
            game.Receive(new S2CSysError { err_code = ErrorCode.ERR_BAG_FULL });

        var display = game.Find("UIMainmapWindow/Display")!.GetComponent<CanvasGroup>()!;
        var names = zr.ui.wui.UIManager.Instance.GetWindow("UIHudActorWindow")!.GetCanvas()!;
        // Steps frame by frame while the main display is hidden, and the names over the heads must
        // be hidden for as long. The client has 3 seconds to bring the display back by itself, but
        // only 0.1 after a refusal.
        for (var seconds = 0f; seconds < (isRefused ? 0.1f : 3) && display.Alpha == 0; seconds += WorldGame.Frame)
        {
            Assert.False(names.Enabled);
            game.Step();
        }
        // After 0.5 seconds the answer has come and the next task is shown. Without an answer or
        // after a refusal the old step is shown again.
        Assert.Contains(next, game.Read("TaskBar/Next"));
        // The names may come back one frame later than the display.
        game.Step();
        Assert.True(names.Enabled);
        game.Shot("after-talk" + delay);
    }

    [Theory]
    [InlineData(107, 1002)]
    [InlineData(110, 1003)]
    public void After_a_journey_the_hero_goes_on_by_himself(uint task, uint destination)
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, task, accept: true) });
        game.GoTo(destination);
        // No tap is made after the arrival, so he can be walking only because the task leads him
        // on.
        game.StepUntil(() => game.Player.IsWalking(), "sets off", within: 3);
    }

    [Theory]
    [InlineData("waits", Village)]
    [InlineData("opens his bag", Village)]
    [InlineData("grows", Village)]
    [InlineData("hears late that he rides", Village)]
    [InlineData("rides", Slipmere)]
    [InlineData("walks", Slipmere)]
    [InlineData("strikes", Slipmere)]
    [InlineData("is taken along", Kiln)]
    public void Whoever_has_fulfilled_a_task_sees_it_before_he_is_led_to_another_map_unless_he_acts_himself(string deed, uint destination)
    {
        // The destination tells whether the journey went ahead. Waiting, growing or a late word
        // from the server are not his own acts, so he is led to the Village. Riding, walking or
        // striking keep him in Slipmere. If he is taken to another map in the meantime, he stays
        // there.
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, CorrasTask, accept: true) });
        game.GoTo(Slipmere);
        game.OnServer((master, player) =>
        {
            // The ram is for the deeds with a mount and the pot is something to strike. Both are
            // prepared in every case, so that the cases differ in the deed alone.
            game.Server.Get<Sample.Server.Mounts>().Give(player, Ram);
            master.Spawn(player, PracticePot, 2, 1);
        });
        CountStags(game);
        game.Step(1);
        // One second after the task is fulfilled he is still here, which leaves him time to see
        // it. The deed has to fall into this pause.
        Assert.Equal(Slipmere, SceneHelp.Instance.CurSceneID);

        // There is no branch for "waits", as doing nothing is the deed.
        if (deed == "walks")
            game.Press(KeyCode.S, 0.1f);
        else if (deed == "strikes")
            game.Click("SkillBar/1");
        else if (deed == "grows")
            game.OnServer((_, player) => player.ShowBrief());
        else if (deed == "hears late that he rides")
            game.OnServer((_, player) => game.Server.Get<Sample.Server.Mounts>().GetUp(player));
        else if (deed == "rides")
            game.Click("MountButton/Button");
        else if (deed == "is taken along")
            game.GoTo(Kiln);
        else if (deed == "opens his bag")
            LookIntoBag();
        game.Step(1.5f);
        Assert.Equal(destination, SceneHelp.Instance.CurSceneID);

        // The open bag only delays the journey. It holds him for 2 seconds, longer than he would
        // otherwise have stayed, and once it is closed he is led on within the 1.5 seconds that
        // follow.
        void LookIntoBag()
        {
            UIManager.Instance.ShowSysWindow("UIBagWindow");
            game.Step(2);
            Assert.Equal(Slipmere, SceneHelp.Instance.CurSceneID);
            UIManager.Instance.CloseSysWindow("UIBagWindow");
        }
    }

    [Fact]
    public void Whoever_fetches_the_spoils_first_is_not_led_to_another_map_under_his_bag_either()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, CorrasTask, accept: true) });
        game.GoTo(Slipmere);
        game.OnServer((master, player) =>
        {
            game.Server.Get<Sample.Server.Drops>().Strew(player, 3);
            // Set 12 units away from the spoils, so that they are not fetched yet when the bag is
            // opened.
            master.Put(player, Slipmere, player.Position - new Vector2(0, 12));
        });
        game.Step(1);
        CountStags(game);
        UIManager.Instance.ShowSysWindow("UIBagWindow");
        game.StepUntil(() => InstanceDropManager.Instance.DropNum == 0, "has fetched them");
        // The spoils are fetched by now, so the bag alone holds him back. Closing it must let him
        // go within a second.
        game.Step(2);
        Assert.Equal(Slipmere, SceneHelp.Instance.CurSceneID);

        UIManager.Instance.CloseSysWindow("UIBagWindow");
        game.StepUntil(() => SceneHelp.Instance.CurSceneID == Village, "is led on", within: 1);
    }

    [Fact]
    public void Whoever_is_led_to_another_map_after_his_last_foe_has_its_spoils()
    {
        // Below zero means that no journey has begun. The count of spoils cannot be negative, so
        // the wait below can tell the two apart.
        var left = -1;
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, CorrasTask, accept: true) });
        game.GoTo(Slipmere);
        // Counted at the very start of the switch, since after it the old map's spoils could no
        // longer be told from fetched ones.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, _ => left = InstanceDropManager.Instance.DropNum);
        game.OnServer((master, player) =>
        {
            for (var stag = 0; stag < 6; stag++)
                master.Kill(master.Spawn(player, Stag, 7, stag), player);
        });
        game.Step(0.5f);
        // There must be spoils on the ground first, or the zero at the end would prove nothing.
        Assert.InRange(InstanceDropManager.Instance.DropNum, 1, 12);
        game.StepUntil(() => left >= 0, "is led on", within: 4);
        Assert.Equal(0, left);
    }

    [Fact]
    public void Whoever_is_led_on_the_same_map_after_a_task_may_travel_to_another()
    {
        const uint hisTask = 112, shardlands = 1003, craquelure = 2101;
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, hisTask, accept: true) });
        game.GoTo(shardlands);
        // One kill counted on the server fulfils the task. The next one leads him on within the
        // same map, so he is walking and not waiting for a journey.
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Tasks>().Count(player, GameConst.GOAL_KILL_MON, craquelure));
        game.Step(3);
        Assert.True(game.Player.IsWalking());
        SceneHelp.JumpToScene(Village);
        game.StepUntil(() => SceneHelp.Instance.CurSceneID == Village, "travels", within: 1);
    }

    [Fact]
    public void A_dialogue_missing_from_the_table_ends_at_once_and_the_players_own_step_ends_a_walk()
    {
        using var game = WorldGame.Enter();
        var finished = 0;
        // The call reports failure and still runs the callback, once and before it returns, so
        // whoever waits for the end of the dialogue is not left hanging.
        Assert.False(DialogManager.Instance.TriggerDialog(999_999, () => finished++));
        Assert.Equal(1, finished);

        game.ExpectErrors("npc info is null");
        Assert.Null(NpcManager.Instance.CreateNPC(77, null));

        TargetPathManager.Instance.GoToConstPosition(NpcManager.Instance.GetNpcByNpcId(11)!.Position);
        game.Step(0.5f);
        Assert.True(TargetPathManager.Instance.IsNavigating);
        game.Press(KeyCode.S, 0.2f);
        // His own step ends the guidance and not just the movement: the nodes of the way are gone
        // as well, and half a second later nothing has set him walking again.
        Assert.False(TargetPathManager.Instance.IsNavigating);
        Assert.Empty(TargetPathManager.Instance.TargetPathNodes);
        game.Step(0.5f);
        Assert.False(game.Player.IsWalking());
    }

    [Fact]
    public void People_offer_their_ferry_and_their_door_and_the_book_tells_the_story_so_far()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 106, accept: true) });
        game.Step(1);
        RouterManager.Instance.GotoQuest([]);
        game.StepUntil(() => game.Sees("Three Clodlings") && game.Sees("Lift the cat"), "shows the tasks");
        game.Step(0.5f);
        game.Shot("book");
        game.Click("UITaskWindow/CloseButton");

        NpcManager.Instance.GetNpcByNpcId(Tessera)!.OnClicked();
        // The click makes him walk to her first, hence the long limit.
        game.StepUntil(() => game.Sees("Go: Inside"), "is offered the door", 60);
        game.Click("FunctionButton");
        game.StepUntil(() => game.Sees("Three rooms, and a king"), "shows the door");
        game.Step(0.5f);
        game.Shot("door");
        game.Click("UIInstanceEnterWindow/CloseButton");

        NpcManager.Instance.GetNpcByNpcId(Osk)!.OnClicked();
        game.StepUntil(() => game.Sees("Go: Slipmere"), "is offered the ferry", 60);
        game.Step(1.5f);
        game.Shot("ferry");
        game.Click("FunctionButton");
        game.StepUntilInPlay(1002);
    }

    [Theory]
    [InlineData(1, 1001u)]
    [InlineData(2, 3001u)]
    [InlineData(3, 3005u)]
    public void Things_are_gathered_by_button_tap_and_touch(int node, uint goods)
    {
        // All skills are taught because the first case interrupts the gathering with a click on
        // skill 3.
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.TeachAllSkills(player) });
        game.Step(1);
        var place = CollectionObjectManager.Instance.GetCollectionObject(node)!.transform.Position;
        // Touching the thing does not end the walk.
        TargetPathManager.Instance.GoToConstPosition(place - Vector3.UnitX);
        game.Step(0.2f);
        game.StepUntil(() => !game.Player.IsWalking(), "is there");
        Places.AssertAt(place - Vector3.UnitX, game.Player, within: 0.1f);
        game.Step(0.5f);
        game.Shot("gather" + node);

        // The third thing has no branch: standing beside it is enough. The first is gathered by
        // the button, the second by a tap on the thing itself.
        if (node == 1)
        {
            // A step interrupts the gathering, and the button comes back.
            game.Click("UseButton");
            game.Step(0.5f);
            game.Press(KeyCode.D, 0.1f);
            // So does a click on a skill, even while it cools down.
            game.Click("SkillBar/3");
            game.Step(1.5f);
            game.Click("UseButton");
            game.Step(0.5f);
            game.Click("SkillBar/3");
            game.Step(0.1f);
            // The skill is still cooling down from the click before, so it starts no attack, but
            // the click has ended the gathering all the same.
            Assert.Equal((false, false), (game.Player.IsInInteraction(), game.Player.IsAttacking()));
            game.Click("UseButton");
        }
        else if (node == 2)
            game.Click(place + new Vector3(0, 0.4f, 0));

        game.StepUntil(() => HostLuaBridge.GetGoodsNum(goods, GameConst.BAG_TYPE_NORMAL) == 1, "has the goods", 5);
        game.Step(0.5f);
        Assert.False(game.Player.IsInInteraction());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_climb_ends_at_its_height_for_the_server_too_and_gives_the_input_back_even_if_he_is_stopped_on_the_way(bool isStopped)
    {
        using var game = WorldGame.Enter();
        game.Pace = 0.1f;
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Movement>().Teleport(player, player.Position + Vector2.UnitX));
        game.Step(0.2f);
        var top = game.Player.Position + new Vector3(0, 4, 1.5f);
        // Input is switched off beforehand, so that finding it on at the end shows that the climb
        // has given it back.
        GameInput.Instance.EnableInput(false, false);

        Assert.True(game.Player.mClimbCtrl!.ClimbTo("climb", top, 2, 2));
        game.Step(1);
        // After one of its two seconds he is halfway up: 2 of the 4 units are left.
        Assert.Equal(top.Y - 2, game.Player.Position.Y, 0.2f);
        Assert.True(game.Sees("climb faster"));

        // Being stopped must not leave him hanging on the wall. He still has to arrive exactly at
        // the top, idle, with the input back and the hint closed.
        if (isStopped)
            game.Player.Halt();
        game.StepUntil(() => !game.Player.ActorMachine!.IsClimbing, "is up", 1.5f);
        Assert.Equal((top, true), (game.Player.Position, game.Player.IsIdle()));
        Assert.True(GameInput.Instance.GetEnableInput());
        Assert.Null(zr.ui.wui.UIManager.Instance.GetWindow("UIClimbTipsWindow"));
        game.Step(0.2f);
        // The server keeps places in two dimensions, and its Y is the client's Z. The step before
        // gives the last position time to reach it.
        Assert.Equal(top.Z, game.ServerPlayer.Position.Y, 0.02f);
    }

    /// <summary>
    /// Fulfils Corra's task on the server by counting four stags without a fight, so that no spoils
    /// or blows of his own disturb what the tests measure.
    /// </summary>
    private static void CountStags(WorldGame game) => game.OnServer((_, player) =>
    {
        for (var stags = 0; stags < 4; stags++)
            game.Server.Get<Sample.Server.Tasks>().Count(player, GameConst.GOAL_KILL_MON, Stag);
    });
}
