/*
 * Stores the server's summaries and rewards for bounty, guild and transfer tasks in the task
 * manager, then fires the chain's change event, so that listeners read the new values. Bounty and
 * guild summaries also open the task window once enough tasks are done and a reward is due. The
 * first summary after AwaitFirstMessages only fills the record and opens nothing.
 */
using Net;
using zr.ui.wui;

namespace zr;

/// <remarks>Bounty, guild and transfer tasks come in chains, and the server sends summaries of them.</remarks>
public partial class TaskNet
{
    private const int GuildRewardWaits = 1;

    private static void OnBountySummary(S2CTaskSgInfo message)
    {
        Tasks.BountyTaskInfo = new BountyTaskInfo(message.id, message.num, message.is_reward);
        // The coins of the last reward are kept only while no task is current and the reward has
        // been fetched: id 0 with is_reward 1 keeps them, id 0 with is_reward 0 clears them.
        if (message.id > 0 || message.is_reward == 0)
            Tasks.BountyTaskCoinReward = 0;
        ClientEventMgr.Fire(ClientEvent.BOUNTY_TASK_CHANGED);

        // The flag has to be read before it is cleared below, or the summary that follows a login
        // would open the window.
        if (!IsFirstReceiveBountyTaskInfo && message.num >= TaskHelper.GetBountyTaskMaxTimes() && message.is_reward == 0)
            OpenTaskWindow(GameConst.QUEST_SG);
        IsFirstReceiveBountyTaskInfo = false;
        UIManager.Instance.HideWaitScreen();
    }

    private static void OnGuildSummary(S2CTaskGuildInfo message)
    {
        Tasks.GuildTaskInfo = new GuildTaskInfo(message.id, message.num, message.reward_state);
        ClientEventMgr.Fire(ClientEvent.GUILD_TASK_CHANGED);

        if (!IsFirstReceiveGuildTaskInfo && message.reward_state == GuildRewardWaits
            && message.num >= GameConstHelper.GetInt("GAME_QUEST_GUILD_PRE_NUM"))
        {
            OpenTaskWindow(GameConst.QUEST_GUILD);
        }
        IsFirstReceiveGuildTaskInfo = false;
        UIManager.Instance.HideWaitScreen();
    }

    private static void OnTransferSummary(S2CTaskTransferInfo message)
    {
        Tasks.TransferTaskInfo = message;
        ClientEventMgr.Fire(ClientEvent.TRANSFER_TASK_CHANGED);
    }

    private static void OnBountyReward(S2CTaskRewardSg message)
    {
        Tasks.BountyTaskCoinReward = message.coin;
        ClientEventMgr.Fire(ClientEvent.BOUNTY_TASK_CHANGED);
    }

    private static void OnGuildReward(S2CTaskRewardGuild message)
    {
        // OnGuildSummary does not clear this amount, as OnBountySummary does with the coins.
        Tasks.GuildTaskCtbReward = message.ctb;
        ClientEventMgr.Fire(ClientEvent.GUILD_TASK_CHANGED);
    }

    /// <summary>Does nothing: only scripts handle this reward.</summary>
    private static void OnTransferReward(S2CTaskRewardTransfer message)
    {
    }

    /// <summary>Posted events wait until the player is back on a field map.</summary>
    private static void OpenTaskWindow(ushort taskType)
    {
        if (SceneHelp.Instance.IsInWildInstance(0))
            UIManager.Instance.ShowSysWindow("UITaskWindow", taskType, null);
        else
            ClientEventMgr.Instance.PostEvent(ClientEvent.OPEN_TASK_WINDOW, new CEventBaseArgs(taskType));
    }
}
