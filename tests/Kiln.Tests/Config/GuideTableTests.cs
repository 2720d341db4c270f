/*
 * Checks which rows of the guide tables become guides and steps, and which guides are active.
 * Loading drops faulty rows and logs them. GetActiveGuides then weighs level, place, system and
 * trigger at each call, so the same table gives another list after the player's level, a finished
 * guide or a clicked task has changed.
 */
using Guide;
using Guide.Trigger;
using zr;

namespace Kiln.Tests.Config;

/// <summary>Which rows become guides and steps, even if some are faulty.</summary>
public sealed class GuideTableTests
{
    private const string GuideColumns = "guide(guide_id INT, priority INT, min_level INT, max_level INT, inst_type TEXT, inst_sub_type TEXT, "
        + "trigger_type TEXT, trigger_params TEXT, sys INT, auto_fight_when_finish TEXT, timeline_when_finish INT, "
        + "guide_main_task_when_finish_and_return_main_wnd TEXT)";

    /// <summary>
    /// Table counts the commas to fill up short rows, so there must be exactly one between two
    /// columns and none within a type.
    /// </summary>
    private const string StepColumns = "guide_step(guide_id INT, step_id INT, forcible INT, pause INT, trigger_count INT, trigger_type_1 TEXT, "
        + "trigger_params_1 TEXT, target_type TEXT, target_params TEXT, event_type TEXT, click_any INT, can_finish INT, can_skip INT, hide_widget TEXT, "
        + "icon_dir TEXT, icon_desc TEXT, pic_name TEXT, display_type TEXT, animation_name TEXT, offset_x TEXT, finger_offset_x TEXT, voice INT, count_down TEXT)";

    [Fact]
    public void Guides_are_active_by_level_place_and_trigger_and_faulty_rows_are_left_out()
    {
        // Guides 3 and 4 miss level 3 by their limits, 5 asks for an instance type and 10 for a
        // system. Guide 1 sets only a sub-type, which does not hold it back, and gives its trigger
        // as a number. Row 20 has no trigger, 21 an unknown one, and the second row 2 repeats an
        // id.
        using var world = new TableWorld(Table(GuideColumns,
            "2|5|||||TRIGER_LEVELE",
            "1|5|1|3||3|1",
            "3|1|4||||TRIGER_LEVELE",
            "4|1||2|||TRIGER_LEVELE",
            "5|1|||7||TRIGER_LEVELE",
            "6|2|||||TRIGER_CAN_ACCEPT|12",
            "7|2|||||TRIGER_CAN_ACCEPT|{12}",
            "8|9|||||TRIGER_GUIDE_FINISH|{2}",
            "9|9|||||TRIGER_CLICK_TASK|105",
            "10|9|||||TRIGER_LEVELE||44",
            "11|9|||||TRIGER_GAIN_BUFF|{0,7}",
            "20|1|||||",
            "21|1|||||TRIGER_LUNCH",
            "2|1|||||TRIGER_LEVELE"));
        var table = world.Load<DBGuide>("guide");
        Assert.Equal(["guide 20", "guide 21", "guide 2"], world.TakeErrors().Select(error => error.Split(" is ")[0]));

        LocalPlayerManager.Instance.LocalActorAttribute.Level = 3;
        // The lowest priority number comes first. Guides 1 and 2 share 5 and are ordered by id,
        // although 2 stands first in the table.
        Assert.Equal([6u, 1, 2], table.GetActiveGuides().Select(guide => guide.Id));

        // Finishing guide 2 takes it off the list and at the same time satisfies guide 8, which
        // waits for it. The click on task 105 does the same for guide 9.
        table.GetGuideById(2)!.IsFinished = true;
        GuideManager.Instance.TriggerClickTaskGuide(105);
        Assert.Equal([6u, 1, 8, 9], table.GetActiveGuides().Select(guide => guide.Id));
    }

    [Fact]
    public void Steps_are_sorted_and_a_faulty_cell_costs_no_more_than_its_row()
    {
        // Step 2 has an unreadable trigger parameter and loses only the trigger, while step 3
        // names no trigger type and loses its row. Steps 4 and 5 stay, but without a target, as
        // "bag" is not a number and 106 has no parameters.
        using var world = new TableWorld(Table(StepColumns,
            "1|2|2|2|1|3|x|CLICK_SYS_BTN|37",
            "1|1|0|1|1|WIDGET_IS_SHOW|A:b|102|A:b",
            "1|3|0|0|1||x|CLICK_WIDGET",
            "1|4|0|0|0|||CLICK_SYS_BTN|bag",
            "1|5|0|0|0|||106"));
        var table = world.Load<DBGuideStep>("guide_step");
        Assert.Equal(3, world.TakeErrors().Length);

        var steps = table.GetGuideStepListByGuideId(1)!;
        // The values of step 2 show that forcible holds for a 2 as well as a 1, but pause only for
        // a 1.
        Assert.Equal(
            [(1u, false, true, 1, true), (2, true, false, 0, true), (4, false, false, 0, false), (5, false, false, 0, false)],
            steps.Select(step => (step.StepId, step.IsForcible, step.IsPause, step.GuideTriggerList.Count, step.TargetTrigger is not null)));
        Assert.Equal(37u, Assert.IsType<ClickSysBtn>(steps[1].TargetTrigger).SysId);
        // The cells for these three are blank, so these are the defaults.
        Assert.Equal((Step.ClickEvent, EGuideIconDir.Top, EDisplayType.Arrow), (steps[0].EventType, steps[0].IconDir, steps[0].DisplayType));
    }

    /// <summary>Cells missing at the end of a row are empty.</summary>
    private static string Table(string columns, params string[] rows) =>
        string.Join('\n', rows.Select(row => row + new string('|', columns.Count(',') - row.Count('|'))).Prepend(columns));
}
