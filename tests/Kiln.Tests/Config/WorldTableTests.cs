/*
 * Checks the readers of maps, instances, phases, instance rules, hanging places, bosses and guild
 * tables against small tables written inside the tests. A TableWorld supplies the rows, Load
 * returns the reader, and the assertions cover ordinary answers as well as those for missing ids,
 * duplicates and malformed cells. Some answers also depend on state outside the table, such as the
 * graphics level, the player's level, a script function or another table. The tests set that state
 * before they ask for the answer.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>Maps, instances, bosses and guilds.</summary>
public class WorldTableTests
{
    /// <summary>
    /// The row holds is_born_map, has_middle_scene, has_low_scene and is_dynamic. Without the high
    /// level, a middle scene is preferred to a low one, as "0|1|1|0" shows at level 3. A map with
    /// is_born_map set keeps its full scene even then, and a dynamic one at the high level uses its
    /// split scene from QuadTree.
    /// </summary>
    [Theory]
    [InlineData(3, false, "0|1|1|0", "dune_middle")]
    [InlineData(3, false, "0|0|1|0", "dune_low")]
    [InlineData(3, true, "0|0|1|0", "dune")]
    [InlineData(4, false, "0|1|0|0", "dune_middle")]
    [InlineData(4, false, "1|1|0|0", "dune")]
    [InlineData(4, true, "0|0|0|1", "QuadTree/dune_split")]
    public void Scenes_follow_the_graphics_level(int level, bool mayBeHigh, string row, string scene)
    {
        using var world = new TableWorld($"""
            map(id INT, scene_res TEXT, is_born_map INT, has_middle_scene INT, has_low_scene INT, is_dynamic INT, mini_map_pos_x TEXT, mini_map_pos_y TEXT)
            7|dune|{row}|[10,10]|[10,50]
            """);
        var maps = world.Load<DBMap>("map");
        (GlobalSettings.Instance.GraphicLevel, Const.HAVE_HIGH_GRAPHIC_LEVEL) = (level, mayBeHigh);

        var map = maps.GetMapInfo(7)!;
        Assert.Equal($"Assets/Res/L_Map/Scenes/{scene}.scn", map.SceneResPath);
        // The size is the distance between the two numbers of a cell, so [10,50] gives 40. The
        // equal ends of [10,10] give 1 instead of 0.
        Assert.Equal((1f, 40f), (map.mMiniMapWidth, map.mMiniMapHeight));
        // There is no row for map 8, so a fixed scene name is returned.
        Assert.Equal("RW_yucun_002", maps.GetSceneName(8));
    }

    /// <summary>
    /// A single number above 1 is the least size, with the most taken from GAME_TEAM_MEMBER_LIMIT,
    /// so "3" gives 3 to 5. "1" sets the most to 1, while "0" and an empty cell leave 0 to 5. A
    /// list must have both numbers, for [2] ends as 0 and 0.
    /// </summary>
    [Theory]
    [InlineData("", 0, 5)]
    [InlineData("1", 0, 1)]
    [InlineData("0", 0, 5)]
    [InlineData("3", 3, 5)]
    [InlineData("[2,4]", 2, 4)]
    [InlineData("[2]", 0, 0)]
    public void Instances_limit_the_size_of_teams(string cell, ushort least, ushort most)
    {
        using var world = new TableWorld($"""
            ub_game(name TEXT, cvalue TEXT)
            GAME_TEAM_MEMBER_LIMIT|5

            instance(id INT, mb_count TEXT, stages TEXT, war_type TEXT, war_subtype TEXT)
            9|{cell}|[21,,22]|WILD|KILNS
            """);
        // The reader asks this script function to turn the names of the kinds into numbers, so it
        // is defined before the table is loaded. It returns the lengths of the names, which makes
        // WILD 4 and KILNS 5 and shows that the two results are not swapped.
        LuaScriptMgr.Instance.DoString("function InstanceHelper_ConvertWarType(type, subtype) return #type, #subtype end", "test");
        var instance = world.Load<DBInstance>("instance").GetInstanceInfo(9)!;
        Assert.Equal((4u, 5u), (instance.mWarType, instance.mWarSubType));
        Assert.Equal((least, most), (instance.mMinMemberCount, instance.mMaxMemberCount));
        // The empty place in [21,,22] is skipped and does not become a stage 0.
        Assert.Equal([21u, 22u], instance.mStages);
        Assert.Equal(21u, SceneHelp.GetFirstStageId(9));
    }

    [Fact]
    public void Phases_are_found_by_instance_and_number()
    {
        using var world = new TableWorld("""
            instance_phase(csv_id TEXT, id INT, phase INT, mark_1 TEXT, mark_5 TEXT)
            9-1|9|1|first|
            9-2|9|2||last
            """);
        var phases = world.Load<DBInstancePhase>("instance_phase");
        // Mark 9 has no column of its own and yields the text of mark_5.
        Assert.Equal(("first", "last"), (phases.GetInstancePhaseInfo(9, 1)!.GetMarkStr(1), phases.GetInstancePhaseInfo(9, 2)!.GetMarkStr(9)));
        Assert.Null(phases.GetInstancePhaseInfo(9, 3));
        Assert.True(phases.PhasesCount(9) == 2 && phases.IsLastPhase(9, 2) && !phases.IsLastPhase(9, 1));
        // An instance without phases counts as being in its last one, so callers need not ask
        // HavePhases first.
        Assert.True(!phases.HavePhases(8) && phases.IsLastPhase(8, 0));
    }

    [Fact]
    public void Each_kind_of_instance_has_its_rules_and_unlisted_kinds_have_none()
    {
        using var world = new TableWorld("""
            instance_type(war_type TEXT, war_const INT)
            WAR_SUBTYPE_KILN|4

            instance_type_control(war_type TEXT, war_subtype TEXT, forbid_pet INT, exit_tips TEXT, forbid_use_goods_types TEXT, show_danmaku_switch TEXT)
            WAR_TYPE_DUNGEON|WAR_SUBTYPE_KILN|1|Leave the fire?|[{5,1},{6,0}]|[3,4]
            """);
        // The control table writes WAR_SUBTYPE_KILN as a name, and instance_type gives that name
        // its number 4. It must therefore be loaded first, or the rules could not be found under
        // 4.
        world.Load<DBInstanceType>("instance_type");
        var rules = world.Load<DBInstanceTypeControl>("instance_type_control");
        // The names of the kinds outlast it, and the rules are read again.
        DBManager.Instance.Unload();
        Assert.True(rules.ForbidPet(GameConst.WAR_TYPE_DUNGEON, 4) && !rules.ForbidPet(GameConst.WAR_TYPE_WILD, 4));
        // A kind without a row gives an empty text, not null.
        Assert.Equal(("Leave the fire?", ""), (rules.GetExitTips(GameConst.WAR_TYPE_DUNGEON, 4), rules.GetExitTips(3, 4)));
        // Goods are matched by both numbers: {5,1} forbids type 5 with 1 but not type 5 with 0.
        Assert.True(rules.ForbidUseGoods(GameConst.WAR_TYPE_DUNGEON, 4, 5, 1) && !rules.ForbidUseGoods(GameConst.WAR_TYPE_DUNGEON, 4, 5, 0));
        Assert.True(rules.ShowDanmaku(GameConst.WAR_TYPE_DUNGEON, 4, 3) && !rules.ShowDanmaku(GameConst.WAR_TYPE_DUNGEON, 4, 5));
    }

    [Fact]
    public void The_first_place_to_fight_that_is_hard_enough_is_chosen()
    {
        using var world = new TableWorld("""
            data_hang(oid INT, lv INT, dungeon INT, pos TEXT)
            1|10|501|[glaze_mon_7]
            2|30|501|[mon_8,glaze_mon_7,here]
            3|20|501|[]
            """);
        var places = world.Load<DBHang>("data_hang");
        LocalPlayerManager.Instance.LocalActorAttribute.Level = 15;
        // Rows are tried in table order. At level 15, row 1 with 10 is too low and row 2 with 30
        // is taken, although the 20 of row 3 is closer. At level 40 no row is high enough, and the
        // result is null.
        Assert.Equal(2u, places.GetSuitableHangInfo()!.Id);
        LocalPlayerManager.Instance.LocalActorAttribute.Level = 40;
        Assert.Null(places.GetSuitableHangInfo());

        // Tag 7 occurs in rows 1 and 2, and the first row wins. The index counts from 1, which
        // leaves 0 to mean that nothing was found.
        Assert.Equal((1u, 1u), (places.GetHangIdByInstanceIdAndTagId(501, 7), places.GetTagIndexByInstanceIdAndTagId(501, 7)));
        Assert.Equal(0u, places.GetHangIdByInstanceIdAndTagId(502, 7));
        // A tag is split at its last underscore, so glaze_mon_7 becomes glaze_mon and 7. A tag
        // without a number stays in the list with a null type and the id 0.
        Assert.Equal([("mon", 8u), ("glaze_mon", 7u), (null, 0u)], places.ParseTagList("[mon_8,glaze_mon_7,here]").Select(tag => (tag.Type, tag.Id)));
    }

    [Fact]
    public void Bosses_show_what_they_drop()
    {
        using var world = new TableWorld("""
            data_world_boss(id INT, rank INT, show_award_new TEXT)
            1|3|[{1001,5},{x,1},{1002,2,0},{1003,1,bind}]
            2|1|
            """);
        var bosses = world.Load<DBWorldBoss>("data_world_boss");
        // An item whose id is not a number, like {x,1}, is dropped without harming its neighbours.
        // The third part becomes the reward type, except that 0 or a missing part gives an empty
        // text.
        Assert.Equal(
            [(1001u, 5u, ""), (1002u, 2u, ""), (1003u, 1u, "bind")],
            bosses.GetData(1)!.ShowAward.Select(item => (item.goods_id, item.goods_num, item.reward_type)));

        bosses.Unload();
        bosses.Load();
        // Two entries after a second load show that the sorted list is rebuilt and not appended
        // to. The lower rank comes first, so boss 2 with rank 1 precedes boss 1 with rank 3.
        Assert.Equal([2u, 1u], bosses.m_sortData.Select(boss => boss.Id));
    }

    [Fact]
    public void Guild_bosses_open_with_the_worlds_level()
    {
        using var world = new TableWorld("""
            data_guild_boss(type INT, star INT, open_cond INT)
            2|3|60
            2|1|10
            2|2|40
            1|1|0
            2|2|99
            """);
        var bosses = world.Load<DBGuildBoss>("data_guild_boss");
        Assert.Contains("has repeat id 2-2", world.TakeErrors());
        Assert.Equal([1u, 2u], bosses.mSortStatisticArray.Select(type => type.BossType));
        var type = bosses.GetOneStatisticItem(2)!;
        // A star opens when the world's level reaches its open_cond. Level 5 is below the lowest
        // condition 10 and gives 0, while 60 just meets the condition of star 3.
        Assert.Equal((3u, 0u, 3u), (type.MaxStar, type.CanOpenMaxStar(5), type.CanOpenMaxStar(60)));
        // Of the two rows for 2-2 the first is kept, hence 40 and not 99.
        Assert.Equal(40u, bosses.GetOneItem(2, 2)!.OpenCond);
    }

    [Fact]
    public void A_guild_skill_is_found_by_its_whole_id_and_level()
    {
        using var world = new TableWorld("""
            data_guild_skill(id INT, lv INT, name TEXT)
            4|5|four
            5000001|1|far
            """);
        var skills = world.Load<DBGuildSkill>("data_guild_skill");
        // Asking for skill 3 at level 1005 guards against a key that merges id and level: with id
        // × 1000 + level, it would give 4005, the same as skill 4 at level 5.
        Assert.Equal(("far", "four", null), (skills.GetOneItem(5000001, 1)?.Name, skills.GetOneItem(4, 5)?.Name, skills.GetOneItem(3, 1005)?.Name));
        Assert.Equal([4u, 5000001u], skills.mSortSkillArray);
    }
}
