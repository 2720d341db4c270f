/*
 * Follows UserPlayerPrefs from Init through the setters to Save, looking at the files it leaves on
 * disk. Values live in memory until Save, and the getters work even when Init returned false. The
 * tests differ in why Init fails, because that decides whether a later Save may write: a damaged
 * file is copied aside and replaced, while a locked file or a name outside the folder is left
 * untouched.
 */
using System.Globalization;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>Saved settings survive a restart and a hostile name; of a damaged file, a copy survives.</summary>
public sealed class PreferencesTests : GameTest
{
    private readonly UserPlayerPrefs _prefs = UserPlayerPrefs.Instance;

    private static string PathOf(string name) => PQOSManager.getOSBridge().getGameResPath() + name + ".json";

    [Fact]
    public void Values_survive_a_restart_and_read_the_same_in_every_culture()
    {
        var culture = CultureInfo.CurrentCulture;
        try
        {
            // German writes 0.5 with a comma, so a number formatted by the current culture would
            // not read back the same after the culture is restored.
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
            Assert.True(_prefs.Init("player_config"));
            Assert.Equal(2, _prefs.GetInt("GraphicLevel", 2));
            _prefs.SetInt("GraphicLevel", 3);
            _prefs.SetFloat("Volume", 0.5f);
            _prefs.SetString("Last", "2024-05-01T00:00:00");
            // Setting values does not create the file yet.
            Assert.False(File.Exists(PathOf("player_config")));
            _prefs.Save();
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }

        // Dropping the singletons stands for a restart: the next instance has to read its values
        // from the file.
        Singletons.ResetAll();
        var again = UserPlayerPrefs.Instance;
        Assert.True(again.Init("player_config"));
        Assert.Equal((3, 0.5f, "2024-05-01T00:00:00"), (again.GetInt("GraphicLevel", 2), again.GetFloat("Volume", 0), again.GetString("Last", "")));
    }

    [Theory]
    [InlineData("[1]")]
    [InlineData("{\"a\":")]
    [InlineData("")]
    public void A_damaged_file_counts_as_empty_and_is_kept_beside_the_new_one(string content)
    {
        File.WriteAllText(PathOf("options"), content);
        // False reports the damage, but the settings can still be used and saved.
        Assert.False(_prefs.Init("options"));
        Assert.Contains(PathOf("options"), Assert.Single(Errors));
        Assert.False(_prefs.Contain("a"));
        _prefs.SetInt("a", 1);
        _prefs.Save();
        Assert.Equal(content, File.ReadAllText(PathOf("options") + ".damaged"));
        // The file written by Save is whole again, so this second Init succeeds.
        Assert.True(_prefs.Init("options"));
    }

    [Fact]
    public void A_file_that_cannot_be_written_costs_only_a_line_in_the_log()
    {
        File.WriteAllText(PathOf("options"), "damaged");
        // Folders where the files would go.
        Directory.CreateDirectory(PathOf("options") + ".damaged");
        // A folder in each of these places makes writing a file there fail, both for the copy and
        // for the new settings.
        Directory.CreateDirectory(PathOf("options") + ".new");
        Assert.False(_prefs.Init("options"));
        _prefs.SetInt("a", 1);
        _prefs.Save();
        // The value stays readable in memory, and the failures end up as three logged errors
        // without an exception.
        Assert.Equal((1, 3), (_prefs.GetInt("a", 0), Errors.Count));
    }

    [Fact]
    public void A_file_that_another_program_holds_counts_as_empty_and_is_left_alone()
    {
        const string Content = """{"a":"1"}""";
        File.WriteAllText(PathOf("options"), Content);
        // FileShare.None makes the file unreadable for Init while it is open here.
        using (File.Open(PathOf("options"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.False(_prefs.Init("options"));
        _prefs.SetInt("a", 2);
        _prefs.Save();
        // The lock is gone by the time of Save, yet the file keeps its content, since values that
        // could not be read must not be overwritten.
        Assert.Equal((2, Content), (_prefs.GetInt("a", 0), File.ReadAllText(PathOf("options"))));
    }

    [Fact]
    public void A_name_that_leads_out_of_the_folder_touches_nothing()
    {
        var outside = PQOSManager.getOSBridge().getGameDocPath() + "other.json";
        File.WriteAllText(outside, """{"a":"1"}""");
        // The two dots would lead from the settings folder to the file written above.
        Assert.False(_prefs.Init("../other"));
        _prefs.SetString("a", "2");
        _prefs.Save();
        Assert.Equal("""{"a":"1"}""", File.ReadAllText(outside));
        Assert.Single(Errors);
    }

    [Fact]
    public void Values_that_are_not_numbers_read_as_the_default()
    {
        File.WriteAllText(PathOf("options"), """{"text":"abc","number":4,"none":null}""");
        _prefs.Init("options");
        _prefs.SetInt("long", 123456789);
        // Values are stored as texts, so the JSON number 4 does not count as one. The nine digits
        // set just before read as the default too.
        foreach (var key in new[] { "text", "number", "none", "long", "missing" })
            Assert.Equal(7, _prefs.GetInt(key, 7));
        // A key that exists but holds no text gives null, and the default is for missing keys.
        Assert.Null(_prefs.GetString("number", "x"));
        Assert.Equal("x", _prefs.GetString("missing", "x"));
    }

    [Fact]
    public void Instances_of_one_file_share_their_values()
    {
        // A second object, not the singleton, that opens the same name sees and changes the same
        // values without a Save.
        var other = new UserPlayerPrefs();
        _prefs.Init("shared");
        other.Init("shared");
        other.SetString("a", "b");
        Assert.Equal("b", _prefs.GetString("a", null));
    }
}
