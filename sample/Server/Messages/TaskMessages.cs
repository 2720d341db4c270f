using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 19: tasks.</summary>
public sealed class TaskMessages : MessageModule
{
    public override int Number => 19;

    public override void Register(MessageRouter router)
    {
    }

    public override void SendAll(Player player) => player.Send(player.State<S2CTaskInfo>());
}
