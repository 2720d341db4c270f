/*
 * Times two windows of the sample game as they open again, and measures the time and memory that
 * scrolling a list of 10,000 entries takes. Run starts the game inside its own Application and
 * steps it until the start routine has ended; only then can OpenAgain and Scroll ask the window
 * manager for windows. All of them advance the same application by hand, one fixed frame at a
 * time. Whatever happens, the singletons, the application and its temporary storage folder are
 * cleared away at the end.
 */
using System.Numerics;
using Hearth;
using Kiln.Gallery;
using Kiln.Protocol;
using zr;
using zr.ui.wui;

namespace Kiln.Bench;

/// <summary>Measures reopening the sample's windows, and scrolling a long list. Nothing is drawn.</summary>
internal sealed class WindowsBench : BenchGroup
{
    private const string Settings = "UISettingMainWindow";
    private const string Board = "UINoticeBoardWindow";
    private const int Entries = 10_000;
    private const float Frame = 1 / 60f;

    private readonly string _storage = Directory.CreateTempSubdirectory("bench").FullName;
    private Application _app = null!;

    private static UIManager Windows => UIManager.Instance;

    public override void Run()
    {
        KilnSettings.Current = KilnSettings.Load(SampleWorld.SettingsFile);
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
        var world = SampleWorld.Pack();
        _app = new Application(new ApplicationOptions { ProgramFolder = world, StorageFolder = _storage });
        // With this on, each stepped frame also builds its draw lists, so the figures below
        // include that work.
        Application.Rendering.PreparesLists = true;
        try
        {
            var start = new SceneObject("Start") { KeptAcrossScenes = true }.AddComponent<Host>().StartRoutine(WindowGame.Start(world))!;
            StepUntil(() => !start.Running);
            OpenAgain(Settings);
            OpenAgain(Board);
            Scroll();
        }
        finally
        {
            // The order matters: the singletons go while the application still exists, and the
            // folder goes last because the application was given it as storage.
            Singletons.ResetAll();
            _app.Dispose();
            Directory.Delete(_storage, recursive: true);
        }
    }

    /// <summary>Measures opening a window again, including the frame in which it appears.</summary>
    private void OpenAgain(string name)
    {
        // The first opening stays outside the clock, so the cost of loading the window does not
        // count.
        Windows.ShowWindow(name);
        StepUntil(() => Windows.GetWindow(name) is not null);
        var seconds = double.MaxValue;
        for (var i = 0; i < 20; i++)
        {
            Windows.CloseWindow(name);
            _app.Step(Frame);
            // Only showing the window and the next frame are timed. Closing it and the frame after
            // that happen before the clock starts, so each of the 20 openings begins with a closed
            // window.
            seconds = Math.Min(seconds, BestSeconds(1, () =>
            {
                Windows.ShowWindow(name);
                _app.Step(Frame);
            }));
        }
        Windows.CloseWindow(name);
        TimeAtMost(2, seconds * 1000, "ms", $"{name} opens again, with its first frame");
    }

    private void Scroll()
    {
        Windows.ShowWindow(Board);
        _app.Step(Frame);
        var list = Windows.GetWindow(Board)!.FindChild<ScrollViewEx>("List")!;
        // The texts exist before the measurement, since joining strings in the callback would
        // count as bytes allocated by scrolling.
        var names = Enumerable.Range(0, Entries).Select(i => "Notice " + i).ToArray();
        list.LoopItemRefreshData = (cell, index) =>
        {
            cell.GetComponentInChildren<Label>()!.Text = names[index];
            return true;
        };
        list.dataCount = Entries;
        var content = list.GetComponent<ScrollView>()!.Content!;
        // Move only adds to the position, so the timed pass goes on where this one stopped. 600
        // frames of 36 units cover 21,600 units, or 300 entries, far from the end of the list.
        var allocated = Allocations.Allocated(() => Move(content, 600));
        var seconds = BestSeconds(1, () => Move(content, 600));
        AtMost(0, allocated, "bytes", $"600 frames of scrolling through {Entries:N0} entries");
        TimeAtMost(2, seconds / 600 * 1000, "ms", "such a frame");
    }

    /// <summary>Scrolls by half an entry per frame.</summary>
    private void Move(RectTransform content, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            content.AnchoredPosition += new Vector2(0, 36);
            _app.Step(Frame);
        }
    }

    private void StepUntil(Func<bool> done)
    {
        // Gives up after 2000 frames, about 33 seconds of game time. The short sleep leaves time
        // for work on other threads, and the condition is asked once more after the loop.
        for (var i = 0; i < 2000 && !done(); i++)
        {
            Thread.Sleep(1);
            _app.Step(Frame);
        }
        if (!done())
            throw new InvalidOperationException("the game never became ready");
    }

    private sealed class Host : Behaviour;
}
