using System.Diagnostics.CodeAnalysis;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Microsoft.Extensions.Logging;
using zr;
using Task = System.Threading.Tasks.Task;

namespace Kiln.Harness;

// Server and client start and stop separately; only their folders last from one run to the next.
public sealed partial class WorldGame
{
    /// <summary>Restarts the server, and steps until the client has reconnected by itself.</summary>
    public void RestartServer()
    {
        var before = Player;
        ReplaceServer();
        Game.Instance.ServerPort = Server.MainPort;
        StepUntil(() => IsInPlay && Player != before, "is back on the new server");
    }

    /// <summary>Restarts the server, which the client does not find before it knows the new port.</summary>
    /// <remarks>The new server has new ports, since another test may have taken the old ones.</remarks>
    public void ReplaceServer()
    {
        ExpectErrors("Disconnect to");
        var now = Server.Get<GameClock>().Now;
        CloseServer();
        OpenServer(now);
    }

    /// <summary>Ends the program without a logout, starts it again and enters with the same role.</summary>
    public void RestartClient()
    {
        var role = Game.Instance.LocalPlayerID.obj_idx;
        CloseClient();
        OpenClient();
        ComeToLogin();
        LogIn();
        Choose(role);
        EnterWorld();
        StepUntilInPlay();
    }

    /// <summary>Ends the program and starts it again, up to the login.</summary>
    public void Reopen()
    {
        CloseClient();
        OpenClient();
        ComeToLogin();
    }

    [MemberNotNull(nameof(Server), nameof(Lockstep))]
    private void OpenServer(long notBefore = 0)
    {
        var settings = KilnSettings.Current;
        Server = Task.Run(() => SampleServer.Start(settings)).GetAwaiter().GetResult();
        Server.Get<ILoggerFactory>().AddProvider(new ServerErrors(Remember));
        Lockstep = new Lockstep(Server, notBefore);
        Server.Get<Players>().Entered += player => Server.Get<GameMaster>().FinishGuides(player, except: _options.Guides);
        settings.ControlServer.Hosts["CHINA"] = Server.WebAddress;
        settings.Platform.StoreAddress = Server.WebAddress + "v1/store/pay";
        (settings.Chat.TranslateAddress, settings.Chat.Voice["CHINA"].Address) = (Server.WebAddress, Server.WebAddress + "voice/");
    }

    private void CloseServer()
    {
        Lockstep.Dispose();
        Task.Run(() => Server.DisposeAsync().AsTask()).Wait();
    }

    [MemberNotNull(nameof(_app))]
    private void OpenClient()
    {
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
        _app = new Application(new ApplicationOptions
        {
            Graphics = OpenScreen(),
            ProgramFolder = _options.WorldFolder,
            StorageFolder = _folder,
            Width = _options.Size.Width,
            Height = _options.Size.Height,
        });
        Application.Input.WheelPinches = true;
        Application.Assets.AwaitsWeb = _options.AwaitsWeb;

        // Seeded like the server's dice, so that a failed run can be repeated.
        Application.Random.Seed(1);
        Log.Written += Remember;
    }

    private void CloseClient()
    {
        _lines = [];
        Log.Written -= Remember;
        _app.Dispose();
        Singletons.ResetAll();
        _window?.Dispose();
    }
}
