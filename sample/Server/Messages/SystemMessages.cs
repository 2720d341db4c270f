using Net;

namespace Kiln.Sample.Server;

/// <summary>Modules 21 and 29: activities, previews of systems, and the store.</summary>
public sealed class SystemMessages(Systems systems, Store store, TableFile tables) : MessageModule
{
    private const uint Running = 1;

    public override int Number => 21;

    public override void Register(MessageRouter router)
    {
        router.OnRefusable<C2SSysPreviewReward>((player, request) => systems.PayPreview(player, request.sys_id));
        router.OnRefusable<C2SBindGoldBoxGet>((player, _) => store.CollectBox(player));
    }

    public override void SendAll(Player player)
    {
        // The client waits for the lists of special events, of which none run, and of daily activities, which are always open.
        var daily = new S2CActDaily();
        foreach (var row in tables.Rows("sys_config").Where(row => row.Flag("is_activity")))
            daily.state_list.Add(new PkgActState { id = row.Id("sys_id"), state = Running });
        player.Send(new S2CActYunyingOpen());
        player.Send(daily);
        player.Send(player.State<S2CSysPreviewRewardedLists>());
        Store.Tell(player);
    }
}
