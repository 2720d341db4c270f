/*
 * Checks the readers for skills, effects, buffs and battle power, and the choice of a skill for an
 * actor. A skill's row is mostly ids and raw numbers: the reader turns hundredths into units and
 * milliseconds into seconds, and gathers bullets and effects from other tables, which the tests
 * therefore load first. Rows of data_skill are read when they are asked for, so their errors
 * appear at GetSkillInfo and not at loading. The later tests follow the links between levels, the
 * order of priorities and the sum of attributes.
 */
using zr;

namespace Kiln.Tests.Config;

/// <summary>Skills, buffs and a character's battle power.</summary>
public class SkillTableTests
{
    /// <summary>
    /// The cell is in hundredths: 250 gives 2.5-0.5=2. For 30 the result would be -0.2, so it is
    /// held at 0, as it is for a blank cell.
    /// </summary>
    [Theory]
    [InlineData("250", 2)]
    [InlineData("30", 0)]
    [InlineData("", 0)]
    public void A_skill_reaches_half_a_unit_less_far_than_its_row_says(string cell, float range)
    {
        using var world = new TableWorld($"data_skill(id INT, range INT)\n7|{cell}");
        Assert.Equal(range, world.Load<DBSkillSev>("data_skill").GetSkillInfo(7)!.Range, 0.0001f);
    }

    /// <summary>
    /// A plain number is a cooldown of the skill's own, under the skill's id 7. The gcd form names
    /// a group, here 9, which several skills can share. A blank cell leaves all three values at 0.
    /// </summary>
    [Theory]
    [InlineData("1500", E_CD_TYPE.Common, 7, 1500)]
    [InlineData("[gcd,9,3000]", E_CD_TYPE.GCD, 9, 3000)]
    [InlineData("", (E_CD_TYPE)0, 0, 0)]
    public void A_cooldown_belongs_to_a_skill_or_to_a_group(string cell, E_CD_TYPE type, uint id, uint time)
    {
        using var world = new TableWorld($"data_skill(id INT, cd TEXT)\n7|{cell}");
        var cooldown = world.Load<DBSkillSev>("data_skill").GetSkillInfo(7)!.CDInfo;
        Assert.Equal((type, id, time), (cooldown.CDType, cooldown.CD_Id, cooldown.CDTime));
    }

