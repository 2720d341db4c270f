/*
 * Passes riding and the choice of a skin to Mounts, and after a login tells the client what the
 * player owns.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 30: which mounts a role has, and getting on and off them.</summary>
public sealed class MountMessages(Mounts mounts) : MessageModule
{
    public override int Number => 30;

    public override void Register(MessageRouter router)
    {
        router.OnRefusable<C2SMountRide>(Ride);
        router.OnRefusable<C2SGrowUseSkin>(mounts.Choose);
    }

    public override void SendAll(Player player)
    {
        // With no skins, neither the list nor the choice is sent.
        if (Mounts.Of(player) is not { skin_list.Count: > 0 } owned)
            return;
        player.Send(owned);
        Mounts.TellChoice(player);
    }

    private ushort Ride(Player player, C2SMountRide request)
    {
        // Any state but 0 means getting on, which may be refused; getting off reports 0 in every
        // case.
        if (request.state != 0)
            return mounts.GetUp(player);
        mounts.GetDown(player);
        return 0;
    }
}
