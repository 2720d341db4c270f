using zr.ui.wui;

namespace zr;

/// <remarks>Leads the player to the people who give out bounty, guild and escort tasks.</remarks>
public static partial class TaskHelper
{
    public static void AcceptBountyTaskGuide()
    {
        Tasks.DoNotAutoRunBountyTaskNextTime = false;
        LeaveCurrentTask();
        var giver = TaskGiver.OfBounties;
        Tasks.IsNavigatingAcceptBountyTask = giver != null;
        Visit(giver, TaskNet.Instance.AcceptBountyTask);
    }

    public static void AcceptGuildTaskGuide()
    {
        if (!HasGuild)
        {
            UINotice.Tip(NeedsGuild);
            return;
        }

        Tasks.DoNotAutoRunGuildTaskNextTime = false;
        TargetPathManager.KeepAutoFightForExitPrompt();
        LeaveCurrentTask();
        var giver = TaskGiver.OfGuildTasks;
        Tasks.IsNavigatingAcceptGuildTask = giver != null;
        Visit(giver, TaskNet.Instance.AcceptGuildTask);
    }

    /// <summary>The jump to the person who gives out escorts costs nothing.</summary>
    public static void AcceptEscortTaskGuide()
    {
        LeaveCurrentTask();
        if (TaskGiver.OfEscorts is not { } giver)
            return;

        Tasks.IsNavigatingAcceptEscortTask = true;
        if (giver.SceneId == CurrentScene && NpcManager.Instance.GetNpcByNpcId(giver.NpcId) is { IsLocalPlayerCloseEnoughToEnter: true } npc)
        {
            npc.FireTouchEvent();
        }
        else if (InstanceManager.Instance.Rules is { m_NoFlyShoe: true })
        {
            UINotice.Tip("TASK_ESCORT_CAN_NOT_ACCEPT_TIPS");
        }
        else if (TaskPlaces.Npc(giver.SceneId, giver.NpcId) is { } node)
        {
            if (SceneHelp.TravelBootsJump(node.Position, giver.SceneId, true, BootsLine, false))
                NpcManager.Instance.ExpectPlayerAt((uint)node.Id, byBoots: true);
        }
        else
        {
            GameDebug.LogError($"AcceptEscortTaskGuide error! Can not find npc info in instance {giver.SceneId} by npc id {giver.NpcId}");
        }
    }

    /// <summary>Leads the player to a giver; in a world without one, the task is accepted at once.</summary>
    private static void Visit(TaskGiver? giver, Action accept)
    {
        if (giver is { } person)
        {
            Paths.GoToNpcPos(person.SceneId, person.NpcId, null, 0);
            return;
        }

        accept();
        LeaveDungeon();
    }

    /// <summary>Asks a person for a task of a chain; false if they have none for the player.</summary>
    /// <param name="onlyWhenLed">If true, only the chain that the player came for counts.</param>
    private static bool AskForChainTask(NpcPlayer npc, bool onlyWhenLed)
    {
        if ((!onlyWhenLed || Tasks.IsNavigatingAcceptBountyTask) && NpcHelper.NpcCanAcceptBountyTask(npc.NodeId)
            && TaskGiver.OfBounties is { } bounties)
        {
            Tasks.IsNavigatingAcceptBountyTask = true;
            Talk(npc, bounties.DialogId, null, null);
            return true;
        }
        if ((!onlyWhenLed || Tasks.IsNavigatingAcceptGuildTask) && NpcHelper.NpcCanAcceptGuildTask(npc.NodeId)
            && TaskGiver.OfGuildTasks is { } guildTasks)
        {
            Tasks.IsNavigatingAcceptGuildTask = true;
            Talk(npc, guildTasks.DialogId, null, null);
            return true;
        }
        if ((!onlyWhenLed || Tasks.IsNavigatingAcceptEscortTask) && NpcHelper.NpcCanAcceptEscortTask(npc.NodeId))
        {
            UIManager.Instance.ShowSysWindow("UIEscortCommissionWindow");
            return true;
        }
        return false;
    }

    private static void LeaveCurrentTask()
    {
        InstanceManager.Instance.IsAutoFighting = false;
        Tasks.NavigatingTask = null;
    }

    private static void LeaveDungeon()
    {
        if (SceneHelp.Instance.IsInInstance)
            ClientEventMgr.Fire(ClientEvent.CE_EXITINSTANCE);
    }
}
