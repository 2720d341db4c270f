/*
 * Runs the computer edition against a sample server and leads it through login, payment, loss of
 * the hall and a start as a separate program. Start sets the channel and the launch arguments
 * before the game begins, and Await steps the game while real time passes, because login and hall
 * answer on their own clock. From construction to Dispose the log is collected in _log, where one
 * test searches for secrets. Program settings and the handler that starts other programs are
 * shared state, which the tests replace to steer a payment.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO.Pipes;
using Corvid;
using Hearth;
using Kiln.Harness;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Newtonsoft.Json;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Editions;

/// <summary>The edition for computers with the sample server's hall, publisher and analytics.</summary>
public sealed class PcEditionTests : IDisposable
{
    /// <summary>
    /// Its values come back in the payment's address: price 6 as money=6, server 501 as s501.
    /// </summary>
    private const string Order = """{"price":"6","serverID":"501","productID":"p6","productName":"Pearls"}""";

    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-pc-").FullName;
    /// <summary>
    /// A concurrent queue, since lines may be logged outside the main thread.
    /// </summary>
    private readonly ConcurrentQueue<string> _log = [];

    public PcEditionTests() => Log.Written += Remember;

    private static IBridge Bridge => PQOSManager.getOSBridge();

    public void Dispose()
    {
        // Log.Written is static and would otherwise keep this instance alive and go on feeding it
        // lines from later tests.
        Log.Written -= Remember;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_player_from_the_hall_reaches_the_roles_and_the_world_and_can_order()
    {
        var (reports, heard) = (new ConcurrentQueue<string>(), new ConcurrentQueue<string>());
        // The handlers are attached before the game starts, so early reports are not missed.
        using var game = Start("QQGame", server =>
        {
            server.Get<AnalyticsEndpoints>().Reported += envelope => reports.Enqueue($"{envelope.SelectToken("context.data.mark")}");
            server.Get<HallEndpoints>().Heard += (who, text) => heard.Enqueue($"{who}: {UrlText.Unescape(text)}");
            // The blank, question mark and hash in the id test the escaping: the hall must hear
            // exactly "ash ?#" again.
            return ["id=ash ?#", "key=open-key", "port=" + new Uri(server.WebAddress).Port];
        });
        Await(game, () => game.Find("UILoginNoticeWindow") is not null && game.Read("ServerNameText") is { Length: > 0 });
        UIManager.Instance.CloseWindow("UILoginNoticeWindow");
        game.Step(1);
        game.Click("LoginButton");
        Await(game, () => Game.Instance.CurLoginSceneState != Game.LoginSceneState.Other);
        Assert.StartsWith("hall:", Game.Instance.Account);
        LuaScriptMgr.Instance.DoString("function Level() return zr.BlueDiamondManager.Instance:GetBlueVipLevel() end", "test");
        Assert.Equal(1, LuaScriptMgr.Instance.Ask<int?>("Level"));
        Await(game, () => reports.Contains(nameof(BrightlineMarkEnum.login_sdk)) && QQGameManager.Instance.HaveHaveConnectToQQMall());

        // In this edition, a player who just waits gets a role automatically.
        game.StepUntil(() => game.IsInPlay, "enters the world", within: 300);
        Assert.Equal(TaskDefine.EAutoRunType.AutoRun, TaskManager.Instance.VisibleMainTasks.Single().Define.AutoRunType);
        game.OnServer((_, player) => player.ShowBrief());
        game.StepUntil(() => game.Find("DiamindIcon") is not null, "wears the member's badge");
        game.Step(2);
        game.Shot("member");

        // As the hall's own client, the order goes to the hall as a message; with false, further
        // below, an address is opened instead.
        QQGameConfig.IsTencentMiniClient = true;
        Bridge.pay(Order);
        Await(game, () => !heard.IsEmpty);
        Assert.Matches("""^ash \?#: \{"goodstokenurl":"/goods\?order=\w+","action":"buy".*"openkey":"open-key""", heard.Single());

        // If no program handles the hall's addresses, the system's error message quotes them.
        game.ExpectErrors("cannot start another program");
        (QQGameConfig.IsTencentMiniClient, Application.Program.Start) = (false, info => Process.Start(info.FileName));
        // Process.Start with just a file name does not use the shell, so it cannot open a web
        // address and throws.
        SDKManager.Instance.OpenBlueDiamond("");
        Await(game, () => game.Sees("The page for the payment could not be opened"));
        var (sdk, reporting) = (SDKManager.Instance.GetConfig()!, KilnSettings.Current.Pc.Reporting);
        string[] secrets = ["open-key", sdk.Token, sdk.AppKey, reporting.MakerSecret, reporting.PublisherSecret];
        // By now login, order and failed start have all been logged, so this covers each of them.
        Assert.DoesNotContain(_log, line => secrets.Any(line.Contains));

        // A message longer than the hall accepts.
        QQGameManager.Instance.SendMsg(new string('.', 9000));
        // The overlong message costs the connection, which the test sees as the hall being gone.
        Await(game, () => !QQGameManager.Instance.HaveHaveConnectToQQMall());

        game.ExpectErrors("Pay failed, msg:The login has run out.");
        // A token the server does not know makes it refuse the next order as an expired login.
        SDKManager.Instance.GetConfig()!.Token = "stolen";
        Bridge.pay(Order);
        Await(game, () => game.Sees("The game hall is not answering"));

        Bridge.reboot();
        Assert.True(Game.Instance.ForceQuitGame);
        // The successor gets the same arguments without the first, which is the program's own
        // name.
        Assert.Equal(Application.Program.Arguments[1..], Application.Program.Successor!.ArgumentList);
    }

    [Fact]
    public void A_refused_login_can_be_repeated_and_a_launchers_order_leads_to_its_page()
    {
        using var game = Start("Steam", _ => []);
        var config = SDKManager.Instance.GetConfig()!;
        var key = config.AppKey;
        // The wrong key spoils the signature. The right one must be back before OK is clicked, as
        // that repeats the login.
        config.AppKey = "wrong";
        game.ExpectErrors("Login failed, msg:");
        Await(game, () => game.Sees("The login failed: The signature is wrong."));
        config.AppKey = key;
        game.Step(1);
        game.Click("OKButton");
        Await(game, () => SDKControler.getSDKControler().IsLoginSuccess);
        Assert.Equal(0, BlueDiamondManager.Instance.GetIsBlueVip());

        // The launcher has no login of its own here, so it orders with the login above.
        var opened = new List<ProcessStartInfo>();
        // Records what would be started and returns null, as no process exists.
        Application.Program.Start = info =>
        {
            opened.Add(info);
            return null;
        };
        new KestrelNimboSDK().Pay(Order);
        // The player sees the host first; the address is opened by the click on the button.
        Await(game, () => game.Read("HostText") == "127.0.0.1:7788");
        game.Step(1);
        game.Shot("pay-page");
        game.Click("OpenButton");
        Assert.Matches(@"/order/qrcode\?gkey=klmo&server_id=s501&uid=&money=6&product_name=Pearls&ext=\w+&callback_info=&sign=\w{32}$",
            Assert.Single(opened).FileName);
    }

    [Fact]
    public void A_hall_that_closes_ends_the_game_once_the_player_knows()
    {
        // A random name keeps simultaneous runs from meeting on the same pipe.
        var name = Guid.NewGuid().ToString("N")[..12];
        using var hall = new NamedPipeServerStream("QQGAME" + name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous);
        // Runs beside the test, which has to go on stepping the game. If the greeting is shorter
        // than 36 bytes, the read throws, and the wait below never succeeds.
        var greeted = System.Threading.Tasks.Task.Run(async () =>
        {
            await hall.WaitForConnectionAsync();
            await hall.ReadExactlyAsync(new byte[36]);
        });
        using var game = Start("QQGame", _ =>
        {
            KilnSettings.Current.Pc.Hall.Link = HallLink.Pipe;
            return [$"ID=ash,Key=open-key,PROCPARA={name}"];
        });
        Await(game, () => greeted.IsCompletedSuccessfully && SDKControler.getSDKControler().IsLoginSuccess);
        game.ExpectErrors("管道由大厅侧断开");
        // Disposing the server's end is how the hall closes here.
        hall.Dispose();
        Await(game, () => game.Sees("大厅连接已断开"));
        game.Step(1);
        game.Click("OKButton");
        // The game ends after the player has confirmed the message.
        Assert.True(Game.Instance.ForceQuitGame && Application.Current.HasEnded);
    }

    [Fact]
    public async System.Threading.Tasks.Task The_program_takes_a_halls_arguments_and_ends_without_them()
    {
        var settings = KilnSettings.Load(PackedWorld.SettingsFile);
        settings.Chat = new ChatSettings();
        settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = PackedWorld.Folder };
        await using var server = await SampleServer.Start(settings);
        ComputerEdition.Use(settings, "QQGame", server);
        var file = Path.Join(_folder, KilnSettings.FileName);
        // Written after ComputerEdition.Use has changed the settings, because the separate program
        // knows them only from this file.
        File.WriteAllText(file, JsonConvert.SerializeObject(settings));

        const string refusal = "not started by the hall";
        // A key without an id is not enough for a start from the hall, and the program still ends
        // with code 0.
        Assert.Contains(Run("None", "key=open-key"), line => line.Contains(refusal));
        var lines = Run("UIQuickLoginWindow", "id=ash", "key=open-key", "port=" + new Uri(server.WebAddress).Port);
        Assert.DoesNotContain(lines, line => line.Contains("Error") || line.Contains("Exception") || line.Contains("open-key"));

        string[] Run(string until, params string[] launch)
        {
            using var program = new ScreenProgram(
                "Kiln.Desktop",
                ["--settings", file, .. launch, "--world", PackedWorld.Folder, "--player", Path.Join(_folder, "player"), "--until", until], []);
            // Waits for the end before reading the lines, so the output is complete.
            Assert.Equal(0, program.WaitForEnd());
            return program.Lines;
        }
    }

    /// <summary>Waits in real time, since the edition's services do not follow the game's clock.</summary>
    private static void Await(WorldGame game, Func<bool> done)
    {
        // Asks before stepping, so a condition already met costs no step. The short sleep leaves
        // the services time to answer, and 120 seconds without success fail the test.
        for (var waited = Stopwatch.StartNew(); !done(); Thread.Sleep(2))
        {
            Assert.True(waited.Elapsed < TimeSpan.FromSeconds(120));
            game.Step();
        }
    }

    private void Remember(string text, string stack, LogKind kind, bool fromMainThread) => _log.Enqueue(text);

    private WorldGame Start(string channel, Func<SampleServer, string[]> launch) => WorldGame.Start(new WorldOptions
    {
        BeforeStart = server =>
        {
            // Comes before launch, so a test's callback can still change the settings, as the one
            // for the pipe does.
            ComputerEdition.Use(KilnSettings.Current, channel, server);
            Application.Program.Arguments = ["program", .. launch(server)];
        },
    });
}
