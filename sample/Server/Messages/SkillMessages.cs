using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 16: the role's skills.</summary>
public sealed class SkillMessages : MessageModule
{
    public override int Number => 16;

    public override void Register(MessageRouter router)
    {
    }

    public override void SendAll(Player player)
    {
        player.Send(player.State<S2CSkillsUsing>());
        player.Send(player.State<S2CSkillsInfo>());
        player.Send(new S2CSkillsCd());
    }
}
