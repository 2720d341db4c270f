/*
 * Operates the settings window through its controls, without a mouse. The constructor opens the
 * window for each test and waits until it is loaded, because Window is null before that. The tests
 * then set values directly on the controls and read the result from the game's options and the
 * application.
 */
using Hearth;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>The window in which players choose sound, size and language.</summary>
public sealed class SettingsTests : WindowGameTest
{
    private const string Name = "UISettingMainWindow";

    public SettingsTests()
    {
        // The list of sizes expected below belongs to a room of 1900 by 1000, so this is set
        // before the window opens.
        Application.Screen.Room = () => (1900, 1000);
        UIManager.Instance.ShowSysWindow(Name);
        StepUntil(() => UIManager.Instance.GetWindow(Name) is not null, "the settings do not open");
    }

    private static UIBaseWindow Window => UIManager.Instance.GetWindow(Name)!;

    [Fact]
    public void Each_control_has_its_own_sound()
    {
        foreach (var (control, click) in (ReadOnlySpan<(string, string)>)[("CloseButton", "close"), ("SizeChoice", "tap"), ("MuteCheck", "tick")])
        {
            var target = Window.FindChild<Selectable>(control)!;
            SceneObject.FindFirst<UIInputEvent>()!.OnSelectUI(target);
            // The clip may arrive some steps after the selection, so its name is read only once it
            // is there.
            StepUntil(() => target.GetComponent<UIPlaySound>()?.audioClip is not null, control + " has no sound");
            Assert.Equal(click, target.GetComponent<UIPlaySound>()!.audioClip!.Name);
        }
    }

    [Fact]
    public void Choices_take_effect_at_once()
    {
        Window.FindChild<Slider>("VolumeSlider")!.Value = 0.25f;
        Window.FindChild<Toggle>("MuteCheck")!.IsOn = true;
        var size = Window.FindChild<Dropdown>("SizeChoice")!;
        Assert.Equal(["1280 × 720", "1600 × 900", "Full screen"], size.Options.Select(option => option.Text));
        // Index 1 is the second option, so the wanted window becomes 1600 by 900.
        size.Value = 1;
        Assert.Equal((0.25f, true, (1600, 900)), (WUITools.soundVolume, WUITools.Mute, Application.Screen.WantedWindow));
    }

    [Fact]
    public void Another_language_restarts_the_game_even_before_the_login()
    {
        Window.FindChild<Dropdown>("LanguageChoice")!.Value = 1;
        StepUntil(() => UIManager.Instance.GetWindow("UINoticeWindow") is not null, "nobody asks");
        // The choice alone changes nothing; language and successor are set only after the OK
        // button.
        Assert.Equal(("", null), (PlayerOptions.Language, Application.Program.Successor));
        UIManager.Instance.GetWindow("UINoticeWindow")!.FindChild<Button>("OKButton")!.Clicked.Invoke();
        Assert.Equal("KOREAN", PlayerOptions.Language);
        Assert.NotNull(Application.Program.Successor);
    }
}
