/*
 * Builds skills, the skill bar and cooldowns from a few table rows and from lists like those the
 * server sends, then checks what the command system, hole manager and cooldown controller make of
 * them. The constructor loads the rows anew for each test, since the test framework creates a new
 * instance of the class every time, and Dispose ends the table world. The tests act on shared
 * singletons, so the order of calls within a test decides what is seen. Learn feeds in skills, Bar
 * reads the slots back, and TakeErrors hands over the errors logged so far.
 */
using Kiln.Tests.Config;
using Net;
using zr;

namespace Kiln.Tests.Combat;

/// <summary>Skills with their steps, slots and cooldowns, made from table rows and the server's lists without an actor.</summary>
public sealed class SkillListTests : IDisposable
{
    /// <summary>
    /// Skills 1, 2 and 3 form a combo whose last child points back to 2. Skills 2 and 3 share
    /// cooldown group 77 but give different lengths, 1000 and 2000. Skill 11 is the second level of
    /// 10 and names it in replace_ids.
    /// </summary>
    private readonly TableWorld _world = new("""
        ub_game(name TEXT, cvalue TEXT)
        NEED_CLEAR_SLOT_LIST|[2,3]

        data_skill(id INT, parent_skill INT, child_skill INT, forward_move_time INT, casting_move_time INT, rigidity_time INT, cd TEXT)
        1|1|2|100|200|300|4000
        2|1|3|300|200|400|[gcd,77,1000]
        3|1|2|0|0|500|[gcd,77,2000]
        4|0|2|0|0|0|0

        data_all_skill(id INT, type TEXT, sub_id INT, level INT, replace_ids TEXT, set_slot_type INT, open_hole INT)
        10|Active|10|1||1|2
        11|Active|11|2|[10]|1|2
        20|Active|20|1||1|3
        30|Active|30|1||1|4
        """);

    public SkillListTests()
    {
        UserPlayerPrefs.Instance.Init();
        _world.Load<DBDataAllSkill>("data_all_skill");
        var skills = _world.Load<DBSkillSev>("data_skill");

        // Reading a row logs the columns that are left out here.
        for (var id = 1u; id <= 4; id++)
            skills.GetSkillInfo(id);
        // Empties the log, so that the tests below count only the errors they cause themselves.
        _world.TakeErrors();
    }

    private static RockCommandSystem Commands => RockCommandSystem.Instance;

    /// <summary>
    /// Reads slots 2, 3 and 4 in that order; a slot without a skill reads as 0.
    /// </summary>
    private static uint[] Bar => [.. new uint[] { 2, 3, 4 }.Select(SkillManager.Instance.GetFitSkillId)];

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_combo_follows_its_rows_and_stops_where_they_loop()
    {
        var steps = DBSkill.Instance.CreateSkill(1, null)!.SkillData.SkillActionList;

        // The child column leads 1, 2, 3 and back to 2, which is already a step, so the walk ends
        // there and one error names skill 2.
        Assert.Equal([1u, 2u, 3u], steps.Select(step => step.SkillInfo.Id));
        // The values fit rigidity time less forward and casting time, in seconds and not below 0:
        // 300-100-200 is 0, 400-300-200 would be -100 and gives 0, and 500 gives 0.5.
        Assert.Equal([0, 0, 0.5f], steps.Select(step => MathF.Round(step.RigidityStageTime, 3)));
        Assert.Contains("skill[2]", Assert.Single(_world.TakeErrors()));
        // The index counts from 0, so the third step has 2. Skill 4 names 2 as its child, but 2
        // names 1 as its parent, so 4 gets no place in the combo and remains a single action.
        Assert.Equal((1u, 2), (DBSkill.Instance.GetHierarchyInfo(3)!.ParentID, DBSkill.Instance.GetHierarchyInfo(3)!.HierarchyIndex));
        Assert.Null(DBSkill.Instance.GetHierarchyInfo(4));
        Assert.False(DBSkill.Instance.CreateSkill(4, null)!.IsMultiAction());
    }

    [Fact]
    public void The_players_own_arrangement_gives_way_only_to_a_higher_level()
    {
        Learn(10, 20);
        Assert.Equal([10u, 20u, 0u], Bar);

        // The arrangement swaps the two skills against the slots in their rows. It is kept when 30
        // arrives, and 30 takes slot 4 from its own row.
        Commands.DataSkillsUsingArray = [new() { id = 20, pos = 2 }, new() { id = 10, pos = 3 }];
        Learn(30);
        Assert.Equal([20u, 10u, 30u], Bar);

        // The arrangement still names 10, but 11 replaces it at a higher level and so takes over
        // slot 2, where 10 was put.
        Commands.DataSkillsUsingArray = [new() { id = 10, pos = 2 }, new() { id = 20, pos = 3 }];
        Learn(11);
        Assert.Equal([11u, 20u, 30u], Bar);
        Assert.Equal(11u, Commands.GetLastestSkillId(10));
    }

