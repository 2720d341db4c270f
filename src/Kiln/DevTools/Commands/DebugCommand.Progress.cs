/*
 * Supplies the rules for guides, systems, tasks and dialogs, and those for words that stand for a
 * list of commands. The first group calls the client's managers directly or fires client events.
 * The second group builds lines and gives them to call.RunLines, where the beginning "c:" marks a
 * line for the server. Small handlers such as StopGuides are shared by a long word and its short
 * form.
 */
using Kiln;

namespace zr;

// Commands for guides, systems and tasks, and those that send a list of commands to the server.
public static partial class DebugCommand
{
    private static CommandRule[] ProgressRules() =>
    [
        new("sleep_guide", StopGuides),
        new("sg", StopGuides),
        new("reset_guide", _ => GuideManager.Instance.ResetAllSysGuide()),
        new("start_guide", call => GuideManager.Instance.StartGuide(DBTextResource.ParseUI(call[0]), null)),
        new("sleep_auto", StopMainTasks),
        new("sa", StopMainTasks),
        new("open_sys", call =>
        {
            // The event waits until the loop is over, so listeners find all the named systems
            // open. It fires once for three numbers, and also for none.
            ForEachSystem(call, SysConfigManager.Instance.ForceOpenSys);
            ClientEventMgr.Fire(ClientEvent.CE_NEW_WAITING_SYS);
        }),
        new("close_sys", call => ForEachSystem(call, SysConfigManager.Instance.ForceCloseSys)),
        new("skip_sys_open", SkipOpenings),
        new("sso", SkipOpenings),
        new("openallsys", call => call.RunLines("c:#set_open&1")),
        new("task_changed", _ => ClientEventMgr.Fire(ClientEvent.TASK_CHANGED)),
        new("finish_task", call => ClientEventMgr.FireWith(ClientEvent.TASK_FINISHED, call.Number<uint>())) { Needs = 1 },
        new("dialog", call => DialogManager.Instance.TriggerDialog(DBTextResource.ParseUI(call[0]), null))
        {
            IsPrefix = true, Needs = 1, Ending = CommandEnding.GoesOn,
        },
    ];

    /// <summary>
    /// In "test_equip&amp;1" the "&amp;1" belongs to the word itself and is no parameter. That rule
    /// produces nine lines, for goods 100001 to 100009.
    /// </summary>
    private static CommandRule[] ServerListRules() =>
    [
        new("diaobao", MakeMighty) { Ending = CommandEnding.GoesOn },
        new("test_equip&1", call =>
            call.RunLines(Enumerable.Range(100001, 9).Select(goods => $"c:#add_goods&{goods}&1"))) { Ending = CommandEnding.GoesOn },
        new("test_equip", call => call.RunLines(LinesOf("GAME_TEST_ADD_EQUIPS"))),
        new("test_equip&2", call => call.RunLines(LinesOf("GAME_TEST_ADD_EQUIPS2"))) { Ending = CommandEnding.GoesOn },
        new("test_equip&3", call => call.RunLines(LinesOf("GAME_TEST_ADD_EQUIPS3"))) { Ending = CommandEnding.GoesOn },
        new("test_refining", call =>
            call.RunLines("c:#add_goods&30001&90", "c:#add_goods&30002&45", "c:#add_goods&30003&30", "c:#add_goods&30004&60")),
    ];

    private static void StopGuides(CommandCall call) => GuideManager.Instance.ForceToSleepGuide();

    private static void StopMainTasks(CommandCall call) => TaskHelper.IsAutoMainTask = false;

    private static void SkipOpenings(CommandCall call) => SysConfigManager.Instance.SkipSysOpen = true;

    /// <summary>
    /// Numbers are read one at a time, just before each change: with 5, x, 7 system 5 is changed,
    /// then x throws and 7 is never reached.
    /// </summary>
    private static void ForEachSystem(CommandCall call, Action<uint> change)
    {
        for (var i = 0; i < call.Count; i++)
            change(call.Number<uint>(i));
    }

    private static void MakeMighty(CommandCall call)
    {
        // The guides are put to sleep on the client before the lines run, so this is already done
        // when the effects of those lines arrive.
        StopGuides(call);
        call.RunLines("c:#lv&70", "c:#rich", "c:#e_new&1000905&8", "c:#e_new&1000906&8");
    }

    /// <summary>The constant lists lines in brackets or quotes, with commas between them.</summary>
    private static IEnumerable<string> LinesOf(string constant) =>
        GameConstHelper.GetString(constant).Replace(" ", "").Split(',').Where(piece => piece.Length >= 2).Select(piece => piece[1..^1]);
}
