using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 14: requests from the events of a level.</summary>
public sealed class DungeonMessages(Dungeons dungeons) : MessageModule
{
    public override int Number => 14;

    public override void Register(MessageRouter router) => router.On<C2SNwarClientSpawnMon>((player, request) => dungeons.Call(player, request.id));
}
