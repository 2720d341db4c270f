/*
 * Checks the folders of an Application, the search for packaged files, and what preferences
 * survive from one run to the next. Each test has its own temporary folder, which Start uses both
 * as program folder and as storage folder. Starting an app, disposing it and starting another on
 * the same folder imitates separate runs. The static members of Application are read while such an
 * app is alive, whereas Folders.Find is given its folder directly.
 */
namespace Hearth.Tests.Platform;

/// <summary>Where files are stored, and which values are kept between runs.</summary>
public sealed class FoldersAndPreferencesTests : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("platform").FullName;

    public void Dispose() => Directory.Delete(_root, true);

    [Fact]
    public void The_program_folder_lies_above_the_data_folder_and_stored_files_end_in_files()
    {
        using var app = Start();

        // Cutting the seven characters of "/Hearth" off the data folder must leave the program
        // folder, written with forward slashes on every system.
        Assert.Equal(_root.Replace('\\', '/'), Application.Folders.Data[..^"/Hearth".Length]);
        Assert.EndsWith("/files", Application.Folders.Persistent);
    }

    [Fact]
    public void Packaged_files_are_found_in_any_letter_case_but_never_outside()
    {
        Directory.CreateDirectory(Path.Combine(_root, "Music/Village"));
        var file = Path.Combine(_root, "Music/Village/Theme.ogg");
        File.WriteAllText(file, "");

        // File.Exists shows that the result is spelled as on disk, which matters where file names
        // are case-sensitive.
        Assert.True(File.Exists(Folders.Find(_root, "music/VILLAGE/theme.OGG")));
        Assert.Null(Folders.Find(_root, "music/village"));
        Assert.True(File.Exists(Folders.Find(_root, @"Music\Village\Theme.ogg")));
        // This path leads back to a file that exists inside the folder, yet it is refused, so the
        // step upwards itself is what counts. The next line does the same with a backslash.
        Assert.Null(Folders.Find(Path.Combine(_root, "Music/Village"), "../Village/Theme.ogg"));
        Assert.Null(Folders.Find(Path.Combine(_root, "Music/Village"), @"..\Village/Theme.ogg"));
    }

    [Fact]
    public void Preferences_keep_their_kind_and_are_saved_on_quit()
    {
        using (var app = Start())
        {
            Application.Preferences.SetInt("count", 3);
            Application.Preferences.SetFloat("volume", 0.5f);
            // Plain JSON has no form for NaN, so this entry must not spoil the saving of the
            // others.
            Application.Preferences.SetFloat("nothing", float.NaN);
            Application.Preferences.SetText("name", "old");
            // A key holds one kind at a time: the number replaces the text, so GetText falls back
            // to "none" in the next run.
            Application.Preferences.SetFloat("name", 1);
            // Save is not called here, so the values have to reach the file by way of quitting.
            Application.Quit();
            app.Step(0.1f);
        }

        using (Start())
        {
            Assert.Equal(3, Application.Preferences.GetInt("count"));
            // A stored integer is not converted when a float is asked for; the given default comes
            // back.
            Assert.Equal(7, Application.Preferences.GetFloat("count", 7));
            Assert.Equal(0.5f, Application.Preferences.GetFloat("volume"));
            Assert.Equal("none", Application.Preferences.GetText("name", "none"));
        }
    }

    [Fact]
    public void Damaged_preferences_begin_anew()
    {
        Directory.CreateDirectory(Path.Combine(_root, "files"));
        // The JSON breaks off in the middle. Defaults are then used, and the damaged file is kept
        // under another name.
        File.WriteAllText(Path.Combine(_root, "files/preferences.json"), "{ \"Integers\": { \"a\": ");

        using var app = Start();

        Assert.Equal(5, Application.Preferences.GetInt("a", 5));
        Assert.True(File.Exists(Path.Combine(_root, "files/preferences.json.damaged")));
    }

    [Fact]
    public void Preferences_that_another_program_holds_are_not_written_over()
    {
        using (Start())
            SaveCount(3);
        // The file is locked before the second app starts and released only after that app is
        // disposed, so loading and saving both meet the lock. Taking the unreadable file for an
        // empty one and saving 4 would lose the 3.
        using (File.Open(Path.Combine(_root, "files/preferences.json"), FileMode.Open, FileAccess.Read, FileShare.None))
        using (Start())
            SaveCount(4);

        using var app = Start();

        Assert.Equal(3, Application.Preferences.GetInt("count"));

        static void SaveCount(int count)
        {
            Application.Preferences.SetInt("count", count);
            Application.Preferences.Save();
        }
    }

    private Application Start() => new(new ApplicationOptions { ProgramFolder = _root, StorageFolder = _root });
}