    [Fact]
    public void A_new_skill_waits_to_be_shown_and_stays_new_until_it_is_looked_at()
    {
        var holes = SkillHoleManager.Instance;
        var shown = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SKILL_OPENNEW, args => shown.Add(args?.arg));
        Learn(10);
        Learn(20);

        // After a reconnect, the server sends all skills again.
        Learn(10, 20);
        ClientEventMgr.Instance.UpdateMsgPump();
        // Skill 10 came with the first list and is not announced. Skill 20 came later and is
        // announced once, although it was sent twice. Its hole 3 is pending until the display has
        // finished.
        Assert.Equal([20u], shown);
        Assert.Equal((true, false, true), (holes.IsHoleOpen(2), holes.IsHoleOpen(3), holes.IsHoleWillOpen(3)));
        Assert.Equal(2, Commands.DataSkillsInfoArray!.Count);

        // Takes the skill's id, not the hole's number; the row of 20 leads to hole 3.
        holes.OpenNewHoleFinish(20);
        Assert.Equal((true, false), (holes.IsHoleOpen(3), holes.IsHoleWillOpen(3)));

        // Skill 20 is still new after a reset and a fresh list, so having its hole opened does not
        // count as being looked at.
        Commands.Reset();
        Learn(10, 20);
        Assert.Equal((false, true), (Commands.IsNewLearnSkill(10), Commands.IsNewLearnSkill(20)));
    }

    [Fact]
    public void If_a_skill_has_two_replacements_the_later_one_counts()
    {
        var calls = 0;
        ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(ClientEvent.CE_ON_SKILL_REPLACE, _ => calls++);
        Commands.DataSkillsUsingArray = [new() { id = 10, pos = 2 }];

        // One message raises one event, however many pairs it holds, and raises it during the
        // call, as nothing is pumped here. The reverse lookup knows 300 as the replacement of 20,
        // while the overruled 100 comes back unchanged.
        Commands.OnSkillsReplace([new() { k = 10, v = 100 }, new() { k = 10, v = 200 }, new() { k = 20, v = 300 }]);

        Assert.Equal((1, 200u, 20u, 100u), (calls, Bar[0], Commands.GetReplaceSkillIdReverse(300), Commands.GetReplaceSkillIdReverse(100)));
    }

    [Fact]
    public void Cooldowns_run_in_whole_milliseconds_per_group_and_for_as_long_as_the_server_says()
    {
        var cooldowns = new CooldownCtrl(null);
        var (own, first, second) = (Cooldown(1), Cooldown(2), Cooldown(3));
        // The handlers are registered before the message is processed, so that the 500 ms for
        // skill 1 arrive before its cooldown starts.
        CooldownManager.Instance.RegisterAllMessage();
        var lengths = new Protocol.RecordWriter();
        Protocol.IRecord message = new S2CSkillsCd { sks = { new PkgSkillsCd { id = 1, cd = 500 } } };
        message.Write(lengths);
        Game.Instance.ProcessServerData(zr.protocol.NetMsg.MSG_SKILLS_CD, lengths.Written.ToArray());

        cooldowns.StartCD(own);
        cooldowns.StartCD(first);
        cooldowns.StartCD(second);
        Hearth.Application.Current.Step(0.0167f);
        for (var frame = 0; frame < 10; frame++)
            cooldowns.Update();

        // A frame of 16.7 ms counts as 16, so ten frames take 160. Skill 1 has 500-160=340 left,
        // by the server's length and not the 4000 of its row. Skill 3 shares the group that skill
        // 2 started with 1000, so 840 are left and its own 2000 is not used.
        Assert.Equal((0.34f, 0.84f), (cooldowns.GetCDInstance(own)!.GetRemainSeconds(), cooldowns.GetCDInstance(second)!.GetRemainSeconds()));
        // Taking 400 from the remaining 340 ends the cooldown at once and logs nothing.
        cooldowns.ReduceCD(own, 400);
        Assert.False(cooldowns.IsInCD(own));
        Assert.Empty(_world.TakeErrors());

        // 1001 is more than the group's whole length of 1000 and logs one error. The group is gone
        // after the next update, for skill 3 as well.
        cooldowns.ReduceCD(first, 1001);
        cooldowns.Update();
        Assert.Null(cooldowns.GetCDInstance(second));
        Assert.Single(_world.TakeErrors());
    }

    private static CDInfo Cooldown(uint skill) => SkillCooldownHelper.GetClientCfgCDInfo(skill)!;

    /// <summary>
    /// Each skill is sent with level 1, even 11, whose row says 2; the tests that compare levels
    /// therefore rest on the table.
    /// </summary>
    private static void Learn(params uint[] skills) => Commands.AddSkillList([.. skills.Select(id => new PkgSkillsOne { id = id, lv = 1 })]);
}
