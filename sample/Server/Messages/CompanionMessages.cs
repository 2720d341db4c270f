using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 30: which companions a role has, and which one comes along.</summary>
public sealed class CompanionMessages : MessageModule
{
    public override int Number => 30;

    public override void Register(MessageRouter router) =>
        router.OnRefusable<C2SPetChangeSkin>((player, request) => Companions.Choose(player, request.id));

    public override void SendAll(Player player)
    {
        if (player.State<S2CPetInfo>() is { infos.Count: > 0 } companions)
            player.Send(companions);
    }
}
