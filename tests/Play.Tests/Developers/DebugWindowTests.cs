/*
 * Uses the debug window and the recorder of network messages in a running game, through the clicks
 * and keys of a developer. SlideWindow waits for the window and slides it in or out, and OpenPanel
 * also picks one of its panels, so it expects the window to be hidden. Results are read from the
 * texts on the screen, from the managers' state, from the recording on disk and from the renderers
 * of the server's shapes. The server's messages are either caused by real play or handed to the
 * client directly with Receive.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Fight;
using Net;
using zr;
using zr.protocol;
using static Kiln.Play.Tests.Developers.DeveloperActions;

namespace Kiln.Play.Tests.Developers;

/// <summary>The developers' panels and recordings, used in the running game.</summary>
public sealed class DebugWindowTests
{
    /// <summary>
    /// Looked up at each use, so it follows the current Game instance.
    /// </summary>
    private static PackRecorder Recorder => Game.Instance.PackRecorder;

    [Fact]
    public void Buttons_fill_the_command_line_and_the_cards_follow_the_game()
    {
        using var game = WorldGame.Enter(WithTools);
        game.SlideWindow();
        game.Click("CommandPanel/doc_1");
        game.Click("BtnSend");
        game.Click("CommandPanel/InputField");
        // The dollar sign parts two commands and the ampersand their arguments. Spaces round the
        // line and upper case do no harm.
        game.Enter(" c:#RICH$monster&2001&1 ");
        // The level comes from the button's line sent above, the diamonds from the typed one.
        Assert.Equal(5u, LocalPlayerManager.Instance.Level);
        Assert.True(LocalPlayerManager.Instance.Diamond >= 1_000_000);
        // Three steps back in the history lead past the typed line to the one the button had
        // filled in.
        foreach (var key in new[] { KeyCode.Up, KeyCode.Up, KeyCode.Up })
            game.Press(key);
        Assert.Equal("#lv&5", game.Find("CommandPanel/InputField")!.GetComponent<InputField>()!.Text);

        game.Click("doc_148");
        game.Click("doc_149");
        var clodling = ActorManager.Instance!.MonsterSet.Values.First(beast => beast.ActorId == Arena.Clodling);
        // Fires the event of a selection directly, so the card is tested without having to hit the
        // beast with a click.
        ClientEventMgr.FireWith(ClientEvent.CE_SELECTACTOR_CHANGE, clodling.sceneObject!.GetComponent<ActorComp>());
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Growth>().Add(player, 7));
        game.Step(0.2f);
        game.Shot("commands");
        Assert.EndsWith("Defence: 5\nLife: 380", game.Read("RoleAttrText"));
        Assert.StartsWith("7/", game.Read("PlayerAttrText"));

        // A second window lists nothing twice, and a destroyed one handles no events.
        var (entries, handlers) = (DebugCommandConfig.COMMAND_LIST.Count, ClientEventMgr.Instance.HandlerCount);
        // DestroyNow takes effect at once, so the count can be compared without a step. The window
        // must take exactly its two handlers with it.
        EngineObject.DestroyNow(MainGame.debugWindow!.SceneObject);
        Assert.Equal(handlers - 2, ClientEventMgr.Instance.HandlerCount);
        // Loads asynchronously. SlideWindow waits until the new window is alive, so no further
        // wait is needed.
        KilnEngine.ResourceLoader.Instance!.LoadTemplateAsync("Assets/Res/L_UI/Developer/DebugWindow.template", null);
        game.SlideWindow();
        game.Click("doc_1");
        // The list of commands outlives the window, so a second window that filled it again would
        // raise the count.
        Assert.Equal(entries, DebugCommandConfig.COMMAND_LIST.Count);
    }

    [Fact]
    public void Panels_tune_camera_and_grass_and_show_the_log()
    {
        using var game = WorldGame.Enter(WithTools);
        game.OpenPanel(5);
        game.Click("SwitchBtn");
        Assert.Equal("关闭自由视角", game.Read("SwitchBtn"));
        var camera = zr.debug.FreeCameraDebugPanel.Get3DControl()!;
        // Read before the clicks, so the expectations hold whatever the camera starts with: one
        // press adds 0.5 to the speed, and the typed 2 replaces only X of the offset.
        var (speed, offset) = (camera.RotateBaseSpeed, camera.CameraOffset);
        game.Click("VarSetField_RotateSpeed/AddBtn");
        game.Click("VarSetField_XYZOffset/X/Field");
        game.Type("2");
        game.Click("VarSetField_IsYFreeze/Toggle");
        Assert.Equal((speed + 0.5f, offset with { X = 2 }, true), (camera.RotateBaseSpeed, camera.CameraOffset, camera.IsYRotateFreeze));
        game.Shot("camera");

        game.Click("Toggle4");
        game.Click("GrassBtn");
        game.Click("GrassBtn2");
        Assert.False(SceneObject.FindWithTag("Terrain")!.GetComponent<GrassPainter>()!.Enabled);
        // Slides the window out and in again. The chosen panel must still be there.
        game.SlideWindow();
        game.SlideWindow();
        Assert.NotNull(game.Find("GraphicPanel"));
        game.Shot("graphics");

        game.ExpectErrors("cracked");
        Log.Warning("only a warning");
        Log.Exception(new IOException("a pot has cracked"));
        // The log panel is opened only after the lines were written, so it must also show what was
        // logged before, leaving out the warning.
        game.Click("Toggle1");
        game.Step(0.3f);
        game.Shot("log");
        Assert.True(game.Sees("找到grassData ====") && game.Sees("[Exception] IOException: a pot has cracked") && !game.Sees("only a warning"));
        game.Click("LogPanel/BtnClear");
        Assert.False(game.Sees("cracked"));
    }

    [Fact]
    public void A_recording_shows_a_fight_with_the_servers_shapes_and_no_secrets()
    {
        // The with expression makes a copy, so the options shared by the other tests stay as they
        // are. The skills are taught because the fight below uses the skill bar.
        using var game = WorldGame.Start(WithTools with { Prepare = (master, player) => master.TeachAllSkills(player) });
        // Recording starts before the role is made and the world entered, so the messages of that
        // phase are in the file when it is searched for secrets.
        game.OpenPanel(3);
        game.Click("BtnStart");
        game.Run("log_msg");
        game.CreateRole();
        game.EnterWorld();
        game.StepUntilInPlay();
        foreach (var line in new[] { "p", "c:#shapes&1", "c:#ignore_skill_cd" })
            game.Run(line);
        // Walking sends move messages, whose absence from the recording is checked below.
        game.Press(KeyCode.W, 0.6f);
        game.Run("monster 2000 1");
        game.Step(1);
        game.Click("SkillBar/4");
        game.StepUntil(() => Recorder.RecvedPackList.Exists(entry => entry.Pack is S2CNwarHit), "records a hit");
        game.Step(0.3f);
        game.Shot("messages");
        Assert.True(game.Sees($"send protocol => {NetMsg.MSG_NWAR_SKILL}") && game.Sees($"recv protocol => {NetMsg.MSG_NWAR_HIT}"));
        Assert.True(game.Sees("skill 1"));
        Assert.InRange(game.Find("NetPanel/ScrollView")!.GetComponent<ScrollView>()!.VerticalPosition, -0.01f, 0.1f);
        game.SlideWindow();
        game.Shot("shapes");
        // With ignore_skill_cd in force, the skill just used leaves no waiting time on the server.
        Assert.Empty(game.ServerPlayer.ReadyAt);

        var recording = File.ReadAllText(Recorder.LogFilePath);
        Assert.Contains(" c2s 12000 Net.C2SChatCommon : {\"type\":1,", recording);
        Assert.Contains("Net.C2SNwarReady", recording);
        // Neither the secret fields nor the heartbeat and move messages may be written. The space
        // behind C2SNwarMove limits the match to that exact type name.
        Assert.DoesNotMatch("\"(token|password|openkey)\"|Net.S2CAccHeart|Net.C2SNwarMove ", recording);

        // A folder in the file's place makes every write fail.
        File.Delete(Recorder.LogFilePath);
        Directory.CreateDirectory(Recorder.LogFilePath);
        game.ExpectErrors("no longer written");
        game.Run("c:#lv&3");
        // The command causes messages, but a failed write is reported only once, and the level
        // shows that the game goes on.
        Assert.Single(game.Errors);
        Assert.Equal(3u, LocalPlayerManager.Instance.Level);
    }

    [Fact]
    public void Shapes_have_the_right_size_and_duration()
    {
        using var game = WorldGame.Enter(WithTools);
        // The messages count in hundredths of a unit and carry the world's Z in their py fields.
        var at = game.Player.Position * 100;
        // A single byte is no readable message. The client has to survive it and still draw the
        // shapes that follow.
        Game.Instance.ProcessServerData(NetMsg.MSG_MWAR_DEBUG_POS, [0xFF]);
        game.Press(KeyCode.P);
        game.Receive(new S2CMwarDebugPos { color = 8, px = at.X, py = at.Z, radius = 150 });
        game.Receive(new S2CMwarDebugCircle { color = 1, px = at.X, py = at.Z, size = 400, time = 1500 });
        game.Receive(new S2CMwarDebugLine { px1 = at.X, py1 = at.Z, px2 = at.X + 600, py2 = at.Z, radius = 50, time = 1 });
        // Both ends are the same point, so this line has no length and no direction. It adds no
        // fourth shape to the list below.
        game.Receive(new S2CMwarDebugLine { px1 = at.X, py1 = at.Z, px2 = at.X, py2 = at.Z, radius = 50, time = 1 });
        game.Step();
        game.Shot("sizes");

        var shapes = Shapes();
        // Widths in units: a radius of 150 gives 2 * 1.5 = 3, a circle of size 400 gives 4, and a
        // line of 600 gives 6. The middle of that line lies 3 units along X from the player.
        Assert.Equal([3, 4, 6], shapes.Select(shape => MathF.Round(shape.Bounds.Size.X, 1)));
        Assert.True(Vector3.Distance(shapes[2].Bounds.Center, game.Player.Position + 3 * Vector3.UnitX) < 0.1f);
        Assert.Equal((new Color(0, 0, 0, 0.5f), new Color(1, 0, 0, 0.5f)), (shapes[0].Material!.Color, shapes[1].Material!.GetColor("Tint Color")));
        // One shape has gone after 0.6 seconds, the next by 1.2 and the last by 1.8, which fits
        // the circle's time of 1500 milliseconds.
        foreach (var left in new[] { 2, 1, 0 })
        {
            game.Step(0.6f);
            Assert.Equal(left, Shapes().Length);
        }

        static Renderer[] Shapes() => MainGame.CoreObject!.GetComponentsInChildren<Renderer>();
    }
}
