using Net;

namespace Kiln.Sample.Server;

/// <summary>Modules 21 and 29: what the client needs, beside the list of open systems, to open and to announce any.</summary>
public sealed class SystemMessages(Systems systems) : MessageModule
{
    public override int Number => 21;

    public override void Register(MessageRouter router) =>
        router.OnRefusable<C2SSysPreviewReward>((player, request) => systems.PayPreview(player, request.sys_id));

    public override void SendAll(Player player)
    {
        // No activity runs, but the client waits for both lists.
        player.Send(new S2CActYunyingOpen());
        player.Send(new S2CActDaily());
        player.Send(player.State<S2CSysPreviewRewardedLists>());
    }
}
