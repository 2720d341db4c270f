using Net;

namespace Kiln.Sample.Server;

/// <summary>Modules 14 and 16: the role's skills and dodges.</summary>
public sealed class SkillMessages(Skills skills, Dodges dodges) : MessageModule
{
    public override int Number => 16;

    public override void Register(MessageRouter router)
    {
    }

    public override void SendAll(Player player)
    {
        // The learned skills come first: the client puts each into a slot, which the bar then overrides.
        player.Send(player.State<S2CSkillsInfo>());
        player.Send(skills.BarOf(player));
        // No skill replaces another, has a cooldown outside the tables, or uses fury.
        player.Send(new S2CSkillsReplace());
        player.Send(new S2CSkillsCd());
        player.Send(new S2CNwarFury { uuid = player.Uuid });
        player.Send(dodges.Count(player));
    }
}
