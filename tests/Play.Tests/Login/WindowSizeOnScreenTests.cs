namespace Kiln.Play.Tests.Login;

/// <summary>The size of the real window on a small screen.</summary>
public sealed class WindowSizeOnScreenTests : OnScreenTest
{
    [Fact]
    public void A_window_from_a_larger_screen_is_seen_as_a_whole()
    {
        var files = Directory.CreateDirectory(Path.Join(PlayerFolder, "files"));
        File.WriteAllText(Path.Join(files.FullName, "preferences.json"), """{ "Texts": { "WindowSize": "1920x1080" } }""");
        using var game = StartGame([]);
        SeeAccountQuestion();
    }
}
