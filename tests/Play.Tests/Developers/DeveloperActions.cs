using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.Developers;

/// <summary>Steps of a developer who uses the console and the debug window.</summary>
internal static class DeveloperActions
{
    public static WorldOptions WithTools { get; } = new() { DeveloperTools = true };

    public static DebugUI TheConsole => MainGame.DebugUI!;

    /// <summary>Types a line into the open console, and leaves time for the server's answer.</summary>
    public static void Enter(this WorldGame game, string line)
    {
        game.Type(line);
        game.Press(KeyCode.Return);
        game.Step(0.2f);
    }

    /// <summary>Runs a line without the console's field.</summary>
    public static void Run(this WorldGame game, string line)
    {
        TheConsole.ProcessCommand(line);
        game.Step(0.2f);
    }

    /// <summary>Clicks a button of the console, found by its text.</summary>
    public static void ClickGui(this WorldGame game, string text) =>
        game.Click(game.ScreenPointOf(
            WorldGame.Shown<Label>().Single(label => label.Text == text && label.Transform.Root.Name == "Gui").SceneObject));

    /// <summary>Shows or hides the debug window.</summary>
    public static void SlideWindow(this WorldGame game)
    {
        game.StepUntil(() => DebugWindow.Instance.IsAlive(), "has the debug window");
        game.Click($"{DebugWindow.Instance!.Name}/Panel/Button");
    }

    /// <summary>Shows the hidden debug window with one of its five panels.</summary>
    public static void OpenPanel(this WorldGame game, int number)
    {
        game.SlideWindow();
        game.Click($"Toggle{number}");
    }
}
