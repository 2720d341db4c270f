/*
 * Checks links between the sample world's tables, working on their cells as text without starting
 * a client. The main test takes the lines of References one by one, lets Reference parse them and
 * pick items from cells, and looks each item up among the keys of the other table. Two more tests
 * cover rules that such a line can't express, because there the absence of a row is the error. A
 * new link between tables needs only a new line in References.
 */
namespace Sample.Tests.Tables;

/// <summary>Rows of the sample world refer to existing rows of other tables.</summary>
public sealed class ReferenceTests : TableTest
{
    /// <summary>
    /// "table.column > other.key": the numbers and names in a cell are keys of the other table, except 0 and empty ones.
    /// #1 takes only the second item of each group, #^1 the last one; {talk} only the groups that begin with that word;
    /// (NAME) only the row of that name.
    /// </summary>
    private const string References = """
        vocation_info.role_id > data_actor.id
        vocation_info.create_default_shows > avatar_part.id
        avatar_default.body > avatar_part.id
        avatar_default.weapon > avatar_part.id
        avatar_default.face > avatar_part.id
        avatar_default.hair > avatar_part.id
        data_vocation_show.color_1 > avatar_part.id
        data_vocation_show.color_2 > avatar_part.id
        data_vocation_show.color_3 > avatar_part.id
        data_vocation_show.color_4 > avatar_part.id
        data_actor.model_id > model.id
        data_actor.skill_idx_0 > data_skill.id
        data_actor.skill_idx_1 > data_skill.id
        data_actor.skill_idx_2 > data_skill.id
        data_actor.attr_param#0 > data_attrs.id
        data_battle_pw.id > data_attrs.id
        data_title.wear_attr#0 > data_attrs.id
        data_title.collect_attr#0 > data_attrs.id
        data_honor.need_goods#0 > data_goods.id
        data_honor.attr#0 > data_attrs.id

        data_skill.parent_skill > data_skill.id
        data_skill.child_skill > data_skill.id
        data_skill.effects > data_skill_effect.id
        data_skill.self_effects > data_skill_effect.id
        data_skill.bullet_id > bullet_trace.type_idx
        data_skill.mul_words_cfg_id > data_fly_word_mul_cfg.id
        data_fly_word_mul_cfg.multi_bullet_delay#1 > bullet_trace.type_idx
        data_battle_fx.id > data_skill.id
        data_buff.add_eff > data_skill_effect.id
        data_buff.status > data_battle_state.state
        data_buff.quality > data_buff_quality_color.quality
        data_passive_skill.exotics > data_exotic.id
        data_exotic.attr > data_attrs.id
        data_exotic.sub_attr_id > data_equip_sub_attr.id
        skill_selection.id > data_skill.id
        data_skill_slot.not_open_notice > const_text.id
        data_fly_word.name > const_text.id

        instance.stages > data_stage_map.id
        instance.reward_1 > reward.cid
        instance.show_rewards > reward.cid
        instance.camera_config > data_dungeon_camera.id
        instance.war_subtype > instance_type.war_type
        instance_type_control.war_subtype > instance_type.war_type
        instance_phase.id > instance.id
        data_stage_map.map > map.id
        data_world.map_id > instance.id
        data_monster.actor > data_actor.id
        data_special_mon.actor > data_actor.id
        data_special_mon.dungeon > instance.id
        data_special_mon.sys_id > sys_config.sys_id
        data_world_boss.id > data_special_mon.id
        data_world_boss.show_award_new#0 > data_goods.id
        data_world_boss.must_drop_award#0 > data_goods.id
        data_hang.dungeon > instance.id
        npc.actor_id > data_actor.id
        npc.voice > data_voice.id

        data_task.pre_id > data_task.id
        data_task.next_id > data_task.id
        data_task.reward_ids > reward.cid
        data_task.get_skills > data_all_skill.id
        data_task.receive_dialog_id > dialog.id
        data_task.submit_dialog_id > dialog.id
        data_task.receive_npc#0 > instance.id
        data_task.receive_npc#1 > npc.npc_id
        data_task.submit_npc#0 > instance.id
        data_task.submit_npc#1 > npc.npc_id
        data_task.navigation_points#0 > instance.id
        data_task.show_reward_goods_id#0 > data_goods.id
        data_task.goals{talk}#1 > dialog.id
        data_task.goals{kill_mon}#1 > data_actor.id
        data_task.goals{interact}#1 > npc.npc_id
        data_task.goals{kill_collect}#1 > data_actor.id
        data_task.goals{kill_collect}#3 > data_goods.id
        data_task.goals{war_enter}#1 > instance.id
        data_task.goals{war_win}#1 > instance.id
        data_task.steps#0 > instance.id
        data_task.steps#^1 > const_text.id
        data_task_guide.task_id > data_task.id
        dialog.dialogs > dialog_content.id
        dialog_content.object_param > npc.npc_id
        guide.sys > sys_config.sys_id
        guide_step.guide_id > guide.guide_id
        guide_step.voice > data_voice.id
        reward.gid > data_goods.id
        reward_group.reward_id > reward.cid

        data_ep_base_attr.gid > data_goods.id
        data_ep_base_attr.base_attr#0 > data_attrs.id
        data_goods_effectIcon.id > data_goods.icon_id
        data_goods_vocation_icon.id > data_goods.icon_id
        data_getGoodsWay.id > data_goods.id
        data_getGoodsWay.sys_id > sys_config.sys_id
        data_money.gid > data_goods.id
        data_currency_info.id > data_goods.id
        goods_name_index.gid > data_goods.id
        goods_name_index.name > data_goods.name
        data_goods.name > goods_name_index.name

        data_pet.actor_id > data_actor.id
        data_pet.skills#0 > data_all_skill.id
        data_pet.unlock_condition{3102}#0 > data_goods.id
        data_pet_step.id > data_pet.id
        data_pet_step.actor_id > data_actor.id
        data_pet_step.cost#0 > data_goods.id
        data_pet_qual.cost#0 > data_goods.id
        data_pet_fetter.condition#0 > data_pet.id
        data_mount_skin.actor_id > data_actor.id
        data_grow_skin.actor_id > data_actor.id
        data_grow_skin.goods > data_goods.id
        data_grow_lv.cost#0 > data_goods.id

        sys_config.task_args > data_task.id
        sys_config.main_ui_btn_id > sys_config.sys_id
        sys_preview.sys_id > sys_config.sys_id
        data_red_point.parentIds > data_red_point.id
        data_red_point.sysId > sys_config.sys_id
        data_currency_window_display.panel_name > data_ui_manager.name
        data_currency_window_display.money_type_list > data_currency_info.id

        ub_game.cvalue(GAME_BORN_DUNGEON) > instance.id
        ub_game.cvalue(GAME_DEFAULT_WILD) > instance.id
        ub_game.cvalue(GAME_DEFAULT_UNLOCK_DUNGEON) > instance.id
        ub_game.cvalue(GAME_ITEM_TRAVEL_BOOTS) > data_goods.id
        ub_game.cvalue(GAME_HOOK_USE_HP_DRUG_GOODS_ID) > data_goods.id
        ub_game.cvalue(GAME_HOOK_BUY_HP_DRUG_GOODS_ID)#1 > data_goods.id
        ub_game.cvalue(GAME_DODGE_MOVE_SKILL_ID) > data_skill.id
        ub_game.cvalue(GAME_AI_NORMAL_SKILL_ID_ROLE_1) > data_skill.id
        ub_game.cvalue(GAME_AI_NORMAL_SKILL_ID_ROLE_2) > data_skill.id
        ub_game.cvalue(GAME_AI_NORMAL_SKILL_ID_ROLE_3) > data_skill.id
        ub_game.cvalue(GAME_PK_REVIVE_BUFF_ID) > data_buff.id
        ub_game.cvalue(GAME_GUIDE_MODEL) > model.id
        ub_game.cvalue(GAME_INDEPENDENT_SYS_WINDOWS) > data_ui_manager.name
        """;

