using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 27: this world has no guilds, so their league is empty.</summary>
public sealed class GuildMessages : MessageModule
{
    public override int Number => 27;

    public override void Register(MessageRouter router) => router.On<C2SGuildLeagueInfo>((player, _) => player.Send(new S2CGuildLeagueLevelInfo()));
}
