using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 30: getting on and off a mount.</summary>
public sealed class MountMessages(Mounts mounts) : MessageModule
{
    public override int Number => 30;

    public override void Register(MessageRouter router) => router.OnRefusable<C2SMountRide>(Ride);

    private ushort Ride(Player player, C2SMountRide request)
    {
        if (request.state != 0)
            return mounts.GetUp(player);
        mounts.GetDown(player);
        return 0;
    }
}
