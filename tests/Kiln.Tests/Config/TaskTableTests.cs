/*
 * Checks how tasks, task steps and rewards are parsed from their table texts. Tests write rows
 * with TableWorld, load the readers they need and compare the parsed objects; the step test needs
 * no world, because it hands raw strings to the parser. Some results depend on earlier calls: side
 * tasks join their type's list only once they are asked for, and a reward group gives an amount
 * only after its kind has been read. The player's vocation is shared state that selects reward
 * rows.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>Tasks, what they ask for and what they give.</summary>
public class TaskTableTests
{
    [Fact]
    public void Only_the_main_line_and_escorts_are_read_at_startup()
    {
        using var world = new TableWorld("""
            data_task_priority(type INT, priority INT, priority2 INT)
            1|9|8

            data_task(id INT, type INT, goals TEXT, steps TEXT, is_temporary_on_top TEXT, can_use_boots INT, show_reward_goods_id TEXT, receive_npc_pos TEXT)
            10|1|[{talk,5}]|[{3,77,TALK}]|00|2|[{1001,5,1},{7,2},{1002,1,0}]|
            20|2|[{auto}]|[{WAIT}]|0|-1||[{4,1,2.5,3}]
            21|2||||||
            22|2|[{talk}]|[{3,77,TALK}]||||
            70|7|[{auto}]|[{WAIT}]||||
            """);
        world.Load<DBTaskPriority>("data_task_priority");
        var tasks = world.Load<DBTask>("data_task");
        // Loading reads types 1 and 7. Type 2 has no list until one of its tasks is fetched by id.
        Assert.Equal([70u], tasks.GetTaskDefineListByType(7)!.Keys);
        Assert.Null(tasks.GetTaskDefineListByType(2));

        var main = tasks.GetTaskDefine(10)!;
        // "00" counts as on top while the "0" of task 20 does not; boots are allowed for 2 but not
        // for -1. The priorities come from the row 1|9|8, and type 2, which has no row, gets 0.
        Assert.True(main is { IsTemporaryOnTop: true, CanUseBoots: true, ShowPriority: 9, ShowPriority2: 8 });
        // The group {7,2} has only two numbers and is skipped without leaving a gap, so 1002 gets
        // key 2.
        Assert.Equal([(1u, 1001u), (2u, 1002u)], main.ShowRewardGoodsIds.Select(pair => (pair.Key, pair.Value)));

        // Drops what loading logged, so that the checks below see only the errors of fetching
        // single tasks.
        world.TakeErrors();
        var side = tasks.GetTaskDefine(20)!;
        Assert.True(side is { IsTemporaryOnTop: false, CanUseBoots: false, ShowPriority: 0 });
        // The first number of the group is the key, here 4, and the other three are the position.
        Assert.Equal(new(1, 2.5f, 3), side.ReceiveNPCPos![4]);

        // A task without steps is logged but kept, with Steps left null.
        Assert.Null(tasks.GetTaskDefine(21)!.Steps);
        Assert.Contains("Parse task 21 error, step is empty!!!", world.TakeErrors());
        // The talk goal lacks its argument, so parsing fails and the whole task is refused. That
        // is why 22 is missing from the list below, which holds just the tasks fetched so far.
        Assert.Null(tasks.GetTaskDefine(22));
        Assert.Contains(world.TakeErrors(), error => error.StartsWith("Read task db error, id:22"));
        Assert.Equal([20u, 21u], tasks.GetTaskDefineListByType(2)!.Keys);
    }

    /// <summary>
    /// The count sits at a place that depends on the goal: third for kill_mon, fifth for
    /// kill_collect, last for equip_wear, and 1 for talk or an unknown goal. A step text that
    /// stands alone leaves the scene at 0.
    /// </summary>
    [Theory]
    [InlineData("[{kill_mon,31,8}]", "[{4,KILL}]", "kill_mon", 8, "KILL", 4)]
    [InlineData("[{kill_collect,31,1,7,8}]", "[{4,COLLECT}]", "kill_collect", 8, "COLLECT", 4)]
    [InlineData("[{talk,5}]", "[{4,77,TALK}]", "talk", 1, "TALK", 4)]
    [InlineData("[{war_enter,9,3}]", "[{4,77,ENTER}]", "war_enter", 3, "ENTER", 4)]
    [InlineData("[{equip_wear,1,2,3}]", "[{WEAR}]", "equip_wear", 3, "WEAR", 0)]
    [InlineData("[{equip_wear,1,2,3,4,6}]", "[{WEAR}]", "equip_wear", 6, "WEAR", 0)]
    [InlineData("[{something_new,1,2}]", "[{NEW}]", "something_new", 1, "NEW", 0)]
    public void Steps_read_what_their_goal_needs(string goals, string steps, string goal, uint count, string text, uint scene)
    {
        var step = Assert.Single(TaskDefine.TaskStep.CreateStepsByRawString(goals, steps, "[{12,34}]")!);
        Assert.Equal((goal, count, text, scene), (step.Goal, step.ExpectResult, step.Description, step.InstanceId));
        Assert.Equal((12u, 34u), (step.NavigationInstanceId, step.NavigationTagId));
    }

    [Fact]
    public void Rewards_depend_on_the_players_vocation_and_level()
    {
        using var world = new TableWorld("""
            reward(cid INT, gid INT, num TEXT, race INT, is_lv_eff INT)
            5|1001|500|0|0
            5|1002|[200,300]|2|0
            5|1003|abc|3|0
            6|5|1|0|0
            6|10001|101|0|1
            6|12|7|0|0

            reward_group(id INT, reward_id INT)
            60|6

            lv_efficiency(Lv INT, exp FLOAT, coin FLOAT)
            30|1.5|2
            """);
        var rewards = world.Load<DBReward>("reward");
        world.Load<DBLvEfficiency>("lv_efficiency");
        // Race 0 suits both vocations tried here, other rows only their own. Of a list such as
        // [200,300] the first number is taken, and "abc" reads as 0.
        LocalPlayerManager.Instance.LocalActorAttribute.Vocation = 2;
        Assert.Equal([(1001u, 500L), (1002u, 200L)], rewards.GetRewardItemList(5).Select(item => (item.mGID, item.mNum)));
        LocalPlayerManager.Instance.LocalActorAttribute.Vocation = 3;
        Assert.Equal([(1001u, 500L), (1003u, 0L)], rewards.GetRewardItemList(5).Select(item => (item.mGID, item.mNum)));

        var group = world.Load<DBRewardGroup>("reward_group").GetOneDBRewardGroupInfo(60)!;
        // Asked before IsExpReward is read, the group still answers 0; the same call after the
        // next line gives 152, so these lines cannot be swapped.
        Assert.Equal(0, group.GetExpOrCoinNum(30));
        Assert.True(group is { IsExpReward: true, IsCoinReward: false });
        // 101 times the exp factor 1.5 is 151.5, rounded to 152. Level 31 has no row and gives 0.
        Assert.Equal((152L, 0L), (group.GetExpOrCoinNum(30), group.GetExpOrCoinNum(31)));
        // Lua does not read IsExpReward itself, so it relies on the check above having prepared
        // the group.
        Assert.Equal(
            [152], LuaScriptMgr.Instance.DoString("return zr.DBManager.Instance:GetDB('DBRewardGroup'):GetOneDBRewardGroupInfo(60):GetExpOrCoinNum(30)", "test"));
    }
}