    [Fact]
    public void A_skill_gathers_its_bullets_and_effects_from_other_tables()
    {
        using var world = new TableWorld("""
            data_skill(id INT, action_type TEXT, bullet_id INT, mul_words_cfg_id INT, effects TEXT, self_effects TEXT, skip_effect_check INT)
            1|active|5|0|[11,99]|[12]|1
            2|active|5|3|||1
            3|passive|5|0|||0

            data_battle_fx(id INT, hit_time INT, is_flying INT, flying_angle TEXT, flying_xspeed TEXT, flying_xfric TEXT)
            2|400|0|60|8|12

            bullet_trace(type_idx INT, speed INT, max_time INT, sound_file TEXT, effect_file TEXT)
            5|1250|800|spark |
            6|100|100||glow

            data_fly_word_mul_cfg(id INT, multi_hit_ratio TEXT, multi_hit_delay TEXT, multi_bullet_ratio TEXT, multi_bullet_delay TEXT)
            3||||[{0.1,5},{0.2,6},{0.3,7}]

            data_skill_effect(id INT, type TEXT, attr TEXT, delay INT, p1 TEXT, p2 TEXT, p3 TEXT, p4 TEXT)
            11|teleport||0|500|1|0|0
            12|move||100|250|0|30|400
            13|speed||0|1|[7,300]|0|0
            """);
        world.Load<DBBattleFx>("data_battle_fx");
        world.Load<DBBulletTrace>("bullet_trace");
        world.Load<DBDmgMulFlyWordsCfg>("data_fly_word_mul_cfg");
        var effects = world.Load<DBSkillEffect>("data_skill_effect");
        var skills = world.Load<DBSkillSev>("data_skill");
        // Clears the errors of loading, so that the one about effect 99 below must come from
        // reading skill 1.
        world.TakeErrors();

        var thrown = skills.GetSkillInfo(1)!;
        var bullet = Assert.Single(thrown.BulletTrace!).m_BulletInfo;
        // Speed 1250 is 12.5 units and 800 ms are 0.8 seconds. The sound's trailing space is
        // trimmed before .mp3 is added, while a blank effect stays empty and gets no ending.
        Assert.Equal((12.5f, 0.8f, "spark.mp3", ""), (bullet.FlySpeed, bullet.FlyMaxTime, bullet.AttackSound, bullet.AttackEffect));
        // Effect 12 supplies the movement: p1 of 250 is a speed of 2.5, the delay of 100 ms is 0.1
        // and p4 of 400 ms is 0.4.
        Assert.Equal((2.5f, true, 0.1f, 0.4f, false),
            (thrown.CastingSpeed, thrown.Invisible, thrown.MoveDelay, thrown.MoveTime, thrown.IsPenetrateMove));
        // The missing effect is logged with both ids, even though the row sets skip_effect_check,
        // and the skill is still returned.
        Assert.Contains(world.TakeErrors(), error => error.Contains("SkillId: 1") && error.Contains("99"));

        // The hit time of 400 ms is added to each delay: 0.4+0.1=0.5 and 0.4+0.2=0.6. Bullet 7 has
        // no row in bullet_trace and is left out.
        Assert.Equal([(0.5f, 5u), (0.6f, 6u)], skills.GetSkillInfo(2)!.BulletTrace!.Select(track => (track.m_DelayTime, track.m_BulletInfo.ID)));
        // The passive skill gets null, although its row names bullet 5.
        Assert.Null(skills.GetSkillInfo(3)!.BulletTrace);

        var rune = effects.GetSkillEffectInfo(13)!;
        // A bracketed p2 is a rune's id with its value. It goes to p2_potentialParam, and p2
        // itself stays 0.
        Assert.Equal((0f, 7u, 300u), (rune.p2, rune.p2_potentialParam!.trigram_rune_id, rune.p2_potentialParam.value));
    }

