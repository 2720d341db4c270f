namespace Kiln.Play.Tests.Windows;

/// <summary>The sample's windows under a real mouse. Places are those of a screen of 1280 x 720.</summary>
public sealed class WindowsTests : IDisposable
{
    private const string Board = "UINoticeBoardWindow";
    private const string Settings = "UISettingMainWindow";

    /// <summary>A second click would bring further lines, so it comes only when the first one must have been lost.</summary>
    private static readonly TimeSpan _retry = TimeSpan.FromSeconds(30);

    private readonly VirtualScreen _screen = new();
    private readonly ScreenProgram _program;

    /// <summary>Number of lines that have been waited for already.</summary>
    private int _read;

    public WindowsTests()
    {
        _program = _screen.Run(
            "Kiln.Gallery", "--world", PackedWorld.Folder, "--settings", PackedWorld.SettingsFile, "--size", $"{_screen.Width}x{_screen.Height}");
        Expect("ready");
    }

    public void Dispose()
    {
        _program.Dispose();
        _screen.Dispose();
    }

    [Fact]
    public void Windows_open_stack_block_close_and_open_again()
    {
        Click(80, 103, "shown " + Board);
        // Another system's window takes the board's place, and gives it back.
        Click(80, 47, "closed " + Board, "shown " + Settings);
        Click(922, 360 - SettingsHeight() / 2 + 37, "closed " + Settings, "closed " + Settings, "shown " + Board);

        // This box wants an answer: neither the window below it nor the ground can be reached.
        Click(80, 215, "shown UINotice2Window");
        Click(1082, 109);
        Click(80, 47);
        Click(640, 403, "answered OK");

        Click(1082, 109, "closed " + Board, "closed " + Board);
        Click(80, 103, "shown " + Board);
        Assert.DoesNotContain(_program.Lines.SkipWhile(line => line != "ready"), line => line.Contains("Error"));
    }

    [Fact]
    public void The_board_scrolls_and_shows_what_is_chosen()
    {
        Click(80, 103, "shown " + Board);
        _screen.WaitFor(() => IsChosen(400, 248), "the first notice is not chosen");
        _screen.MoveTo(400, 400);
        // To the very end, where the last notice lies at the lower edge of the list.
        _screen.Wheel(60);
        _screen.WaitFor(() => !IsChosen(400, 248), "the list does not scroll");
        _screen.Repeat(() => _screen.Click(400, 590), () => IsChosen(400, 590), "the last notice is not chosen");
        _screen.Repeat(() => _screen.Click(800, 180), () => IsChosen(400, 248), "the first warning is not chosen");
    }

    /// <summary>The background of the chosen line is warmer than that of the others.</summary>
    private bool IsChosen(float x, float y)
    {
        var ground = _screen.ColorAt(x + 165, y + 10);
        return ground.R - ground.B > 38;
    }

    /// <summary>The window grows with each option, and its close button moves up.</summary>
    private static float SettingsHeight()
    {
        var template = File.ReadAllText(Path.Join(PackedWorld.Content, $"Assets/Res/L_UI/Widget/Preset/{Settings}.template.json"));
        return (float)Newtonsoft.Json.Linq.JObject.Parse(template).SelectToken("parts.Panel.rect.size[1]")!;
    }

    /// <summary>Clicks, and waits until the program has written these lines, in that order and no others.</summary>
    /// <remarks>A system's window reports its closing twice: once for the window and once for the system.</remarks>
    private void Click(float x, float y, params string[] lines)
    {
        if (lines.Length == 0)
            _screen.Click(x, y);
        else
            _screen.Repeat(() => _screen.Click(x, y), () => WindowLines().Length > _read || _program.HasEnded, $"never \"{lines[0]}\"", _retry);
        foreach (var line in lines)
            Expect(line);
    }

    private void Expect(string line)
    {
        _screen.WaitFor(() => WindowLines().Length > _read || _program.HasEnded, $"never \"{line}\"");
        Assert.False(_program.HasEnded, string.Join("\n", _program.Lines));
        Assert.Equal(line, WindowLines()[_read]);
        _read++;
    }

    /// <summary>Lines about windows, without the game's log.</summary>
    private string[] WindowLines() =>
        [.. _program.Lines.Where(line => line.Split(' ')[0] is "ready" or "shown" or "closed" or "answered")];
}
