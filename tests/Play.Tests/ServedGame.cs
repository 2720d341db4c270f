/*
 * Runs the game's classes and the sample server in one process for tests that need a real session
 * but no window. InitializeAsync writes the settings, starts the server, couples both sides
 * through Lockstep, creates the Application and finally calls StartGame of the derived class. From
 * then on time passes through StepUntil, and DisposeAsync takes everything down again.
 */
using System.Collections;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Play.Tests;

/// <summary>Gives tests the game's own classes with the sample's tables, and the real sample server in the same process, without a screen.</summary>
public abstract class ServedGame : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-served-").FullName;
    private Application _app = null!;

    protected SampleServer Server { get; private set; } = null!;

    /// <summary>Keeps client and server on one clock, which only steps move.</summary>
    protected Lockstep Lockstep { get; private set; } = null!;

    protected static KilnSettings Settings => KilnSettings.Current;

    /// <summary>
    /// The order matters: the server reads these settings, its web address is known only once it
    /// runs, and StartGame may count on Server, Lockstep and the application being there.
    /// </summary>
    public async ValueTask InitializeAsync()
    {
        var settings = KilnSettings.Load(PackedWorld.SettingsFile);
        settings.Chat = new ChatSettings();
        settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = PackedWorld.Folder };
        settings.Session = new SessionSettings { RetrySeconds = 0.3f };
        KilnSettings.Current = settings;
        Server = await SampleServer.Start(settings);
        Lockstep = new Lockstep(Server);
        settings.ControlServer.Hosts["CHINA"] = Server.WebAddress;
        settings.Platform.UpdateCheckAddress = Server.WebAddress + "v1/updateCheck";
        _app = new Application(new ApplicationOptions { ProgramFolder = PackedWorld.Folder, StorageFolder = _folder });
        StartGame();
    }

    /// <summary>
    /// The folder goes last, since both the application's storage and the server's data lie in it.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        Singletons.ResetAll();
        _app.Dispose();
        Lockstep.Dispose();
        await Server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    protected abstract void StartGame();

    /// <summary>
    /// Checks the condition before the first step. Each turn sleeps 5 ms and moves the clock by
    /// 0.005; the limit of 120 seconds is real time, so a condition that never comes true fails the
    /// test with its description.
    /// </summary>
    protected void StepUntil(Func<bool> done, string what)
    {
        var deadline = DateTime.UtcNow.AddSeconds(120);
        while (!done())
        {
            Assert.True(DateTime.UtcNow < deadline, "never " + what);
            Thread.Sleep(5);
            Lockstep.Step(0.005f, () => _app.Step(0.005f));
        }
    }

    /// <summary>Loads the tables for a game that does not begin with the first scene.</summary>
    protected static void LoadTables()
    {
        DBTableManager.Instance.Init();
        // Runs nested coroutines to their end at once. When a step yields another IEnumerator,
        // that one is pushed and finished before the outer one goes on; other yielded values are
        // passed over without waiting.
        var steps = new Stack<IEnumerator>([DBManager.Instance.Load()]);
        while (steps.TryPeek(out var step))
        {
            if (!step.MoveNext())
                steps.Pop();
            else if (step.Current is IEnumerator inner)
                steps.Push(inner);
        }
    }
}