    [Fact]
    public void Levels_form_chains_and_common_skills_reach_every_vocation()
    {
        // Skills 10, 11 and 12 are three levels of one skill, listed from the highest down, and
        // both higher ones name 10 in replace_ids. A require_race of 0 means every vocation.
        using var world = new TableWorld("""
            data_skill_slot(vocation INT, slot_pos INT, slot_set_type INT, not_open_notice TEXT, is_default_open INT)
            1|3|1||1
            2|3|1||0

            data_all_skill(id INT, type TEXT, sub_id INT, require_race INT, level INT, replace_ids TEXT, set_slot_type INT, open_hole INT)
            12|Active|112|2|3|[10]|1|0
            11|Active|111|2|2|[10]|1|0
            10|Active|110|2|1||1|3
            20|Active|120|0|1||1|3
            30|Passive|130|0|1||3|0
            40|Passive|140|2|2|[99]|0|0
            50|Passive|150|100|1||7|0
            """);
        var slots = world.Load<DBSkillSlot>("data_skill_slot");
        var skills = world.Load<DBDataAllSkill>("data_all_skill");
        // The ids are those of skills whose open_hole is 3. Vocation 1 gets only the common skill
        // 20, and vocation 2 also gets its own 10.
        Assert.Equal([20u], slots.GetSkillSlotInfo(1, 3)!.DefaultAllSkillIds!);
        Assert.Equal([10u, 20u], slots.GetSkillSlotInfo(2, 3)!.DefaultAllSkillIds!);

        var first = skills.GetOneAllSkillInfo(10)!;
        // The next level is found by the level column: 10 leads to 11 and 11 to 12, although 12
        // names only 10.
        Assert.Equal((11u, 12u), (first.NextLevelSkillTmpl!.Id, first.NextLevelSkillTmpl.NextLevelSkillTmpl!.Id));
        // The lowest level is 0 for the first skill itself, and also for 40, because the skill 99
        // it replaces does not exist.
        Assert.Equal((0u, 10u, 0u),
            (first.MinLevelTotalSkillId, skills.GetOneAllSkillInfo(12)!.MinLevelTotalSkillId, skills.GetOneAllSkillInfo(40)!.MinLevelTotalSkillId));

        // A null list is treated as an empty one, so an empty text does not tell which of the two
        // was returned.
        string Ids(IEnumerable<DBDataAllSkill.AllSkillInfo>? found) => string.Join(" ", (found ?? []).Select(skill => skill.Id));
        // The vocation's own skills come before the common ones. Race 100 is a group apart: it
        // gets its own skill 50 but not the common 30 or 20.
        Assert.Equal("40 30", Ids(skills.GetAllSkillInfo(DBDataAllSkill.SKILL_TYPE.Passive, 2)));
        Assert.Equal("30", Ids(skills.GetAllSkillInfo(DBDataAllSkill.SKILL_TYPE.Passive, 3)));
        Assert.Equal("50", Ids(skills.GetAllSkillInfo(DBDataAllSkill.SKILL_TYPE.Passive, 100)));
        Assert.Equal("", Ids(skills.GetAllSkillInfo(DBDataAllSkill.SKILL_TYPE.Active, 100)));
        Assert.Equal("12 11 10 20", Ids(skills.GetAllActiveSkillInfoBySetSlotType(2, DBDataAllSkill.SET_SLOT_TYPE.BasicSkill)));
        // Skill 30 has set_slot_type 3 and cannot be put on a key, while 50 with type 7 can.
        Assert.Equal((false, true), (skills.GetOneAllSkillInfo(30)!.Can_set_key, skills.GetOneAllSkillInfo(50)!.Can_set_key));
        Assert.Equal(20u, skills.GetOneAllSkillInfoBySubId(120)!.Id);
    }

    [Fact]
    public void The_best_skill_whose_condition_holds_is_chosen()
    {
        using var world = new TableWorld("""
            skill_selection(id INT, priority INT, condition TEXT, param TEXT, related_use INT)
            1|1|Low_HP|30|0
            2|1|Low_Level|5|0
            3|2|||1
            4|3|||0
            5|0|||0
            """);
        var selection = world.Load<DBSkillSelection>("skill_selection");
        var actor = new Player { CurLife = 30, FullLife = 100, ActorAttribute = { Level = 5 } };
        // At 30 of 100 life and level 5, neither Low_HP 30 nor Low_Level 5 holds, as both need a
        // value below the limit. Of those without a condition, 3 wins with priority 2 over 3,
        // since the lower number is better.
        Assert.Equal(3u, selection.SelectSkill(actor, [5, 4, 3, 2, 1], false));
        // Skill 5 has priority 0 and is not chosen even when it is the only candidate; 0 means no
        // skill.
        Assert.Equal(0u, selection.SelectSkill(actor, [5], false));
        Assert.Equal(3u, selection.SelectSkillWithRelated(actor, [1, 3, 4]));
        // 29 percent is below the limit, so skill 1 with priority 1 now goes before skill 3.
        actor.CurLife = 29;
        Assert.Equal(1u, selection.SelectSkill(actor, [5, 4, 3, 2, 1], false));
    }

