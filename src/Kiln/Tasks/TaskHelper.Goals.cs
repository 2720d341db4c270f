/*
 * Maps the goal string of a task's current step to a walk, a window, a server request or a script
 * call. TaskGuideCoroutine enters through GuideByGoal once no navigation tag could be used, and
 * ProcessTouchTasksNpc enters through DoGoalAt when one task is to be done at the person touched.
 * A goal tied to a person therefore runs in two stages: GuideByGoal walks there, and the touch
 * then brings DoGoalAt to do the work. Both fall back on the table in OpenGoalWindow and then on
 * the scripts. Walks call TakeOver before they set a path, since TakeOver clears the path nodes
 * and turns auto-fighting off.
 */
using zr.Dungeon;
using zr.ui.wui;
using static zr.GameConst;
using TaskStep = zr.TaskDefine.TaskStep;

namespace zr;

/// <remarks>What each kind of goal does when the player asks for the way, and when the player meets the goal's person.</remarks>
public static partial class TaskHelper
{
    /// <summary>
    /// A GOAL_GROW_LV step with GrowType 1 opens the ride window; with GrowType 2, say, it falls to
    /// the later GOAL_GROW_LV arm, which does nothing and still keeps the scripts out.
    /// </summary>
    private const uint MountGrowType = 1;

    private static RouterManager Router => RouterManager.Instance;

    private static void GuideByGoal(Task task, TaskStep step)
    {
        switch (step.Goal)
        {
            // Without a person to visit, the entrance window opens on the spot. This case must
            // stay above the next one, which takes the same goals whatever their NpcId.
            case GOAL_WAR_WIN or GOAL_WAR_GRADE or GOAL_WAR_ENTER when step.NpcId == 0:
                OpenTaskInstanceWindow(task, step);
                break;
            case GOAL_TALK or GOAL_WAR_WIN or GOAL_WAR_GRADE or GOAL_WAR_ENTER:
                WalkToNpc(task, step.InstanceId, step.NpcId);
                break;
            case GOAL_INTERACT:
                WalkToThing(task, step);
                break;
            case GOAL_KILL_MON or GOAL_KILL_COLLECT:
                if (TakeOver(task, step.InstanceId))
                    Paths.GoToMonsterPos(step.InstanceId, 0, step.MonsterId, task);
                break;
            case GOAL_KILL_GROUP_MON:
                WalkToGroup(task, step);
                break;
            case GOAL_COLLECT_GOODS when step.NeedsWorldBoss:
                OpenFittingWorldBoss(step);
                break;
            case GOAL_COLLECT_GOODS:
                WalkToHuntingGround(task);
                break;
            // Shares the empty body of GOAL_AUTO, so the guide does nothing here. For other task
            // types GOAL_EQUIP_WEAR reaches the default branch, which opens the bag.
            case GOAL_EQUIP_WEAR when task.Define.Type == QUEST_TRANSFER:
            case GOAL_AUTO:
                break;
            default:
                // The scripts are asked only if neither table has an entry for the goal.
                if (!OpenWindowFromAfar(step) && !OpenGoalWindow(task, step))
                    GotoTaskByLua(task);
                break;
        }
    }

    private static void DoGoalAt(NpcPlayer npc, Task task)
    {
        switch (task.CurrentStep)
        {
            case { Goal: GOAL_TALK } step:
                DoTalkTask(task, step, npc);
                break;
            case { Goal: GOAL_INTERACT }:
                // The goal is reported from the callback of the interaction, with the npc table
                // row (ExcelId) that IsAskedFor also compares for this goal, not with the level
                // node.
                npc.StartInteract(() => TaskNet.Instance.DoTaskGoal(GOAL_INTERACT, (int)npc.ExcelId));
                break;
            case { Goal: GOAL_WAR_WIN or GOAL_WAR_GRADE or GOAL_WAR_ENTER } step:
                OpenTaskInstanceWindow(task, step);
                break;
            case { Goal: GOAL_AUTO }:
                TaskNet.Instance.DoTaskGoal(GOAL_AUTO);
                break;
            // The guard itself opens the window. If it does, no case matches and the switch ends;
            // a missing step or a goal without an entry goes to the scripts.
            case var step when step == null || !OpenGoalWindow(task, step):
                GotoTaskByLua(task);
                break;
        }
    }

