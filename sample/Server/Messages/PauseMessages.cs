using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 15: stopping and starting the beasts of an instance. Neither request is answered.</summary>
public sealed class PauseMessages(Pauses pauses) : MessageModule
{
    public override int Number => 15;

    public override void Register(MessageRouter router)
    {
        router.On<C2SDungeonStopAi>((player, _) => pauses.Begin(player));
        router.On<C2SDungeonStartAi>((player, _) => pauses.End(player));
    }
}
