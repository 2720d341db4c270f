/*
 * Connects task requests to Tasks, which accepts them, takes them in and counts reported goals.
 * Kinds of task that do not exist here are refused one by one, and SendAll sends their lists empty
 * beside the player's stored tasks.
 */
using System.Text;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 19.</summary>
public sealed class TaskMessages(Tasks tasks) : MessageModule
{
    public override int Number => 19;

    public override void Register(MessageRouter router)
    {
        router.OnRefusable<C2STaskAccept>((player, request) => tasks.Accept(player, request.id));
        router.OnRefusable<C2STaskSubmit>((player, request) => tasks.HandIn(player, request.id));
        // The goal's type arrives as UTF-8 bytes, and missing bytes become an empty string. Only
        // the first argument counts; an empty list gives 0.
        router.OnRefusable<C2STaskCgoal>((player, request) =>
            tasks.Report(player, Encoding.UTF8.GetString(request.type ?? []), (uint)request.args.FirstOrDefault()));

        // This world has no bounty, guild or transfer tasks.
        router.Refuse<C2STaskAcceptSg>();
        router.Refuse<C2STaskRewardSg>();
        router.Refuse<C2STaskFinishSg>();
        router.Refuse<C2STaskAcceptGuild>();
        router.Refuse<C2STaskRewardGuild>();
        router.Refuse<C2STaskFinishGuild>();
        router.Refuse<C2STaskAcceptTransfer>();
        router.Refuse<C2STaskRewardTransfer>();
        router.Refuse<C2STaskFinishTransfer>();
    }

    public override void SendAll(Player player)
    {
        player.Send(player.State<S2CTaskInfo>());
        // These three stay empty, matching the kinds that Register refuses.
        player.Send(new S2CTaskSgInfo());
        player.Send(new S2CTaskGuildInfo());
        player.Send(new S2CTaskTransferInfo());
    }
}