    private readonly SampleTables _tables = new(Repository.Folder);

    [Fact]
    public void Rows_refer_to_rows_that_exist()
    {
        // Broken references are gathered over all lines and asserted once at the end, so a single
        // run lists them all instead of stopping at the first.
        var broken = new List<string>();
        // RemoveEmptyEntries together with TrimEntries also drops lines of mere white space, so
        // the blank lines that separate the groups never reach Parse, which would reject them.
        foreach (var line in References.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var reference = Reference.Parse(line);
            // Keys are compared as text, so "07" would not match "7". The set also folds repeated
            // keys, as the other column need not be unique.
            var known = _tables.Cells(reference.Table, reference.Key).ToHashSet();
            foreach (var (row, cell) in _tables.Keyed(reference.From, reference.Column))
            {
                // Row is null unless the line names one in parentheses, so most lines check every
                // row. For ub_game.cvalue(GAME_GUIDE_MODEL) only the row with that key counts,
                // which matters because the other cells of cvalue hold values of other kinds. A
                // bad item is reported with its line and row, like "data_monster.actor >
                // data_actor.id: row 1 says 9999".
                if (reference.Row is null || reference.Row == row)
                    broken.AddRange(reference.ItemsOf(cell).Where(item => !known.Contains(item)).Select(item => $"{line}: row {row} says {item}"));
            }
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    /// <summary>
    /// Looks in the opposite direction to the line "data_battle_fx.id &gt; data_skill.id" in
    /// References: that one finds blows without a skill, this one finds skills without a blow.
    /// </summary>
    [Fact]
    public void A_skill_with_a_victim_has_a_row_for_its_blow()
    {
        var explained = _tables.Cells("data_battle_fx", "id").ToHashSet();
        // Only a cell of exactly "1" exempts a skill; an empty cell or "0" still requires a row in
        // data_battle_fx whose id is the skill's key.
        var silent = _tables.Keyed("data_skill", "skip_effect_check").Where(skill => skill.Cell != "1" && !explained.Contains(skill.Key));
        Assert.Empty(silent);
    }

    /// <summary>Without a row, a window ends up on the layer of the head-up display.</summary>
    [Fact]
    public void Every_window_has_a_row()
    {
        var templates = Path.Join(Repository.Folder, "sample", "Content", "Assets", "Res", "L_UI", "Widget", "Preset");
        // Without the folder of window templates there is nothing to compare, so the test passes
        // without checking anything.
        if (!Directory.Exists(templates))
            return;

        // UICurrencyWindow is added by hand, which lets its template exist without a row in
        // data_ui_manager.
        var known = _tables.Cells("data_ui_manager", "name").Append("UICurrencyWindow").ToHashSet();
        // Cutting at the first dot removes both endings: "UINoticeWindow.template.json" gives
        // "UINoticeWindow", whereas removing just the extension would leave
        // "UINoticeWindow.template". Subfolders are not searched.
        var windows = Directory.EnumerateFiles(templates, "UI*Window.template.json").Select(file => Path.GetFileName(file).Split('.')[0]);
        // The first argument is the superset, so the order matters: each template needs a known
        // name, while rows without a template are accepted.
        Assert.Subset(known, windows.ToHashSet());
    }
}
