/*
 * Plays the first start of the packed sample world against a local server and judges the 99th
 * percentile of its frame times. Run owns the served world and takes it down after Measure has
 * closed the application. Play steps the game until two seconds after it reports that it is
 * initialised, and leaves out frames that load tables or change the scene.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Protocol;
using zpatch;
using zr;

namespace Kiln.Bench;

/// <summary>Measures whether the picture keeps moving during the sample world's first start. Nothing is drawn.</summary>
internal sealed class StartupFramesBench : BenchGroup
{
    private static readonly TimeSpan _afterStart = TimeSpan.FromSeconds(2);

    public override void Run()
    {
        ClassRegistry.AddAssembly(typeof(ZPatchManager).Assembly);
        var served = new ServedWorld();
        try
        {
            Measure(served);
        }
        finally
        {
            // Waits for the server to stop and its folder to be deleted, whether or not the
            // measurement succeeded.
            served.DisposeAsync().AsTask().Wait();
        }
    }

    private void Measure(ServedWorld served)
    {
        // The settings are set before the application exists, so its start-up already sees this
        // server's addresses.
        KilnSettings.Current = served.Settings;
        WarmUp.Start();
        using var app = new Application(new ApplicationOptions { ProgramFolder = served.World, StorageFolder = served.Player });
        Application.Scenes.Load("Startup");
        var frames = Play(app);
        frames.Sort();
        TimeAtMost(33, frames[frames.Count * 99 / 100], "ms", $"99 % of {frames.Count} frames from the first start to the login, tables and new scenes aside");
    }

    /// <summary>Frame times in milliseconds, without the frames that load tables or change the scene.</summary>
    private static List<double> Play(Application app)
    {
        var frames = new List<double>();
        var playing = new Stopwatch();
        while (playing.Elapsed < _afterStart)
        {
            // Noted before the step, because the step itself may change the scene or finish the
            // tables.
            var (scene, hadTables) = (Application.Scenes.Active, DBManager.Instance.IsLoadAllFinished);
            var start = Stopwatch.GetTimestamp();
            app.Step(0.008f);
            var length = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // A frame counts as loading from the moment the table bundle exists until the tables
            // were finished both before and after the step. The frame in which they finish is
            // therefore left out too.
            var loadsTables = DBManager.Instance.DBBundle is not null && !(hadTables && DBManager.Instance.IsLoadAllFinished);
            if (scene == Application.Scenes.Active && !loadsTables)
                frames.Add(length);
            Thread.Sleep(5);
            // The stopwatch stands at zero until the game is initialised, so the loop cannot end
            // earlier. Starting it again later changes nothing.
            if (Game.Instance.mIsInited)
                playing.Start();
        }
        return frames;
    }
}
