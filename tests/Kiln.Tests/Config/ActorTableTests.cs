/*
 * Checks the readers for actors, looks, mounts, avatar parts, vocations and ranks of honour
 * against small tables written into each test. A test opens its own TableWorld, loads the reader
 * from it and then asks for rows that exist, rows with blank cells and rows that are missing.
 * Avatar parts are looked up through static methods, and the choice of model also depends on
 * global graphics and scene settings, so these must be in place before the question is asked.
 */
using Hearth;
using zr;

namespace Kiln.Tests.Config;

/// <summary>Actors, figures and the looks that players choose.</summary>
public class ActorTableTests
{
    [Fact]
    public void An_actor_reads_as_many_skills_as_its_row_counts_and_fills_in_defaults()
    {
        using var world = new TableWorld("""
            data_actor(id INT, skill_count INT, skill_idx_0 INT, skill_idx_1 INT, skill_idx_2 INT, cast_rate_0 INT, cast_rate_1 INT, cast_rate_2 INT, gravity INT, runspeed FLOAT, is_hide_shadow TEXT, attr_param TEXT)
            1|0|5|6|7|1|2|3||5.9||[{1,100},{2,50}]
            2|2|5|6|7|1|2|3|30|4|yes|7
            """);
        var actors = world.Load<DBActor>("data_actor");
        var plain = actors.GetData("1")!;
        // Row 1 counts 0 skills, so its filled skill cells are ignored and both arrays are null. A
        // blank gravity becomes 50 and a speed of 5.9 is cut to 5. The attr_param cell holds
        // either a list, which fills attr_des, or a plain number, as in row 2.
        Assert.True(plain is { skill_idx: null, cast_rate: null, gravity: 50, runspeed: 5, is_hide_shadow: false, attr_param: 0 });
        Assert.Equal([(1u, 100u), (2u, 50u)], plain.attr_des!.Select(item => (item.attr_id, item.attr_num)));

        var fighter = actors.GetData(2)!;
        Assert.True(fighter is { gravity: 30, is_hide_shadow: true, attr_param: 7, attr_des: null });
        // The count of 2 limits both arrays, so the third skill, 7, and the third rate, 3, are
        // left out.
        Assert.Equal([5u, 6u], fighter.skill_idx!);
        Assert.Equal(new byte[] { 1, 2 }, fighter.cast_rate!);
        Assert.Null(actors.GetData("nobody"));
    }

    /// <summary>
    /// Vocation 5 has no row of type 2 and falls back to the row of vocation 0. Type 3 has no such
    /// common row, so vocation 4 gets 0. The colour index starts at 0 for color_1; index 2 meets a
    /// blank cell and -1 is out of range, and both give 0.
    /// </summary>
    [Theory]
    [InlineData(2, -1, 5, 1, 0, 101)]
    [InlineData(2, -1, 5, 1, 2, 0)]
    [InlineData(2, -1, 5, 1, -1, 0)]
    [InlineData(3, 1, 2, 1, 1, 302)]
    [InlineData(3, 1, 4, 1, 0, 0)]
    public void Vocations_without_a_look_of_their_own_use_the_common_one(uint type, int style, uint vocation, uint gender, int colour, uint show)
    {
        // The csv_id joins type, style, vocation and gender, so 2_-1_0_1 is the common look of
        // type 2 for gender 1.
        using var world = new TableWorld("""
            data_vocation_show(csv_id TEXT, type INT, style INT, vocation INT, gender INT, color_1 INT, color_2 INT, color_3 INT, color_4 INT)
            2_-1_0_1|2|-1|0|1|0|101|0|102
            3_1_2_1|3|1|2|1|301|302||
            """);
        var looks = world.Load<DBVocationShow>("data_vocation_show");
        var choice = new DBVocationShow.ShowSelectInfo { Type = type, Style = style, Vocation = vocation, Gender = gender, ColorIdx = colour };
        Assert.Equal(show, looks.GetShowId(choice));
        Assert.Equal("3_1_2_1", looks.GetDataByShowId(302)!.Key);
        // A show id of 0 means no look, so it finds no row, although blank colour cells also read
        // as 0.
        Assert.Null(looks.GetDataByShowId(0));
    }

    [Fact]
    public void Riders_sit_where_the_column_of_their_action_says()
    {
        // The constant lists the columns to be read as mount actions. In a cell, the first group
        // is the rider's offset, and the second number of the optional second group is the rider's
        // own height.
        using var world = new TableWorld("""
            ub_game(name TEXT, cvalue TEXT)
            GAME_VOCATION_MOUNT_INFO_ROW_NAME|[ride_ram,ride_jar]

            data_vocation_mount_info(vocation INT, ride_ram TEXT, ride_jar TEXT)
            1|[[0,1.2,0.35];[0.9,1.8]]|[[0,2,0]]
            2||
            """);
        var mounts = world.Load<DBVocationMountInfo>("data_vocation_mount_info");
        Assert.Equal((new(0, 1.2f, 0.35f), 1.8f), (mounts.GetMountOffset(1, "ride_ram"), mounts.GetSelfHeightOnRiding(1, "ride_ram")));
        // Without a second group, the height is 0.
        Assert.Equal((new(0, 2, 0), 0f), (mounts.GetMountOffset(1, "ride_jar"), mounts.GetSelfHeightOnRiding(1, "ride_jar")));
        // A row with blank cells still exists and has an empty dictionary, whereas vocation 3 has
        // no row and gets a zero offset.
        Assert.Empty(mounts.GetVocationMountInfo(2)!.rider_self_height_dict);
        Assert.Equal(default, mounts.GetMountOffset(3, "ride_ram"));
    }

