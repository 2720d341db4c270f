/*
 * Runs the desktop program with settings or folders it cannot work with, and checks the single
 * line it prints before it ends with exit code 1. Each test puts its obstacle in place and calls
 * Refusal, which writes the settings, waits for the end and returns that line. Everything happens
 * in a temporary folder that Dispose deletes.
 */
using Kiln.Protocol;
using Newtonsoft.Json.Linq;

namespace Kiln.Play.Tests.Startup;

/// <summary>A start that cannot work ends with one line that says what to change, and the log of the run before it is kept.</summary>
public sealed class RefusedStartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-refused-").FullName;

    private string Player => Path.Join(_folder, "player");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The key has to exist in the settings file, or SelectToken finds nothing to replace. The
    /// value is JSON text, so a string needs its inner quotes.
    /// </summary>
    [Theory]
    [InlineData("Tables.ArchivePassword", "'not-the-password'")]
    [InlineData("Wire.ScrambleKey", "'short'")]
    [InlineData("Server", "null")]
    [InlineData("Server.MainPort", "70000")]
    public void A_setting_that_cannot_work_is_named(string key, string value) =>
        Assert.Contains(key, Refusal(PackedWorld.Folder, settings => settings.SelectToken(key)!.Replace(JToken.Parse(value))));

    [Fact]
    public void A_missing_world_is_named() => Assert.Contains("no world in " + _folder, Refusal(_folder));

    [Fact]
    public void A_player_folder_that_cannot_be_written_is_named()
    {
        File.WriteAllText(Player, "a file is in the way");
        Assert.Contains(Player + " cannot be written", Refusal(PackedWorld.Folder));
    }

    [Fact]
    public void A_player_folder_of_another_user_is_named()
    {
        // A folder in the file's place is refused as another user's file is.
        Directory.CreateDirectory(Path.Join(Player, "in-use"));
        Assert.Matches($"{Player} cannot be written.*--player", Refusal(PackedWorld.Folder));
    }

    [Fact]
    public void A_second_program_keeps_out_of_the_first_ones_folder()
    {
        Directory.CreateDirectory(Player);
        // Holds the file open without sharing, as a running program would, until the test ends.
        using var first = new FileStream(Path.Join(Player, "in-use"), FileMode.Create, FileAccess.Write, FileShare.None);
        Assert.Matches("already running.*--player", Refusal(PackedWorld.Folder));
    }

    [Fact]
    public void The_log_of_the_last_run_is_kept()
    {
        Directory.CreateDirectory(Player);
        File.WriteAllText(Path.Join(Player, "kiln.log"), "what went wrong");
        // The missing world is just a quick way to fail: even a refused start moves the old log
        // aside and begins a new one.
        Refusal(_folder);
        Assert.Equal("what went wrong", File.ReadAllText(Path.Join(Player, "kiln.last.log")));
        Assert.True(File.Exists(Path.Join(Player, "kiln.log")));
    }

    private string Refusal(string world, Action<JObject>? change = null)
    {
        var settings = JObject.Parse(File.ReadAllText(PackedWorld.SettingsFile));
        // Has to come before the change, which may put null in place of the whole Server section.
        settings["Server"]!["Program"] = "";
        change?.Invoke(settings);
        var file = Path.Join(_folder, KilnSettings.FileName);
        File.WriteAllText(file, settings.ToString());

        using var program = new ScreenProgram("Kiln.Desktop", ["--settings", file, "--world", world, "--player", Player, "--until", "None"], []);
        Assert.Equal(1, program.WaitForEnd());
        return Assert.Single(program.Lines);
    }
}