    /// <summary>
    /// Without a time, the effect gets -1. An unreadable time gives 0 and one error but keeps the
    /// path, and a blank cell gives no path and no error.
    /// </summary>
    [Theory]
    [InlineData("[fx_burn]", "fx_burn", -1, 0)]
    [InlineData("[fx_burn,1.5]", "fx_burn", 1.5, 0)]
    [InlineData("[fx_burn,abc]", "fx_burn", 0, 1)]
    [InlineData("", null, 0, 0)]
    public void Buffs_fill_in_defaults_and_bind_what_they_do(string effect, string? path, float time, int errors)
    {
        using var world = new TableWorld($"""
            data_battle_state(state TEXT, value INT)
            blind|33

            data_buff(id INT, status TEXT, transform INT, delay_time INT, max_layer INT, max_count INT, follow_target INT, scale FLOAT, effect_file_targetpos TEXT)
            4|blind|0|1500|3||||{effect}
            """);
        // The word "blind" in the buff's status is resolved through this table, so it is loaded
        // before the buffs.
        world.Load<DBBattleState>("data_battle_state");
        var buffs = world.Load<DBBuffSev>("data_buff");
        var buff = buffs.GetBuffInfo(4)!;
        Assert.Equal(errors, world.TakeErrors().Count(error => error.StartsWith("Parse Buff effect error")));
        Assert.Equal((path, time), (buff.buff_effect_path, buff.buff_effect_time));
        Assert.Equal(1.5f, buff.delay_time, 0.001f);
        // These three cells are blank, so a buff has a max_count of 5, follows its target and
        // keeps scale 1 unless its row says otherwise.
        Assert.Equal((5, true, 1f), (buff.max_count, buff.follow_target, buff.scale));
        Assert.Equal(BattleStatusType.BATTLE_STATUS_TYPE_BLIND, buff.battle_effect_type);
        Assert.True(buff is { mAddHandle: not null, mPeriodHandle: null } && buff.HasFlag(Buff.BuffFlags.AF_RECOVERY_AFTER_DIE));
        // The same object is returned each time, so a change made to it by one caller would be
        // seen by the others.
        Assert.Same(buff, buffs.GetBuffInfo(4));
    }

    [Fact]
    public void Battle_power_adds_rates_and_speed_to_the_base_attributes()
    {
        using var world = new TableWorld("""
            data_battle_pw(id INT, val TEXT, desc TEXT)
            1|[1,2]|Attack {0}
            2|[2,1]|{0}
            3|[3,1]|
            4|[4,1]|
            5|[3]|

            ub_game(name TEXT, cvalue TEXT)
            GAME_CF_SPEED1|10000
            GAME_CF_SPEED2|1000
            GAME_CF_SPEED3|0
            """);
        var power = world.Load<DBBattlePower>("data_battle_pw");
        var attributes = new ActorAttribute();
        // Sets or replaces one attribute and returns the total of all those set so far, so each
        // expected number builds on the one before.
        ulong Power(uint id, long value)
        {
            attributes[id] = new PlainAttribute { Id = id, Value = value };
            return attributes.GetBattlePower();
        }
        // The val cell of attribute 1 ends in 2, so 1000 counts double.
        Assert.Equal(2000ul, Power(1, 1000));
        Assert.Equal(2050ul, Power(4, 50));
        // Attribute 5 has a val with a single number and adds nothing, however high it is.
        Assert.Equal(2050ul, Power(5, 7000));
        // Attribute 3 goes through the speed constants, and with these a speed of 1000 adds 1000.
        Assert.Equal(3050ul, Power(3, 1000));
        // A rate of 500 in ten thousand is 5 percent. It is taken from the base of 2000 and not
        // from the total of 3050, so it adds 100.
        Assert.Equal(3150ul, Power(2, 500));
        // The -5150 replaces the earlier 50: 3150-50-5150 is -2050. The total is unsigned, so a
        // negative sum comes back wrapped round and not as 0.
        Assert.Equal(unchecked((ulong)-2050L), Power(4, -5150));
        // The name is the description without its placeholder; the space before it remains.
        Assert.Equal(("Attack ", ""), (power.GetBattlePowerInfo(1)!.name, power.GetBattlePowerInfo(2)!.name));
    }
}
