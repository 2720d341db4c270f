/*
 * Holds the routes that must choose between several outcomes, where a plain check followed by one
 * window is not enough. Each method first tests whether its system is available and returns false
 * if not; after that it looks at the player's state and opens a window, starts a task guide,
 * enters an instance or shows a notice. True means that the request was dealt with, even if no
 * window appeared. The methods keep no state and read it from the managers at each call.
 */
using System.Globalization;
using static zr.GameConst;

namespace zr;

/// <summary>Routes with rules of their own.</summary>
public partial class RouterManager
{
    private const string TaskWindow = "UITaskWindow";
    private const string PlayBookWindow = "UIPlayBookWindow";

    /// <summary>Pages of the task window.</summary>
    private const ushort BountyPage = 3;
    /// <summary>
    /// Page numbers are ushort and travel as objects, so a reader that unboxes them as another
    /// type, such as int, would throw.
    /// </summary>
    private const ushort GuildPage = 4;

    /// <summary>The item that starts the fourth class transfer. The player needs that transfer's level, and the three transfers before it.</summary>
    private const string TransferByItem = "2801";
    private const string FourthTransfer = "4";
    private const int EarlierTransfers = 3;

    public bool GotoSoulTownWnd(object?[] args)
    {
        if (!IsReady(SYS_OPEN_SOUL_TOWN))
            return false;
        // A player who is already inside gets a notice, and the route still counts as handled.
        if (!SceneHelp.Instance.IsKungfuInstance)
            return Open("UIKungfuGodWindow");
        UINotice.Tip("INSTANCE_ALREADY_IN_IT");
        return true;
    }

    /// <summary>The shop's scripts choose the page.</summary>
    public bool GotoShopWnd(object?[] args)
    {
        if (!IsReady(SYS_OPEN_SHOP))
            return false;
        LuaScriptMgr.Instance.CallLuaFunction("MallHelper_OnOpenMallAndSelectItem", args);
        return true;
    }

    public bool GotoGuildFire(object?[] args)
    {
        if (!IsReadyNow(SYS_OPEN_GUILD_FIRE))
            return false;
        // Guild id 0 means the player has no guild, so the guild window opens in place of the
        // manor.
        if (LocalPlayerManager.Instance.GuildID == 0)
            return Open(Guild);
        InstanceHelper.EnterGuildManor(true);
        return true;
    }

    public bool GotoGuilRainRedPacket(object?[] args)
    {
        // Asks only for the download check here, not for IsReady.
        if (!CheckSysDownloaded(SYS_OPEN_RAIN_RED_PACKET))
            return false;
        if (LocalPlayerManager.Instance.GuildID == 0)
            return Open(Guild);
        InstanceHelper.EnterGuildRainRedPacket(true);
        return true;
    }

    public bool GotoGuildLeaguePreview(object?[] args)
    {
        if (!IsReady(SYS_OPEN_LEAGUE))
            return false;
        Windows.ShowWindow("UIGuildWarFunctionNoticeWindow");
        return true;
    }

    /// <summary>Continues the current bounty task, or walks to whoever gives the next one.</summary>
    /// <remarks>After the last one, or on request, it opens the task window.</remarks>
    public bool GotoBountyTask(object?[] args)
    {
        if (!IsReady(SYS_OPEN_REC_SG))
            return false;
        // Matches just one argument that is the boolean true; the text "true", the number 1 or a
        // second argument continues the task instead. This way out leaves the play book window
        // open.
        if (args is [true])
            return Open(TaskWindow, BountyPage, null);

        TargetPathManager.KeepAutoFightForExitPrompt();
        var tasks = TaskManager.Instance;
        // The order of the cases matters: a visible task is continued before the count is looked
        // at. With a maximum of 10 and no visible task, num 9 fetches another task and num 10
        // opens the task window.
        if (tasks.BountyTaskInfo is not { } round)
        {
            TaskHelper.AcceptBountyTaskGuide();
        }
        else if (tasks.VisibleBountyTasks is [var task, ..])
        {
            TaskHelper.TaskGuide(task);
            ClientEventMgr.Fire(ClientEvent.TASK_CHANGED);
        }
        else if (round.num < TaskHelper.GetBountyTaskMaxTimes())
        {
            TaskHelper.AcceptBountyTaskGuide();
        }
        else
        {
            Open(TaskWindow, BountyPage, null);
        }
        Windows.CloseSysWindow(PlayBookWindow);
        return true;
    }

    public bool GotoGuildTask(object?[] args)
    {
        if (!IsReady(SYS_OPEN_QUEST_GUILD))
            return false;
        TargetPathManager.KeepAutoFightForExitPrompt();
        var tasks = TaskManager.Instance;
        // Unlike bounty tasks, no count is compared: with no visible task, reward_state 1 opens
        // the guild page and any other value leads to the next task.
        if (tasks.GuildTaskInfo is not { } round)
            TaskHelper.AcceptGuildTaskGuide();
        else if (tasks.VisibleGuildTasks is [var task, ..])
            TaskHelper.TaskGuide(task);
        else if (round.reward_state == 1)
            Open(TaskWindow, GuildPage, null);
        else
            TaskHelper.AcceptGuildTaskGuide();
        Windows.CloseSysWindow(PlayBookWindow);
        return true;
    }

    public bool GotoTransfer(object?[] args)
    {
        if (!IsReady(SYS_OPEN_TRANSFER))
            return false;
        // The limit applies only to a single argument whose text is 2801, whether it came as
        // number or string. No argument, another item or two arguments open the window unchecked.
        if (args is not [{ } item] || item.ToString() != TransferByItem || MayTransferByItem())
            return Open("UITransferWindow");
        UINotice.Tip("TRANSFER_USE_GOODS_LIMIT");
        return false;
    }

    private static bool MayTransferByItem()
    {
        // Only the first row counts, and a missing row or a level that is not a whole number
        // refuses the transfer. With open_lv "300", level 299 fails and level 300 passes, provided
        // the transfer level is at least 3.
        var levels = DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "data_transfer", "id", FourthTransfer, "open_lv");
        return TransferHelper.GetTransferLevel() >= EarlierTransfers
            && levels is [var level, ..]
            && int.TryParse(level, CultureInfo.InvariantCulture, out var needed)
            && LocalPlayerManager.Instance.LocalActorAttribute.Level >= needed;
    }
}
