/*
 * Drives the developers' console inside a running game and checks what each typed line does on the
 * client, the server and in the Lua scripts. The tests start a WorldGame, then send lines either
 * through Enter, which types into the open console and presses Return, or through Run, which hands
 * the line straight to ProcessCommand. Both step the game for 0.2 seconds, so a server's answer
 * can be asserted right after them. Console, settings and managers are reached through global
 * instances, so within a test the order of commands matters: later assertions build on levels,
 * history and beasts left by earlier ones.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using static Kiln.Play.Tests.Developers.DeveloperActions;
using Beast = Kiln.Sample.Server.Beast;

namespace Kiln.Play.Tests.Developers;

/// <summary>What developers can type into the running game, and players cannot.</summary>
public sealed class ConsoleTests
{
    /// <summary>
    /// Enters without the WithTools options, then tries the key presses, a direct call from Lua and
    /// the recorder, and expects that none of them has brought up a tool.
    /// </summary>
    [Fact]
    public void Players_have_no_tools_and_scripts_cannot_call_them()
    {
        using var game = WorldGame.Enter();
        game.Press(KeyCode.Tab);
        game.Press(KeyCode.P);
        LuaScriptMgr.Instance.DoString("zr.DebugCommand.ToProcessCommand('p', {}, nil)", "test");
        // With the pause lifted, the level change gives the server something to send, so an empty
        // list at the end cannot be explained by a paused recorder or by silence.
        Game.Instance.PackRecorder.Pause = false;
        game.OnServer((master, player) => master.SetLevel(player, 2));
        game.Step(0.2f);

        Assert.Null(MainGame.DebugUI);
        Assert.Null(SceneObject.Find("Gui"));
        Assert.Null(DebugWindow.Instance);
        Assert.False(TestUnit.DisplayDebugDraw);
        Assert.Empty(Game.Instance.PackRecorder.RecvedPackList);
    }

    [Fact]
    public void Typed_commands_reach_client_server_and_scripts()
    {
        using var game = WorldGame.Enter(WithTools);
        game.Shot("closed");
        var start = game.Player.Position;
        game.ClickGui("<<");
        // W and P are pressed while the console is open. The unchanged position and the flag below
        // show that the game does not take them as walking or as the switch for shapes.
        game.Press(KeyCode.W, 0.5f);
        game.Press(KeyCode.P);
        Assert.Equal(start, game.Player.Position);
        Assert.False(TestUnit.DisplayDebugDraw);

        game.Enter("Help");
        game.Enter("pos");
        Assert.True(game.Sees("Player Pos:"));
        // Upper case is accepted and the word after the space is ignored, so this still sets level
        // 4.
        game.Enter("C:#LV&4 dropped");
        Assert.Equal(4u, LocalPlayerManager.Instance.Level);
        game.Enter("monster 2000 3");
        Assert.Equal(3, game.ServerPlayer.Seen.Count(unit => unit is Beast && unit.DistanceTo(game.ServerPlayer) < 6));
        // This is the last line even though the three beasts have come, so the message alone does
        // not tell whether a command had an effect.
        Assert.Equal("Invalid command!", TheConsole.Lines.Last());
        game.Enter("test_lua RunTestScript");
        Assert.True(game.Sees("100 123456789122 123456789123 123456789124 0"));
        game.Shot("console");

        // Runs a line from the history, which does not record it again.
        game.Enter("aoinum");
        // Up fetches aoinum, and the empty Enter only presses Return, which runs it a second time
        // and leaves the flag off. Had that run been recorded too, the next two presses of Up
        // would both give aoinum. Instead the second one reaches the line typed before it.
        game.Press(KeyCode.Up);
        game.Enter("");
        Assert.False(TheConsole.DrawActorCount);
        game.Press(KeyCode.Up);
        game.Press(KeyCode.Up);
        Assert.Equal("test_lua RunTestScript", game.Read("Gui/Field"));

        // The console's log keeps presses from the game.
        var (eye, place) = (Game.Instance.MainCamera!.Transform.Rotation, game.Player.Position);
        game.Drag(new(600, 150), new(700, 150));
        game.Click(new Vector2(600, 150));
        // A full second gives a turn of the camera or a walk time to show, had the drag or the
        // click got through.
        game.Step(1);
        Assert.Equal((eye, place), (Game.Instance.MainCamera.Transform.Rotation, game.Player.Position));

        // A closed console leaves Return to the game.
        game.ClickGui("Close");
        // Emptied first, so that any line found after Return must have come from that press.
        TheConsole.Clear();
        game.Press(KeyCode.Return);
        Assert.Empty(TheConsole.Lines);
        // Shift is held down while F4 is pressed. Together they raise the level from the 4 set
        // above to 5.
        Application.Input.InjectKey(KeyCode.Shift, true);
        game.Press(KeyCode.F4);
        game.Step(0.2f);
        Assert.Equal(5u, LocalPlayerManager.Instance.Level);

        TheConsole.ProcessCommand("status");
        // Picks the beast nearest to where the player started and clicks half a unit above its
        // position, so the click meets the body and not the ground at its feet.
        game.Click(ActorManager.Instance!.MonsterSet.Values.MinBy(beast => Vector3.Distance(beast.Position, start))!.Position + Vector3.UnitY / 2);
        Assert.True(game.Sees("角色名: Practice Pot"));
        game.ClickGui("SnapshotPointA");
        Assert.StartsWith("Scripts hold", TheConsole.Lines.Last());
        game.Shot("status");
    }

    [Fact]
    public void Failing_commands_are_reported_and_the_game_goes_on()
    {
        using var game = WorldGame.Enter(WithTools);
        game.ExpectErrors("newskill many", "flood");
        game.Press(KeyCode.Tab);
        game.Enter("c:#nonsense");
        Assert.True(game.Sees("The server did not understand that."));
        game.Enter("newskill many");
        // The word "many" is no number. The report names the whole command and the type of the
        // exception, and the line stays in the field afterwards.
        Assert.Contains(TheConsole.Lines, line => line.StartsWith("[Exception] newskill many: FormatException"));
        Assert.Equal("newskill many", game.Read("Gui/Field"));
        game.Shot("failure-line");

        // Tab puts the console away while the panel is opened, and the second Tab brings it back,
        // so both are open during the flood.
        game.Press(KeyCode.Tab);
        game.OpenPanel(1);
        game.Press(KeyCode.Tab);
        for (var i = 0; i < 100_000; i++)
        {
            TheConsole.PushLog($"line {i}");
            MainGame.debugWindow!.PushLog($"line {i}", LogKind.Info);
        }
        TheConsole.PushLog(new string('x', 1_000_000));
        game.Step(0.3f);
        Assert.Equal((1000, "line 99001"), (TheConsole.Lines.Count, TheConsole.Lines.First()));
        Assert.Equal(100, game.Find("LogPanel/Content")!.GetComponentsInChildren<Label>().Length);
    }

    [Fact]
    public void Each_command_is_handled_refused_or_passed_to_the_scripts()
    {
        using var game = WorldGame.Enter(WithTools);
        var scripts = LuaScriptMgr.Instance;
        // Replaces the scripts' handler with one that only stores the word it gets in the global
        // "heard", which shows whether a command was passed on.
        scripts.DoString("function LuaProcessDebugCommand(word) heard = word end", "test");
        // Names the player's own actor by type and index. The command fsm_getcurstate is handled
        // with a further word behind these two and goes to the scripts without it.
        var me = $"{game.Player.UID.type} {game.Player.UID.obj_idx}";
        (string Line, bool IsHandled, bool ReachesScripts)[] cases =
        [
            ("PlayerAI", false, true), ("x:#rich", false, true), ("unknown 1", false, true), ("router 1 2 3", false, true), ("dialogue", false, true),
            ("setskill 1", false, false), ("reloadui_now", false, false), ("ui_delay", false, false), ("ui_delay -1", true, false),
            ("show_win UIBagWindow x", true, false), ("gl high", false, true), ("gl 2", true, false), ("close_win", true, false),
            ("globalcfg MUSICVOLUME 0.5", true, false), ("globalcfg lastserver moon", true, false), ("globalcfg musicmute maybe", false, true),
            ("globalcfg nothing 1", false, true), ($"fsm_getcurstate {me} x", true, false), ($"fsm_getcurstate {me}", false, true),
            ("test_equip", true, false), ("test_db", true, false), ("reload data_buff", true, false),
            ("test_voice", true, false), ("play_xihun", true, false), ("testdrop", false, true),
            ("stop_xihun", true, false), ("posteffect", true, false), ("toggle_notice_dlg", true, false), ("test_fight 5 x", true, false),
        ];
        // The two flags give three outcomes. "gl 2" is handled (true, false), "ui_delay" without
        // its number is refused (false, false), and "gl high" goes on to the scripts (false,
        // true).
        foreach (var (line, isHandled, reachesScripts) in cases)
        {
            var pieces = line.Split(' ');
            // Cleared for each case, or the word of an earlier command would count for this one.
            scripts.DoString("heard = nil", "test");
            var answer = DebugCommand.OnProcessCmd(new DebugUI.Command { main = pieces[0], paramArray = [.. pieces[1..]] });
            // The line stands on both sides so that a failure names its case. A Lua nil is read as
            // null, which is expected wherever the scripts must not be called.
            Assert.Equal((line, isHandled, reachesScripts ? pieces[0] : null), (line, answer, scripts.Lua!.Global.Get<string>("heard")));
            game.Step();
        }

        // Left behind by "globalcfg MUSICVOLUME 0.5" and "gl 2", so the names of settings are
        // matched without regard to case.
        Assert.Equal((0.5f, 2), (GlobalSettings.Instance.MusicVolume, QualitySetting.GraphicLevel));
        // The command for lastserver was answered as handled, yet the value is not taken over.
        Assert.NotEqual("moon", GlobalSettings.Instance.LastServer);
        Assert.Null(game.Find("UIBagWindow"));
        Assert.Equal(1, game.Server.Get<Sample.Server.Belongings>().Count(game.ServerPlayer, 4241));
        // Called directly, ProcessCommand lets the exception for the missing argument through to
        // its caller.
        Assert.Throws<ArgumentException>(() => TheConsole.ProcessCommand("float_tips"));
    }

    [Fact]
    public void The_test_level_is_played_without_a_server()
    {
        using var game = WorldGame.Start(WithTools);
        // The second round shows that exit leaves nothing behind that stops the test level from
        // being entered again.
        for (var visit = 0; visit < 2; visit++)
        {
            game.Run("testplay");
            game.StepUntil(() => Game.Instance.GetLocalPlayer() is { IsResLoaded: true } && !zr.ui.wui.UIManager.Instance.LoadingBKIsShow, "plays");
            game.Run("c:#RICH");
            // Without a server the chat line is turned down with a message, and then the command
            // is echoed in lower case.
            Assert.Equal(["非联网模式无法发送聊天", "c:#rich"], TheConsole.Lines.TakeLast(2));
            var start = game.Player.Position;
            game.Press(KeyCode.W, 1);
            Assert.InRange(Vector3.Distance(start, game.Player.Position), 2, 6);

            game.Run("monster 2001 2");
            game.Step(1);
            Assert.All(ActorManager.Instance!.MonsterSet.Values, beast => Assert.Equal((1000, 1), (beast.CurLife, beast.HpPercent)));
            Assert.Equal(1, game.Find("Vitals/Energy")!.GetComponent<Slider>()!.Value);
            game.Shot("test-level");
            ActorManager.Instance.MonsterSet.Values.First().Kill();
            game.Step(6);
            // Two beasts were called and one was killed. Six seconds are enough for the dead one
            // to leave the set.
            Assert.Single(ActorManager.Instance.MonsterSet);

            game.Run("exit");
            game.StepUntil(() => game.IsAtLogin, "is back at the login");
        }
    }

    [Fact]
    public void The_developers_login_leads_into_the_test_scene_without_a_server()
    {
        using var game = WorldGame.Start(WithTools);
        zr.ui.wui.UIManager.Instance.ShowSysWindow("UIAccountWindow");
        game.Click("UIAccountWindow/DebugToggle");
        game.Click("UIAccountWindow/LoginButton");
        // The player can be loaded while the loading picture still covers the screen, so both are
        // awaited before keys are pressed.
        game.StepUntil(() => Game.Instance.GetLocalPlayer() is { IsResLoaded: true } && !zr.ui.wui.UIManager.Instance.LoadingBKIsShow, "plays");
        game.Step(1);
        game.Shot("test-scene");
        var start = game.Player.Position;
        game.Press(KeyCode.W, 1);
        Assert.InRange(Vector3.Distance(start, game.Player.Position), 2, 6);
    }
}
