/*
 * Checks three sources of settings: constants from the ub_game table, the player's options in a
 * JSON file, and the profile that switches the review mode. Constants are converted when they are
 * requested, so one cell can be asked for in several forms. The options are saved and then read by
 * a new GlobalSettings, which stands for a restart. The profile is passed in as text, including
 * empty and unreadable text.
 */
using Kiln.Tests.Config;
using zr;

namespace Kiln.Tests.Core;

/// <summary>Constants, options and profiles that the session reads.</summary>
public class SessionOptionTests
{
    [Fact]
    public void Game_constants_are_read_in_the_requested_form()
    {
        using var world = new TableWorld("""
            ub_game(name TEXT, cvalue TEXT)
            SPEED|1.5
            LIST|[1,2,x,3]
            BRACES|{4,5}
            SWITCH|1
            """);
        // Text that does not fit the requested form gives 0, so 1.5 read as an integer is 0 and
        // not 1.
        Assert.Equal((1.5f, 0), (GameConstHelper.GetFloat("SPEED"), GameConstHelper.GetInt("SPEED")));
        // The part that is no number is left out, and the rest of the list is kept.
        Assert.Equal([1u, 2u, 3u], GameConstHelper.GetUintList("LIST"));
        Assert.Equal([4u, 5u], GameConstHelper.GetUintListByBrace("BRACES"));
        Assert.Empty(GameConstHelper.GetUintList("BRACES"));
        Assert.Equal((true, false), (GameConstHelper.IsOn("SWITCH"), GameConstHelper.IsOn("OPTIONAL")));
        Assert.Equal(("", ""), (GameConstHelper.GetString("NONE"), GameConstHelper.GetString("NONE")));
        // NONE was requested twice but is reported once, and asking whether the missing OPTIONAL
        // is on reports nothing.
        Assert.Equal(["Can not find game const value by key: NONE"], world.TakeErrors());
    }

    [Fact]
    public void Options_survive_a_restart_and_a_broken_file_is_replaced()
    {
        using var world = new TableWorld();
        var options = GlobalSettings.Instance;
        (options.SFXVolume, options.MaxPlayerCount, options.CameraShake) = (0.5f, 0, false);
        options.Save();
        var file = PQOSManager.getOSBridge().getGameResPath() + "player_config.json";
        Assert.Contains("\"SFXVolume\": \"0.5\"", File.ReadAllText(file));

        var again = new GlobalSettings();
        // The player count was set to 0 but is read as 1, its lower bound.
        Assert.Equal((0.5f, 1, false), (again.SFXVolume, again.MaxPlayerCount, again.CameraShake));

        File.WriteAllText(file, "[broken");
        // A file that cannot be parsed gives the default level 2, and the constructor itself
        // writes the defaults back, since Save is not called here.
        Assert.Equal(2, new GlobalSettings().GraphicLevel);
        Assert.Contains("\"GraphicLevel\": \"2\"", File.ReadAllText(file));
    }

    [Theory]
    [InlineData("""{ "open": 1, "server_url": "http://127.0.0.1/" }""", true, "http://127.0.0.1/")]
    [InlineData("""{ "open": 0, "server_url": "" }""", false, "")]
    [InlineData("", false, "")]
    [InlineData("not json", false, "")]
    public void The_review_mode_follows_its_profile(string profile, bool open, string server)
    {
        using var world = new TableWorld();
        var review = AuditManager.Instance;
        // The mode starts switched on, so a closed, empty or unreadable profile has to turn it off
        // actively.
        review.Open = true;
        review.AddShiledSId(5);
        review.ReadProfile(profile);
        // System 5 is on the list in all cases, but it counts as shielded just while the mode is
        // open.
        Assert.Equal((open, server, open), (review.Open, review.ServerUrl, review.ContainShieldSId(5)));
        List<uint> systems = [5, 7];
        review.FilterSystemWhenAudit(systems);
        Assert.Equal(open ? [7u] : [5u, 7u], systems);
    }
}