    /// <summary>Opens the window for a goal; false if the scripts should handle the goal.</summary>
    private static bool OpenGoalWindow(Task task, TaskStep step) => Run(step.Goal switch
    {
        GOAL_TRIAL_BOSS => () => Router.GotoTrialBoss([step.InstanceLv]),
        GOAL_KILL_BOSS => () => OpenBossSystem(step.WarTag),
        GOAL_DRAGON_SOUL => () => Router.GenericGoToSysWindow(SYS_OPEN_WORLD_BOSS),
        GOAL_EQUIP_GEM => () => Router.GenericGoToSysWindow(SYS_OPEN_GEM),
        GOAL_LIGHT_EQUIP => () => Router.GenericGoToSysWindow(SYS_OPEN_LIGHT_EQUIP),
        GOAL_STIGMA_LV => () => Router.GenericGoToSysWindow(SYS_OPEN_STIGMA, 0, step.StigmaId),
        GOAL_GROW_LV when step.GrowType == MountGrowType => () => Router.GenericGoToSysWindow(SYS_OPEN_RIDE),
        GOAL_EQUIP_STRENGTH or GOAL_EQUIP_STRENGTH_TLV => () => Router.GoToEquipStrength([]),
        GOAL_STAR_LV => () => Router.GoToBagWnd([]),
        GOAL_PET_LV => () => Router.GotoPetWnd([]),
        GOAL_SECRET_AREA => () => Router.GotoSoulTownWnd([]),
        GOAL_EQUIP_WEAR => OpenBag,
        GOAL_EQUIP_SUBMIT => () => OpenEquipSubmit(task),
        GOAL_GROW_LV or GOAL_TRIGRAM => OpenNothing,
        _ => null,
    });

    /// <summary>Opens a window when the player asks for the way, for goals that scripts handle at a person; false for other goals.</summary>
    private static bool OpenWindowFromAfar(TaskStep step) => Run(step.Goal switch
    {
        GOAL_AFFILIED_ANY_BOSS => () => Router.GenericGoToSysWindow(SYS_OPEN_WORLD_BOSS),
        GOAL_FINISH_KAGE_DNG => () => Router.GenericGoToSysWindow(SYS_OPEN_DUNGEON_MERCENARY),
        HOLY_GRAIL_EXP => () => Router.GenericGoToSysWindow(SYS_OPEN_HOLY_GRAIL),
        GOAL_GOODS_COMPOSE => () => Router.GenericGoToSysWindow(SYS_OPEN_COMPOSE, step.GoodsId),
        GOAL_LIVENESS => () => Router.GotoPlayIngWnd([]),
        GOAL_EXP_JADE => () => Router.GoToBagWnd([]),
        _ => null,
    });

    /// <summary>
    /// True means that the table has an entry, not that a window appeared: OpenNothing, or OpenBag
    /// while the bag system is closed, still counts as handled. Only null lets the caller try the
    /// next handler.
    /// </summary>
    private static bool Run(Action? open)
    {
        open?.Invoke();
        return open != null;
    }

    /// <summary>For goals without a window that scripts should not handle either.</summary>
    private static void OpenNothing()
    {
    }

    /// <summary>
    /// The step names a row of the npc table, but paths lead to level nodes, so the row is first
    /// resolved to its node. If that fails, the current path and navigating task stay untouched.
    /// </summary>
    private static void WalkToThing(Task task, TaskStep step)
    {
        if (TaskPlaces.NpcOfRow(step.InstanceId, step.NpcId) is { } node)
            WalkToNpc(task, step.InstanceId, (uint)node.Id, node.ExcelId);
        else
            GameDebug.LogWarning($"Can not find npc(excel id) {step.NpcId} in instance  {step.InstanceId}");
    }

    private static void WalkToGroup(Task task, TaskStep step)
    {
        if (TakeOver(task, step.InstanceId) && TaskPlaces.Level(step.InstanceId) is { } level)
            Paths.GoToConstPosition(step.InstanceId, SceneHelp.Instance.CurLine, LevelObjectHelper.GetMonsterPosition(step.MonsterId, level), task);
    }

    private static void WalkToHuntingGround(Task task)
    {
        // TakeOver comes last so that a missing ground or tag leaves the current path and
        // auto-fighting as they are. It switches auto-fighting off for the walk, and the arrival
        // callback switches it on again.
        if (DBHang.Instance?.GetSuitableHangInfo() is { } ground && ground.GetRandomTag() is { } tag && TakeOver(task, ground.Dungeon))
            Paths.GoToTagPos(ground.Dungeon, tag.Id, task, () => InstanceManager.Instance.IsAutoFighting = true);
    }

