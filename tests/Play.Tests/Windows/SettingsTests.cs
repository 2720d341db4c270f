using Hearth;
using Kiln.Gallery;
using Kiln.Protocol;
using Xunit;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>The settings window with everything behind it: scripts, texts, sounds; no screen.</summary>
public sealed class SettingsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-settings-").FullName;
    private readonly Application _app;

    public SettingsTests()
    {
        KilnSettings.Current = KilnSettings.Load(PackedWorld.SettingsFile);
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
        _app = new Application(new ApplicationOptions { ProgramFolder = PackedWorld.Folder, StorageFolder = _folder });
        var start = new SceneObject("Start") { KeptAcrossScenes = true }.AddComponent<Host>().StartRoutine(WindowGame.Start(PackedWorld.Folder))!;
        StepUntil(() => !start.Running);
        UIManager.Instance.ShowSysWindow("UISettingMainWindow");
        StepUntil(() => UIManager.Instance.GetWindow("UISettingMainWindow") is not null);
    }

    private static UIBaseWindow Window => UIManager.Instance.GetWindow("UISettingMainWindow")!;

    public void Dispose()
    {
        Singletons.ResetAll();
        _app.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Each_control_has_its_click()
    {
        foreach (var (control, click) in (ReadOnlySpan<(string, string)>)[("CloseButton", "close"), ("SizeChoice", "tap"), ("MuteCheck", "tick")])
        {
            var target = Window.FindChild<Selectable>(control)!;
            SceneObject.FindFirst<UIInputEvent>()!.OnSelectUI(target);
            StepUntil(() => target.GetComponent<UIPlaySound>()?.audioClip is not null);
            Assert.Equal(click, target.GetComponent<UIPlaySound>()!.audioClip!.Name);
        }
    }

    [Fact]
    public void Choices_count_at_once()
    {
        Window.FindChild<Slider>("VolumeSlider")!.Value = 0.25f;
        Window.FindChild<Toggle>("MuteCheck")!.IsOn = true;
        Window.FindChild<Dropdown>("SizeChoice")!.Value = 1;
        Assert.Equal((0.25f, true, (1600, 900)), (WUITools.soundVolume, WUITools.Mute, Application.Screen.WantedWindow));

        var title = Window.FindChild("Title")!.Transform.Find("Text")!.GetComponent<Label>()!;
        var language = Window.FindChild<Dropdown>("LanguageChoice")!;
        Assert.Equal("Settings", title.Text);
        language.Value = 1;
        Assert.Equal("설정", title.Text);
        language.Value = 0;
        Assert.Equal("Settings", title.Text);
    }

    private void StepUntil(Func<bool> done)
    {
        var deadline = DateTime.UtcNow.AddSeconds(30);
        while (!done())
        {
            Assert.True(DateTime.UtcNow < deadline);
            Thread.Sleep(1);
            _app.Step(0.01f);
        }
    }

    private sealed class Host : Behaviour;
}
