using System.Text;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 12: what players write.</summary>
public sealed class ChatMessages(Commands commands) : MessageModule
{
    public override int Number => 12;

    public override void Register(MessageRouter router) =>
        router.On<C2SChatCommon>((player, request) => commands.TryRun(player, Encoding.UTF8.GetString(request.info?.content ?? [])));
}
