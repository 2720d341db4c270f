/*
 * Starts the packed game in an Application of its own, without the WorldGame harness, and steps it
 * by hand. The test selects controls of the settings window and waits until each has received its
 * sound clip.
 */
using Hearth;
using Kiln.Gallery;
using Kiln.Protocol;
using Xunit;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>The sound of a tap, from the table over the loader to the control.</summary>
public sealed class ClickTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-clicks-").FullName;
    private readonly Application _app;

    public ClickTests()
    {
        // The settings and the registered classes are in place before the application is created
        // and the start routine runs.
        KilnSettings.Current = KilnSettings.Load(PackedWorld.SettingsFile);
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
        _app = new Application(new ApplicationOptions { ProgramFolder = PackedWorld.Folder, StorageFolder = _folder });
        var start = new SceneObject("Start") { KeptAcrossScenes = true }.AddComponent<Host>().StartRoutine(WindowGame.Start(PackedWorld.Folder))!;
        StepUntil(() => !start.Running);
    }

    public void Dispose()
    {
        // Singletons go first, while the application still exists; the folder goes last, once the
        // application that stores into it is disposed.
        Singletons.ResetAll();
        _app.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Each_control_has_its_click()
    {
        UIManager.Instance.ShowSysWindow("UISettingMainWindow");
        StepUntil(() => UIManager.Instance.GetWindow("UISettingMainWindow") is not null);
        var window = UIManager.Instance.GetWindow("UISettingMainWindow")!;
        foreach (var (control, click) in (ReadOnlySpan<(string, string)>)[("CloseButton", "close"), ("SizeChoice", "tap"), ("MuteCheck", "tick")])
        {
            var target = window.FindChild<Selectable>(control)!;
            // Calls the selection handler directly, so no pointer position is needed. The clip
            // arrives later, hence the wait.
            SceneObject.FindFirst<UIInputEvent>()!.OnSelectUI(target);
            StepUntil(() => target.GetComponent<UIPlaySound>()?.audioClip is not null);
            Assert.Equal(click, target.GetComponent<UIPlaySound>()!.audioClip!.Name);
        }
    }

    private void StepUntil(Func<bool> done)
    {
        // The limit is 30 seconds of real time, however much game time passes. Each turn sleeps
        // briefly and advances the game by 0.01; a condition that already holds costs no step.
        var deadline = DateTime.UtcNow.AddSeconds(30);
        while (!done())
        {
            Assert.True(DateTime.UtcNow < deadline);
            Thread.Sleep(1);
            _app.Step(0.01f);
        }
    }

    /// <summary>
    /// Empty on purpose: a routine needs a component to run on.
    /// </summary>
    private sealed class Host : Behaviour;
}
