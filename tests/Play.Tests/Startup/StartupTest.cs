/*
 * Gives each test a temporary folder, a sample server, a BadLine in front of it and settings that
 * send the client's update requests through that line. InitializeAsync prepares these; the test
 * then publishes World, calls StartProgram and moves the program on with Update or StepUntil,
 * which also answers its questions. AssertWhole closes the program and compares the disk with the
 * published world. The current settings and the singletons are shared by the whole process, so
 * EndProgram resets the singletons between starts.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using KilnFirstPass;
using zpatch;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>Gives tests the client's start-up scene, with the real update service behind a line that may be bad.</summary>
public abstract class StartupTest : IAsyncLifetime
{
    /// <summary>
    /// Real time allowed for a single StepUntil, however much game time passes in it.
    /// </summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(120);

    /// <summary>
    /// Null while no program is open.
    /// </summary>
    private Application? _app;
    private SampleServer _server = null!;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("kiln-startup-").FullName;

    internal SmallWorld World { get; private set; } = null!;

    internal BadLine Line { get; private set; } = null!;

    protected KilnSettings Settings { get; private set; } = null!;

    /// <summary>Where downloads go.</summary>
    protected string Player => Path.Join(Folder, "player", "Resource");

    protected Application App => _app!;

    /// <summary>What the player was asked, in order.</summary>
    protected List<string> Questions { get; } = [];

    /// <summary>Runs when a question appears, before the player agrees.</summary>
    protected Action? OnQuestion { get; set; }

    public async ValueTask InitializeAsync()
    {
        World = new SmallWorld(Folder);
        Settings = KilnSettings.Load(PackedWorld.SettingsFile);
        Settings.Chat = new ChatSettings();
        // The server starts on a folder that is still unpublished, so a test can publish or
        // replace its world while the server runs.
        Settings.Server = new ServerSettings { DataFolder = Path.Join(Folder, "server"), WorldFolder = World.Published };
        Settings.Session = new SessionSettings { DownloadRetrySeconds = 0.02f };
        // The line needs the server's address and the settings below need the line's, which fixes
        // this order.
        _server = await SampleServer.Start(Settings);
        Line = await BadLine.Start(_server.WebAddress);
        Settings.Platform.UpdateCheckAddress = Line.Address + "/v1/updateCheck";
        Settings.ControlServer.Hosts["CHINA"] = $"http://{Line.Address}/";
        KilnSettings.Current = Settings;
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
    }

    public async ValueTask DisposeAsync()
    {
        // The program goes before the line and the server it talks to. The folder goes last,
        // because the program and the server keep their data in it.
        EndProgram();
        await Line.DisposeAsync();
        await _server.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <param name="region">A region other than the sample world's.</param>
    protected void StartProgram(RegionType? region = null)
    {
        OpenProgram(region);
        Application.Scenes.Load("Startup");
    }

    /// <summary>Starts the program without a scene.</summary>
    protected void OpenProgram(RegionType? region = null)
    {
        var program = region is null ? PackedWorld.Folder : ProgramFor(region.Value);
        _app = new Application(new ApplicationOptions { ProgramFolder = program, StorageFolder = Path.Join(Folder, "player") });
    }

    /// <summary>
    /// May be called when no program is open, as happens when DisposeAsync follows AssertWhole.
    /// Without the reset, the next start would meet the managers of the last one.
    /// </summary>
    protected void EndProgram()
    {
        Singletons.ResetAll();
        _app?.Dispose();
        _app = null;
    }

    /// <summary>Acts as a player who agrees to everything, until the base is complete.</summary>
    protected void Update() =>
        StepUntil(() => ZPatchManager.Instance is { IsBinPatch: false, State: EPatchState.Ready } patcher && patcher.IsPatchDownloaded(0));

    /// <summary>
    /// Steps at least once before it looks at the condition, even if that already holds.
    /// </summary>
    protected void StepUntil(Func<bool> done)
    {
        var time = Stopwatch.StartNew();
        do
        {
            if (time.Elapsed > _patience)
                throw new TimeoutException($"after the questions: {string.Join(" | ", Questions)}");
            // Gives downloads and other work outside the steps a moment of real time; each step
            // then counts as 0.02 seconds of game time.
            Thread.Sleep(1);
            App.Step(0.02f);
            if (NewInitSceneLoader.Instance?.MessageBoxUI is { } box && box.IsAlive() && box.SceneObject.ActiveInHierarchy)
                Agree(box);
        }
        while (!done());
    }

    /// <summary>Asserts that every file of the base is complete, and that only complete files are recorded.</summary>
    protected void AssertWhole()
    {
        // Compares with what is published now, so after a change the new world is the measure.
        foreach (var (name, bytes) in World.BaseFiles())
            Assert.Equal(bytes, File.ReadAllBytes(Path.Join(Player, name)));
        // AssertRecord opens an application of its own on the same storage folder, so this one has
        // to be closed first.
        EndProgram();
        AssertRecord();
    }

    protected void AssertRecord()
    {
        using var app = new Application(new ApplicationOptions { ProgramFolder = PackedWorld.Folder, StorageFolder = Path.Join(Folder, "player") });
        var record = new SDDownloadedFilesInfo();
        record.Init();
        // Packs are deleted once they are unpacked, so their entries have no file to compare with.
        foreach (var file in record.AllDownloadedFiles.Values.Where(file => !file.FileName.EndsWith(".bin")))
            Assert.Equal(file.FileMD5, HashHelper.ComputeMD5(Path.Join(Player, file.FileName)));
        // Any other folder here would mean that something was written outside the player's folder.
        Assert.Equal(["player"], Directory.GetDirectories(Folder).Select(Path.GetFileName).Except(["content", "published", "server", "program"]));
    }

    /// <summary>Links the built-in resources, with another region in their configuration.</summary>
    private string ProgramFor(RegionType region)
    {
        var program = Path.Join(Folder, "program");
        var resources = Directory.CreateDirectory(Path.Join(program, "Hearth", "Resources")).FullName;
        foreach (var entry in Directory.GetFileSystemEntries(Path.Join(PackedWorld.Folder, "Hearth", "Resources")))
        {
            // Entries that exist are skipped, so a second start can use the same folder. Localize
            // is not linked, because the file written below would otherwise land in the resources
            // that all tests share.
            if (Path.GetFileName(entry) != "Localize" && !Path.Exists(Path.Join(resources, Path.GetFileName(entry))))
                File.CreateSymbolicLink(Path.Join(resources, Path.GetFileName(entry)), entry);
        }
        Directory.CreateDirectory(Path.Join(resources, "Localize"));
        File.WriteAllText(Path.Join(resources, "Localize", "localize_config.txt"), $$"""{ "region": "{{region}}", "language": "ENGLISH" }""");
        return program;
    }

    private void Agree(MessageBoxUI box)
    {
        // The question is added first, so OnQuestion can count it, and OK is clicked last, so the
        // handler can still change what the answer meets.
        Questions.Add(box.message.Text);
        OnQuestion?.Invoke();
        box.OnClickOk();
    }
}
