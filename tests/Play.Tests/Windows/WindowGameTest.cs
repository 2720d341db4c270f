/*
 * Starts the sample's windows in an application of its own for each test and takes it down
 * afterwards. The constructor loads the settings and registers the classes before it creates the
 * application, then runs the start routine to its end. Time passes only in StepUntil, so derived
 * tests must call it for anything to load or change.
 */
using Hearth;
using Kiln.Gallery;
using Kiln.Protocol;
using zr;

namespace Kiln.Play.Tests.Windows;

/// <summary>Gives tests the sample's windows with their scripts, texts and sounds, but without a screen or a server.</summary>
public abstract class WindowGameTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-windows-").FullName;
    private readonly Application _app;

    protected WindowGameTest()
    {
        KilnSettings.Current = KilnSettings.Load(PackedWorld.SettingsFile);
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
        _app = new Application(new ApplicationOptions { ProgramFolder = PackedWorld.Folder, StorageFolder = _folder });
        var start = new SceneObject("Start") { KeptAcrossScenes = true }.AddComponent<Host>().StartRoutine(WindowGame.Start(PackedWorld.Folder))!;
        StepUntil(() => !start.Running, "the game never became ready");
    }

    public void Dispose()
    {
        // Singletons outlive the test object, so they are reset here; the folder goes last, when
        // the application has been disposed.
        Singletons.ResetAll();
        _app.Dispose();
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected void StepUntil(Func<bool> done, string problem)
    {
        // The limit is 120 seconds of real time, whereas each pass moves the game by 0.01 seconds.
        var deadline = DateTime.UtcNow.AddSeconds(120);
        while (!done())
        {
            Assert.True(DateTime.UtcNow < deadline, problem);
            Thread.Sleep(1);
            _app.Step(0.01f);
        }
    }

    private sealed class Host : Behaviour;
}