    /// <summary>
    /// Someone else's figure gets the low model even at level 4, and so does the player's own at
    /// level 1. For the player's own figure at level 4, the detailed model comes before the PBR
    /// one, which needs the born scene. Level 3 gives the plain model even there.
    /// </summary>
    [Theory]
    [InlineData(4, true, false, false, "clay")]
    [InlineData(4, true, false, true, "clay_pbr")]
    [InlineData(4, true, true, true, "clay_role")]
    [InlineData(3, true, false, true, "clay")]
    [InlineData(1, true, false, false, "clay_low")]
    [InlineData(4, false, true, true, "clay_low")]
    public void Figures_use_the_best_model_that_their_viewer_may_see(int level, bool isOwn, bool isDetailed, bool isBorn, string path)
    {
        using var world = new TableWorld("""
            avatar_part(id INT, path TEXT, low_path TEXT, high_path_create_role TEXT, high_path_pbr TEXT, part INT, is_show INT)
            1001|clay|clay_low|clay_role|clay_pbr|1|2
            1002|jug||||2|0
            """);
        world.Load<DBAvatarPart>("avatar_part");
        GlobalSettings.Instance.GraphicLevel = level;
        SceneHelp.Instance.CurSceneID = SceneHelp.Instance.BornInstanceId + (isBorn ? 0u : 1u);

        Assert.Equal(path, DBAvatarPart.GetAvatarPartData(1001)!.SuitablePath(isOwn, isDetailed));
        // The jug has no other models, so its plain path is the answer in every case.
        Assert.Equal("jug", DBAvatarPart.GetAvatarPartData(1002)!.SuitablePath(isOwn, isDetailed));
        // There is no row 100100. The answer comes from row 1001, as 100100/100=1001, with "_high"
        // added to its path. Row 1002 gives nothing when asked for in the same way.
        Assert.Equal("clay_high", DBAvatarPart.GetAvatarPartData(100100)!.path);
        Assert.Null(DBAvatarPart.GetAvatarPartData(100200));
        Assert.True(DBAvatarPart.IsFashion(1001) && !DBAvatarPart.IsFashion(1002));
    }

    [Fact]
    public void A_vocation_without_a_gender_is_for_boys()
    {
        using var world = new TableWorld("""
            vocation_info(vocation INT, sex TEXT, name TEXT, audios TEXT, animator_cull_mode TEXT)
            3||Potter|{a, b,,c}|
            0|0|Anybody||1
            """);
        var vocations = world.Load<DBVocationInfo>("vocation_info");
        // Drops what loading logged, so that the check for an empty log below covers only the two
        // successful lookups.
        world.TakeErrors();
        var potter = vocations.GetVocationInfo(3, SexType.BOY)!;
        // The texts are trimmed, and the gap between two commas stays as an empty entry, so the
        // later ones keep their index.
        Assert.Equal(["a", "b", "", "c"], potter.audios);
        Assert.Equal(AnimatorCulling.Completely, potter.animator_cull_mode);
        Assert.Equal("Anybody", vocations.GetVocationInfo(0, SexType.GIRL)!.name);
        Assert.Empty(world.TakeErrors());
        Assert.Null(vocations.GetVocationInfo(3, SexType.GIRL));
        // The key in the message is vocation and gender, so 3-2 is the missing row for a girl. A
        // failed lookup returns null and logs this.
        Assert.Equal(["VocationGenderPair error, ID: 3-2"], world.TakeErrors());
    }

    /// <summary>
    /// Six hex digits give red, green and blue with full alpha, and eight include the alpha. Seven
    /// digits have a wrong length, and "+1+1+1" has a right one but is not made of hex digits; both
    /// give white.
    /// </summary>
    [Theory]
    [InlineData("00FF0080", 0, 255, 0, 128)]
    [InlineData("112233", 17, 34, 51, 255)]
    [InlineData("1122334", 255, 255, 255, 255)]
    [InlineData("+1+1+1", 255, 255, 255, 255)]
    public void Ranks_of_honour_have_the_colour_of_their_quality(string constant, byte r, byte g, byte b, byte a)
    {
        // The 2 at the end of the colour constant is the rank's qual. The nested braces leave a
        // literal {0} in the text, which the rank's name later fills.
        using var world = new TableWorld($"""
            ub_game(name TEXT, cvalue TEXT)
            GAME_HONOR_QUAL_COLOR_2|{constant}
            GAME_HONOR_FORMAT_IN_HOST|<{"{0}"}>

            data_honor(id INT, name TEXT, need_pw INT, qual INT)
            5|Master of the kiln|100|2
            """);
        var ranks = world.Load<DBHonor>("data_honor");
        Assert.Equal((Color)new Color32(r, g, b, a), ranks.GetHonorColor(5));
        Assert.Equal(Color.White, ranks.GetHonorColor(6));
        // An unknown rank gives an empty text, not an empty pair of brackets.
        Assert.Equal(("<Master of the kiln>", ""), (ranks.GetHonorText(5), ranks.GetHonorText(6)));
    }
}
