/*
 * Packs the sample content, serves it from a local server and plays the game's first start without
 * drawing, to judge the 99th percentile of its frame times. Measure prepares everything in order:
 * world, settings, server, then the application that loads the start-up scene. Play collects the
 * frame times until two seconds after the game reports that it is initialised. The server's data
 * and the player's files lie in a temporary folder, while the packed world stays in the
 * repository's artifacts.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Packer;
using zpatch;
using zr;

namespace Kiln.Bench;

/// <summary>The sample world's own first start, without drawing: does the picture keep moving?</summary>
internal sealed class StartupFramesBench : BenchGroup
{
    /// <summary>
    /// Counted from the moment the game is initialised, not from the first frame.
    /// </summary>
    private static readonly TimeSpan s_afterStart = TimeSpan.FromSeconds(2);

    public override void Run()
    {
        ClassRegistry.AddAssembly(typeof(ZPatchManager).Assembly);
        var folder = Directory.CreateTempSubdirectory("kiln-bench-").FullName;
        try
        {
            // Measure has closed the application and then the server by the time this returns, so
            // nothing of theirs is still running when the folder is deleted.
            Measure(folder).GetAwaiter().GetResult();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private async System.Threading.Tasks.Task Measure(string folder)
    {
        var repository = FindRepository();
        var world = Path.Join(repository, "artifacts", "world");
        new PackRun(Path.Join(repository, "sample", "Content"), world, TextWriter.Null).Run();
        var settings = KilnSettings.Load(Path.Join(repository, KilnSettings.FileName));
        settings.Server = new ServerSettings { DataFolder = Path.Join(folder, "server"), WorldFolder = world };
        await using var server = await SampleServer.Start(settings);
        // Both addresses come from the running server, so they can be filled in only after it has
        // started and must be set before the application is created.
        settings.Platform.UpdateCheckAddress = server.WebAddress + "v1/updateCheck";
        settings.ControlServer.Hosts["CHINA"] = server.WebAddress;
        KilnSettings.Current = settings;

        using var app = new Application(new ApplicationOptions { ProgramFolder = world, StorageFolder = Path.Join(folder, "player") });
        Application.Scenes.Load("Startup");
        var frames = Play(app);
        frames.Sort();
        // Takes the frame at 99 % of the sorted list. Of 500 frames that is index 495, so the four
        // longest may exceed the limit.
        AtMost(33, frames[frames.Count * 99 / 100], "ms", $"99 % of {frames.Count} frames from the first start to the login, tables and new scenes aside");
    }

    /// <summary>Lengths of the frames in milliseconds.</summary>
    private static List<double> Play(Application app)
    {
        var frames = new List<double>();
        var playing = new Stopwatch();
        while (playing.Elapsed < s_afterStart)
        {
            // The state before the step is kept to tell whether this very step changed the scene
            // or finished the tables.
            var (scene, hadTables) = (Application.Scenes.Active, DBManager.Instance.IsLoadAllFinished);
            var start = Stopwatch.GetTimestamp();
            app.Step(0.008f);
            var length = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // True once the table bundle exists, unless the tables were finished before the step
            // and still are. The step that completes them thus counts as loading.
            var loadsTables = DBManager.Instance.DBBundle is not null && !(hadTables && DBManager.Instance.IsLoadAllFinished);
            if (scene == Application.Scenes.Active && !loadsTables)
                frames.Add(length);
            // The pause leaves time for background work and the server between frames, and lies
            // outside the measured length.
            Thread.Sleep(5);
            // Until this first runs the elapsed time is zero, which keeps the loop going through
            // the whole start. Repeated calls have no effect.
            if (Game.Instance.mIsInited)
                playing.Start();
        }
        return frames;
    }

    /// <summary>
    /// Climbs from the program's folder until one contains the solution file. Above the root there
    /// is no parent, and the search ends with an exception.
    /// </summary>
    private static string FindRepository()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Join(folder, "Kiln.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the bench does not lie in the repository");
        return folder;
    }
}