    /// <summary>Players below or above the levels of the task's bosses are shown the nearest one.</summary>
    private static void OpenFittingWorldBoss(TaskStep step)
    {
        var bosses = DBManager.Instance.GetDB<DBSpecialMon>();
        var level = LocalPlayerManager.Instance.LocalActorAttribute.Level;
        // With bosses of levels 100 and 200, level 99 selects the first, 201 the second, and 100
        // to 200 opens the window without a selection. If the table is missing, both comparisons
        // with null are false, which also leads to the plain window.
        if (level < bosses?.GetSpecialMonLevel(step.MinWorldBossSpecialMonId))
            Router.GenericGoToSysWindow(SYS_OPEN_WORLD_BOSS, step.MinWorldBossSpecialMonId);
        else if (level > bosses?.GetSpecialMonLevel(step.MaxWorldBossSpecialMonId))
            Router.GenericGoToSysWindow(SYS_OPEN_WORLD_BOSS, step.MaxWorldBossSpecialMonId);
        else
            Router.GenericGoToSysWindow(SYS_OPEN_WORLD_BOSS);
    }

    private static void OpenBossSystem(ushort warTag)
    {
        // Other tags give null and open nothing, yet Run still reports the goal as handled.
        uint? system = warTag switch
        {
            WAR_TAG_WORLD_BOSS => SYS_OPEN_WORLD_BOSS,
            WAR_TAG_BOSS_HOME => SYS_OPEN_BOSS_HOME,
            WAR_TAG_SOUTH_LAND => SYS_OPEN_SOUTH_LAND,
            WAR_TAG_ELEMENT_AREA => SYS_OPEN_ELEMENT_AREA,
            _ => null,
        };
        if (system != null)
            Router.GenericGoToSysWindow(system.Value);
    }

    private static void OpenBag()
    {
        if (SysConfigManager.Instance.CheckSysHasOpened(SYS_OPEN_BAG, true))
            UIManager.Instance.ShowSysWindow("UIBagWindow");
    }

    private static void OpenEquipSubmit(Task task)
    {
        UIManager.Instance.CloseSysWindow("UITaskWindow");
        UIManager.Instance.ShowWindow("UITaskSubmitEquipWindow", task);
    }

    /// <summary>Opens the entrance window of the step's dungeon; a field map has none.</summary>
    private static void OpenTaskInstanceWindow(Task task, TaskStep step)
    {
        // A system id takes precedence: the dungeon is then not looked up at all.
        if (step.SysId != 0)
        {
            Router.GenericGoToSysWindow(step.SysId);
            return;
        }
        // InstanceId2 is the dungeon to enter, whereas InstanceId is the scene where the step's
        // person stands.
        if (DBInstance.Instance?.GetInstanceInfo(step.InstanceId2) is not { } instance
            || !SceneHelp.CheckCanSwitch(instance.mWarType, instance.mWarSubType, true) || instance.mWarType != WAR_TYPE_DUNGEON)
        {
            return;
        }

        // Subtypes with their own window open it from any scene; the common window needs the
        // player to be in a wild instance.
        if (OwnEntranceWindow(instance.mWarSubType) is { } window)
            UIManager.Instance.ShowSysWindow(window);
        else if (SceneHelp.Instance.IsInWildInstance(0))
            UIManager.Instance.ShowSysWindow("UIInstanceEnterWindow", instance, EntersByItself(task), task);
    }

    private static string? OwnEntranceWindow(uint warSubType) => warSubType switch
    {
        WAR_SUBTYPE_FAIRY_VALLEY => "UIFairyValleyEnterWindow",
        WAR_SUBTYPE_DEAD_SPACE => "UIDeadSpaceEnterWindow",
        WAR_SUBTYPE_SECRET_AREA => "UIKungfuGodWindow",
        _ => null,
    };

    /// <summary>
    /// Passed to the common entrance window. QUEST_SG tasks give true regardless of settings,
    /// QUEST_GUILD tasks only if VipHelper says so, and other types false.
    /// </summary>
    private static bool EntersByItself(Task task) =>
        task.Define.Type == QUEST_SG || (task.Define.Type == QUEST_GUILD && VipHelper.GetIsAutoRunGuildTask());
}
